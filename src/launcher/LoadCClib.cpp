#include "launcher/LoadCClib.h"

#include <cmath>
#include <cstdio>

#include "kit/display/Stage.h"
#include "launcher/LogToServer.h"
#include "launcher/Pictures.h"
#include "launcher/ShellAlert.h"
#include "shell/ShellConfig.h"

namespace launcher {
namespace {

using shell::ShellConfig;

constexpr const char* LOADER = "LoadCClib";

std::string megabytes(std::size_t bytes) {
    char text[32];
    std::snprintf(text, sizeof text, "%.1fM", static_cast<double>(bytes) * 9.54e-7);
    return text;
}

float rate(float stageHeight) {
    return static_cast<float>(ShellConfig::scaleRate(static_cast<int>(stageHeight)));
}

}  // namespace

LoadingBar::LoadingBar(float stageWidth, float stageHeight)
    : LoadingView({.background = picture("loading"),
                   .band = picture("band"),
                   .frame = picture("frame"),
                   .bar = picture("bar"),
                   .glow = picture("glow")},
                  stageWidth / rate(stageHeight), "请保持在wifi环境下进行下载") {
    scaleX = scaleY = rate(stageHeight);
    y = std::floor((stageHeight - ShellConfig::SCENE_HEIGHT * scaleY) / 2);
}

LoadCClib::LoadCClib(kit::Sprite& app, shell::ShellCacheObject& state, std::function<void()> exit)
    : app_(app), state_(state), exit_(std::move(exit)) {}

void LoadCClib::startLoad(std::function<void()> completion, std::string newVersion) {
    completion_ = std::move(completion);
    newVersion_ = std::move(newVersion);
    const std::string& address = setAddress(ShellConfig::instance().packs + state_.version + ".cclib");
    LogToServer::log(LOADER, "startLoad", "开始加载资源更新文件:{0}", address);
    bar_ = app_.add<LoadingBar>(app_.stage()->stageWidth(), app_.stage()->stageHeight());
    bar_->tips = "正在更新资源...";
    load();
}

void LoadCClib::loading(double part, std::size_t received, std::size_t total) {
    bar_->needPercent(false);
    bar_->tips = "正在更新资源..." + megabytes(received) + "/" + megabytes(total);
    show(part);
}

void LoadCClib::onLoaded() {
    LogToServer::log(LOADER, "onLoaded", "资源更新文件下载完成");
}

shell::PackLoader::Installer LoadCClib::installer() {
    LogToServer::log(LOADER, "onLoaded", "开始写入资源文件");
    bar_->tips = "正在优化资源...";
    bar_->needPercent();
    next_ = std::make_shared<shell::ShellCacheObject>(state_);
    return [next = next_, version = newVersion_](shell::Pack pack, const shell::OnFile& onFile) {
        return shell::installPack(shell::gameFolder(), *next, std::move(pack), version, ShellConfig::packOwner(),
                                  onFile);
    };
}

void LoadCClib::onEnd(shell::Taken taken) {
    state_ = *next_;
    const auto play = [this] {
        completion_();
        bar_->removeFromParent();
    };
    if (taken == shell::Taken::Whole) return play();
    LogToServer::log(LOADER, "onEnd", taken == shell::Taken::Refused ? "资源更新文件签名无效" : "资源更新文件无法写入");
    if (taken == shell::Taken::Refused) return play();
    ShellAlert::show(app_, "磁盘已满或无法写入，本次不更新，直接进入游戏。", {}, play);
}

void LoadCClib::onError(int failures) {
    if (failures < TRIES) return;
    LogToServer::log(LOADER, "onError", "下载资源cclib失败");
    ShellAlert::okLabel = "重试";
    ShellAlert::cancelLabel = "退出";
    ShellAlert::show(
        app_, "下载资源失败", {}, [this] { load(); }, exit_);
}

}  // namespace launcher
