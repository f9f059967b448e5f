#include "features/battle/AthleticsResultPanel.h"

#include <algorithm>

#include "features/battle/RewardBox.h"
#include "game/model/TurnBattle.h"
#include "game/net/Comm.h"

namespace game {
namespace {

Value goodsOf(const std::vector<TurnBattle::Goods>& items) {
    Value goods = Value::list();
    for (const auto& [type, count] : items)
        goods.add(Value::object({{"picture", prizePicture(type)},
                                 {"name", prizeName(type)},
                                 {"count", type == 0 ? std::to_string(count) : "1"}}));
    return goods;
}

}  // namespace

AthleticsResultPanel::AthleticsResultPanel() : ResultPanelBase(ID, "battle/result-arena", TurnBattle::arena.gains) {}

void AthleticsResultPanel::construct() {
    ResultPanelBase::construct();
    const bool hasPrizes = isWon() && !TurnBattle::isOffLineReport;
    constexpr double ROOM = 4;  // more things than that are smaller
    const auto count = static_cast<double>(TurnBattle::arena.itemArr.size());
    sheet_.fill(Value::object({{"isWon", isWon()},
                               {"isScore", hasPrizes},
                               {"size", ROOM / std::max(ROOM, count)},
                               {"goods", hasPrizes ? Value::list() : goodsOf(TurnBattle::arena.itemArr)}}));
    countUp();
    if (hasPrizes) addPrizes();
}

void AthleticsResultPanel::addPrizes() {
    constexpr int ASKS[] = {NET_COMM_PLAYER_WAR_WIN_CRYSTAL_ENCOURAGE, NET_COMM_PLAYER_WAR_WIN_STONE_ENCOURAGE,
                            NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE};
    constexpr float FIRST_X = 500, PITCH = 180;
    const std::size_t count = std::min(TurnBattle::arena.itemArr.size(), std::size(ASKS));
    for (std::size_t i = 0; i < count; ++i) {
        const auto box =
            sheet_.find("boxes")->add<RewardBox>(RewardBox::ATHLETICS_BOX, TurnBattle::arena.itemArr[i].ptype);
        box->name = "box" + std::to_string(i);
        box->x = FIRST_X + PITCH * static_cast<float>(i);
        box->onOpen([this, id = ASKS[i], box = box.get()] {
            return Comm::instance().ask(id, {}, scope().guard([box](const Value& reply) {
                box->changeMessage(prizeName(reply["ptype"].integer()), reply["pnum"].asText());
            }));
        });
    }
}

void AthleticsResultPanel::onClose() {
    const auto self = shared_from_this();
    ResultPanelBase::onClose();
    sendNotification(TurnBattle::LEAVE);
}

}  // namespace game
