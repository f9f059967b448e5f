#pragma once

#include <string_view>

// Notifications that the models send. The screens that hear them stand above the models and use the same names.
namespace game::notify {

constexpr std::string_view UPDATE_DIALOG = "UPDATE_DIALOG";              // body for the open dialog named by the type
constexpr std::string_view USERINFO_UPDATA = "USERINFO_UPDATA";          // the player's name bar
constexpr std::string_view RESOURCE_UPDATA = "RESOURCE_UPDATA";          // type: the kind of stock, empty: all
constexpr std::string_view OPERATOR_BTN_EFFECT = "OPERATOR_BTN_EFFECT";  // body: the menu key that shall glow
constexpr std::string_view REFRESH_COMBAT_NUM = "REFRESH_COMBAT_NUM";
constexpr std::string_view CITYINSIDE_UPDATA = "CITYINSIDE_UPDATA";

}  // namespace game::notify
