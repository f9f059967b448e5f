#include "app/ResourceLoader.h"

#include <utility>

#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "shell/ShellCacheObject.h"
#include "shell/ShellConfig.h"

namespace game {

LoadingBar::LoadingBar() : BaseUI({AssetsConstant::LOADSOURCE}) {}

void LoadingBar::construct() {
    const float width = Global::sceneWidth();
    add<kit::Quad>(width, static_cast<float>(Global::STAGE_HEIGHT), kit::BLACK);
    view_ = add<shell::LoadingView>(shell::LoadingView::Pictures{.background = picture("loadingBg"),
                                                                 .band = picture("loading_txtbg"),
                                                                 .frame = picture("loading_fr"),
                                                                 .bar = picture("loading_bar"),
                                                                 .glow = picture("loading_effect")},
                                    width, "请保持在wifi环境下下载");
    setProgress(part_);
}

void LoadingBar::setProgress(double part) {
    part_ = part;
    if (!view_) return;
    view_->tips = tips;
    view_->setProgress(part);
}

ResourceLoader& ResourceLoader::instance() {
    static ResourceLoader loader;
    return loader;
}

void ResourceLoader::fetch(kit::Sprite& layer, std::function<void()> callBack) {
    callBack_ = std::move(callBack);
    if (progress_) return;
    progress_ = layer.add<LoadingBar>();
    progress_->tips = "正在更新资源...";
    setAddress(shell::ShellConfig::instance().assetServer + "/qarn/test/assets/qarn_" + Global::PLATFORM + ".cclib");
    load();
}

shell::PackLoader::Installer ResourceLoader::installer() {
    progress_->tips = "正在优化资源...";
    return [](shell::Pack pack, const shell::OnFile& onFile) {
        using shell::ShellConfig;
        return shell::addFiles(shell::gameFolder(), std::move(pack), ShellConfig::instance().version,
                               ShellConfig::packOwner(), onFile);
    };
}

void ResourceLoader::onEnd(shell::Taken taken) {
    if (taken != shell::Taken::Whole) {
        CClog("CClib", "ResourceLoader", "CClib loaded fail");
        const bool isDisk = taken == shell::Taken::NotWritten;
        return GlobalAlert::show(isDisk ? "磁盘已满或无法写入，请腾出空间后重试。" : "下载的资源无效，请重试。", {},
                                 [this] { load(); });
    }
    CacheObject::instance().assetsLoaded = true;
    CacheObject::instance().save();
    if (const auto call = std::exchange(callBack_, {})) call();
    progress_->removeFromParent();
    progress_.reset();
    CClog("CClib", "ResourceLoader", "CClib loaded scuess");
}

void ResourceLoader::onError(int failures) {
    CClog("CClib", "ResourceLoader", "CClib loaded fail");
    if (failures < TRIES) return;
    GlobalAlert::show("无法下载资源，请检查网络是否连接", {}, [this] { load(); });
}

}  // namespace game
