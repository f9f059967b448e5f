#include "features/recruiting/RecruitingCommand.h"

#include "features/recruiting/RecruitingDialog.h"
#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Duty.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Newer.h"
#include "game/view/Registry.h"

namespace game {
namespace {

enum Payment { BY_ITEM = 2, BY_INGOTS = 3 };

template <class News>
void tellHouse(const RecruitingShop& shop, News news) {
    tellDialog<RecruitingDialog>(shop.dialog, std::move(news));
}

void log(const RecruitingShop& shop, std::string_view what, int number) {
    if (!what.empty()) CClog(LogTag::DEBUG, shop.dialog, "{0}{1}", what, number);
}

void listed(const RecruitingShop& shop, const Value& reply) {
    log(shop, shop.logs.listed, reply["num"].integer());
    shop.list(reply["arr"]);
    tellHouse(shop, [](RecruitingDialog& house) { house.showOffers(); });
}

// ---- draws

// Ten are on their way until their offers have come.
bool awaitsTen(const RecruitingShop& shop) {
    return server().awaits(shop.messages.tenDraws) ||
           (shop.runsOut && UserInfoModel::TenPumpingBuff() && server().awaits(shop.messages.list));
}

void order(const RecruitingShop& shop, int draws, int ingots) {
    if (draws == 1 || shop.runsOut) MusicPlayer::playEffect("gold");
    if (shop.runsOut && (draws > 1 || shop.sellsGenerals())) UserInfoModel::setTenPumpingBuff(draws > 1);
    if (draws > 1)
        server().ask(shop.messages.tenDraws, {ingots});
    else
        server().ask(shop.messages.draw, {ingots > 0 ? BY_INGOTS : BY_ITEM}, {}, Comm::EACH_TIME);
}

void tellPoor(const RecruitingShop& shop, int draws) {
    if (draws > 1 && shop.runsOut) return;  // whoever speaks there says it all
    const std::string why = Language::msg("town_lbl_resTradeItem5");
    GlobalMessage::showMsg(shop.sellsGenerals() ? Language::msg(shop.texts.drawFailed) + "\n" + why : why);
}

// Pays for one draw, and names what was paid with.
std::string paid(const RecruitingShop& shop, int kind) {
    if (kind == BY_ITEM) {
        PropDictMode::propReduce(shop.item, 1);
        sendNotification(notify::RESOURCE_UPDATA, {}, shop.counter);
        return nameOf({.what = Gain::ITEM, .type = shop.item});
    }
    if (kind != BY_INGOTS) return Language::msg("Refresh_General_free");
    const int price = ingotsFor(shop.item);
    UserInfoModel::money -= price;
    return std::to_string(price) + Language::msg("town_money");
}

// While ten are on their way, one that was drawn before waits for them.
void drawn(const RecruitingShop& shop, const Value& reply) {
    if (!shop.runsOut) log(shop, shop.logs.drawn, reply["result"].integer());
    const int type = reply[shop.type].integer(), offer = reply[shop.sellsGenerals() ? "gid" : shop.id].integer();
    const std::string price = paid(shop, reply["kind"].integer());
    const auto choose = [&shop, offer](const Value& = {}) {
        tellHouse(shop, [offer](RecruitingDialog& house) { house.choose(offer); });
    };
    if (shop.runsOut && UserInfoModel::TenPumpingBuff()) return Recruiting::list(shop);
    GlobalMessage::showMsgOntop(Language::msg(shop.texts.drawn, price));
    if (!shop.runsOut) {
        shop.add(Value::list({reply}));
        choose();
    }
    if (shop.knows(type)) tellHouse(shop, [type, offer](RecruitingDialog& house) { house.reveal(offer, type); });
    if (shop.runsOut) Recruiting::list(shop, choose);
}

void tenDrawn(const RecruitingShop& shop, const Value& reply) {
    const auto reveal = [&shop](int count) {
        tellHouse(shop, [count](RecruitingDialog& house) { house.revealNewest(count); });
    };
    if (!shop.runsOut) return shop.add(reply["arr"]), reveal(static_cast<int>(reply["arr"].size()));
    Recruiting::list(shop, [reveal](const Value&) {
        if (UserInfoModel::TenPumpingBuff()) reveal(RecruitingShop::DRAWS);
        UserInfoModel::setTenPumpingBuff(false);
    });
}

// ---- what is taken

// Into the models, under the name that the player reads.
std::string gained(const RecruitingShop& shop, const Value& reply) {
    if (shop.sellsGenerals()) {
        const Rule_general_text* general = Data_CommandRoom::newEmployee(reply);
        return general ? "【" + general->strName + "】" : "";
    }
    const int type = reply[shop.type].integer();
    const Gain gain{.what = shop.whatIs(type), .type = type, .id = reply[shop.id].integer()};
    grant(gain);
    return shop.what == Gain::SKILL ? nameOf(gain) : "";
}

void taken(const RecruitingShop& shop, const Value& reply) {
    const int type = reply[shop.type].integer();
    if (!shop.runsOut) log(shop, shop.logs.taken, reply["result"].integer());
    if (shop.what == Gain::SKILL) log(shop, "学习技能成功 技能id为", reply["learnid"].integer());
    GlobalMessage::showMsg(Language::msg(shop.texts.taken) + gained(shop, reply));
    if (shop.knows(type))
        UserInfoModel::gold -= shop.ware(type).price;
    else
        UserInfoModel::askForCoins();
    const Value& asked = server().question()[0];  // a learnt skill has an id of its own
    const int place = shop.remove((asked.isList() ? asked[0] : asked).integer(reply[shop.id].integer()));
    tellHouse(shop, [place](RecruitingDialog& house) { house.sold(place); });
    if (!shop.sellsGenerals()) return;
    sendNotification(notify::UPDATE_DIALOG, {}, "EmbattleDialog");
    sendNotification("PALACE_FRESH");
}

// A new general takes the first place that is free.
Value::List requestFor(const RecruitingShop& shop, int offer) {
    if (shop.sellsGenerals()) {
        const int place = Duty::freePlace();
        return {offer, place < 0 ? 0 : 1, place};
    }
    if (shop.what == Gain::SKILL) return {Value::list({offer})};
    return {offer};
}

std::vector<ReplyRow> answersOf(const RecruitingShop& shop) {
    const auto with = [&shop](void (*what)(const RecruitingShop&, const Value&)) {
        return [&shop, what](const Value& reply) { what(shop, reply); };
    };
    const auto logged = [&shop](std::string_view what) {
        return [&shop, what](int result) { log(shop, what, result); };
    };
    const RecruitingShop::Texts& texts = shop.texts;
    std::vector<ReplyRow::Refusal> onceADay;
    if (!texts.drawnToday.empty()) onceADay.push_back({ErrorMsgConstant::JUSE_ONE_TODAY, texts.drawnToday});
    return {{.id = shop.messages.draw,
             .change = with(drawn),
             .refusals = onceADay,
             .failed = texts.drawFailed,
             .refused = logged(shop.logs.drawn)},
            {.id = shop.messages.tenDraws,
             .paid = shop.item,
             .failed = texts.tenFailed,
             .then = with(tenDrawn),
             .refused = [](int) { UserInfoModel::setTenPumpingBuff(false); }},
            {.id = shop.messages.take,
             .change = with(taken),
             .failed = texts.takeFailed,
             .refused = logged(shop.logs.taken)}};
}

}  // namespace

RecruitingCommand::RecruitingCommand() {
    static const std::vector<ReplyRow> ANSWERS = [] {
        std::vector<ReplyRow> all;
        for (const RecruitingShop& shop : RecruitingShop::all())
            for (ReplyRow& row : answersOf(shop)) all.push_back(std::move(row));
        return all;
    }();
    hear(ANSWERS);
    for (const RecruitingShop& shop : RecruitingShop::all())
        on(shop.messages.list, [&shop](const Value& reply) { listed(shop, reply); });
}

void Recruiting::list(const RecruitingShop& shop, std::function<void(const Value&)> then) {
    server().fetch(shop.messages.list, {}, std::move(then));
}

void Recruiting::draw(const RecruitingShop& shop, int draws, std::function<void()> lacksIngots) {
    const auto price = [&shop, draws, lacksIngots]() -> std::optional<ItemPrice> {
        if (draws > 1 && awaitsTen(shop)) return std::nullopt;  // a hasty finger
        ItemPrice now = shop.cost(draws);
        now.words = shop.question(draws);
        now.refuse = [&shop, draws, lacksIngots] {
            tellPoor(shop, draws);
            lacksIngots();
        };
        return now;
    };
    payWith(price, [&shop, draws](int ingots) { order(shop, draws, ingots); });
}

// One after the other: the next general needs a place of his own.
void Recruiting::take(const RecruitingShop& shop, int offer, int type) {
    if (server().awaits(shop.messages.take)) return;
    MusicPlayer::playEffect("gold");
    if (shop.what == Gain::SKILL) log(shop, "skillid=", offer);
    if (UserInfoModel::gold >= shop.ware(type).price) {
        server().ask(shop.messages.take, requestFor(shop, offer));
        return;
    }
    sendNotification(TOO_DEAR, shop.ware(type).price);
    if (shop.texts.lacks.empty())
        NetResultErrAlert::showErrAlert(ErrorMsgConstant::ENO_RESOURCE, Language::msg(shop.texts.takeFailed));
    else
        say(shop.texts.lacks);
}

void enterRecruiting(Registry& game) {
    game.command<RecruitingCommand>(RecruitingCommand::RECRUITING_COMMAND);
    for (const RecruitingShop& shop : RecruitingShop::all())
        game.dialog(shop.dialog, [&shop] { return std::make_shared<RecruitingDialog>(shop); }, {.tellsTasks = true});
}

}  // namespace game
