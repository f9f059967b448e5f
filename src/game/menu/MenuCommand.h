#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/core/AppFacade.h"
#include "game/view/Dialog.h"

namespace game {

// What a key of the menu opens: a scene of that key, or a dialog.
struct MenuRow {
    std::string_view key;
    std::string_view dialog = {};  // an id that the registry knows; empty: a scene
    std::function<void(bool wasBuilt)> beforeOpen = {};
    std::function<void()> afterOpen = {};
};

// How to make each dialog, by its id. Features enter theirs; others open them without knowing more than the name.
class Dialogs {
public:
    using Make = std::function<std::shared_ptr<Dialog>()>;
    static Dialogs& registry();

    void enter(std::string_view id, Make make, bool kept = true);  // kept: one for the whole run
    bool knows(std::string_view id) const { return rows_.contains(id); }
    std::shared_ptr<Dialog> get(std::string_view id);  // null when nobody has entered it
    void empty();                                      // another account will play: all are built anew

private:
    struct Row {
        Make make;
        bool kept;
        std::shared_ptr<Dialog> dialog = {};
    };
    std::map<std::string, Row, std::less<>> rows_;
};

// Opens what a button of the menu names.
class MenuCommand : public Command {
public:
    static constexpr std::string_view MENU_COMMAND = "MENU_COMMAND";
    static inline std::vector<MenuRow> rows;  // set at start

    void execute(const Notification& notification) override;
};

// Changes the scene. With a type the hero of the town need not walk to its edge first.
class ScenesCommand : public Command {
public:
    static constexpr std::string_view SCENES_COMMAND = "SCENES_COMMAND",
                                      SCENES_COMMAND_CLOSE_HALVEX = "SCENES_COMMAND_CLOSE_HALVEX";

    void execute(const Notification& notification) override;
};

}  // namespace game
