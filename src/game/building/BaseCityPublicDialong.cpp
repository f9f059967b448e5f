#include "game/building/BaseCityPublicDialong.h"

#include <algorithm>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/assets/Written.h"
#include "game/building/Rail.h"
#include "game/core/Global.h"
#include "game/rules/Language.h"
#include "game/view/Dialog.h"
#include "game/widgets/ButtonGlow.h"
#include "game/widgets/NPCTextureTool.h"
#include "game/widgets/Price.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float WIDTH = Dialog::defaultWidth, HEIGHT = Dialog::defaultHeight;
constexpr float BEYOND_EDGE = 0.42F;  // of the speaker
constexpr float LEFT = 400, TOP = 84, BUBBLE_WIDTH = WIDTH - 25 - LEFT, LOWEST = Rail::TOP - 12 - TOP;
constexpr float TEXT_X = 66, TEXT_Y = 26, TEXT_WIDTH = BUBBLE_WIDTH - 96, TEXT_HEIGHT = LOWEST - 2 * TEXT_Y;
constexpr float LEAST = 160;   // the bubble's corners and tail
constexpr float STATUE = 180;  // its left edge
constexpr double SLIDE = 0.7;  // seconds

// Between the design and the edge of a wide screen.
float margin() {
    return (Global::sceneWidth() - WIDTH) / 2;
}

}  // namespace

void BaseCityPublicDialong::setLabe(const Options& options) {
    removeAll();
    touchable = true;
    hidden_ = options.hides;
    for (const auto& widget : hidden_) widget->visible = false;
    addSpeaker(options);
    Rail::add(*this);
    talk_ = UIFactory::sprite(this, LEFT, TOP);
    said_ = UIFactory::sprite(talk_.get());
    say(options.greeting.html);
    addButtons(options.buttons);
    UIFactory::button(talk_.get(), {.label = Language::msg("cityBar_btn_back"),
                                    .x = 836 - LEFT,
                                    .y = 564 - TOP,
                                    .width = 100,
                                    .theme = BUTTON_NAME_GREEN,
                                    .onTriggered = options.onBack})
        ->name = "back";
}

void BaseCityPublicDialong::addSpeaker(const Options& options) {
    speaker_ = UIFactory::sprite(this);
    speaker_->touchable = false;
    const auto statue = UIFactory::image(speaker_.get(), {.source = options.statue});
    const auto figure = UIFactory::image(speaker_.get(), {});
    NPCTextureTool::getNpcTexture(options.greeting.npc, *figure);
    speaker_->x = -BEYOND_EDGE * figure->width();
    statue->x = STATUE - speaker_->x, statue->y = Rail::TOP - statue->height();
}

void BaseCityPublicDialong::say(const std::string& html) {
    said_->removeAll();
    const auto bubble = std::make_shared<kit::SlicedImage>(UIAssets::getTexture("cityBg"), kit::Rect{70, 68, 80, 25});
    said_->add(bubble);
    const auto text = UIFactory::label(said_.get(), {.x = TEXT_X, .y = TEXT_Y, .width = TEXT_WIDTH});
    text->setWrap(true);
    text->setHtml(withColours(html));
    fitHeight(*text, textFormat(Global::FONT_SIZE + 2, WHITE_TEXT_COLOR), TEXT_HEIGHT);
    bubble->setWidth(BUBBLE_WIDTH), bubble->setHeight(std::clamp(text->height() + 2 * TEXT_Y, LEAST, LOWEST));
}

void BaseCityPublicDialong::addButtons(const Buttons& buttons) {
    constexpr float MIDDLE = 540 - LEFT, STEP = 236;
    float middle = MIDDLE - STEP * static_cast<float>(buttons.size() - 1) / 2;
    for (const CityPublicDialongButtonItemVo& item : buttons) {
        const auto button = bigButton(item, buttons.size() == 1);
        button->x = middle, button->y = Rail::BUTTONS - TOP;
        middle += STEP;
    }
}

std::shared_ptr<kit::Sprite> BaseCityPublicDialong::bigButton(const CityPublicDialongButtonItemVo& item, bool isOnly) {
    constexpr std::size_t FOUR_CHARACTERS = 12;  // bytes
    const float width = !isOnly ? 220 : item.butType.size() >= FOUR_CHARACTERS ? 300 : 240;
    const auto holder = UIFactory::sprite(talk_.get());
    holder->pivotX = width / 2;
    const auto button = UIFactory::button(holder.get(), {.label = item.butType,
                                                         .width = width,
                                                         .height = Rail::BUTTON_HEIGHT,
                                                         .theme = BUTTON_NAME_BIGRED,
                                                         .onTriggered = item.butCallBack});
    button->name = item.name;
    button->setEnabled(item.isEnabled);
    if (!item.isEnabled) return holder;
    if (item.isShine) setEffForButton(*button);
    if (!item.topLabeText.empty())
        holder->add<Price>(item.topImgTexture, width / 2, Rail::PRICES - Rail::BUTTONS)->tell(item.topLabeText);
    return holder;
}

void BaseCityPublicDialong::tweenForm() {
    const auto from = [](const std::shared_ptr<kit::Sprite>& part, float x) {
        const float place = std::exchange(part->x, x);
        kit::animate(part, {.x = place}, {.seconds = SLIDE, .ease = kit::Ease::QuadOut});
    };
    from(speaker_, -speaker_->width() - margin());
    from(talk_, WIDTH + margin());
}

void BaseCityPublicDialong::onTweenOut(std::function<void()> next) {
    if (!talk_ || !touchable) return;
    touchable = false;
    kit::animate(talk_, {.x = WIDTH + margin()}, {.seconds = SLIDE, .ease = kit::Ease::QuadIn});
    const auto gone = [this, next = std::move(next)] {
        const auto self = shared_from_this();
        removeFromParent();
        for (const auto& widget : std::exchange(hidden_, {})) {
            const float opacity = std::exchange(widget->opacity, 0);
            widget->visible = true;
            kit::animate(widget, {.opacity = opacity}, {.seconds = FADE});
        }
        if (next) next();
    };
    kit::animate(speaker_, {.x = -speaker_->width() - margin()},
                 {.seconds = SLIDE, .ease = kit::Ease::QuadIn, .onEnd = gone});
}

}  // namespace game
