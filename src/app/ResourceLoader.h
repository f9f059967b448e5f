#pragma once

#include "game/view/BaseUI.h"
#include "shell/LoadingView.h"
#include "shell/PackLoader.h"

namespace game {

// The screen while the game fetches files that it lacks.
class LoadingBar : public BaseUI {
public:
    LoadingBar();

    std::string tips;
    void setProgress(double part);

protected:
    void construct() override;

private:
    std::shared_ptr<shell::LoadingView> view_;
    double part_ = 0;
};

// Fetches the game's pictures and sounds where the package came without them.
class ResourceLoader : shell::PackLoader {
public:
    static ResourceLoader& instance();

    // Covers the layer until all is there, then runs the call.
    void fetch(kit::Sprite& layer, std::function<void()> callBack);

private:
    ResourceLoader() : PackLoader(true) {}

    void show(double part) override { progress_->setProgress(part); }
    void onEnd(shell::Taken taken) override;
    void onError(int failures) override;
    Installer installer() override;

    std::shared_ptr<LoadingBar> progress_;
    std::function<void()> callBack_;
};

}  // namespace game
