#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/core/AppFacade.h"

namespace game {

// What a key of the menu opens: a scene of that key, or a dialog.
struct MenuRow {
    std::string_view key;
    std::string_view dialog = {};  // an id that the registry knows; empty: a scene
    std::function<void(bool wasBuilt)> beforeOpen = {};
    std::function<void()> afterOpen = {};
};

// Opens what a button of the menu names.
class MenuCommand : public Command {
public:
    static inline std::vector<MenuRow> rows;  // set at start

    void execute(const Notification& notification) override;
};

// Changes the scene. With a type the hero of the town need not walk to its edge first.
class ScenesCommand : public Command {
public:
    static constexpr std::string_view SCENES_COMMAND_CLOSE_HALVEX = "SCENES_COMMAND_CLOSE_HALVEX";
    static constexpr std::string_view OPERATOR_SCENE_CHANGED = "OPERATOR_SCENE_CHANGED";  // to the menu

    void execute(const Notification& notification) override;
};

}  // namespace game
