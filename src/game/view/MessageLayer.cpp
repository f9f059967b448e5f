#include "game/view/MessageLayer.h"

#include <cmath>
#include <numbers>

#include "game/assets/CCAssets.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/net/Comm.h"
#include "game/rules/MathUtils.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Clip.h"
#include "kit/display/Stage.h"
#include "kit/display/TextField.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float CENTER_Y = 200, TOP_Y = 20, LOW_Y = 560;  // where toasts rest
constexpr float RISES_FROM = 30, STEP = 2;                // units; a step each tick
constexpr int TICK = 10, STAY = 1900;                     // ms
constexpr float FADE = 0.02f;
constexpr float WIDEST = 530;
constexpr float HEIGHT = Global::SCENE_HEIGHT;

std::shared_ptr<kit::Sprite> written(std::string_view text) {
    kit::TextFormat format = textFormat(Global::FONT_SIZE_BIG, BUTTON_NOR_COLOR);
    format.bold = true;
    const auto label = std::make_shared<kit::TextField>(std::string(text), format);
    if (const float whole = label->textBounds().width; whole > WIDEST) {
        const float lines = std::ceil(whole / WIDEST);  // as long as each other, so that no letter stands alone
        label->setWrap(std::min(whole / lines + 2 * Global::FONT_SIZE_BIG, WIDEST));
    }
    const kit::Rect size = label->textBounds();

    auto toast = std::make_shared<kit::Sprite>();
    const auto ground = toast->add<kit::SlicedImage>(UIAssets::getTexture("toastBg"), kit::Rect{10, 10, 30, 30});
    ground->x = -10, ground->y = -6;
    ground->setWidth(size.width + 20), ground->setHeight(size.height + 12);
    toast->add(label);
    toast->x = static_cast<float>(static_cast<int>((Global::sceneWidth() - size.width - 5) / 2));
    return toast;
}

}  // namespace

MessageLayer::MessageLayer() : restingY_(CENTER_Y) {
    touchable = false;
}

void MessageLayer::showMessage(std::string_view text, std::string_view align, int stayTime) {
    removeToast();
    if (align == "center") restingY_ = CENTER_Y;
    if (align == "top") restingY_ = TOP_Y;
    if (align == "low") restingY_ = LOW_Y;
    fit();
    toast_ = add(written(text));
    toast_->y = restingY_ + RISES_FROM;

    kit::Scheduler& time = kit::Scheduler::current();
    const auto fade = [this] {
        if ((toast_->opacity -= FADE) <= 0) removeToast();
    };
    const auto rest = [this, &time, fade] { time.every(toastScope_, TICK, fade); };
    time.every(toastScope_, TICK, [this, &time, rest, rested = stayTime ? stayTime : STAY] {
        toast_->y -= STEP;
        if (toast_->y > restingY_) return;
        toastScope_.end();  // it has arrived: this tick was the last
        time.after(toastScope_, rested, rest);
    });
}

void MessageLayer::removeToast() {
    toastScope_.end();
    if (toast_) toast_->removeFromParent();
    toast_.reset();
}

void MessageLayer::cover(const std::shared_ptr<kit::Sprite>& cover) {
    fit();
    insert(cover, toast_ ? *indexOf(*toast_) : count());
    touchable = true;
    if (!std::exchange(isCovering, true)) keepPicture();
}

void MessageLayer::uncover() {
    const bool wasCovering = std::exchange(isCovering, sceneCover_ || busyCover_);
    touchable = isCovering;
    if (wasCovering && !isCovering) keepPicture();
}

void MessageLayer::keepPicture() {
    constexpr int MOMENT = 200;  // ms
    if (!stage()) return;
    moment_.end();
    stage()->keepsPicture = true;
    kit::Scheduler::current().after(moment_, MOMENT, [this] { showPicture(); });
    kit::Scheduler::current().everyFrame(moment_, [this] {
        if (!isCovering && !CCAssets::instance().isAwaited() && !server().isAwaited()) showPicture();
    });
}

void MessageLayer::showPicture() {
    moment_.end();
    if (stage()) stage()->keepsPicture = false;
}

std::shared_ptr<kit::Sprite> MessageLayer::walkingGeneral() const {
    const int who = WALKERS[std::uniform_int_distribution<>(0, std::size(WALKERS) - 1)(MathUtils::dice())];
    const AtlasPtr atlas =
        CCAssets::instance().getAtlasCopy(CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(who)));
    auto general = std::make_shared<kit::Sprite>();
    if (!atlas) return general;
    const auto clip = general->add<kit::Clip>(atlas->textures("3_0_"), 10.F);
    clip->pivotX = clip->width() / 2, clip->pivotY = clip->height();
    general->scaleX = -1;
    return general;
}

void MessageLayer::showSceneCover() {
    if (sceneCover_) return;
    sceneCover_ = std::make_shared<kit::Sprite>();
    sceneCover_->add<kit::Quad>(Global::sceneWidth() * 2, HEIGHT * 2, kit::BLACK);
    const auto words = sceneCover_->add<kit::Image>(UIAssets::getTexture("loadingTxt"));
    words->x = static_cast<float>((Global::SCENE_WIDTH - 226) / 2), words->y = 440;
    const auto general = sceneCover_->add(walkingGeneral());
    general->x = static_cast<float>(Global::SCENE_WIDTH / 2), general->y = 380;
    cover(sceneCover_);
}

void MessageLayer::showBusyCover() {
    if (busyCover_) return;
    busyCover_ = std::make_shared<kit::Sprite>();
    busyCover_->add<kit::Quad>(Global::sceneWidth(), HEIGHT, kit::BLACK)->opacity = 0.2f;
    const auto wheel = busyCover_->add<kit::Image>(UIAssets::getTexture("loading"));
    const auto words = busyCover_->add<kit::Image>(UIAssets::getTexture("loadLabel"));
    for (const auto& picture : {wheel, words}) {
        picture->x = Global::sceneWidth() / 2, picture->y = HEIGHT / 2;
        picture->centrePivot();
    }
    kit::animate(wheel, {.rotation = 2 * std::numbers::pi_v<float>}, {.seconds = 1.57, .repeats = -1});
    cover(busyCover_);
}

void MessageLayer::hideBusyCover() {
    if (!busyCover_) return;
    busyCover_->removeFromParent();
    busyCover_.reset();
    uncover();
}

void MessageLayer::hideCovers() {
    if (sceneCover_) sceneCover_->removeFromParent();
    sceneCover_.reset();
    hideBusyCover();
    uncover();
}

MessageMediator::MessageMediator(std::shared_ptr<MessageLayer> layer) : Mediator(NAME), layer_(std::move(layer)) {
    on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& notification) {
        const Value& body = notification.body;
        if (body.isList())
            layer_->showMessage(body[0].text(), body[1].text(), body[2].integer());
        else
            layer_->showMessage(body.text());
    });
    on(Loading::LOADING_SHOW, [this](const Notification& notification) {
        notification.body.text() == Loading::SCENE ? layer_->showSceneCover() : layer_->showBusyCover();
    });
    on(Loading::LOADING_HIDE, [this](const Notification&) { layer_->hideCovers(); });
    on(MessageLayer::KEEP_PICTURE, [this](const Notification&) { layer_->keepPicture(); });
    on(HttpLoading::BUSY_HIDE, [this](const Notification&) { layer_->hideBusyCover(); });
}

}  // namespace game
