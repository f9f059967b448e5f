#pragma once

#include <memory>
#include <string>

#include "game/assets/QARNTheme.h"
#include "game/core/GameLoop.h"
#include "game/core/Prompts.h"
#include "game/view/Game.h"
#include "kit/controls/PlayerInput.h"
#include "kit/display/Display.h"
#include "shell/ShellCacheObject.h"

namespace game {

// The game itself: from an open window to the title screen, and what it does when the application comes and goes.
class qarn {
public:
    static std::shared_ptr<void> play(kit::Display& display) { return std::make_shared<qarn>(display); }

    // A launcher has looked for updates and tells which files they have replaced; without one the game looks itself.
    explicit qarn(kit::Display& display, const shell::ShellCacheObject* launcher = nullptr);
    ~qarn();

private:
    void initial();
    void lendHooks();                      // what the rooms below ask of those above them
    void lendCovers();                     // what shows while pictures load, or when they can't be loaded
    GlobalAlert::Handler wayBack() const;  // from pictures that can't be loaded; none: the player can only leave
    void restoreState();
    void applySettings();
    void fitScreen();
    void chooseServer();
    void openGame();
    void showFigures();  // how many frames a second has, at the lower left
    void logMemory();
    void start();
    void take(const kit::WindowEvent& event);
    void handleActivate();
    void handleDeactivate();
    void handleBack();
    void onServerListLoad(const std::string& data);
    void onConfigLoad(const std::string& data);

    kit::Display& display_;
    kit::PlayerInput input_;
    std::shared_ptr<Game> game_;
    std::weak_ptr<void> splash_;  // until the title stands
    std::unique_ptr<QARNTheme> theme_;
    std::shared_ptr<TimerObj> memoryLog_;
    kit::Scope scope_;
    bool hasLauncher_;
};

}  // namespace game
