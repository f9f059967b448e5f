#include "game/assets/CCAssets.h"

#include <algorithm>

#include "game/assets/CCloader.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "kit/base/ReusablePool.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

kit::ReusablePool<CCloader> loaders;
kit::ReusablePool<AssetsData> records;

std::int64_t now() {
    return kit::Scheduler::current().clock().ticks();
}

// Portraits with the grass before them, heads, those who run, the captains to choose from, and the player's home:
// everybody can do without.
bool isDecoration(std::string_view path) {
    constexpr std::string_view ALL[] = {AssetsConstant::NPC, AssetsConstant::HEAD, AssetsConstant::GENERALS_RUN,
                                        AssetsConstant::CREATEROLE, AssetsConstant::PALACE_BG};
    return std::ranges::any_of(ALL, [&](std::string_view one) { return path.starts_with(one); });
}

}  // namespace

CCAssets& CCAssets::instance() {
    static CCAssets assets;
    return assets;
}

CCAssets::CCAssets() : passes_(std::make_shared<TimerObj>([this] { clean(); }, CLEAN_TIME)) {
    GameLoop::addTimerObj(passes_);
}

void CCAssets::loadAssets(Paths textures, std::function<void()> callback, std::string_view loadingType) {
    loadAssets(scope_, std::move(textures), std::move(callback), loadingType);
}

void CCAssets::loadAsset(std::string asset, std::function<void()> callback, std::string_view loadingType) {
    loadAssets(Paths{std::move(asset)}, std::move(callback), loadingType);
}

void CCAssets::loadAssets(kit::Life owner, Paths textures, std::function<void()> callback,
                          std::string_view loadingType) {
    for (const std::string& path : textures)
        if (AssetsData* entry = find(path)) entry->expiredTime = AssetsData::WANTED;
    if (isReady(textures)) return callback();
    const auto batch = std::make_shared<Batch>(
        Batch{std::move(owner), std::move(textures), std::move(callback), std::string(loadingType)});
    waiting_.push_back(batch);
    load(*batch);
}

AssetsData* CCAssets::find(std::string_view path) const {
    const auto found = assetsDic_.find(path);
    return found == assetsDic_.end() ? nullptr : found->second.get();
}

bool CCAssets::isReady(const Paths& paths) const {
    return std::all_of(paths.begin(), paths.end(), [this](const std::string& path) {
        const AssetsData* entry = find(path);
        return entry && entry->loaded;
    });
}

// Loads those files of a batch that nobody has asked for yet.
void CCAssets::load(const Batch& batch) {
    std::vector<std::shared_ptr<AssetsData>> missing;
    for (const std::string& path : batch.paths) {
        if (find(path)) continue;
        const bool isAtlas = path.ends_with(AssetsConstant::ASSETS_EXTENSION);
        missing.push_back(assetsDic_[path] = records.getObject());
        missing.back()->path = path;
        missing.back()->isAtlas = isAtlas;
    }
    if (missing.empty()) return;

    const bool covered = !batch.loadingType.empty();
    if (covered) ++covered_;
    if (covered && showLoading) showLoading(batch.loadingType);
    const auto loader = loaders.getObject();
    loader->isCovered = covered;
    const auto failed = std::make_shared<Paths>();
    loader->onLoaded = [this](AssetsData&) { processCallBacks(); };
    loader->onFailed = [this, failed](AssetsData& file) {
        if (isDecoration(file.path)) return leaveOut(file);
        failed->push_back(file.path);
        fail(file);
    };
    loader->onEnd = [this, covered, failed] {
        if (covered && --covered_ == 0 && hideLoading) hideLoading();
        if (!failed->empty() && offerRetry) offerRetry(*failed, scope_.guard([this] { retry(); }));
    };
    loader->load(std::move(missing));
}

void CCAssets::processCallBacks() {
    const auto waiting = waiting_;  // a callback may ask for more
    for (const auto& batch : waiting) {
        if (batch->over()) continue;
        if (isReady(batch->paths)) {
            batch->done = true;
            batch->callback();
        } else if (!batch->failed) {
            load(*batch);  // a pass may have freed a file that was there when the batch began
        }
    }
    std::erase_if(waiting_, [](const auto& batch) { return batch->done; });
}

// All who wait for it go on without.
void CCAssets::leaveOut(const AssetsData& file) {
    for (const auto& batch : waiting_) std::erase(batch->paths, file.path);
    assetsDic_.erase(file.path);
    processCallBacks();
}

// The file counts as never asked for, so that the next batch tries it anew.
void CCAssets::fail(const AssetsData& file) {
    for (const auto& batch : waiting_) batch->failed |= batch->awaits(file.path);
    assetsDic_.erase(file.path);
}

bool CCAssets::isAwaited() const {
    return std::any_of(waiting_.begin(), waiting_.end(),
                       [](const auto& batch) { return !batch->failed && !batch->over(); });
}

bool CCAssets::lacksScene() const {
    return std::any_of(waiting_.begin(), waiting_.end(), [](const auto& batch) {
        return batch->failed && !batch->over() && batch->loadingType == Loading::SCENE;
    });
}

void CCAssets::retry() {
    for (const auto& batch : waiting_) batch->failed = false;
    processCallBacks();
}

std::shared_ptr<const AssetsData> CCAssets::getAssets(std::string_view path) {
    const auto found = assetsDic_.find(path);
    if (found == assetsDic_.end() || !found->second->loaded) {
        CClog(LogTag::ERROR, "CCAssets", "the resource {0} had not loaded", path);
        return nullptr;
    }
    ++found->second->reference;
    std::erase(dump_, found->second);
    return found->second;
}

AtlasPtr CCAssets::getAtlas(std::string_view path) {
    const auto entry = getAssets(path);
    return entry ? entry->atlas : nullptr;
}

kit::TexturePtr CCAssets::getTextureFromAtlas(std::string_view texture, std::string_view path) {
    const AtlasPtr atlas = getAtlas(path);
    return atlas ? atlas->texture(texture) : nullptr;
}

AtlasPtr CCAssets::getAtlasCopy(std::string_view path) const {
    const AssetsData* entry = find(path);
    return entry ? entry->atlas : nullptr;
}

void CCAssets::disposeAsset(std::string_view asset) {
    disposeAssets({std::string(asset)});
}

void CCAssets::disposeAssets(const Paths& assets) {
    for (const std::string& path : assets) giveBack(path);
    if (dump_.size() > MAX_DUMP) clean();
}

void CCAssets::giveBack(std::string_view path) {
    const auto found = assetsDic_.find(path);
    if (found == assetsDic_.end() || !found->second->isAtlas) return;
    const std::shared_ptr<AssetsData>& entry = found->second;
    if (entry->reference > 0) --entry->reference;
    if (entry->reference > 0 || std::find(dump_.begin(), dump_.end(), entry) != dump_.end()) return;
    entry->expiredTime = now() + EXPIRED_TIME;
    dump_.push_back(entry);
}

// What only closed screens had asked for goes the way of what is given back, once it is there.
void CCAssets::dropUnwanted() {
    Paths unwanted;
    std::erase_if(waiting_, [&](const auto& batch) {
        if (!batch->owner.expired() || isLoading(batch->paths)) return false;
        unwanted.insert(unwanted.end(), batch->paths.begin(), batch->paths.end());
        return true;
    });
    for (const std::string& path : unwanted) {
        const AssetsData* entry = find(path);
        const bool isAwaited = std::ranges::any_of(waiting_, [&](const auto& batch) { return batch->awaits(path); });
        if (entry && entry->reference == 0 && !isAwaited) giveBack(path);
    }
}

bool CCAssets::isLoading(const Paths& paths) const {
    return std::any_of(paths.begin(), paths.end(), [this](const std::string& path) {
        const AssetsData* entry = find(path);
        return entry && !entry->loaded;
    });
}

void CCAssets::clean(bool enforcement) {
    dropUnwanted();
    std::erase_if(dump_, [&](const std::shared_ptr<AssetsData>& entry) {
        const bool due = entry->loaded && (enforcement || entry->expiredTime < now());
        if (!due) return false;
        CClog("CLEAN_ASSETS", "CCAssets", "clean {0}", entry->path);
        assetsDic_.erase(entry->path);
        return true;
    });
}

}  // namespace game
