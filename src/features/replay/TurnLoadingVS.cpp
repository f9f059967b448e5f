#include "features/replay/TurnLoadingVS.h"

#include <algorithm>

#include "features/replay/TurnBattles.h"
#include "game/assets/CCAssets.h"
#include "game/assets/ThemeNames.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/widgets/Fire.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int STEP = 30, FRAMEMIN = 65, FRAMEFADEOUT = 5;  // ms, steps
constexpr int PORTRAITS = 26;
constexpr float FROM_EDGE = 150, BEYOND = 400;

std::string portraitAtlas(const TurnSide& side) {
    return CCpath(std::string(AssetsConstant::NPC) + twice(std::clamp(side.pic, 1, PORTRAITS)));
}

void centre(kit::DisplayObject& object, float x, float y) {
    object.centrePivot();
    object.x = x, object.y = y;
}

}  // namespace

TurnLoadingVS::TurnLoadingVS(const TurnReport& report)
    : kind_(report.kind), sides_(report.fights.front().sides), born_(kit::Scheduler::current().clock().ticks()) {
    setAtlases({CCpath(AssetsConstant::TURN), portraitAtlas(sides_[0]), portraitAtlas(sides_[1])});
}

void TurnLoadingVS::construct() {
    const auto ground = UIFactory::image(this, {.source = picture("loginBg")});
    ground->touchable = true;
    ground->scaleY = Global::sceneWidth() / ground->width();
    // His own half is the blue one.
    ground->scaleX = TurnBattles::ownSide({.sides = sides_}) == 1 ? ground->scaleY : -ground->scaleY;
    ground->pivotX = ground->width() / ground->scaleY / 2, ground->pivotY = ground->height() / ground->scaleY / 2;
    ground->x = Global::sceneWidth() / 2, ground->y = Global::SCENE_HEIGHT / 2.F;
    behind_ = UIFactory::sprite(this);
    const auto fire = add(makeFire());
    fire->x = Global::sceneWidth() / 2, fire->y = Global::SCENE_HEIGHT;
    fire->scaleX = fire->scaleY = 2;
    centre(*UIFactory::image(this, {.source = picture("vs")}), Global::sceneWidth() / 2, 400);
    for (int side : {0, 1}) addPlayer(side);
    centre(*UIFactory::image(this, {.source = picture(std::to_string(kind_))}), Global::sceneWidth() / 2, 100);
    flyIn();
}

void TurnLoadingVS::addPlayer(int side) {
    constexpr float PLATE_UP = 120, NAME_UP = 85;
    const float x = side == 0 ? 20 : Global::sceneWidth() - 400;
    UIFactory::image(this, {.source = picture("name"), .x = x, .y = Global::SCENE_HEIGHT - PLATE_UP});
    UIFactory::label(this, {.text = "Lv" + std::to_string(sides_[side].level) + "  " + sides_[side].name,
                            .x = x + 30,
                            .y = Global::SCENE_HEIGHT - NAME_UP,
                            .width = 300,
                            .theme = LABEL_YELLOW_CENTER});
}

// They come from both sides, and light flashes up as they meet.
void TurnLoadingVS::flyIn() {
    for (int side : {0, 1}) {
        const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(portraitAtlas(sides_[side]));
        const kit::TexturePtr face = atlas ? atlas->texture("1_0_1") : nullptr;
        const float x = side == 0 ? FROM_EDGE : Global::sceneWidth() - FROM_EDGE;
        const auto place = [&](float from) {
            const auto image = UIFactory::image(behind_.get(), {.source = face});
            centre(*image, from, Global::SCENE_HEIGHT / 2.F);
            image->scaleX = side == 0 ? 1.F : -1.F;
            return image;
        };
        portraits_[side] = place(side == 0 ? -BEYOND : Global::sceneWidth() + BEYOND);
        const auto echo = place(x);
        echo->visible = false;
        kit::animate(portraits_[side], {.x = x},
                     {.seconds = 0.3, .ease = kit::Ease::QuadIn, .onEnd = [echo = echo.get(), side] {
                          echo->visible = true;
                          kit::animate(echo->shared_from_this(),
                                       {.scaleX = side == 0 ? 1.3F : -1.3F, .scaleY = 1.3F, .opacity = 0},
                                       {.seconds = 0.5, .delay = 0.05});
                      }});
    }
}

void TurnLoadingVS::loadComplete() {
    step_ = static_cast<int>((kit::Scheduler::current().clock().ticks() - born_) / STEP);
}

bool TurnLoadingVS::update() {
    if (++step_ <= FRAMEMIN) return false;
    opacity = std::max(opacity - 0.2F, 0.F);
    return ++faded_ > FRAMEFADEOUT;
}

}  // namespace game
