#include "game/view/SceneLayer.h"

#include <algorithm>
#include <utility>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/view/MusicPlayer.h"

namespace game {

const SceneRow* SceneLayer::row(std::string_view key) const {
    const auto found = std::find_if(rows_.begin(), rows_.end(),
                                    [&](const SceneRow& row) { return row.key == key || row.otherKey == key; });
    return found == rows_.end() ? nullptr : &*found;
}

std::shared_ptr<BaseUI> SceneLayer::scene(std::string_view key) {
    const auto found = scenes_.find(key);
    if (found != scenes_.end()) return found->second;
    const SceneRow* own = row(key);
    return own ? scenes_[std::string(key)] = own->make() : nullptr;
}

void SceneLayer::construct() {
    if (Global::inTeach && row(MenuType::TANK)) return waitForLesson();
    const SceneRow* home = row(MenuType::PALACE);
    if (!home) return;
    show(*home);
    MusicPlayer::playBGM(home->song);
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

void SceneLayer::show(const SceneRow& next) {
    if (currentRow_ == &next) {
        if (!current_->parent()) add(current_);  // somebody has taken it off
        return;
    }
    leave(next);
    currentRow_ = &next;
    current_ = scene(next.key);
    if (next.bar != SceneRow::Bar::AsItIs)
        sendNotification(notify::OPERATOR_VISIBILE, next.bar == SceneRow::Bar::Shown);

    current_->constructWithAssets(Loading::SCENE);
    add(current_);
    if (const auto resting = std::dynamic_pointer_cast<RestingScene>(current_); resting && current_->constructed())
        resting->resume();
}

void SceneLayer::leave(const SceneRow& next) {
    if (!current_) return;
    current_->removeFromParent();
    const bool waits = !currentRow_->waitsFor.empty() && currentRow_->waitsFor == next.key;
    if (const auto resting = std::dynamic_pointer_cast<RestingScene>(current_)) resting->pause();
    if (waits || currentRow_->whenLeft == SceneRow::Left::Rests) return;
    current_->destroy();
    if (currentRow_->whenLeft == SceneRow::Left::IsForgotten) scenes_.erase(scenes_.find(currentRow_->key));
}

void SceneLayer::takeOff(std::string_view key) {
    if (currentRow_ && currentRow_->key == key) current_->removeFromParent();
}

void SceneLayer::destroy() {
    if (current_) current_->destroy();
    current_.reset();
    currentRow_ = nullptr;
    BaseUI::destroy();
}

}  // namespace game
