#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/assets/AssetsConstant.h"
#include "game/assets/AssetsData.h"
#include "game/core/AppFacade.h"
#include "kit/base/Scope.h"
#include "kit/base/Value.h"
#include "kit/display/Sprite.h"

namespace game {

using kit::Value;

// Every view of the game. It names the atlases that it needs and builds itself once, when they are loaded and it stands
// on the stage, whichever comes last. Until destroy() it stays built, also off the stage.
//
//     class TeaHouse : public BaseUI {
//     public:
//         TeaHouse() : BaseUI({AssetsConstant::WINEBAR}) {}
//     protected:
//         void construct() override { image(picture("table"), 40, 96); … }
//     };
class BaseUI : public kit::Sprite {
public:
    static constexpr std::string_view CONSTRUCTED = "constructed";  // an event: construct() has run

    explicit BaseUI(std::vector<std::string_view> atlases = {});
    ~BaseUI() override;

    // Loads what is needed, under a cover of that kind. A view that joins the stage begins by itself, unless it waits
    // to be told.
    void constructWithAssets(std::string_view loadingType = {});
    bool constructed() const { return state_ == State::Built; }

    // Runs the news now, or once the view is built. They are forgotten when it ends before.
    void tell(std::function<void()> news);
    virtual void update(const Value& data) { static_cast<void>(data); }  // no data: what it shows may be old

    // Gives the pictures back and ends what the view has started. It can be built anew afterwards.
    virtual void destroy();

    void fit();      // the 960 × 640 of the design, centred and scaled to the screen
    void fitLeft();  // the same, but its left edge stays

    const kit::Scope& scope() const { return scope_; }
    kit::Scope& scope() { return scope_; }

protected:
    virtual void construct() = 0;

    // Hears a notification while the view stands, from construct() to destroy().
    void hear(std::string_view notification, Mediator::Handler handler);

    // A layer for the 960 × 640 of the design, in the middle of the scene and as large as fits.
    std::shared_ptr<kit::Sprite> designBox();

    bool waitsToBeTold = false;

    // Pictures of the view's own atlases.
    kit::TexturePtr picture(std::string_view name) const;
    std::vector<kit::TexturePtr> pictures(std::string_view prefix) const;
    void setAtlases(std::vector<std::string> files) { files_ = std::move(files); }
    void addAtlas(std::string file) { files_.push_back(std::move(file)); }
    const std::vector<std::string>& atlasFiles() const { return files_; }

private:
    enum class State { New, Loading, Loaded, Built };

    void onAddedToStage() override;
    void buildWhenReady();

    State state_ = State::New;
    std::vector<std::string> files_;
    std::vector<AtlasPtr> atlases_;
    std::vector<std::function<void()>> news_;
    kit::Scope scope_;
};

}  // namespace game
