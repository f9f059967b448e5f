#include "features/login/Login.h"

#include "features/login/ChannelSdk.h"
#include "features/login/LoginCommand.h"
#include "features/login/ServerList.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/view/MusicPlayer.h"
#include "game/widgets/Fire.h"
#include "game/widgets/NPCTextureTool.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int PORTRAITS[] = {3, 5, 6, 23, 25};
constexpr int CHANGE_EVERY = 10'000;  // ms
constexpr float PORTRAIT_X = -230, HIDDEN_X = -700, CONTROLS_X = 520, CONTROLS_WIDTH = 410;

bool channelAsked = false;  // once a run

std::function<void()> whenKnown;  // the player has tapped before the channel knew him

void takeIdentity(const std::string& code, const std::string& level) {
    if (code != ChannelSdk::LOGGED_IN) return;
    ChannelSdk::Identity identity;
    kit::fromValue(kit::json::read(level).value_or(Value()), identity);
    Global::QWmemberId = identity.mid;
    Global::QWusername = identity.username;
    Global::QWnickname = identity.nickname;
    Global::QWtoken = identity.token;
    if (const auto goOn = std::exchange(whenKnown, {})) goOn();
}

int otherPortrait(int current) {
    int drawn = current;
    while (drawn == current)
        drawn = PORTRAITS[std::uniform_int_distribution<>(0, std::size(PORTRAITS) - 1)(MathUtils::dice())];
    return drawn;
}

}  // namespace

Login::Login() : LoginScreen({AssetsConstant::LOGIN, "/assets/images/npc/bg/bg"}) {}

void Login::construct() {
    addBackdrop();
    const auto box = designBox();
    portrait_ = box->add<kit::Image>(kit::TexturePtr());
    portrait_->touchable = false;
    showPortrait(otherPortrait(0));
    portrait_->x = PORTRAIT_X;
    addControls(*box);

    const auto front = UIFactory::image(this, {.source = picture("01")});
    front->scaleX = front->scaleY = 2 * std::max(1.F, Global::SCENE_WIDTH / WIDTH);
    front->x = (Global::SCENE_WIDTH - front->width()) / 2;
    front->y = Global::SCENE_HEIGHT - front->height();
    front->touchable = false;

    if (Global::DEBUG) UIFactory::label(this, {.text = "2014-10-27-1.04"});
    kit::Scheduler::current().every(scope(), CHANGE_EVERY, [this] { changePortrait(); });
    fit();
    hear(ServerList::SERVERLIST_XMLLOAD, [this](const Notification&) { showServer(); });
    startChannelLogin();
}

void Login::addBackdrop() {
    addLandscape();
    const auto fire = add(makeFire());
    fire->x = Global::SCENE_WIDTH / 2.F, fire->y = Global::SCENE_HEIGHT;
    fire->scaleX = fire->scaleY = 2;
}

void Login::addControls(kit::Sprite& box) {
    const auto logo = UIFactory::image(&box, {.source = picture("logo"), .y = 30});
    logo->x = CONTROLS_X + (CONTROLS_WIDTH - logo->width()) / 2;
    logo->touchable = false;
    addServerBox(box);
    const auto enterButton =
        UIFactory::button(&box, {.y = 338,
                                 .skins = {.normal = picture("loginBtn"), .pressed = picture("loginBtn_down")},
                                 .onTriggered = [this] { enter(); }});
    enterButton->name = "loginBtn";
    enterButton->x = CONTROLS_X + (CONTROLS_WIDTH - enterButton->width()) / 2;
}

void Login::addServerBox(kit::Sprite& box) {
    constexpr float Y = 250;
    const auto open = [] {
        MusicPlayer::playEffect("btn");
        sendNotification(LoginLayerMediator::SERVERLIST_SHOW, ServerList::FROM_TITLE);
    };
    const auto field = box.add<kit::SlicedImage>(picture("inputBg"), kit::Rect{20, 20, 357, 21});
    field->x = CONTROLS_X, field->y = Y;
    field->setWidth(300), field->setHeight(61);
    field->onTap(scope(), open);
    constexpr kit::Colour INK = 0x3A2A18;
    UIFactory::label(&box, {.text = Language::msg("server"),
                            .x = CONTROLS_X + 8,
                            .y = Y - 38,
                            .textFormat = textFormat(Global::FONT_SIZE, INK)});
    serverInput_ = UIFactory::label(&box, {.x = CONTROLS_X + 30, .y = Y + 14, .theme = LABEL_NAME_WHITE});
    serverInput_->touchable = false;
    UIFactory::button(&box, {.label = Language::msg("server_change"),
                             .x = CONTROLS_X + 310,
                             .y = Y,
                             .skins = {.normal = picture("serverlist_nor"), .pressed = picture("serverlist_down")},
                             .onTriggered = open});
    showServer();
}

void Login::showServer() {
    if (serverInput_) serverInput_->setText(Global::CURRENT_SERVER_NAME);
}

void Login::startChannelLogin() {
    if (std::exchange(channelAsked, true)) return;
    ChannelSdk::instance().onStatus = takeIdentity;
    ChannelSdk::instance().initialise();
    ChannelSdk::instance().login();
}

void Login::enter() {
    MusicPlayer::playEffect("btn");
    if (!Global::QWusername.empty() && !Global::QWtoken.empty()) return logIn();
    whenKnown = scope().guard([this] {
        if (stage()) logIn();
    });
    ChannelSdk::instance().login();
}

void Login::logIn() {
    sendNotification(LoginCommand::LOGIN_COMMAND,
                     {{"username", Global::QWusername}, {"password", Global::QWtoken}, {"remember", false}},
                     LoginCommand::LOGIN);
}

void Login::showPortrait(int who) {
    who_ = who;
    NPCTextureTool::getNpcTexture(who, *portrait_);
    portrait_->y = Global::SCENE_HEIGHT - portrait_->height();
}

void Login::changePortrait() {
    const auto comeBack = [this] {
        portrait_->x = HIDDEN_X, portrait_->opacity = 1;
        showPortrait(otherPortrait(who_));
        kit::animate(portrait_, {.x = PORTRAIT_X}, {.seconds = 0.3, .onEnd = [this] { showAfterimage(); }});
    };
    kit::animate(portrait_, {.opacity = 0.5f}, {.seconds = 0.5, .onEnd = comeBack});
}

void Login::showAfterimage() {
    if (!afterimage_) {
        afterimage_ = std::make_shared<kit::Image>(portrait_->texture());
        portrait_->parent()->insert(afterimage_, 0);
        afterimage_->touchable = false;
    }
    kit::Image& image = *afterimage_;
    image.setTexture(portrait_->texture());
    image.fitTexture();
    image.scaleX = image.scaleY = image.opacity = 1;
    image.centrePivot();
    image.x = portrait_->x + image.pivotX, image.y = portrait_->y + image.pivotY;
    kit::animate(afterimage_, {.scaleX = 1.3f, .scaleY = 1.3f, .opacity = 0}, {.seconds = 0.5});
}

void Login::destroy() {
    if (portrait_) kit::stopTweens(*portrait_);  // it may be changing just now
    portrait_.reset();
    serverInput_.reset();
    afterimage_.reset();
    BaseUI::destroy();
}

}  // namespace game
