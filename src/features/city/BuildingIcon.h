#pragma once

#include <string>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace kit {
class Label;
}

namespace game {

// A building of the city to tap. Its glow shows while a finger is on it.
class BuildingIcon : public kit::Sprite {
public:
    static constexpr std::string_view BUILDINGCLICK = "BUILDINGCLICK";  // bubbles; data: the building's type

    BuildingIcon(int type, kit::TexturePtr picture, kit::TexturePtr glow, kit::Point glowAt);

    void setOpen(bool open) { open_ = open; }  // a locked one says how to open it
    void touched(const kit::Touch& touch);

private:
    void tapped();

    int type_;
    bool open_ = true;
    std::shared_ptr<kit::Image> glow_;
};

// The name of a building, on a plate beside it, which takes touches like the building.
class BuildingBar : public kit::Sprite {
public:
    BuildingBar(BuildingIcon& building, const std::string& name, const kit::TexturePtr& ground,
                const kit::TexturePtr& writtenName);
};

// Its level, and the bonus that a shrine gives.
class BuildingBadge : public kit::Sprite {
public:
    BuildingBadge(int type, const kit::TexturePtr& caption);
    void refresh();

private:
    int type_;
    std::shared_ptr<kit::Label> numbers_;
};

}  // namespace game
