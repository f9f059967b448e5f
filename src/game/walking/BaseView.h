#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/view/BaseUI.h"
#include "game/walking/RoleStatus.h"
#include "kit/display/Clip.h"

namespace kit {
class Label;
}

namespace game {

// A figure who does one thing or another, again and again. He looks to the left, and his feet are at his place.
//
//     animate_ = add<RoleAnimate>(RoleAnimate::Pictures{{STATUS_STAND, pictures("2_0_")}, {STATUS_RUN,
//     pictures("3_0_")}}); animate_->changeState(STATUS_RUN);
class RoleAnimate : public kit::Clip {
public:
    using Pictures = std::map<int, std::vector<kit::TexturePtr>>;  // by status

    explicit RoleAnimate(Pictures texturesDic, float fps = 12);  // he stands

    void changeState(int state);  // from its first picture on
    // The same, and tells once when he has gone on by so many pictures and one more.
    void changeState(int state, int totalFrame, std::function<void()> func);
    void setRate(float framesPerSecond);

private:
    void standOnFeet();

    Pictures texturesDic_;
    float fps_;
    kit::Timer countdown_;
};

// The players who walk on a map. Whoever has another picture looks like the last of them there.
inline constexpr int MAP_FIGURES[] = {6, 15, 25, 26, 23};
int onMap(int picture);
std::string mapFigure(int picture);  // the file of his atlas

// A figure on one of the grounds that people walk on: the street, the map of the countries, the tournament's field.
class BaseView : public BaseUI {
public:
    using BaseUI::BaseUI;
    BaseView(int picture, std::vector<std::string_view> atlases);  // a player, as maps show him

protected:
    // Above him, readable on every ground.
    void addName(const std::string& name, float y, kit::Colour colour = kit::WHITE);
    RoleAnimate::Pictures actions() const;  // from his atlas

    std::shared_ptr<kit::Label> nameLabel;
};

}  // namespace game
