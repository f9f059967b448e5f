#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "game/view/Dialog.h"

namespace game {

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

}  // namespace game
