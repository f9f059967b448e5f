/*
 * Shows how an arena fight ended. A live victory fills the panel with boxes whose prizes are
 * fetched on a tap; otherwise the same spoils are listed as goods. On the way back, boxes still
 * closed are asked for before the battle is left.
 */
#include "features/replay/AthleticsResultPanel.h"

#include <algorithm>

namespace game {
namespace {

// Only silver, type 0, shows its real count.
Value goodsOf(const std::vector<TurnGoods>& items) {
    Value goods = Value::list();
    for (const auto& [type, count] : items)
        goods.add({{"picture", prizePicture(type)},
                   {"name", prizeName(type)},
                   {"count", type == 0 ? std::to_string(count) : "1"}});
    return goods;
}

}  // namespace

// The base is built before battle_ takes the pointer over, so battle can still be read for it.
AthleticsResultPanel::AthleticsResultPanel(std::shared_ptr<const ToldBattle> battle)
    : ResultPanelBase(ID, "battle/result-arena", battle->spoils.gains), battle_(std::move(battle)) {}

void AthleticsResultPanel::construct() {
    ResultPanelBase::construct();
    const std::vector<TurnGoods>& items = battle_->spoils.itemArr;
    const bool hasPrizes = isWon() && battle_->isLive;
    constexpr double ROOM = 4, ROW = 7;  // more things are smaller, and then stand in a second row
    const auto count = static_cast<double>(items.size());
    // Up to 4 goods keep size 1, 5 get 0.8, and from 7 on it stays at 4/7.
    sheet_.fill({{"isWon", isWon()},
                 {"isScore", hasPrizes},
                 {"size", ROOM / std::clamp(count, ROOM, ROW)},
                 {"goods", hasPrizes ? Value::list() : goodsOf(items)}});
    countUp();
    if (hasPrizes) addPrizes();
}

void AthleticsResultPanel::addPrizes() {
    constexpr int ASKS[] = {NET_COMM_PLAYER_WAR_WIN_CRYSTAL_ENCOURAGE, NET_COMM_PLAYER_WAR_WIN_STONE_ENCOURAGE,
                            NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE};
    const std::vector<TurnGoods>& items = battle_->spoils.itemArr;
    // The message depends on the place of the item, and the shorter of the two lists ends the
    // loop.
    for (std::size_t i = 0; i < std::min(items.size(), std::size(ASKS)); ++i)
        boxes_.add(*sheet_.find("boxes"), {.kind = RewardBox::ATHLETICS_BOX, .prize = items[i].ptype}).offer(ASKS[i]);
}

void AthleticsResultPanel::goBack(bool) {
    boxes_.takeAlong();
    TurnBattles::leave(battle_);
}

}  // namespace game
