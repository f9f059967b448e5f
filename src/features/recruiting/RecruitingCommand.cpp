#include "features/recruiting/RecruitingCommand.h"

#include <algorithm>

#include "features/recruiting/RecruitingDialog.h"
#include "game/core/Global.h"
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
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

enum Payment { BY_ITEM = 2, BY_INGOTS = 3 };

template <class News>
void tellHouse(const RecruitingShop& shop, News news) {
    if (const auto house = std::dynamic_pointer_cast<RecruitingDialog>(openDialogOf(shop.dialog)))
        house->tell([news = std::move(news), it = house.get()] { news(*it); });
}

bool refused(const Value& reply, std::string_view failed) {
    const int result = reply["result"].integer();
    if (result != 1 && !failed.empty()) NetResultErrAlert::showErrAlert(result, Language::msg(failed));
    return result != 1;
}

void pay(const RecruitingShop& shop, int items, int ingots) {
    if (ingots > 0) UserInfoModel::money -= ingots;
    if (items <= 0) return;
    PropDictMode::propReduce(shop.item, items);
    sendNotification(notify::RESOURCE_UPDATA, {}, shop.counter);
}

// Pays for one draw, and names what was paid with.
std::string paid(const RecruitingShop& shop, int kind) {
    const Rule_prop& item = *Ini_Rules::rulePropDict().find(shop.item);
    pay(shop, kind == BY_ITEM ? 1 : 0, kind == BY_INGOTS ? item.nMoney : 0);
    return kind == BY_ITEM     ? item.strName
           : kind == BY_INGOTS ? std::to_string(item.nMoney) + Language::msg("town_money")
                               : Language::msg("Refresh_General_free");
}

void listed(const RecruitingShop& shop, const Value& reply) {
    shop.list(reply["arr"]);
    tellHouse(shop, [](RecruitingDialog& house) { house.showOffers(); });
}

void drawn(const RecruitingShop& shop, const Value& reply) {
    if (reply["result"].integer() == ErrorMsgConstant::JUSE_ONE_TODAY && !shop.texts.drawnToday.empty())
        return GlobalMessage::showMsg(Language::msg(shop.texts.drawnToday));
    if (refused(reply, shop.texts.drawFailed)) return;
    GlobalMessage::showMsgOntop(Language::msg(shop.texts.drawn, paid(shop, reply["kind"].integer())));
    const int type = reply[shop.type].integer(), offer = reply[shop.sellsGenerals() ? "gid" : shop.id].integer();
    if (!shop.runsOut) shop.add(Value::list({reply}));
    tellHouse(shop, [offer, type](RecruitingDialog& house) { house.reveal(offer, type); });
    if (shop.runsOut) Recruiting::list(shop);
}

void tenDrawn(const RecruitingShop& shop, const Value& reply) {
    if (refused(reply, shop.texts.tenFailed)) return;
    pay(shop, reply["pnum"].integer(), reply["money"].integer());
    const auto reveal = [&shop](int count) {
        tellHouse(shop, [count](RecruitingDialog& house) { house.revealNewest(count); });
    };
    if (shop.runsOut) {
        Comm::instance().ask(
            shop.messages.list, {}, [reveal](const Value&) { reveal(RecruitingShop::DRAWS); }, Comm::UNTIL_TOLD);
        return;
    }
    shop.add(reply["arr"]);
    reveal(static_cast<int>(reply["arr"].size()));
}

// Into the models, under the name that the player reads.
std::string gained(const RecruitingShop& shop, const Value& reply) {
    if (!shop.sellsGenerals()) {
        const Gain gain{.what = *shop.what, .type = reply[shop.type].integer(), .id = reply[shop.id].integer()};
        grant(gain);
        return nameOf(gain);
    }
    const Rule_general_text* general = Data_CommandRoom::newEmployee(reply);
    return general ? "【" + general->strName + "】" : "";
}

void taken(const RecruitingShop& shop, const Value& reply) {
    if (refused(reply, shop.texts.takeFailed)) return;
    const std::string name = gained(shop, reply);
    const bool isNamed = shop.sellsGenerals() || shop.what == Gain::SKILL;
    GlobalMessage::showMsg(Language::msg(shop.texts.taken) + (isNamed ? name : ""));
    UserInfoModel::gold -= shop.ware(reply[shop.type].integer()).price;
    const Value& asked = Comm::instance().question()[0];  // a learnt skill has an id of its own
    const int offer = (asked.isList() ? asked[0] : asked).integer(reply[shop.id].integer());
    const int place = shop.place(offer);
    shop.remove(offer);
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

void order(const RecruitingShop& shop, int draws) {
    if (draws == 1 || shop.runsOut) MusicPlayer::playEffect("gold");
    if (draws == 1) {
        const int kind = PropDictMode::count(shop.item) > 0 ? BY_ITEM : BY_INGOTS;
        Comm::instance().ask(shop.messages.draw, {kind}, {}, Comm::EACH_TIME);
    } else {
        Comm::instance().ask(shop.messages.tenDraws, {shop.ingots(draws)}, {}, Comm::EACH_TIME);
    }
}

}  // namespace

RecruitingCommand::RecruitingCommand() {
    for (const RecruitingShop& shop : RecruitingShop::all()) {
        const auto hear = [&](int id, auto what) { on(id, [&shop, what](const Value& reply) { what(shop, reply); }); };
        hear(shop.messages.list, listed);
        hear(shop.messages.draw, drawn);
        hear(shop.messages.tenDraws, tenDrawn);
        hear(shop.messages.take, taken);
    }
}

void Recruiting::list(const RecruitingShop& shop) {
    Comm::instance().ask(shop.messages.list, {}, {}, Comm::UNTIL_TOLD);
}

bool Recruiting::draw(const RecruitingShop& shop, int draws, bool asks) {
    if (UserInfoModel::money < shop.ingots(draws)) {
        if (draws > 1 && shop.runsOut) return false;  // whoever speaks there says it all
        const std::string why = Language::msg("town_lbl_resTradeItem5");
        GlobalMessage::showMsg(shop.sellsGenerals() ? Language::msg(shop.texts.drawFailed) + "\n" + why : why);
        return false;
    }
    const bool isPaid = draws == 1 && shop.ingots(draws) == 0;
    if (isPaid || !asks || !Global::ConsumeNeedPrompt()) return order(shop, draws), true;
    GlobalAlert::show(
        shop.question(draws), "", [&shop, draws] { order(shop, draws); }, [] {});
    return true;
}

// One after the other: the next general needs a place of his own.
void Recruiting::take(const RecruitingShop& shop, int offer, int type) {
    if (!Comm::instance().onItsWay(shop.messages.take).isNull()) return;
    MusicPlayer::playEffect("gold");
    if (UserInfoModel::gold >= shop.ware(type).price)
        Comm::instance().ask(shop.messages.take, requestFor(shop, offer));
    else if (shop.texts.lacks.empty())
        NetResultErrAlert::showErrAlert(ErrorMsgConstant::ENO_RESOURCE, Language::msg(shop.texts.takeFailed));
    else
        GlobalMessage::showMsg(Language::msg(shop.texts.lacks));
}

}  // namespace game
