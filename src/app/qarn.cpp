#include "app/qarn.h"

#include <cstdio>
#include <ranges>

#include "app/Features.h"
#include "app/ResourceLoader.h"
#include "app/WelcomeScreen.h"
#include "features/login/ChannelSdk.h"
#include "features/login/LoginLayer.h"
#include "game/assets/CCAssets.h"
#include "game/assets/NumberFonts.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/CommonFunctions.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Persistence.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/net/Comm.h"
#include "game/net/HttpRequstPool.h"
#include "game/rules/MathUtils.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/GameClock.h"
#include "game/session/GameCommand.h"
#include "game/view/DialogLayer.h"
#include "game/view/MaskMediator.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Questions.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/controls/Button.h"
#include "kit/platform/Device.h"
#include "kit/platform/Files.h"
#include "shell/ShellConfig.h"

namespace game {
namespace {

using shell::ShellConfig;

constexpr float TAP_DISTANCE = 40;  // scene units

}  // namespace

qarn::qarn(kit::Display& display, const shell::ShellCacheObject* launcher)
    : display_(display), input_(display.window(), display.stage()), hasLauncher_(launcher) {
    display_.onEvent = [this](const kit::WindowEvent& event) { take(event); };
    Global::DEVICE_ID = launcher ? launcher->appUniqueId : MathUtils::generateCode(32);
    if (launcher) {
        AssetsConstant::assetsDic.insert(launcher->loadedAssets.begin(), launcher->loadedAssets.end());
        Global::ASSETS_PATH = kit::storageFolder() + std::string(Global::APP_NAME);
    }
    Global::quit = [this] { display_.stop(); };
    initial();
}

qarn::~qarn() {
    Global::quit = [] {};
    display_.onEvent = {};
    AppFacade::getInstance().clear();
    display_.stage().removeAll();
    GameLoop::stop();
    Persistence::finish();
}

void qarn::initial() {
    lendHooks();
    lendCovers();
    restoreState();
    Global::LOG_START_TIME = kit::Scheduler::current().clock().ticks();
    Global::LOG_TOTAL_RUN_TIME = CacheObject::instance().totalRunTime;
    display_.window().keepAwake(true);
    applySettings();
    fitScreen();
    chooseServer();
    CacheObject::instance().assetsLoaded = true;
    openGame();
    CommonFunctions::CommonInit();
    GameClock::start();
    GameLoop::loop();
    logMemory();
}

void qarn::applySettings() {
    const ShellConfig& settings = ShellConfig::instance();
    Global::inTeach = settings.tutorialBattle;
    AssetsConstant::serverXML = settings.serverList;
    AssetsConstant::configJson = settings.versionConfig;
    Global::CURRENT_REGISTER_SERVER = settings.accountService;
    Global::CURRENT_SERVER_PORT = settings.gamePort;
    Global::CURRENT_CHATSERVER_PORT = settings.chatPort;
    HttpRequstPool::request(settings.serverList,
                            scope_.guard([this](const std::string& data) { onServerListLoad(data); }));
}

void qarn::fitScreen() {
    Global::PLATFORM = kit::phoneKind();
    AssetsConstant::initAssetsScale();
    registerTextFont();
    Global::fitScreen(display_.window().width(), display_.window().height());
    display_.setTextScale(static_cast<float>(Global::SCALE_RATE));
    display_.stage().tapDistance = TAP_DISTANCE * static_cast<float>(Global::SCALE_RATE);
    CClog("scene", "qarn", "the stage width is {0} and height is {1}", Global::STAGE_WIDTH, Global::STAGE_HEIGHT);
    CClog("scene", "qarn", "the scene width is {0} and height is {1}", Global::SCENE_WIDTH, Global::SCENE_HEIGHT);
}

void qarn::openGame() {
    game_ = std::make_shared<Game>();
    Registry registry(game_);
    enterFeatures(registry);
    display_.stage().add(game_);
    GameCommand::awaitAssets = [this](std::function<void()> whenLoaded) {
        ResourceLoader::instance().fetch(*game_->layer(Game::MESSAGE), std::move(whenLoaded));
    };
    if (Global::DEBUG) showFigures();
    CClog("GameInit", "qarn", "the display stands");
    CClog(LogTag::SERVER, "qarn", "the display stands");

    const auto splash = display_.stage().add<WelcomeScreen>();
    splash_ = splash;
    const auto dress = [this] { theme_ = std::make_unique<QARNTheme>(display_.stage()); };
    splash->show(dress, [this] { start(); });
}

void qarn::showFigures() {
    constexpr float SIZE = 16;
    constexpr int SECOND = 1000;
    const auto figures = display_.stage().add<kit::TextField>("", kit::TextFormat{.size = SIZE, .colour = kit::WHITE});
    figures->y = static_cast<float>(Global::STAGE_HEIGHT) - 2 * SIZE;
    figures->touchable = false;
    const auto frames = std::make_shared<int>(0);
    kit::Scheduler::current().everyFrame(scope_, [frames] { ++*frames; });
    kit::Scheduler::current().every(
        scope_, SECOND, [figures, frames] { figures->setText(std::to_string(std::exchange(*frames, 0)) + " fps"); });
}

void qarn::lendHooks() {
    Log::upload = [](const std::string& line) {
        HttpRequstPool::request(ShellConfig::instance().logService + "/log/log?content=" + UrlEncode(line), {}, {},
                                false);
    };
    Log::userName = [] { return UserInfoModel::strUserNameWithoutServer; };
    const std::string player = "com.drovask.qarn.mvc.models.UserInfoModel";
    Coding::instance().clientValues = {
        {player + "[strUserNameWithoutServer]", [] { return UserInfoModel::strUserNameWithoutServer; }},
        {player + "[strMD5]", [] { return UserInfoModel::strMD5; }},
        {"com.drovask.qarn.manager.Global[CURRENT_SERVER_ID]", [] { return Global::CURRENT_SERVER_ID; }},
    };
}

void qarn::lendCovers() {
    CCAssets& assets = CCAssets::instance();
    assets.showLoading = [](std::string_view type) { Loading::show(type); };
    assets.hideLoading = [] { Loading::hide(); };
    assets.offerRetry = [this](const CCAssets::Paths&, std::function<void()> retry) {
        const GlobalAlert::Handler back = wayBack();
        if (!theme_) theme_ = std::make_unique<QARNTheme>(display_.stage());  // plain, so that the question can be read
        GlobalAlert::ask({.message = "加载资源失败，请检查网络后重试。",
                          .ok = "重试",
                          .cancel = back ? std::string(GlobalAlert::CANCEL) : "退出",
                          .okHandler = std::move(retry),
                          .cancelHandler = back ? back : Global::quit,
                          .outlivesReset = true});
    };
}

GlobalAlert::Handler qarn::wayBack() const {
    if (!splash_.expired()) return {};
    if (Global::in_halvex || Global::in_turnBased || !CCAssets::instance().lacksScene())
        return [] { sendNotification(battleStart::LOADING_GIVEN_UP); };
    if (Global::GAME_STATUS != GameStatus::GAME || Global::CURRENT_SCENE == MenuType::PALACE) return {};
    return [] { sendNotification(notify::SCENES_COMMAND, MenuType::PALACE); };
}

void qarn::restoreState() {
    Persistence::useSecrets(kit::Secrets::ofDesktop(std::string(Global::APP_NAME)));
    CacheObject::init(Persistence::load().value_or(CacheObject{}));
    Persistence::settle(scope_, [](auto) {});
}

namespace {

std::vector<ServerInfo> readServers(const Value& list) {
    std::vector<ServerInfo> servers;
    kit::fromValue(list, servers);
    return servers;
}

void choose(const ServerInfo& server) {
    Global::chooseServer(server.ip, server.name, server.id);
}

}  // namespace

void qarn::chooseServer() {
    CacheObject& cache = CacheObject::instance();
    if (cache.login) Global::chooseServer(cache.currentServer, cache.currentServerName, cache.currentServerID);
    if (cache.serverlist) return;
    cache.serverlist = readServers(ShellConfig::instance().servers);
    if (!cache.serverlist->empty()) choose(cache.serverlist->front());
}

void qarn::onServerListLoad(const std::string& data) {
    CClog(LogTag::SERVER, "qarn", "end request of [{0}]", AssetsConstant::serverXML);
    const std::vector<ServerInfo> servers = readServers(kit::json::read(data).value_or(Value())["servers"]);
    if (servers.empty()) return;
    CacheObject::instance().serverlist = servers;
    const ServerInfo& first = servers.front();
    if (Global::CURRENT_SERVER.empty()) choose(first);
    sendNotification(LoginLayerMediator::REGISTSERVER_UPDATE,
                     {{"server", first.name}, {"ip", first.ip}, {"serverid", first.id}});
    sendNotification(LoginLayerMediator::SERVERLIST_XMLLOAD);
}

namespace {

std::string megabytes(std::int64_t bytes) {
    const double size = static_cast<double>(bytes) * 9.54e-7;
    char text[32];
    std::snprintf(text, sizeof text, size < 100 ? "%.1f" : "%.0f", size);
    return text;
}

}  // namespace

void qarn::logMemory() {
    constexpr int SECONDS = 120;
    const auto log = [] {
        const auto [all, own] = kit::memoryUse();
        CClog(LogTag::SERVER, "qarn", "内存:{0}  {1}", megabytes(all), megabytes(own));
    };
    memoryLog_ = std::make_shared<TimerObj>(TimerObj{.fun = log, .delay = SECONDS});
    GameLoop::addTimerObj(memoryLog_);
}

void qarn::start() {
    const CacheObject& cache = CacheObject::instance();
    const auto& servers = cache.serverlist;
    if (Global::CURRENT_SERVER.empty() && !servers->empty()) choose(servers->front());  // the list is still silent
    MusicPlayer::setConfig(cache.bgmVol, cache.effectVol);
    MusicPlayer::init("login");
    sendNotification(notify::LOGIN_SHOW);
    if (!ShellConfig::instance().notice.empty()) GlobalAlert::show(ShellConfig::instance().notice);
    CClog(LogTag::SERVER, "qarn", "start");
    if (hasLauncher_) return;
    HttpRequstPool::request(AssetsConstant::configJson,
                            scope_.guard([this](const std::string& data) { onConfigLoad(data); }));
}

void qarn::onConfigLoad(const std::string& data) {
    const Value config = kit::json::read(data).value_or(Value());
    if (config["version"].text() <= ShellConfig::instance().version) return;
    GlobalAlert::ask({.message = "发现新版本，是否更新？",
                      .okHandler = [address = config["ipa_url"].text()] { kit::openInBrowser(address); },
                      .cancelHandler = [] {},
                      .outlivesReset = true});
}

void qarn::take(const kit::WindowEvent& event) {
    using Kind = kit::WindowEvent::Kind;
    if (event.kind == Kind::Close) {
        CacheObject::instance().save();
        Persistence::finish();
        return display_.stop();
    }
    const bool isPhone = !Global::PLATFORM.empty();  // a desktop's game plays on in a small window
    if (isPhone && event.kind == Kind::Activated) handleActivate();
    if (isPhone && event.kind == Kind::Deactivated) handleDeactivate();
    if (event.kind == Kind::Back) return handleBack();
    if (event.key == kit::WindowEvent::Key::Enter && AppFacade::getInstance().retrieveMediator<Questions>()->enter())
        return;
    input_.take(event);
}

namespace {

// The way back of a screen, as the player sees it.
std::shared_ptr<kit::Button> wayBackOf(const kit::Sprite& screen, bool isNamed = false) {
    if (!screen.visible) return nullptr;
    for (const auto& child : screen.children() | std::views::reverse) {
        const bool isIt = isNamed || child->name == MenuType::BACK;
        const auto button = std::dynamic_pointer_cast<kit::Button>(child);
        if (button && isIt && button->visible && button->touchable) return button;
        const auto holder = std::dynamic_pointer_cast<kit::Sprite>(child);
        if (auto found = holder ? wayBackOf(*holder, isIt) : nullptr) return found;
    }
    return nullptr;
}

}  // namespace

void qarn::handleBack() {
    const AppFacade& app = AppFacade::getInstance();
    const auto questions = app.retrieveMediator<Questions>();
    if (questions->isAsking()) return questions->escape();
    const bool isLed = app.retrieveMediator<MaskMediator>()->isShown();  // by a lesson, which waits for its dialog
    DialogLayer& dialogs = app.retrieveMediator<DialogMediator>()->layer();
    if (!isLed && dialogs.leaveFront()) return;
    for (const Game::Layer layer : {Game::LOGIN, Game::SCENE, Game::OPERATOR})
        if (const auto button = isLed || dialogs.front() ? nullptr : wayBackOf(*game_->layer(layer)))
            return button->dispatch(kit::Event::TRIGGERED);
    GlobalAlert::ask({.message = "确定退出游戏吗？",
                      .title = "退出游戏",
                      .ok = "退出",
                      .okHandler = Global::quit,
                      .cancelHandler = [] {},
                      .hearsEnter = true,
                      .outlivesReset = true});
}

void qarn::handleActivate() {
    const CacheObject& cache = CacheObject::instance();
    ChannelSdk::instance().pauseFloatingIcon(false);
    display_.window().keepAwake(true);
    if (cache.bgmVol != 0) MusicPlayer::enableBGM(true);
    if (cache.effectVol != 0) MusicPlayer::enableEffect(true);
    sendNotification(ChatCommunicatorProxy::RECONNECT_CHAT);
    const bool wasLost = server().communicator() && !server().isConnected();
    if (Global::GAME_STATUS != GameStatus::RESET && wasLost)
        sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);
}

void qarn::handleDeactivate() {
    ChannelSdk::instance().pauseFloatingIcon(true);
    MusicPlayer::enableBGM(false);
    MusicPlayer::enableEffect(false);
    sendNotification(ChatCommunicatorProxy::SILENCE_CHAT);
    server().reconnectCount = 0;
    CacheObject::instance().save();
    Persistence::finish();  // a phone may end what sleeps
    CCAssets::instance().clean(true);
}

}  // namespace game
