#pragma once

#include <deque>
#include <functional>

#include "game/core/AppFacade.h"
#include "game/view/Newer.h"
#include "kit/base/Scheduler.h"

namespace game {

// One full screen of the game, and what comes and goes with it.
struct SceneRow {
    enum class Bar { Shown, Hidden, AsItIs };      // the menu over it
    enum class Left { Rests, Ends, IsForgotten };  // stays built; is destroyed, but remembers; is made anew next time

    std::string_view key;            // a MenuType
    std::string_view otherKey = {};  // which leads here, too
    std::function<std::shared_ptr<BaseUI>()> make = {};
    bool isOnMenu = true;
    Bar bar = Bar::Shown;
    Left whenLeft = Left::Rests;
    std::string_view waitsFor = {};  // a scene after which it goes on as it was
    std::string_view song = {};
    std::string_view chatButton = {};                                    // tells the chat where its button goes
    std::function<bool()> mayEnter = {};                                 // says why not, too
    std::function<bool(std::string_view next, bool atOnce)> leave = {};  // false: later, he will ask again at once
};

// A scene that stays while another is shown hears of it, once it is built.
class RestingScene {
public:
    virtual ~RestingScene() = default;
    virtual void pause() = 0;
    virtual void resume() = 0;
};

// The scenes, one at a time.
class SceneLayer : public BaseUI {
public:
    SceneLayer() { waitsToBeTold = true; }

    void enter(SceneRow scene) { scenes_.push_back({std::move(scene)}); }
    bool mayShow(std::string_view key);                   // says why not, too
    bool lets(std::string_view next, bool atOnce) const;  // the one that is shown takes its leave, or waits
    const SceneRow& show(std::string_view key);
    void takeOff(std::string_view key);  // it stays the current one

    void destroy() override;  // all scenes end

protected:
    void construct() override;

private:
    struct Scene {
        SceneRow row;
        std::shared_ptr<BaseUI> view = {};  // made when it is first shown
        bool rests = false;
    };
    Scene* find(std::string_view key);
    void leave(const Scene& next);
    static void end(Scene& scene);
    void waitForLesson();

    NewerHost tips_{*this, SCENE_TIPS.father};
    std::deque<Scene> scenes_;  // they keep their places
    Scene* current_ = nullptr;
    kit::Timer lesson_;
};

class SceneMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "SCENE_MEDIATOR";
    // The game begins with the tutorial's battle, and all that it needs has arrived: the battle prepares its record
    // and enters the scene.
    static constexpr std::string_view TEACH_BATTLE = "TEACH_BATTLE";

    explicit SceneMediator(std::shared_ptr<SceneLayer> layer) : Mediator(NAME), layer_(std::move(layer)) {}
    SceneLayer& layer() const { return *layer_; }

private:
    std::shared_ptr<SceneLayer> layer_;
};

}  // namespace game
