#include "game/building/BaseCityPublicDialong.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/rules/Language.h"
#include "game/view/Dialog.h"
#include "game/widgets/ButtonGlow.h"
#include "game/widgets/NPCTextureTool.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float WIDTH = Dialog::defaultWidth, HEIGHT = Dialog::defaultHeight;
constexpr float BEYOND_EDGE = 0.42F;  // of the speaker
constexpr float LEFT = 400, TOP = 84, BUBBLE_WIDTH = WIDTH - 25 - LEFT, BUBBLE_HEIGHT = 0.67F * HEIGHT;
constexpr float TEXT_X = 66, TEXT_Y = 26, TEXT_WIDTH = BUBBLE_WIDTH - 96, TEXT_HEIGHT = BUBBLE_HEIGHT - 2 * TEXT_Y;
constexpr double SLIDE = 0.7;  // seconds

// Between the design and the edge of a wide screen.
float margin() {
    return (static_cast<float>(Global::SCENE_WIDTH) - WIDTH) / 2;
}

}  // namespace

void BaseCityPublicDialong::setLabe(const Options& options) {
    removeAll();
    touchable = true;
    hidden_ = options.hides;
    for (const auto& widget : hidden_) widget->visible = false;
    speaker_ = UIFactory::sprite(this);
    speaker_->touchable = false;
    const auto figure =
        UIFactory::image(speaker_.get(), {.source = NPCTextureTool::getNpcTexture(options.greeting.npc)});
    speaker_->x = -BEYOND_EDGE * figure->width();
    talk_ = UIFactory::sprite(this, LEFT, TOP);
    say(options.greeting.html);
    addButtons(options.buttons);
    const auto back = UIFactory::button(talk_.get(), {.label = Language::msg("cityBar_btn_back"),
                                                      .width = 110,
                                                      .theme = BUTTON_NAME_GREEN,
                                                      .onTriggered = options.onBack});
    back->x = BUBBLE_WIDTH - back->width(), back->y = HEIGHT - TOP - 80;
}

void BaseCityPublicDialong::say(const std::string& html) {
    const auto bubble = std::make_shared<kit::SlicedImage>(UIAssets::getTexture("cityBg"), kit::Rect{70, 68, 80, 25});
    bubble->setWidth(BUBBLE_WIDTH), bubble->setHeight(BUBBLE_HEIGHT);
    talk_->add(bubble);
    const auto text = UIFactory::label(talk_.get(), {.x = TEXT_X, .y = TEXT_Y, .width = TEXT_WIDTH});
    text->setWrap(true);
    text->setHtml(html);
    for (float size = Global::FONT_SIZE + 2; size >= 18; size -= 1) {
        text->setFormat(textFormat(size, WHITE_TEXT_COLOR));
        if (text->height() <= TEXT_HEIGHT) break;
    }
}

void BaseCityPublicDialong::addButtons(const Buttons& buttons) {
    constexpr float LOWER = HEIGHT - 95 - TOP, BACK_WIDTH = 130;
    const bool isOnly = buttons.size() == 1;
    const float room = BUBBLE_WIDTH - BACK_WIDTH, part = room / static_cast<float>(buttons.size());
    float middle = part / 2;
    for (const CityPublicDialongButtonItemVo& item : buttons) {
        const auto button = bigButton(item, isOnly);
        button->x = middle, button->y = LOWER;
        middle += part;
    }
}

std::shared_ptr<kit::Sprite> BaseCityPublicDialong::bigButton(const CityPublicDialongButtonItemVo& item, bool isOnly) {
    constexpr std::size_t FOUR_CHARACTERS = 12;  // bytes
    const float width = !isOnly ? 200 : item.butType.size() >= FOUR_CHARACTERS ? 300 : 240;
    const auto holder = UIFactory::sprite(talk_.get());
    holder->pivotX = width / 2;
    const auto button = UIFactory::button(holder.get(), {.label = item.butType,
                                                         .width = width,
                                                         .height = 75,
                                                         .theme = BUTTON_NAME_BIGRED,
                                                         .onTriggered = item.butCallBack});
    button->setEnabled(item.isEnabled);
    if (!item.isEnabled) return holder;
    if (item.isShine) setEffForButton(*button);
    if (item.topImgTexture) {
        const auto coin = UIFactory::image(holder.get(), {.source = item.topImgTexture, .x = 10, .y = -50});
        coin->touchable = false;
    }
    if (!item.topLabeText.empty())
        UIFactory::label(holder.get(), {.text = item.topLabeText, .x = 90, .y = -40, .theme = LABEL_NAME_BUTTON_BIG});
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
