#include "game/session/GameCommand.h"

#include "game/core/CacheObject.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/ARMModel.h"
#include "game/model/Companions.h"
#include "game/model/CountryWarPointModel.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/FriendsModel.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/ScienceModel.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/InitialCommand.h"
#include "game/session/Reconnection.h"
#include "game/session/TeamSession.h"
#include "game/view/DialogLayer.h"
#include "game/view/Game.h"
#include "game/view/MaskMediator.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

using Player = UserInfoModel;

constexpr int TUTORIAL_DONE = 2;

void resumeTutorial() {
    if (Global::inTeach) return;
    sendNotification(Player::newer_point == TUTORIAL_DONE ? "END_TIPS" : "INIT_TIPS");
    if (Player::hasChargeType.empty()) server().sendCommand(NET_COMM_USER_MONEY_RECROD);
}

void returnToPalace() {
    if (Global::CURRENT_SCENE == MenuType::PALACE) Global::CURRENT_SCENE.clear();
    sendNotification(notify::MENU_COMMAND, MenuType::PALACE);
    server().sendCommand(NET_COMM_TASK_FINISHINFO);
    server().sendCommand(NET_COMM_UNREAD_MAIL_INFO, 1, 1);
}

void start() {
    if (!CacheObject::instance().assetsLoaded) return GameCommand::awaitAssets(start);
    if (Global::CURRENT_SCENE.empty())
        Global::CURRENT_SCENE = MenuType::PALACE;
    else if (Global::GAME_STATUS == GameStatus::RESET)
        returnToPalace();  // after a lost connection he stays where he is
    resumeTutorial();      // nobody speaks in the battle that a player before him has left
    Global::GAME_STATUS = GameStatus::INIT;
    sendNotification(GameMediator::ENTER_GAME);
    GameLoop::loop();
    loadPlayer();
    for (const int id : {NET_COMM_OFFLINE_PLAYER_WARED, NET_COMM_OFFLINE_DEFEND_WARED}) server().sendCommand(id);
}

// What all features know of the player. What one of them keeps for itself it forgets by Registry::onReset.
void clearModels() {
    Player::clear();
    PropDictMode::clear();
    SkillDictModel::clear();
    EquipmentDictMode::clear();
    HorseDictModel::clear();
    PetDictModel::clear();
    StoneDictModel::clear();
    GeneralArrModel::clear();
    ScienceModel::getInstance().restart();
    ARMModel::getInstance().clear();
    FriendsModel::clear();
    CountryWarPointModel::restart();
    TeamSession::forget();
}

void reset() {
    Reconnection::stop();
    if (Communicator* socket = server().communicator()) socket->runFlag = false;
    GameLoop::stop();
    server().removeEventListeners();
    HttpLoading::hide();  // a login that waited for its greeting has ended, too
    clearModels();
    if (Player::isLearning())
        for (const std::string_view lesson : {std::string_view("CLOSE_TIPS"), MaskMediator::DEL_ALLMASK})
            sendNotification(lesson);
    sendNotification(DialogMediator::DEL_ALL_DIALOG);
    for (const char* farewell : {"OPERATOR_HIDE_OFFLINEWARED_INFO", "OPERATOR_HIDE_TEAM_INFO",
                                 "OPERATOR_HIDE_MAIL_INFO", "OPERATOR_HIDE_NEWER", "RESET_PALACE"})
        sendNotification(farewell);
    sendNotification(ChatCommunicatorProxy::CLOSE_CHAT);
    sendNotification(notify::FORGET_PLAYER);
    MusicPlayer::playBGM("login");
    if (Communicator* socket = server().communicator()) socket->close();
    sendNotification(GameMediator::SHOW_LOGIN_LAYER);
}

}  // namespace

void leaveBattle() {
    sendNotification(notify::TANK_LEAVE);
    for (const char* dialog : {"ZovadIzizResultPanel", "AnswerPanel", "NpcDialog"}) closeDialog(dialog);
    sendNotification(notify::SCENES_COMMAND, MenuType::MAP);
}

GameCommand::GameCommand() {
    on(notify::GAME_START, [](const Value&) { start(); });
    on(notify::GAME_RCONNECT, [](const Value&) { Reconnection::begin(); });
    on(notify::RESET_GAME, [](const Value&) { reset(); });
}

GenerallyCommand::GenerallyCommand() {
    on(NET_COMM_SERVER_TIME, [](const Value& reply) { ServerClock::correct(reply["stime"].integer()); });
}

}  // namespace game
