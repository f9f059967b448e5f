#pragma once

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

// The portrait of somebody who leads a side, with his level. It hangs at its upper outer corner: who stands right looks
// to the left.
class HeadImage : public kit::Sprite {
public:
    HeadImage(int head, int level, bool isLeft = true);
    void changeTexture(int head, int level);

private:
    std::shared_ptr<kit::Image> face_;
    std::shared_ptr<kit::TextField> level_;
};

// How much life somebody has left: blue, and red from the half on.
class HPImage : public kit::Sprite {
public:
    HPImage();
    void setMask(int hp, int hpMax);

private:
    kit::TexturePtr full_, low_;
    std::shared_ptr<kit::Image> fill_;
};

}  // namespace game
