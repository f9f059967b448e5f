#pragma once

#include <memory>
#include <optional>

#include "kit/controls/PlayerInput.h"
#include "kit/display/Display.h"
#include "kit/display/Image.h"
#include "launcher/GameModule.h"
#include "launcher/LoadCClib.h"
#include "launcher/Published.h"
#include "shell/ShellCacheObject.h"

namespace launcher {

// Starts first: looks for a newer version, brings the installation up to date, and gives its display to the game.
class qarnShell {
public:
    static std::shared_ptr<void> launch(kit::Display& display) { return std::make_shared<qarnShell>(display); }

    explicit qarnShell(kit::Display& display);
    ~qarnShell();

    const shell::ShellCacheObject& getInfo() const { return state_; }  // for the game

private:
    void init();
    void identifyDevice();
    void showSplash();
    void createShortcut();
    std::shared_ptr<kit::Sprite> waitFor(const std::string& what, const std::string& label,
                                         std::function<void()> wayOut);

    void checkVersion();
    void onConfigLoaded(const std::string& reply);
    void onConfigError();
    void loadPack(const Published& published);
    void offerPackage(const Published& published);

    void startSoon();
    void start();
    void fetchAnew(const std::string& fault);
    void onLoaded(EnterGame enter);

    kit::Display& display_;
    std::optional<kit::PlayerInput> input_;
    const std::string folder_;
    shell::ShellCacheObject state_;
    std::shared_ptr<kit::Sprite> root_;
    std::shared_ptr<kit::Image> splash_;
    std::unique_ptr<LoadCClib> pack_;
    bool started_ = false;
    kit::Scope scope_, check_;
    std::shared_ptr<void> game_;
};

}  // namespace launcher
