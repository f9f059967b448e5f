/*
 * Opens a pop-up box around given contents, places it once in stage coordinates next to its
 * origin, and announces when it closes.
 */
#include "kit/controls/Callout.h"

#include <algorithm>

#include "kit/controls/PopUps.h"
#include "kit/display/Stage.h"

namespace kit {

std::shared_ptr<Callout> Callout::show(std::shared_ptr<DisplayObject> contents, DisplayObject& origin) {
    Stage* stage = origin.stage();
    if (!stage) return nullptr;
    auto callout = std::make_shared<Callout>();
    callout->add(std::move(contents));
    PopUps::show(*stage, callout,
                 {.modal = false, .centred = false, .onTapOutside = [at = callout.get()] { at->close(); }});
    callout->placeBeside(origin.boundsIn(*stage), *stage);
    return callout;
}

void Callout::close() {
    // Holds the callout alive until CLOSE is sent, even if the pop-ups had its last owner.
    const auto self = shared_from_this();
    PopUps::close(*this);
    dispatch(Event::CLOSE);
}

void Callout::placeBeside(const Rect& origin, Stage& stage) {
    // The lower bound wins when the two cross, so a callout wider than the stage starts at the
    // left margin.
    const auto within = [](float at, float from, float to) { return std::max(from, std::min(at, to)); };
    x = within(origin.x + (origin.width - width()) / 2, stageMargin.left,
               stage.stageWidth() - stageMargin.right - width());
    // On a stage 600 high with a bottom margin of 10, a callout 100 high has its lowest place at
    // 490.
    const float lowest = stage.stageHeight() - stageMargin.bottom - height();
    y = origin.bottom() <= lowest ? origin.bottom() : within(origin.y - height(), stageMargin.top, lowest);
}

}  // namespace kit
