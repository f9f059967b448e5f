/*
 * Handles the server's replies about horses and pets on offer: settles the cost in the player's
 * local data, shows messages and passes the offers on to the dialog. The same handlers serve both
 * kinds of animal, and an AnimalOffers table supplies what differs, such as texts, item and price.
 * Where a handler checks the result, 1 means success, and with any other nothing is deducted.
 */
#include "game/building/AnimalOffers.h"

#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"

namespace game {

struct AnimalOffers {
    std::string_view dialog;
    int item;  // calls an animal
    const StockNumber& stock;
    // A reference to the player's own counter, so it can be raised through a table that is const.
    int& refreshes;                                                                   // today
    int (*price)(int type);                                                           // silver for one that is taken
    // Keys for Language::msg(), which finds the words when a message is shown.
    std::string_view refreshed, refreshFailed, manyFailed, recruited, recruitFailed;  // texts
    std::string_view countLog, refreshLog, recruitLog;
};

const AnimalOffers STABLE_OFFERS = {
    .dialog = "PatronSaint",
    .item = ConstantGlobal::PROP_BOLE,
    .stock = UserInfoModel::horseSummon,
    .refreshes = UserInfoModel::refresh_horse_num,
    .price =
        [](int type) {
            const auto* horse = Ini_Rules::rulesHorseTextDic().find(type);
            // A type without a rule costs nothing.
            return horse ? horse->nMoney : 0;
        },
    .refreshed = "horse_message_17",
    .refreshFailed = "horse_message_1",
    .manyFailed = "horse_message_1",
    .recruited = "horse_message_3",
    .recruitFailed = "horse_message_30",
    .countLog = "获取马厩坐骑数量{0}",
    .refreshLog = "刷新坐骑返回类型{0}",
    .recruitLog = "招募坐骑返回类型{0}",
};

const AnimalOffers PET_OFFERS = {
    .dialog = "GodPetPatronSaint",
    .item = ConstantGlobal::PROP_PET_BOOK,
    .stock = UserInfoModel::petSummon,
    .refreshes = UserInfoModel::refresh_pet_num,
    .price =
        [](int type) {
            const auto* pet = Ini_Rules::rulePetTextDic().find(type);
            // Read from nGold, while a horse's price is in nMoney; animalRecruited() takes both
            // from the player's gold.
            return pet ? pet->nGold : 0;
        },
    .refreshed = "pet_message_17",
    .refreshFailed = "pet_message_1",
    .manyFailed = "pet_message_30",
    .recruited = "pet_message_3",
    .recruitFailed = "pet_message_30",
    .countLog = "获取神兽点神兽数量{0}",
    .refreshLog = "刷新神兽返回类型{0}",
    .recruitLog = "招募神兽返回类型{0}",
};

namespace {

void log(std::string_view text, const Value& number) {
    CClog(LogTag::DEBUG, "SacrificeRoomCommand", text, number.integer());
}

// The message's id travels with the data, so the dialog can tell which reply it got.
void handOn(const AnimalOffers& offers, int messageId, const Value& data) {
    sendNotification(notify::UPDATE_DIALOG, Value::list({messageId, data}), offers.dialog);
}

void takeItems(const AnimalOffers& offers, int count) {
    PropDictMode::propReduce(offers.item, count);
    // Comes after the items are taken, so that the stock can pick up the lower count.
    offers.stock.refresh();
}

// Pays for one call, and names what was paid with.
std::string paid(const AnimalOffers& offers, int kind) {
    enum { BY_ITEM = 2, BY_INGOTS = 3 };
    const Rule_prop* item = Ini_Rules::rulePropDict().find(offers.item);
    // The price in ingots stands in the item's rule as well, so without that rule neither way of
    // paying takes anything.
    if (!item) return {};
    if (kind == BY_ITEM) {
        takeItems(offers, 1);
        return item->strName;
    }
    // An unknown kind takes nothing and leaves the name empty.
    if (kind != BY_INGOTS) return {};
    UserInfoModel::money -= item->nMoney;
    return std::to_string(item->nMoney) + Language::msg("town_money");
}

}  // namespace

void animalsListed(const AnimalOffers& offers, int messageId, const Value& reply) {
    handOn(offers, messageId, reply);
    log(offers.countLog, reply["num"]);
}

void animalsRefreshed(const AnimalOffers& offers, int messageId, const Value& reply) {
    if (const int result = reply["result"].integer(); result == 1) {
        ++offers.refreshes;
        // paid() does the paying while the message is put together, so it must be called just once
        // for a reply.
        GlobalMessage::showMsgOntop(Language::msg(offers.refreshed, paid(offers, reply["kind"].integer())));
        handOn(offers, messageId, reply);
    } else {
        NetResultErrAlert::showErrAlert(result, Language::msg(offers.refreshFailed));
    }
    log(offers.refreshLog, reply["result"]);
}

void manyAnimalsRefreshed(const AnimalOffers& offers, int messageId, const Value& reply) {
    if (const int result = reply["result"].integer(); result != 1)
        return NetResultErrAlert::showErrAlert(result, Language::msg(offers.manyFailed));
    // Several calls may be paid partly with items and partly with ingots, so both amounts come
    // from the reply and not from the rule.
    if (const int items = reply["pnum"].integer(); items > 0) takeItems(offers, items);
    UserInfoModel::money -= reply["money"].integer();
    // Here the dialog gets the list alone, where a single call hands on the whole reply.
    handOn(offers, messageId, reply["arr"]);
}

void animalRecruited(const AnimalOffers& offers, int messageId, const Value& reply) {
    if (const int result = reply["result"].integer(); result == 1) {
        GlobalMessage::showMsg(Language::msg(offers.recruited));
        // The reply names the type and the local rules give its price; the field is pet_type for
        // horses too.
        UserInfoModel::gold -= offers.price(reply["pet_type"].integer());
        handOn(offers, messageId, reply);
    } else {
        NetResultErrAlert::showErrAlert(result, Language::msg(offers.recruitFailed));
    }
    log(offers.recruitLog, reply["result"]);
}

}  // namespace game
