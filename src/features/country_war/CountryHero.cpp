/*
 * The player's figure on the map: a ring under his feet, the animated body and his name. Callers
 * set a state through move(), fighting() or stand_by(), even before construct() has built the
 * body; the state is kept and applied then.
 */
#include "features/country_war/CountryHero.h"

#include "game/assets/UIFactory.h"
#include "game/model/UserInfoModel.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float FEET_BELOW = 60, STANDS = 4, MOVES = 12;  // pictures a second

}  // namespace

CountryHero::CountryHero()
    : BaseView(UserInfoModel::first_pic, {AssetsConstant::COUNTRY_WAR_MAP, AssetsConstant::COUNTRY_WAR_EFF}) {}

void CountryHero::construct() {
    const auto ring = kit::centred(UIFactory::image(this, {.source = picture("my_ring")}));
    ring->y = FEET_BELOW - 4;
    animate_ = add<RoleAnimate>(actions(), STANDS);
    animate_->y = FEET_BELOW;
    UIFactory::quad(this, {.x = -60, .y = -102, .width = 120, .height = 25})->opacity = 0.7f;
    addName(UserInfoModel::strNickName, -101, 0xFFFF00);
    // Set back to standing so that changeState() sees a difference: after an early fighting() it
    // would otherwise find the state unchanged and leave the body standing.
    const int state = std::exchange(state_, STATUS_STAND);
    changeState(state);
    if (autoShowEff) onRun();
}

void CountryHero::changeState(int state) {
    // The state is stored even when there is no body yet; construct() picks it up.
    if (std::exchange(state_, state) == state || !animate_) return;
    animate_->changeState(state);
    animate_->setRate(state == STATUS_STAND ? STANDS : MOVES);
}

void CountryHero::move(float targetX) {
    // From x 100 to 180 he is mirrored, to 20 he isn't. With the target at his own x he keeps
    // facing as he did.
    if (animate_ && targetX != x) animate_->scaleX = targetX > x ? -1.F : 1.F;
    changeState(STATUS_RUN);
}

void CountryHero::onRun() {
    // The last ring starts at 1.1 and lasts 1.2, so all are gone after 2.3 seconds.
    for (const double delay : {0.0, 0.4, 0.8, 1.1}) sendRing(delay);
}

void CountryHero::sendRing(double delay) {
    constexpr double LASTS = 1.2;
    constexpr float LARGEST = 1.2f;
    const auto ring = kit::centred(add<kit::Clip>(pictures("eff_"), 5));
    ring->scaleX = ring->scaleY = 0;
    // A bare pointer, so that the ring's own tween doesn't keep it alive.
    kit::animate(ring, {.scaleX = LARGEST, .scaleY = LARGEST, .opacity = 0},
                 {.seconds = LASTS, .delay = delay, .onEnd = [ring = ring.get()] { ring->removeFromParent(); }});
}

}  // namespace game
