#pragma once

#include <string_view>

// Notifications between rooms that don't know each other. Those of one room, or to a room below, are named by the class
// that hears them.
namespace game::notify {

constexpr std::string_view GAME_COMMAND = "GAME_COMMAND";  // type: one of the next three
constexpr std::string_view GAME_START = "GAME_START";
constexpr std::string_view GAME_RCONNECT = "GAME_RCONNECT";
constexpr std::string_view RESET_GAME = "RESET_GAME";        // back to the login
constexpr std::string_view CAME_BACK = "CAME_BACK";          // on a new connection: answers are lost, but for lists
constexpr std::string_view FORGET_PLAYER = "FORGET_PLAYER";  // another account will play

constexpr std::string_view LOGIN_SHOW = "LOGIN_SHOW";          // the title screen
constexpr std::string_view MENU_COMMAND = "MENU_COMMAND";      // body: a MenuType, as if its button was tapped
constexpr std::string_view SCENES_COMMAND = "SCENES_COMMAND";  // body: the scene to enter
constexpr std::string_view TANK_LEAVE = "TANK_LEAVE";          // a battle ends without a result

constexpr std::string_view UPDATE_DIALOG = "UPDATE_DIALOG";              // body for the open dialog named by the type
constexpr std::string_view REDRAW_DIALOGS = "REDRAW_DIALOGS";            // all open ones: the models have changed
constexpr std::string_view USERINFO_UPDATA = "USERINFO_UPDATA";          // the player's name bar
constexpr std::string_view RESOURCE_UPDATA = "RESOURCE_UPDATA";          // type: the kind of stock, empty: all
constexpr std::string_view OPERATOR_BTN_EFFECT = "OPERATOR_BTN_EFFECT";  // body: the menu key that shall glow
constexpr std::string_view OPERATOR_VISIBILE = "OPERATOR_VISIBILE";      // body: whether the menu shows
constexpr std::string_view BUILD_PALACE = "BUILD_PALACE";
constexpr std::string_view REFRESH_COMBAT_NUM = "REFRESH_COMBAT_NUM";
constexpr std::string_view CITYINSIDE_UPDATA = "CITYINSIDE_UPDATA";

constexpr std::string_view TASK_COMMAND = "TASK_COMMAND";
constexpr std::string_view TASK_HALVEX_RESULT = "TASK_HALVEX_RESULT";  // its type: now the player may read what is done
constexpr std::string_view PROP_UPDATALIST = "PROP_UPDATALIST";        // to the bag; body: the tab to show, 0: as it is

constexpr std::string_view SCIENCE_COMMAND = "science command";  // what the university does, by type
constexpr std::string_view SCIENCE_INFO = "science info";        // the type: the sciences have changed

}  // namespace game::notify
