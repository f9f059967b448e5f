#include "game/view/MenuCommand.h"

#include <utility>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/view/MusicPlayer.h"
#include "game/view/SceneLayer.h"

namespace game {

void MenuCommand::execute(const Notification& notification) {
    const auto row = rows.find(notification.body.text());
    if (row == rows.end()) return GlobalMessage::showMsgOnlow("此处尚未开放");
    row->second(notification);
}

namespace {

void enter(SceneLayer& scenes, const std::string& target) {
    if (target == ScenesCommand::SCENES_COMMAND_CLOSE_HALVEX) return scenes.takeOff(MenuType::MAP);
    const SceneRow& row = scenes.show(target);
    if (!row.song.empty())
        MusicPlayer::playBGM(row.song);
    else if (target != MenuType::TANK && target != MenuType::TURN)
        MusicPlayer::leaveBattle();
    if (!row.chatButton.empty()) sendNotification(row.chatButton);
}

}  // namespace

void ScenesCommand::execute(const Notification& notification) {
    const std::string target = notification.body.text();
    if (target == Global::CURRENT_SCENE) return;
    SceneLayer& scenes = AppFacade::getInstance().retrieveMediator<SceneMediator>()->layer();
    if (target != SCENES_COMMAND_CLOSE_HALVEX && !scenes.mayShow(target)) {
        const bool isOver = Global::CURRENT_SCENE == MenuType::TANK || Global::CURRENT_SCENE == MenuType::TURN;
        if (isOver && target != MenuType::PALACE) sendNotification(notify::SCENES_COMMAND, MenuType::PALACE);
        return;  // a battle that is over shows nothing any more
    }
    if (!scenes.lets(target, !notification.type.empty())) return;
    enter(scenes, target);

    Global::PRE_SCENE = std::exchange(Global::CURRENT_SCENE, target);
    sendNotification(OPERATOR_SCENE_CHANGED);
    CClog(LogTag::SERVER, "ScenesCommand", "leave {0}", Global::PRE_SCENE);
    CClog(LogTag::SERVER, "ScenesCommand", "enter {0}", Global::CURRENT_SCENE);
}

}  // namespace game
