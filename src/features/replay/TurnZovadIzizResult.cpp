#include "features/replay/TurnZovadIzizResult.h"

#include <algorithm>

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
    sendNotification(Coding::NEWER_COMM, {{"coms", NET_COMM_HALVEX_WAR_TEAM_RESULT}});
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
    kit::Sprite& ground = *sheet_.find("boxes");
    const auto add = [&](RewardBox::Kind kind) -> RewardBox& {
        return boxes_.add(ground, {.kind = kind, .enemy = enemyOf(stage_), .dropped = battle_->remains.itemType});
    };
    add(RewardBox::GOLD_BOX).offer(NET_COMM_HALVEX_WAR_OPEN_BOX, {stage_});
    RewardBox& equip = add(RewardBox::EQUIP_BOX);
    equip.onOpen([this, &equip] { return openEquip(equip); });
    RewardBox& general = add(RewardBox::GEN_BOX);
    general.onOpen([this, &general] { return openGeneral(general); });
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
        server().ask(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {stage_}, scope().guard([it](const Value& reply) {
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
    openDialog(std::make_shared<Prisoners>(stage_, scope().guard([it = &box](int gtype) { it->changeGenImg(gtype); })));
    return true;
}

void TurnZovadIzizResult::goBack(bool isLedAway) {
    boxes_.takeAlong();
    TurnBattles::leave(battle_, isLedAway);
    if (!isLedAway) tellTutorial();
}

}  // namespace game
