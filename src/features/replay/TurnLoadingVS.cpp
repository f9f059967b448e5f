#include "features/replay/TurnLoadingVS.h"

#include <algorithm>

#include "features/replay/TurnBattles.h"
#include "game/assets/CCAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/sheets/SheetScene.h"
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
    flyIn(*UIFactory::sprite(this));
    const auto fire = add(makeFire());
    fire->x = Global::sceneWidth() / 2, fire->y = Global::SCENE_HEIGHT;
    fire->scaleX = fire->scaleY = 2;
    const auto nameOf = [](const TurnSide& side) { return "Lv" + std::to_string(side.level) + "  " + side.name; };
    designBox()->add<SheetScene>(
        "battle/turn-versus",
        Value{{"kind", "TURN:" + std::to_string(kind_)}, {"left", nameOf(sides_[0])}, {"right", nameOf(sides_[1])}});
}

// They come from both sides, and light flashes up as they meet.
void TurnLoadingVS::flyIn(kit::Sprite& ground) {
    for (int side : {0, 1}) {
        const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(portraitAtlas(sides_[side]));
        const float x = side == 0 ? FROM_EDGE : Global::sceneWidth() - FROM_EDGE, way = side == 0 ? 1.F : -1.F;
        const auto place = [&](float from) {
            const auto image = kit::centred(ground.add<kit::Image>(atlas ? atlas->texture("1_0_1") : nullptr));
            image->x = from, image->y = Global::SCENE_HEIGHT / 2.F;
            image->scaleX = way;
            return image;
        };
        const auto portrait = place(x - way * (FROM_EDGE + BEYOND)), echo = place(x);
        echo->visible = false;
        kit::animate(portrait, {.x = x}, {.seconds = 0.3, .ease = kit::Ease::QuadIn, .onEnd = [echo, way] {
                                              echo->visible = true;
                                              kit::animate(echo, {.scaleX = 1.3F * way, .scaleY = 1.3F, .opacity = 0},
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
