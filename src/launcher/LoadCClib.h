#pragma once

#include <functional>
#include <memory>

#include "shell/LoadingView.h"
#include "shell/PackLoader.h"
#include "shell/ShellCacheObject.h"

namespace launcher {

// The launcher's whole screen while a pack arrives.
class LoadingBar : public shell::LoadingView {
public:
    LoadingBar(float stageWidth, float stageHeight);
};

// Brings the installation to the newest version by a pack.
class LoadCClib : shell::PackLoader {
public:
    LoadCClib(kit::Sprite& app, shell::ShellCacheObject& state, std::function<void()> exit);

    // The completion runs once, also when the pack did not come into use: then nothing has changed.
    void startLoad(std::function<void()> completion, std::string newVersion);

private:
    void loading(double part, std::size_t received, std::size_t total) override;
    void onLoaded() override;
    void show(double part) override { bar_->setProgress(part); }
    void onEnd(shell::Taken taken) override;
    void onError(int failures) override;
    Installer installer() override;

    kit::Sprite& app_;
    shell::ShellCacheObject& state_;
    std::shared_ptr<shell::ShellCacheObject> next_;
    std::function<void()> exit_, completion_;
    std::string newVersion_;
    std::shared_ptr<LoadingBar> bar_;
};

}  // namespace launcher
