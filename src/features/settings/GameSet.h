#pragma once

#include "game/core/CacheObject.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// Volumes, what the player wants to see and be asked, and the ways to another server and out of the game.
class GameSet : public SheetDialog {
public:
    static constexpr std::string_view ID = "GameSet";

    GameSet() : SheetDialog(ID, "people/settings") {}

protected:
    void construct() override;

private:
    struct Volume {
        double CacheObject::*stored;
        void (*set)(double volume);
        double before = 1;  // while all is mute
    };

    void turn(Volume& one, double volume);
    void mute(bool isMute);
    void showWords();

    Volume music_, effects_;
};

// Takes a code that the player got elsewhere, for things.
class CommandDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "CommandDialog";

    CommandDialog() : SheetDialog(ID, "people/gift-code") {}

protected:
    void construct() override;

private:
    std::string typed_;  // it stays when the dialog closes
};

}  // namespace game
