#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/net/Comm.h"
#include "game/rules/Battles.h"
#include "kit/display/Clip.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

// A box with something for the player, placed by its middle. It sparkles until he taps it; what is in it, the server
// tells. Its panel holds the atlases FINALRESULT, ROLERESULT, HEAD, GOOD and STATUSBAR.
//
//     RewardBox& box = *ground.add<RewardBox>({.kind = RewardBox::EQUIP_BOX});
//     box.onOpen([this, &box] { box.open(), ask(…); });
//     box.changePropImg(0, 860);  // the answer has come: silver
class RewardBox : public kit::Sprite {
public:
    enum Kind { GOLD_BOX = 1, EQUIP_BOX, GEN_BOX, ATHLETICS_BOX };

    struct Options {
        Kind kind;
        int prize = 0;           // an item, in the arena
        Enemy enemy = {};        // who may be in the general's box
        int dropped = 0;         // the picture of what the enemy had dropped
        int price = 0;           // ingots
        bool showEffect = true;  // else nothing invites to it, and it can't be opened
    };
    explicit RewardBox(const Options& options);

    void onOpen(std::function<void()> tapped);  // while it is closed
    void open();
    void offer(int message, Value::List arguments = {});      // what costs nothing: a tap asks for it
    void takeAlong(const std::shared_ptr<std::string>& won);  // … and whoever leaves gets it, and is told of it
    void changePropImg(int ptype, int pnum);                  // the prize shows itself to everybody, and goes back
    void changeMessage(const std::string& name, const std::string& count);
    void changeGenImg(int gtype);  // 0: he doesn't come
    void changEffect();            // more sparkle

private:
    void tip(const std::string& text, float size);
    void showOnly(int general);
    void showPrice(int ingots);
    void askFor(std::function<void(int ptype, int pnum)> heard) const;

    const Kind kind_;
    const int dropped_;
    std::shared_ptr<kit::Image> picture_, plate_;
    std::shared_ptr<kit::Clip> sparkle_, hand_, light_;
    std::shared_ptr<kit::TextField> tip_, count_;
    std::shared_ptr<kit::Sprite> price_;
    int message_ = 0;  // brings what costs nothing
    Value::List arguments_;
    bool isOpen_;
};

std::string prizeName(int ptype);     // 0: silver
std::string prizePicture(int ptype);  // as sheets name it

}  // namespace game
