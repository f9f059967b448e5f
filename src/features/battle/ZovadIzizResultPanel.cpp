#include "features/battle/ZovadIzizResultPanel.h"

#include "features/battle/HalvexLevelSelectCommand.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/CommandRoom.h"
#include "game/model/TurnBattle.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Player.h"
#include "game/session/Say.h"
#include "game/session/TaskCommand.h"
#include "game/view/DialogLayer.h"
#include "game/view/MessageLayer.h"
#include "kit/display/Filter.h"

namespace game {

ZovadIzizResultPanel::ZovadIzizResultPanel(BattleGains gains)
    : ResultPanelBase(ID, gains.result == WON ? "battle/result-won" : "battle/result-lost", std::move(gains)) {}

void ZovadIzizResultPanel::construct() {
    ResultPanelBase::construct();
    if (isWon()) return offerNextBattle();
    advise(BattleAdvice::ofLevels(UserInfoModel::passNpcType));
}

// ---- won

void ZovadIzizResultPanel::offerNextBattle() {
    countUp();
    const auto again = UIFactory::button(sheet_.find("again").get(),
                                         {.label = "继续征战",
                                          .skins = {.normal = picture("repeat_nor"), .pressed = picture("repeat_down")},
                                          .onTriggered = [this] { fightOn(); }});
    again->restyle().formats.normal = kit::TextFormat{.size = 38, .colour = kit::WHITE};
    // The battle just fought is not counted yet.
    const bool isLast = UserInfoModel::warNum + 1 >= privileges(UserInfoModel::vipLv).battlesADay;
    if (isLast) {
        again->setEnabled(false);
        again->filter = kit::Filter::greyscale();
        return say("HalvexMap_maxwarnum_tips");
    }
    ++timeNum_;
    timeDown();
}

void ZovadIzizResultPanel::timeDown() {
    constexpr int SECOND = 1000;
    if (--timeNum_ == 0) return fightOn();
    sheet_.change({{"countdown", std::to_string(timeNum_) + "秒后自动下一场战斗"}});
    kit::Scheduler::current().after(scope(), SECOND, [this] { timeDown(); });
}

void ZovadIzizResultPanel::fightOn() {
    const auto self = shared_from_this();
    isAuto_ = true;
    sendNotification(MessageLayer::KEEP_PICTURE);  // until the next battle stands there
    onClose();
    HalvexLevelSelectCommand::fightAgain();
}

// ---- back

void ZovadIzizResultPanel::goBack(bool isLedAway) {
    if (isLedAway) return sendNotification(notify::TANK_LEAVE);
    sendNotification(TaskCommand::TASK_COMMAND, {}, TaskCommand::TASK_HALVEX_RESULT);
    const bool isFromGeneral = std::exchange(CommandRoom::isFromGeneral, false);
    if (isAuto_) {
        sendNotification(DialogMediator::DEL_ALL_DIALOG);
        return sendNotification(notify::TANK_LEAVE);
    }
    if (!isFromGeneral) openDialog("HalvexOnLineOnHook");
    sendNotification(notify::SCENES_COMMAND, Global::PRE_SCENE);
    sendNotification(notify::TANK_LEAVE);
    sendNotification(TurnBattle::CHECKREPORT);
}

}  // namespace game
