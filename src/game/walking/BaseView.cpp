#include "game/walking/BaseView.h"

#include <algorithm>
#include <cmath>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"

namespace game {

RoleAnimate::RoleAnimate(Pictures texturesDic, float fps)
    : kit::Clip(texturesDic[STATUS_STAND], fps), texturesDic_(std::move(texturesDic)), fps_(fps) {
    standOnFeet();
}

void RoleAnimate::changeState(int state) {
    countdown_.stop();
    setFrames(texturesDic_[state]);
    fitTexture();
    standOnFeet();
}

void RoleAnimate::changeState(int state, int totalFrame, std::function<void()> func) {
    changeState(state);
    countdown_ = kit::Scheduler::current().animate(
        life(), [left = (totalFrame + 1) / double{fps_}, func = std::move(func)](double seconds) mutable {
            left -= seconds;
            if (left >= 0) return true;
            func();
            return false;
        });
}

void RoleAnimate::setRate(float framesPerSecond) {
    fps_ = framesPerSecond;
    kit::Clip::setRate(framesPerSecond);
}

void RoleAnimate::standOnFeet() {
    pivotX = std::floor(width() / 2);
    pivotY = height();
}

int onMap(int picture) {
    return std::ranges::count(MAP_FIGURES, picture) ? picture : *std::rbegin(MAP_FIGURES);
}

std::string mapFigure(int picture) {
    return CCpath(std::string(AssetsConstant::HALVEX_NPCMAPSFIGHT) + twice(onMap(picture)));
}

BaseView::BaseView(int picture, std::vector<std::string_view> atlases) : BaseUI(std::move(atlases)) {
    addAtlas(mapFigure(picture));
    touchable = false;
}

RoleAnimate::Pictures BaseView::actions() const {
    return {{STATUS_STAND, pictures("2_0_")}, {STATUS_RUN, pictures("3_0_")}, {STATUS_FIGHT, pictures("6_0_")}};
}

void BaseView::addName(const std::string& name, float y, kit::Colour colour) {
    constexpr float WIDTH = 110, SIZE = 18;  // six letters; a longer name would lie over a neighbour's
    nameLabel = UIFactory::label(this, {.text = name,
                                        .x = -WIDTH / 2,
                                        .y = y,
                                        .width = WIDTH,
                                        .textFormat = textFormat(SIZE, colour, kit::Align::Centre),
                                        .own = [](kit::Label& label) {
                                            label.setOutline(kit::BLACK, 3);
                                            label.setShrinks(true);
                                        }});
    nameLabel->touchable = false;
}

}  // namespace game
