#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "game/core/AppFacade.h"

namespace game {

// Opens what a button of the menu names.
class MenuCommand : public Command {
public:
    using Open = std::function<void(const Notification& choice)>;
    static void enter(std::string_view key, Open open) { rows.insert_or_assign(std::string(key), std::move(open)); }
    static bool isOpen(std::string_view key) { return rows.contains(key); }  // false: its feature is still to come

    void execute(const Notification& notification) override;

private:
    static inline std::map<std::string, Open, std::less<>> rows;
};

// Changes the scene. With a type at once: the hero of the town need not walk to its edge first.
class ScenesCommand : public Command {
public:
    static constexpr std::string_view SCENES_COMMAND_CLOSE_HALVEX = "SCENES_COMMAND_CLOSE_HALVEX";
    static constexpr std::string_view OPERATOR_SCENE_CHANGED = "OPERATOR_SCENE_CHANGED";  // to the menu

    void execute(const Notification& notification) override;
};

}  // namespace game
