#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/assets/AssetsConstant.h"
#include "game/assets/AssetsData.h"
#include "game/core/GameLoop.h"
#include "kit/base/Scope.h"

namespace game {

// Every loaded file of the game, by the path that CCpath gives. A screen asks for its atlases, builds itself when they
// are there, looks each up once, and gives them back when it ends; what nobody uses is freed after a while.
class CCAssets {
public:
    using Paths = std::vector<std::string>;

    static constexpr int EXPIRED_TIME = 20'000;  // ms that an atlas waits for somebody who wants it again
    static constexpr std::size_t MAX_DUMP = 10;  // more that wait start a pass at once
    static constexpr int CLEAN_TIME = 20;        // seconds between passes

    static CCAssets& instance();
    CCAssets();

    // Runs the callback once, when every file is there: inside the call when all of them are. `loadingType` names the
    // cover to show while files load. With an owner, the callback ends with it. Decoration, such as portraits, is left
    // out when it can't be loaded; without any other file the player is asked to try again.
    void loadAssets(Paths textures, std::function<void()> callback, std::string_view loadingType = {});
    void loadAssets(kit::Life owner, Paths textures, std::function<void()> callback, std::string_view loadingType = {});
    void loadAsset(std::string asset, std::function<void()> callback, std::string_view loadingType = {});

    // Each look-up takes a reference that disposeAssets gives back. Null when the file is not loaded.
    std::shared_ptr<const AssetsData> getAssets(std::string_view path);
    AtlasPtr getAtlas(std::string_view path);
    kit::TexturePtr getTextureFromAtlas(std::string_view texture, std::string_view path);
    AtlasPtr getAtlasCopy(std::string_view path) const;  // without a reference: for parts of a screen that holds one

    void disposeAssets(const Paths& assets);
    void disposeAsset(std::string_view asset);
    void clean(bool enforcement = false);  // frees what has waited long enough, or all that waits

    // Set by the views: the cover while files load, and what to say when some can't be loaded.
    std::function<void(std::string_view loadingType)> showLoading;
    std::function<void()> hideLoading;
    std::function<void(const Paths& files, std::function<void()> retry)> offerRetry;
    bool isAwaited() const;   // somebody still waits for his pictures
    bool lacksScene() const;  // what can't be loaded is a scene: nothing stands behind its cover

private:
    struct Batch {
        kit::Life owner;
        Paths paths;
        std::function<void()> callback;
        std::string loadingType;
        bool failed = false, done = false;

        bool over() const { return done || owner.expired(); }
        bool awaits(const std::string& path) const { return std::ranges::find(paths, path) != paths.end(); }
    };

    bool isReady(const Paths& paths) const;
    bool isLoading(const Paths& paths) const;
    void load(const Batch& batch);
    void processCallBacks();
    void leaveOut(const AssetsData& file);
    void fail(const AssetsData& file);
    void retry();
    AssetsData* find(std::string_view path) const;
    void giveBack(std::string_view path);
    void dropUnwanted();

    std::map<std::string, std::shared_ptr<AssetsData>, std::less<>> assetsDic_;
    std::vector<std::shared_ptr<AssetsData>> dump_;  // atlases that nobody uses, in the order of being given back
    std::vector<std::shared_ptr<Batch>> waiting_;
    int covered_ = 0;  // that load behind the cover, which the last one takes away
    std::shared_ptr<TimerObj> passes_;
    kit::Scope scope_;
};

}  // namespace game
