#pragma once

#include "game/rules/Battles.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The solo levels that the player has won, and the next one. A tap on a level asks the server for its battle, in the
// chosen difficulty; the battle's own scene takes over from there.
class HalvexOnLineOnHook : public SheetDialog {
public:
    static constexpr std::string_view ID = "HalvexOnLineOnHook";

    HalvexOnLineOnHook() : SheetDialog(ID, "map/solo-levels") {}

protected:
    void construct() override;

private:
    void updateView();
    void choose(int mode);
    static void start(const Rule_npc& level);

    std::shared_ptr<kit::ListOf<Rule_npc>> levels_;
};

}  // namespace game
