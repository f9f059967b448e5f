/*
 * Shows the title screen and connects the player's identity with the login. The first Login of a
 * run starts the channel's login; the answer goes to takeIdentity(), which fills the QW fields in
 * Global and then runs what waits in whenKnown. The login button goes on at once if the identity
 * is there, or else leaves its wish in whenKnown and asks the channel again. Beside that, a timer
 * changes the portrait.
 */
#include "features/login/ChannelSdk.h"
#include "features/login/LoginCommand.h"
#include "features/login/LoginLayer.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/rules/MathUtils.h"
#include "game/widgets/Fire.h"
#include "game/widgets/NPCTextureTool.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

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
    // Emptied before the call, so that a later answer does not log in a second time.
    if (const auto goOn = std::exchange(whenKnown, {})) goOn();
}

// The title screen: who may play says the channel, where says the player.
class Login : public LoginScreen {
public:
    Login() : LoginScreen("login/title") {}
    void shown(const Value&) override { showServer(); }

protected:
    void construct() override;

private:
    void enter();
    void showServer() { sheet_.change({{"server", Global::CURRENT_SERVER_NAME}}); }
    void showPortrait();  // of somebody else
    void changePortrait();
    void showAfterimage();  // flies off the one that has just come

    std::shared_ptr<kit::Image> portrait_, afterimage_;
    int who_ = 0;
};

void Login::construct() {
    constexpr int CHANGE_EVERY = 10'000;  // ms
    lay();
    const auto fire = makeFire();
    fire->x = Global::sceneWidth() / 2, fire->y = Global::SCENE_HEIGHT;
    fire->scaleX = fire->scaleY = 2;
    insert(fire, 1);  // before the mountains
    // Stays 2 up to a scene width of 960 and grows beyond it: 1200 gives 2.5.
    sheet_.change({{"frontScale", 2 * std::max(1.F, Global::sceneWidth() / 960)}});
    portrait_ = sheet_.find<kit::Image>("portrait");
    showPortrait();
    for (const char* way : {"server", "servers"})
        sheet_.on(way, [] { sendNotification(LoginLayerMediator::SERVERLIST_SHOW, FROM_TITLE); });
    sheet_.on("loginBtn", [this] { enter(); });
    if (Global::DEBUG) UIFactory::label(this, {.text = "2014-10-27-1.04"});
    kit::Scheduler::current().every(scope(), CHANGE_EVERY, [this] { changePortrait(); });
    hear(LoginLayerMediator::SERVERLIST_XMLLOAD, [this](const Notification&) { showServer(); });
    showServer();
    // Later title screens stop here. The handler set below is a free function, so it does not
    // depend on the screen that set it.
    if (std::exchange(channelAsked, true)) return;
    ChannelSdk::instance().onStatus = takeIdentity;
    ChannelSdk::instance().initialise();
    ChannelSdk::instance().login();
}

void Login::enter() {
    const auto go = [] { logIn(Global::QWusername, Global::QWtoken, false); };
    if (!Global::QWusername.empty() && !Global::QWtoken.empty()) return go();
    // A second tap replaces the wish instead of adding one. The login goes ahead only if this
    // screen is still on the stage when the answer comes.
    whenKnown = scope().guard([this, go] {
        if (stage()) go();
    });
    ChannelSdk::instance().login();
}

void Login::showPortrait() {
    constexpr int PORTRAITS[] = {3, 5, 6, 23, 25};
    // who_ starts at 0, which is no portrait, so the first draw ends the loop; later it draws
    // until the number differs from the last.
    for (const int before = who_; who_ == before;)
        who_ = PORTRAITS[std::uniform_int_distribution<>(0, std::size(PORTRAITS) - 1)(MathUtils::dice())];
    NPCTextureTool::getNpcTexture(who_, *portrait_);
}

void Login::changePortrait() {
    // The place is taken before the flight. The whole change lasts 0.5 + 0.3 + 0.5 seconds, well
    // within the 10 between two changes.
    const auto comeBack = [this, place = portrait_->x] {
        constexpr float HIDDEN_X = -700;
        portrait_->x = HIDDEN_X, portrait_->opacity = 1;
        showPortrait();
        kit::animate(portrait_, {.x = place}, {.seconds = 0.3, .onEnd = [this] { showAfterimage(); }});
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
    // The centre depends on the size, so the texture is fitted first. Adding the pivot to x and y
    // makes up for its shift, so the image grows about its middle.
    image.centrePivot();
    image.x = portrait_->x + image.pivotX, image.y = portrait_->y + image.pivotY;
    kit::animate(afterimage_, {.scaleX = 1.3f, .scaleY = 1.3f, .opacity = 0}, {.seconds = 0.5});
}

}  // namespace

std::shared_ptr<LoginScreen> titleScreen() {
    return std::make_shared<Login>();
}

}  // namespace game
