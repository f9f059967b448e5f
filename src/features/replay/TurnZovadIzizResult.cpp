#include "features/replay/TurnZovadIzizResult.h"

#include <algorithm>

#include "features/replay/RewardBox.h"
#include "game/battle_hud/Prisoners.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

using Player = UserInfoModel;

// The lesson that waits for this battle goes on, and the next one may be due.
void tellTutorial() {
    constexpr int LAST_TAUGHT = 10024;
    if (Player::bTownTaskInti || Player::passRoundNpcType > LAST_TAUGHT) return;
    sendNotification(Coding::NEWER_COMM, Value::object({{"coms", NET_COMM_HALVEX_WAR_TEAM_RESULT}}));
    sendNotification("NEWER_CHECK");
}

// The server may say neither; then there is nothing to see but the way back.
std::string sheetOf(int result) {
    return result == ResultPanelBase::WON    ? "battle/result-prizes"
           : result == ResultPanelBase::LOST ? "battle/result-lost"
                                             : "battle/result-unknown";
}

}  // namespace

TurnZovadIzizResult::TurnZovadIzizResult(std::shared_ptr<const ToldBattle> battle)
    : ResultPanelBase(ID, sheetOf(battle->spoils.gains.result), battle->spoils.gains),
      battle_(std::move(battle)),
      stage_(battle_->report.stage) {
    if (isWon()) Player::passRoundNpcType = std::max(Player::passRoundNpcType, stage_);
}

void TurnZovadIzizResult::construct() {
    ResultPanelBase::construct();
    const int result = battle_->spoils.gains.result;
    if (result == WON || result == LOST) MusicPlayer::playEffect(isWon() ? "win" : "lose");
    if (result == LOST) return advise(BattleAdvice::ofStages(Player::passRoundNpcType));
    if (!isWon()) return;
    addBoxes();
    countUp();
}

void TurnZovadIzizResult::addBoxes() {
    constexpr float FIRST_X = 500, PITCH = 180;
    using Open = bool (TurnZovadIzizResult::*)(RewardBox&);
    constexpr Open OPENS[] = {&TurnZovadIzizResult::openFree, &TurnZovadIzizResult::openEquip,
                              &TurnZovadIzizResult::openGeneral};
    for (const auto kind : {RewardBox::GOLD_BOX, RewardBox::EQUIP_BOX, RewardBox::GEN_BOX}) {
        const auto box = sheet_.find("boxes")->add<RewardBox>(
            RewardBox::Options{.kind = kind, .enemy = enemyOf(stage_), .dropped = battle_->remains.itemType});
        box->name = "box" + std::to_string(kind - 1);
        box->x = FIRST_X + PITCH * static_cast<float>(kind - 1);
        box->onOpen([this, open = OPENS[kind - 1], box = box.get()] { return (this->*open)(*box); });
    }
}

// What they hold is the player's even if he doesn't wait for it.
bool TurnZovadIzizResult::openFree(RewardBox& box) {
    CClog(LogTag::SERVER, "ResultPanelBase", "玩家打开免费宝箱");
    Comm::instance().ask(NET_COMM_HALVEX_WAR_OPEN_BOX, {stage_}, scope().guard([&](const Value& reply) {
        if (reply["result"].integer() == 1) box.changePropImg(reply["ptype"].integer(), reply["pnum"].integer());
    }));
    return true;
}

bool TurnZovadIzizResult::openEquip(RewardBox& box) {
    constexpr int PRICE = 1;  // ingots
    const auto refuse = [] {
        GlobalAlert::show(
            Language::msg("zovadIziz_equip_noMoney"), {}, [] {}, [] {});
    };
    payWith({.each = PRICE, .asks = ItemPrice::AS_SET, .refuse = refuse}, scope().guard([this, it = &box](int ingots) {
        it->open();
        CClog(LogTag::SERVER, "ResultPanelBase", "玩家打开装备箱子");
        Comm::instance().ask(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {stage_}, scope().guard([it](const Value& reply) {
            const int type = reply["ptype"].integer();
            if (reply["result"].integer() == 1 && type >= 0)
                it->changePropImg(type, std::max(reply["pnum"].integer(), 1));
        }));
        Player::money -= ingots;
    }));
    return false;
}

bool TurnZovadIzizResult::openGeneral(RewardBox& box) {
    if (battle_->remains.isgen == 0) {
        box.changeGenImg(0);
        GlobalMessage::showMsg("俘虏失败");
        return true;
    }
    openDialog(std::make_shared<Prisoners>(stage_, scope().guard([&](int gtype) { box.changeGenImg(gtype); })));
    return true;
}

void TurnZovadIzizResult::goBack(bool isLedAway) {
    TurnBattles::leave(battle_, isLedAway);
    if (!isLedAway) tellTutorial();
}

}  // namespace game
