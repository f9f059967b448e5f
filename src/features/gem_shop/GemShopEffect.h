#pragma once

#include <vector>

#include "kit/base/Scope.h"
#include "kit/display/Sprite.h"

namespace kit {
class Image;
}

namespace game {

// The gems that were drawn appear in a burst of light, one after the other. It clears itself away; the next draw takes
// its place.
class GemShopEffect : public kit::Sprite {
public:
    GemShopEffect() { touchable = false; }

    void showOne(int type);
    void showTen(const std::vector<int>& types);

private:
    void clear();
    std::shared_ptr<kit::Image> addGlow(float x, float y);
    double bring(int type, int place, double at);  // the second when it has arrived

    kit::Scope show_;
};

}  // namespace game
