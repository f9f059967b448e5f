#include "game/view/SceneLayer.h"

#include <algorithm>
#include <utility>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/view/MessageLayer.h"
#include "game/view/MusicPlayer.h"

namespace game {

SceneLayer::Scene* SceneLayer::find(std::string_view key) {
    const auto found = std::find_if(scenes_.begin(), scenes_.end(), [&](const Scene& scene) {
        return scene.row.key == key || (!key.empty() && scene.row.otherKey == key);
    });
    return found == scenes_.end() ? nullptr : &*found;
}

void SceneLayer::construct() {
    hear(SCENE_TIPS.NEWERTIPS, [this](const Notification& n) { tips_.Newer(n.body); });
    hear(SCENE_TIPS.NEWERTIPSREMOVE, [this](const Notification& n) { tips_.removeNewer(n.body.integer()); });
    if (Global::inTeach && find(MenuType::TANK)) return waitForLesson();
    if (current_ || !find(MenuType::PALACE)) return;  // a battle that goes on may have called him already
    MusicPlayer::playBGM(show(MenuType::PALACE).song);
}

void SceneLayer::waitForLesson() {
    constexpr int LOOK_EVERY = 500;  // ms
    Loading::show(Loading::DIALOG);
    lesson_ = kit::Scheduler::current().every(scope(), LOOK_EVERY, [this] {
        if (!std::exchange(Global::zovadIzizDataReady, false)) return;
        lesson_.stop();
        Loading::hide();
        sendNotification(SceneMediator::TEACH_BATTLE);
    });
}

bool SceneLayer::mayShow(std::string_view key) {
    const Scene* scene = find(key);
    return scene && (!scene->row.mayEnter || scene->row.mayEnter());
}

bool SceneLayer::lets(std::string_view next, bool atOnce) const {
    return !current_ || !current_->row.leave || current_->row.leave(next, atOnce);
}

const SceneRow& SceneLayer::show(std::string_view key) {
    Scene* next = find(key);
    if (current_ != next) {
        sendNotification(MessageLayer::KEEP_PICTURE);
        if (current_) leave(*next);
        current_ = next;
        if (next->row.bar != SceneRow::Bar::AsItIs)
            sendNotification(notify::OPERATOR_VISIBILE, next->row.bar == SceneRow::Bar::Shown);
        if (!next->view) next->view = next->row.make();
        next->view->constructWithAssets(Loading::SCENE);
    }
    if (!next->view->parent()) add(next->view);
    if (std::exchange(next->rests, false)) dynamic_cast<RestingScene&>(*next->view).resume();
    return next->row;
}

void SceneLayer::leave(const Scene& next) {
    const SceneRow& row = current_->row;
    current_->view->removeFromParent();
    for (Scene& scene : scenes_)  // the way back is another one than they have waited for
        if (scene.view && &scene != &next && scene.row.waitsFor == row.key) end(scene);
    const bool waits = !row.waitsFor.empty() && row.waitsFor == next.row.key;
    if (!waits && row.whenLeft != SceneRow::Left::Rests) return end(*current_);
    const auto resting = dynamic_cast<RestingScene*>(current_->view.get());
    current_->rests = resting && current_->view->constructed();
    if (current_->rests) resting->pause();
}

void SceneLayer::end(Scene& scene) {
    scene.rests = false;
    if (scene.view) scene.view->destroy();
    if (scene.row.whenLeft != SceneRow::Left::Ends) scene.view.reset();
}

void SceneLayer::takeOff(std::string_view key) {
    if (current_ && current_->row.key == key) current_->view->removeFromParent();
}

void SceneLayer::destroy() {
    for (Scene& scene : scenes_) end(scene);
    current_ = nullptr;
    BaseUI::destroy();
}

}  // namespace game
