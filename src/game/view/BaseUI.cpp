/*
 * Takes a view from New through Loading and Loaded to Built, and by destroy() back to New. Loading
 * and joining the stage may end in either order, so both lead to buildWhenReady(), which acts once
 * the two are done. News told earlier waits until construct() has run.
 */
#include "game/view/BaseUI.h"

#include <algorithm>
#include <utility>

#include "game/assets/CCAssets.h"
#include "game/core/Global.h"

namespace game {

BaseUI::BaseUI(std::vector<std::string_view> atlases) {
    for (const std::string_view atlas : atlases) files_.push_back(CCpath(atlas));
}

// After destroy() the list is empty, so the pictures aren't given back twice.
BaseUI::~BaseUI() {
    if (!atlases_.empty()) CCAssets::instance().disposeAssets(files_);
}

void BaseUI::constructWithAssets(std::string_view loadingType) {
    if (state_ != State::New) return;
    state_ = State::Loading;
    CCAssets::instance().loadAssets(
        scope_, files_,
        [this] {
            state_ = State::Loaded;
            for (const std::string& file : files_) atlases_.push_back(CCAssets::instance().getAtlas(file));
            buildWhenReady();
        },
        loadingType);
}

void BaseUI::onAddedToStage() {
    if (state_ == State::New && !waitsToBeTold) constructWithAssets();
    buildWhenReady();
}

void BaseUI::buildWhenReady() {
    if (state_ != State::Loaded || !stage()) return;
    // Set before construct(), so that constructed() holds inside it, and a destroy() from there
    // shows in the check below.
    state_ = State::Built;
    construct();
    if (!constructed()) return;  // it had nothing to show and has ended
    dispatch(CONSTRUCTED);
    // The list is taken out first, so news that calls destroy() can't clear it under the loop.
    for (const auto& news : std::exchange(news_, {})) news();
}

void BaseUI::tell(std::function<void()> news) {
    if (constructed()) return news();
    news_.push_back(std::move(news));
}

void BaseUI::destroy() {
    scope_.end();
    news_.clear();
    removeAll();
    if (!atlases_.empty()) CCAssets::instance().disposeAssets(files_);
    atlases_.clear();
    state_ = State::New;
}

kit::TexturePtr BaseUI::picture(std::string_view name) const {
    for (const AtlasPtr& atlas : atlases_)
        if (kit::TexturePtr texture = atlas ? atlas->texture(name) : nullptr) return texture;
    return nullptr;
}

// The first atlas with a match supplies the whole list; matches from several are not joined.
std::vector<kit::TexturePtr> BaseUI::pictures(std::string_view prefix) const {
    for (const AtlasPtr& atlas : atlases_)
        if (auto textures = atlas ? atlas->textures(prefix) : std::vector<kit::TexturePtr>(); !textures.empty())
            return textures;
    return {};
}

void BaseUI::hear(std::string_view notification, Mediator::Handler handler) {
    AppFacade::getInstance().hear(notification, scope_, std::move(handler));
}

// Shrinks but never enlarges: a room of 720 gives scale 0.75 and x 0, one of 1200 gives scale 1
// and x 120.
std::shared_ptr<kit::Sprite> BaseUI::designBox() {
    constexpr float WIDTH = 960, HEIGHT = Global::SCENE_HEIGHT;
    const float room = Global::sceneWidth();
    const auto box = add<kit::Sprite>();
    box->scaleX = box->scaleY = std::min(1.F, room / WIDTH);
    box->x = (room - WIDTH * box->scaleX) / 2;
    box->y = HEIGHT * (1 - box->scaleY) / 2;
    return box;
}

void BaseUI::fit() {
    fitLeft();
    x = static_cast<float>(Global::STAGE_WIDTH / 2);
    pivotX = static_cast<float>(Global::SCENE_WIDTH / 2);
}

void BaseUI::fitLeft() {
    y = static_cast<float>(Global::STAGE_HEIGHT / 2);
    pivotY = Global::SCENE_HEIGHT / 2;
    scaleX = scaleY = static_cast<float>(Global::SCALE_RATE);
}

}  // namespace game
