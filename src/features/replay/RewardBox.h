#pragma once

#include <functional>
#include <string>

#include "game/rules/Battles.h"
#include "kit/display/Clip.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

// A box with something for the player, placed by its middle. It sparkles until he taps it; what is in it, the server
// tells. Its panel holds the atlases FINALRESULT, ROLERESULT, HEAD, GOOD and STATUSBAR.
//
//     const auto box = boxes.add<RewardBox>(RewardBox::Options{.kind = RewardBox::GOLD_BOX});
//     box->onOpen([this] { ask(…); });   // once
//     box->changePropImg(0, 860);        // the answer has come: silver
class RewardBox : public kit::Sprite {
public:
    enum Kind { GOLD_BOX = 1, EQUIP_BOX, GEN_BOX, ATHLETICS_BOX };

    struct Options {
        Kind kind;
        int prize = 0;     // an item, in the arena
        Enemy enemy = {};  // who may be in the general's box
        int dropped = 0;   // the picture of what the enemy had dropped
    };
    explicit RewardBox(const Options& options);

    void onOpen(std::function<bool()> mayOpen);  // false: it stays closed, until somebody opens it
    void open();
    void changePropImg(int ptype, int pnum);  // the prize shows itself to everybody, and goes back
    void changeMessage(const std::string& name, const std::string& count);
    void changeGenImg(int gtype);  // 0: he doesn't come

private:
    void tip(const std::string& text, float size);

    const Kind kind_;
    const int dropped_;
    std::shared_ptr<kit::Image> picture_, plate_;
    std::shared_ptr<kit::Clip> sparkle_, hand_, light_;
    std::shared_ptr<kit::TextField> tip_, count_;
    bool isOpen_ = false;
};

std::string prizeName(int ptype);     // 0: silver
std::string prizePicture(int ptype);  // as sheets name it

}  // namespace game
