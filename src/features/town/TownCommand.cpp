#include "features/town/TownCommand.h"

#include "features/town/Market.h"
#include "features/town/TownNpcs.h"
#include "game/core/CClog.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"

namespace game {
namespace {

using Reply = ReplyRow;

constexpr int FULL = -89, NO_ROOM = -49;

// The player has traded there.
std::function<void(const Value&)> renew(std::string_view market, bool forOwn = false) {
    return [=](const Value&) { tellDialog<Market>(market, [=](Market& open) { open.askAnew(forOwn); }); };
}

// It comes with its gems, whose values are in its own already.
void takePiece(const Value& reply) {
    EquipmentData piece = pieceOf(reply, "type");
    EquipmentDictMode::addStones(piece, reply["stoneArr"]);
    EquipmentDictMode::dictEquipment[piece.nId] = piece;
}

void givePiece(const Value& reply) {
    EquipmentDictMode::equipReduce(reply["equipid"].integer());
}

std::int64_t silverOf(const Value& news) {
    return std::int64_t{news["num"].integer()} * PARCEL;
}

void sayWithdrawn(const Value& reply) {
    if (reply["notify"].integer() == 0) say("town_mess_resiyrce_buycancel");
}

// clang-format off
const std::vector<Reply> REPLIES = {
    {.id = NET_COMM_TOWN_JOIN,
     .then = [](const Value&) { server().sendCommand(NET_COMM_TOWN_USER_INFO); }},
    {.id = NET_COMM_TOWN_LEAVE, .then = [](const Value&) { CClog("town", "TownCommand", "levave town success"); }},
    {.id = NET_COMM_EQUIP_TRADE_BUY,
     .change = takePiece,
     .paid = Reply::COINS,
     .said = "skillLearn_result_1",
     .refusals = {{NO_ROOM, "prop_bag_full"}},
     .then = renew(EQUIPMENT_MARKET)},
    {.id = NET_COMM_EQUIP_SELL,
     .change = givePiece,
     .said = "town_mess_resiyrce_buy",
     .refusals = {{FULL, "town_mess_resiyrce_buy1"}, {Reply::OTHERS, "town_mess_resiyrce"}},
     .then = [](const Value&) { tellDialog<Market>(EQUIPMENT_MARKET, [](Market& open) { open.showGoods(); }); }},
    {.id = NET_COMM_EQUIP_SELL_CANCEL,
     .change = [](const Value& reply) { sayWithdrawn(reply), takePiece(reply); },
     .then = renew(EQUIPMENT_MARKET, true)},
    {.id = NET_COMM_RESOURCE_SELL,
     .change = [](const Value& reply) {
         const std::int64_t silver = silverOf(reply);
         const int ingots = reply["money"].integer();
         UserInfoModel::gold -= silver;
         UserInfoModel::money += ingots;
         say("town_mess_resiyrce_sell", silver, ingots);
     },
     .refusals = {{Reply::OTHERS, "town_mess_resiyrce"}},
     .then = renew(SILVER_MARKET)},
    {.id = NET_COMM_RESOURCE_BUY,
     .paid = Reply::COINS,
     .said = "town_mess_resiyrce_buy",
     .refusals = {{FULL, "town_mess_resiyrce_buy1"}, {Reply::OTHERS, "town_mess_resiyrce"}},
     .then = renew(SILVER_MARKET)},
    {.id = NET_COMM_RESOURCE_BUY_CANCEL,
     .change = [](const Value& reply) { sayWithdrawn(reply), UserInfoModel::money += reply["money"].integer(); },
     .refusals = {{Reply::OTHERS, "town_mess_resiyrce"}},
     .then = renew(SILVER_MARKET, true)},
};
// clang-format on

}  // namespace

TownCommand::TownCommand() {
    hear(REPLIES);
    on(NET_COMM_TOWN_USER_INFO, [](const Value& reply) { sendNotification(TOWN_ADD_OTHERPLAYERS, reply["players"]); });
    on(NET_COMM_TOWER_QUESTION_INFO, hearOfRiddle);
    const auto tell = [this](int id, std::string_view market, void (Market::*news)(const Value&)) {
        on(id, [=](const Value& reply) { tellDialog<Market>(market, [=](Market& open) { (open.*news)(reply); }); });
    };
    tell(NET_COMM_RESOURCE_TRADE_INFO, SILVER_MARKET, &Market::showPage);
    tell(NET_COMM_SELF_RESOURCE_TRADE_INFO, SILVER_MARKET, &Market::showOwn);
    tell(NET_COMM_EQUIP_TRADE_INFO, EQUIPMENT_MARKET, &Market::showPage);
    tell(NET_COMM_SELF_EQUIP_TRADE_INFO, EQUIPMENT_MARKET, &Market::showOwn);
    on(NET_COMM_RESOURCE_BUY_NOTIFY, [](const Value& news) {
        UserInfoModel::gold += silverOf(news);
        say("market_order_done", silverOf(news));
        tellDialog<Market>(SILVER_MARKET, [](Market& market) { market.refresh(); });
    });
    on(NET_COMM_EQUIP_SELL_NOTIFY, [](const Value& news) {
        const int ingots = news["money"].integer();
        UserInfoModel::money += ingots;
        say("market_piece_sold", ingots);
        tellDialog<Market>(EQUIPMENT_MARKET, [](Market& market) { market.refresh(); });
    });
}

}  // namespace game
