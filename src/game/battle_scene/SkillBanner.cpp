/*
 * Shows a called skill in two parts: three rings that follow the caster, and the skill's name in
 * the middle of the view. Both show() methods work out size and opacity from the age alone, so
 * frames may be skipped.
 */
#include "game/battle_scene/SkillBanner.h"

#include "game/assets/CCAssets.h"
#include "game/battle_scene/ViewManagerRole.h"
#include "game/core/Global.h"
#include "kit/display/Image.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr double LIFE = 60, GROWS_UNTIL = 30, SHRINKS_UNTIL = 45, FADES_FROM = 8;
constexpr float OVER_FEET = 120, NAME_SIZE = 32, NAME_Y = 124;
constexpr int FLICKER = 3;
constexpr kit::Colour PALE = 0xCCA19A;

// Yellow, blue and the target.
struct Ring {
    std::string_view picture;
    double size, growth, fadesFrom;
};
constexpr Ring RINGS[] = {
    {"first_1", 0.7, 0.03, 1}, {"first_2", 0.8, 0.03, FADES_FROM}, {"first_3", 1, -0.03, FADES_FROM}};

}  // namespace

CastRings::CastRings(std::weak_ptr<ViewManagerRole> caster) : PassingView(LIFE), caster_(std::move(caster)) {
    touchable = false;
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR));
    // Without the atlas the images are still added, since show() expects one child for each ring,
    // in this order.
    for (const Ring& ring : RINGS) add<kit::Image>(atlas ? atlas->texture(ring.picture) : nullptr)->centrePivot();
}

void CastRings::show(double age) {
    // When the caster is gone, the rings stay at his last place.
    if (const auto caster = caster_.lock()) {
        x = static_cast<float>(caster->pose().x);
        y = static_cast<float>(caster->pose().y) - OVER_FEET;
    }
    for (std::size_t i = 0; i < std::size(RINGS); ++i) {
        const Ring& ring = RINGS[i];
        kit::DisplayObject& image = *children()[i];
        // A growing ring stops at age 30, the first one at 0.7 + 0.9 = 1.6. The shrinking one
        // would pass 0 after age 33, and is held there.
        const double grown = std::min(age, ring.growth > 0 ? GROWS_UNTIL : SHRINKS_UNTIL) * ring.growth;
        image.scaleX = image.scaleY = static_cast<float>(std::max(ring.size + grown, 0.0));
        // It falls by 0.05 a frame, so a ring that fades from 8 is half gone at 18.
        image.opacity = static_cast<float>(std::clamp(1 - 0.05 * (age - ring.fadesFrom), 0.0, 1.0));
        if (ring.growth < 0) image.rotation = static_cast<float>(0.12 * age);
    }
}

SkillName::SkillName(const std::string& name)
    : PassingView(LIFE + 10),
      text_(add<kit::TextField>(name, kit::TextFormat{.font = "skill", .size = NAME_SIZE, .colour = kit::WHITE})) {
    touchable = false;
    text_->pivotX = text_->bounds().width / 2;
    text_->pivotY = text_->bounds().height / 2;
    x = Global::sceneWidth() / 2;
    y = NAME_Y;
}

void SkillName::show(double age) {
    constexpr double COMES = 3, STANDS = 10.5, GOES = 46.5, GONE = 70;
    const double come = std::clamp((age - COMES) / (STANDS - COMES), 0.0, 1.0);
    const double gone = std::clamp((age - GOES) / (GONE - GOES), 0.0, 1.0);
    // At age 6.75 it is half come: scale 1.5, opacity 0.5. At 58.25 it is half gone: scale 1.05,
    // opacity 0.5.
    scaleX = scaleY = static_cast<float>((1 + come) * (1 - gone) + 0.1 * gone);
    opacity = static_cast<float>(come * (1 - gone));
    // Past age 15 the tint changes every 3 frames, pale when the whole part of age / 3 is odd.
    text_->tint = age > 15 && static_cast<int>(age) / FLICKER % 2 == 1 ? PALE : kit::WHITE;
}

}  // namespace game
