#include "features/replay/TurnFormationScreen.h"

#include <algorithm>

#include "features/replay/TurnBattles.h"
#include "features/replay/TurnResults.h"
#include "game/assets/CCAssets.h"
#include "game/battle_hud/NewResView.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/rules/Language.h"
#include "game/view/Dialog.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MusicPlayer.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr int MOST_STEPS = 3;  // in a frame; a slow machine replays more slowly

}  // namespace

void TurnFormationScreen::construct() {
    hear(TurnBattles::TURN_DATA_UPDATA, [this](const Notification&) { gameInit(); });
    kit::Scheduler::current().animate(scope(), [this](double seconds) { return pass(seconds); });
    gameInit();
}

void TurnFormationScreen::destroy() {
    world_.reset();
    BaseUI::destroy();
    CCAssets::instance().clean(true);  // nothing of it is needed where he goes
}

void TurnFormationScreen::gameInit() {
    if (!TurnBattles::shown() || TurnBattles::shown() == battle_) return;
    battle_ = TurnBattles::shown();
    CClog(LogTag::SERVER, "TurnFormationScreen", "回合制开始类型为:{0}", battle_->report.kind);
    MusicPlayer::playBGM("fight" + std::to_string(Global::random(4)), {"fight0", "fight1", "fight2", "fight3"});
    sendNotification("CHANGE_CHAT_BTN_POINT");
    removeAll();
    isReady_ = false;
    world_ = add<TurnWorld>(battle_);
    cover_ = std::make_shared<TurnLoadingVS>(battle_->report);
    cover_->constructWithAssets(Loading::SCENE);  // until it stands there is nothing to see
    add(cover_);
}

bool TurnFormationScreen::pass(double seconds) {
    const auto alive = shared_from_this();
    const double before = due_;
    due_ = std::min<double>(due_ + seconds * Global::FPS, MOST_STEPS);
    const double frames = due_ - before;
    for (; due_ >= 1 && constructed(); --due_) step();
    if (!constructed()) return false;
    if (world_ && world_->constructed()) world_->show(due_, frames);
    return true;
}

void TurnFormationScreen::step() {
    if (!world_ || !world_->constructed() || battle_->isOver) return;
    if (cover_) {
        if (!std::exchange(isReady_, true)) cover_->loadComplete();
        if (!cover_->update()) return;
        cover_->removeFromParent();
        cover_->destroy();
        cover_.reset();
    }
    world_->step();
    if (battle_->isPast || world_->replay().isOver()) gameEnd();
}

// ---- what it has brought

void TurnFormationScreen::gameEnd() {
    CClog(LogTag::SERVER, "TurnFormationScreen", "回合制结束");
    battle_->isOver = true;
    switch (battle_->report.kind) {
        case TurnReport::TEAM:
            return openDialog(std::make_shared<TurnZovadIzizResult>(battle_));
        case TurnReport::ARENA:
            return athletics();
        case TurnReport::GOVERNOR:
            return captue();
        default:
            TurnBattles::leave(battle_);
    }
}

// Of an attack that he did not see, the player reads what it cost or brought him.
void TurnFormationScreen::athletics() {
    BattleGains& gains = battle_->spoils.gains;
    std::vector<TurnGoods>& items = battle_->spoils.itemArr;
    if (!battle_->isLive) {
        const bool isLost = battle_->report.result == TurnReport::ATTACKER_WON;
        gains.result = isLost ? 2 : 1;
        if (isLost) items = battle_->report.lost;
        for (const TurnGoods& one : items)
            if (one.ptype == 0) gains.gold += one.pnum;
        if (!isLost)
            for (const int silver : battle_->report.gained) items.push_back({0, silver});
    }
    MusicPlayer::playEffect(gains.result == 1 ? "win" : "lose");
    openDialog(std::make_shared<AthleticsResultPanel>(battle_));
}

void TurnFormationScreen::captue() {
    constexpr int SPEAKS_AFTER = 3500;  // ms
    constexpr int GOVERNOR = 6, CONSOLER = 102;
    const bool isWon =
        world_->replay().result() ==
        (TurnBattles::ownSide(world_->replay().fight()) == 1 ? TurnReport::ATTACKER_LOST : TurnReport::ATTACKER_WON);
    MusicPlayer::playEffect(isWon ? "win" : "lose");
    const auto leave = [battle = battle_] { TurnBattles::leave(battle); };
    const auto speak = [leave, isWon] {
        GlobalNpcAlert::show({.message = Language::msg(isWon ? "captue_tips_5" : "captue_tips_8"),
                              .npcId = isWon ? GOVERNOR : CONSOLER,
                              .oklbl = "确认",
                              .okHandler = leave,
                              .cancelHandler = leave});
    };
    if (!isWon) return speak();
    add<NewResView>(AssetsConstant::ATHLETICSRESULT);
    kit::Scheduler::current().after(scope(), SPEAKS_AFTER, speak);
}

}  // namespace game
