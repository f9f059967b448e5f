#include "game/widgets/ButtonGlow.h"

#include "game/assets/UIAssets.h"
#include "kit/controls/Button.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

std::vector<std::shared_ptr<kit::DisplayObject>> glowOf(const kit::Button& button) {
    std::vector<std::shared_ptr<kit::DisplayObject>> clips;
    for (const auto& child : button.children())
        if (std::dynamic_pointer_cast<kit::Clip>(child)) clips.push_back(child);
    return clips;
}

std::shared_ptr<kit::Clip> looped(std::string_view frames, const kit::Button& button) {
    constexpr float RATE = 8, LARGER = 1.41F;
    const auto clip = std::make_shared<kit::Clip>(UIAssets::getTextures(frames), RATE);
    clip->touchable = false;
    clip->setWidth(button.width() * LARGER), clip->setHeight(button.height() * LARGER);
    clip->x = (button.width() - clip->width()) / 2, clip->y = (button.height() - clip->height()) / 2;
    return clip;
}

}  // namespace

void setEffForButton(kit::Button& button) {
    if (!glowOf(button).empty()) return;
    const auto shine = looped("glowShine_", button), stars = looped("star_", button);
    button.insert(shine, 0);
    button.add(stars);
}

void removeEffForButton(kit::Button& button) {
    for (const auto& clip : glowOf(button)) clip->removeFromParent();
}

}  // namespace game
