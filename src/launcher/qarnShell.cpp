#include "launcher/qarnShell.h"

#include <sys/utsname.h>

#include <cmath>
#include <cstdio>
#include <utility>

#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/display/TextField.h"
#include "kit/platform/Device.h"
#include "kit/platform/Http.h"
#include "launcher/LogToServer.h"
#include "launcher/Pictures.h"
#include "launcher/ShellAlert.h"
#include "launcher/ShortcutExtension.h"
#include "shell/ShellConfig.h"

namespace launcher {
namespace {

using shell::ShellConfig;

constexpr const char* NAME = "qarnShell";

namespace UpdateApkExtension {

// JSON; with "deviceid" where the system lets programs know one.
std::string getDeviceInfo() {
    utsname system{};
    if (uname(&system) != 0) return {};
    return kit::json::write({{"system", system.sysname}, {"release", system.release}, {"machine", system.machine}});
}

// Fetches a whole package. A desktop leaves that to the player's browser and needs no words for it.
void updateApk(const std::string&, const std::string&, const std::string& apkUrl) {
    kit::openInBrowser(apkUrl);
}

}  // namespace UpdateApkExtension

}  // namespace

qarnShell::qarnShell(kit::Display& display)
    : display_(display), folder_(shell::gameFolder()), root_(display.stage().add<kit::Sprite>()) {
    input_.emplace(display.window(), display.stage());
    display.onEvent = [this](const kit::WindowEvent& event) {
        if (event.kind == kit::WindowEvent::Kind::Close) return display_.stop();
        ShellAlert::onKey(event, *root_, [this] { display_.stop(); });
        input_->take(event);
    };
    init();
}

qarnShell::~qarnShell() {
    game_.reset();
    display_.onEvent = {};
    root_->removeFromParent();
}

void qarnShell::init() {
    display_.window().keepAwake(true);
    const bool isWhole = shell::finishUpdate(folder_);
    state_ = shell::ShellPersistence::load(folder_);
    identifyDevice();
    const bool isReady = isWhole && shell::meetPackage(folder_, state_, ShellConfig::instance().version);
    if (!isReady) state_.loadedAssets.clear();  // the disk refuses: what is packaged fits together
    useUpdates(state_);
    showSplash();
    if (!isReady) return start();
    checkVersion();
    createShortcut();
}

void qarnShell::identifyDevice() {
    if (state_.deviceInfo.empty()) {
        const std::string info = UpdateApkExtension::getDeviceInfo();
        if (const std::optional<kit::Value> device = kit::json::read(info)) {
            state_.deviceInfo = info;
            if (device->has("deviceid")) state_.appUniqueId = (*device)["deviceid"].text();
        }
    }
    if (state_.appUniqueId.empty()) state_.appUniqueId = kit::generateCode(32);
    LogToServer::device = state_.appUniqueId;
    LogToServer::log(NAME, "init", "shell加载完成:启动次数:{0},运营商:{1},设备信息:{2}", state_.startCount,
                     ShellConfig::CP_NAME, state_.deviceInfo.empty() ? "null" : state_.deviceInfo);
}

void qarnShell::showSplash() {
    const float width = display_.stage().stageWidth(), height = display_.stage().stageHeight();
    splash_ = root_->add<kit::Image>(picture("welcome"));
    splash_->cover(width, height);
    LogToServer::log(NAME, "init", "分辨率:{0}x{1}   {2}", static_cast<int>(width), static_cast<int>(height),
                     ShellConfig::scaleRate(static_cast<int>(height)));
}

void qarnShell::createShortcut() {
    if (state_.hasShortcut) return ShortcutExtension::renewShortcut();
    ShortcutExtension::createShortcut();
    state_.hasShortcut = true;
    static_cast<void>(shell::ShellPersistence::save(folder_, state_));  // else the next start asks again
}

// Says so once that takes more than a second, with a button for who will not wait.
std::shared_ptr<kit::Sprite> qarnShell::waitFor(const std::string& what, const std::string& label,
                                                std::function<void()> wayOut) {
    constexpr int PATIENCE = 1000;  // ms
    constexpr float MARGIN = 40, GAP = 10;
    const auto line = root_->add<kit::Sprite>();
    const auto band = line->add<kit::Image>(picture("band"));
    const auto text = line->add<kit::TextField>(what, kit::TextFormat{.size = 28, .colour = 0xEADFC4});
    const auto button = line->add<AlertButton>(label);
    text->x = std::floor((band->width() - text->width()) / 2);
    text->y = std::floor((band->height() - text->height()) / 2);
    button->x = (band->width() - button->width()) / 2;
    button->y = band->height() + GAP;
    button->on(kit::Event::TRIGGERED, [wayOut = std::move(wayOut)](const kit::Event&) { wayOut(); });
    line->x = (display_.stage().stageWidth() - line->width()) / 2;
    line->y = display_.stage().stageHeight() - line->height() - MARGIN;
    line->visible = false;
    kit::Scheduler::current().after(line->life(), PATIENCE, [line = line.get()] { line->visible = true; });
    return line;
}

void qarnShell::checkVersion() {
    constexpr int PATIENCE = 10'000;  // ms
    const auto line = waitFor("正在检查更新……", "直接进入", [this] { startSoon(); });
    check_.onEnd([line] { line->removeFromParent(); });
    LogToServer::log(NAME, "checkVersion", "检测版本更新开始下载config更新配置");
    kit::httpGet(check_, ShellConfig::instance().versionConfig,
                 [this](const kit::HttpReply& reply) { reply.ok ? onConfigLoaded(reply.body) : onConfigError(); });
    kit::Scheduler::current().after(check_, PATIENCE, [this] {
        LogToServer::log(NAME, "checkVersion", "加载config超过10秒，跳过更新，直接进入游戏");
        start();
    });
}

void qarnShell::onConfigError() {
    LogToServer::log(NAME, "onConfigError", "加载config失败");
}

void qarnShell::onConfigLoaded(const std::string& reply) {
    LogToServer::log(NAME, "onConfigLoaded", "加载config成功");
    const std::optional<Published> published = readPublished(reply);
    if (!published) return onConfigError();
    check_.end();
    LogToServer::log(NAME, "onConfigLoaded", "当前版本{0},config版本{1}", state_.version, published->version);
    if (published->version == state_.unplayable) return start();
    switch (nextStep(state_.version, *published)) {
        case Next::PLAY:
            return start();
        case Next::LOAD_PACK:
            return loadPack(*published);
        case Next::OFFER_PACKAGE:
            return offerPackage(*published);
    }
}

void qarnShell::loadPack(const Published& published) {
    LogToServer::log(NAME, "onConfigLoaded", "热更新");
    pack_ = std::make_unique<LoadCClib>(*root_, state_, [this] { display_.stop(); });
    const auto play = [this] {
        splash_->visible = true;
        startSoon();
    };
    pack_->startLoad(play, published.version);
    splash_->visible = false;
}

void qarnShell::offerPackage(const Published& published) {
    ShellAlert::okLabel = "更新";
    ShellAlert::cancelLabel = "退出";
    const auto update = [this, published] {
        LogToServer::log(NAME, "onConfigLoaded", "整包更新");
        state_.version = published.version;
        state_.totalUpdate = true;
        static_cast<void>(shell::ShellPersistence::save(folder_, state_));  // else the next start offers it again
        UpdateApkExtension::updateApk("下载更新包", "正在下载安装包，请稍等...", published.apk_url);
        waitFor("请安装新版本，然后重新打开游戏。", "退出", [this] { display_.stop(); });
    };
    ShellAlert::show(*root_, "发现新版本，是否更新？", "更新新版本", update, [this] { display_.stop(); });
}

// In the next frame: the game takes over the input, which may just handle a tap.
void qarnShell::startSoon() {
    kit::Scheduler::current().after(scope_, 0, [this] { start(); });
}

void qarnShell::start() {
    if (started_) return;
    started_ = true;
    check_.end();
    LogToServer::log(NAME, "start", "开始加载{0}", shell::GAME_MODULE);
    if (state_.loadedAssets.contains(std::string("/assets/") + shell::GAME_MODULE)) {
        std::string whyNot;
        if (const EnterGame enter = updatedGame(folder_, whyNot)) return onLoaded(enter);
        return fetchAnew(whyNot);
    }
    if (const EnterGame enter = packagedGame()) return onLoaded(enter);
    started_ = false;
    ShellAlert::okLabel = "重试";
    ShellAlert::cancelLabel = "退出";
    ShellAlert::show(
        *root_, "游戏文件无法读取。", {}, [this] { startSoon(); }, [this] { display_.stop(); });
}

// An update whose code is lost or damaged goes out of use with all its files: what is packaged fits together. It is
// fetched again, but not when it has only just come: then it can't run here.
void qarnShell::fetchAnew(const std::string& fault) {
    LogToServer::log(NAME, "start", "更新的{0}无法使用:{1}", shell::GAME_MODULE, fault);
    std::fprintf(stderr, "the update's %s can't be played: %s\n", shell::GAME_MODULE, fault.c_str());
    if (pack_) state_.unplayable = state_.version;
    if (!shell::forgetUpdates(folder_, state_, ShellConfig::instance().version)) state_.loadedAssets.clear();
    started_ = false;
    if (pack_) return startSoon();
    kit::Scheduler::current().after(scope_, 0, [this] { checkVersion(); });
}

void qarnShell::onLoaded(EnterGame enter) {
    LogToServer::log(NAME, "onLoaded", "{0}加载完成", shell::GAME_MODULE);
    root_->removeFromParent();
    splash_.reset();
    display_.onEvent = {};
    input_.reset();
    game_ = enter(display_, getInfo());
}

}  // namespace launcher
