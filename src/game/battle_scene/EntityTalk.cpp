/*
 * Builds a speech bubble around its words and keeps it over the speaker's head. The bubble asks
 * for the speaker's pose in each `show` and holds him only weakly, so it ends when he dies, is
 * gone, or has more to say.
 */
#include "game/battle_scene/EntityTalk.h"

#include "game/assets/CCAssets.h"
#include "game/battle_scene/ViewManagerRole.h"
#include "game/core/Global.h"
#include "kit/display/Image.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr float MOST = 246, LEAST = 60, HEIGHT = 62, TAIL = 14, MARGIN = 10, OVER_NAME = 44, OVER_HEAD = 8;
constexpr double OPENS = 4;  // frames

}  // namespace

TalkBubble::TalkBubble(const std::string& text) {
    touchable = false;
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR));
    const auto paper = add<kit::Image>(atlas ? atlas->texture("talk_bg") : nullptr);
    const auto words = add<kit::TextField>(
        text, kit::TextFormat{.font = std::string(Global::FONT_NAME), .size = 20, .colour = kit::WHITE, .bold = true});
    words->setWrap(MOST);
    // The paper grows only when the words need it: a room of 24 asks for 24 + 14 + 20 = 58, so it
    // stays at 62, and the words begin at (62 - 14 - 24) / 2 = 12.
    const float room = words->bounds().height, height = std::max(HEIGHT, room + TAIL + 2 * MARGIN);
    const float width = std::max(words->textBounds().width, LEAST) + 2 * MARGIN;
    paper->setWidth(width);
    paper->setHeight(height);
    words->x = MARGIN;
    words->y = (height - TAIL - room) / 2;
    pivotX = width / 2;
    pivotY = height;
}

EntityTalk::EntityTalk(const std::shared_ptr<ViewManagerRole>& speaker, const std::string& text, double life)
    : PassingView(life), speaker_(speaker) {
    touchable = false;
    add<TalkBubble>(text);
}

void EntityTalk::hush(const std::shared_ptr<ViewManagerRole>& speaker) {
    if (speaker_.lock() != speaker) return;
    // Without a speaker `isOver` is true, and `show` returns before it could make the bubble
    // visible again.
    speaker_.reset();
    visible = false;
}

bool EntityTalk::isOver() const {
    const auto speaker = speaker_.lock();
    return !speaker || speaker->isDead();
}

void EntityTalk::show(double age) {
    const auto speaker = speaker_.lock();
    if (!speaker) return;
    visible = speaker->isSeen();
    x = static_cast<float>(speaker->pose().x);
    y = static_cast<float>(speaker->pose().y) - speaker->height() - (speaker->hasName() ? OVER_NAME : OVER_HEAD);
    // Opens and closes over 4 frames each: at age 2, or 2 before the end, size is 0.5, which gives
    // scale 0.8 and opacity 0.5.
    const double size = std::min({age / OPENS, (life() - age) / OPENS, 1.0});
    scaleX = scaleY = static_cast<float>(0.6 + 0.4 * size);
    opacity = static_cast<float>(size);
}

}  // namespace game
