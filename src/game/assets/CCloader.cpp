#include "game/assets/CCloader.h"

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "game/assets/AssetsConstant.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "kit/base/Utf8.h"
#include "kit/base/Zlib.h"
#include "kit/display/Png.h"
#include "kit/display/Surface.h"
#include "kit/platform/Files.h"

namespace game {
namespace {

constexpr int TRIES = 3;
constexpr std::int64_t SHARE_OF_FRAME = 8, SHARE_UNDER_COVER = 25;  // ms

// Where a file may lie, the best place first.
std::vector<std::string> placesOf(std::string_view path) {
    const std::string& updates = Global::ASSETS_PATH;
    if (!updates.empty() && path.starts_with(updates)) path.remove_prefix(updates.size());
    const std::string packaged(path), updated = CCpath(path, false);
    const std::string& package = CCloader::packageFolder;
    std::vector<std::string> places{(package.empty() ? kit::programFolder() : package) + packaged};
    if (updated != packaged) places.insert(places.begin(), updated);
    return places;
}

}  // namespace

std::string CCloader::onDisk(const std::string& path, const Serves& serves) {
    const std::vector<std::string> places = placesOf(path);
    const auto found = std::ranges::find_if(places, serves);
    return found == places.end() ? std::string() : *found;
}

std::string CCloader::kindOf(std::string_view path) {
    const std::string_view file = path.substr(path.rfind('/') + 1);
    return kit::lowerCase(std::string(file.substr(file.find('.') + 1)));
}

CCloader::Content CCloader::tryToRead(const std::string& place) {
    std::optional<std::string> bytes = kit::readFile(place);
    if (!bytes) return {.fault = "the file can't be read"};
    const std::string kind = kindOf(place);
    if (kind == "ccax") {
        std::optional<PackedAtlas> atlas = unpackAtlas(*bytes);
        if (!atlas) return {.fault = "the file is damaged"};
        return {.atlas = std::move(*atlas)};
    }
    if (kind == "xml" || kind == "pex") {
        const kit::Xml document = kit::Xml::read(*bytes);
        if (!document) return {.fault = "the file is damaged"};
        return {.document = document};
    }
    if (kind == "gifa" && !kit::unpacked(*bytes)) return {.fault = "the file is damaged"};
    return {.bytes = std::move(*bytes)};
}

CCloader::Content CCloader::read(const std::string& path) {
    Content content;
    for (const std::string& place : placesOf(path))
        for (int i = 0; i < TRIES; ++i)
            if (content = tryToRead(place); content.fault.empty()) return content;
    return content;
}

kit::TexturePtr CCloader::picture(const std::string& path) {
    for (const std::string& place : placesOf(path))
        if (kit::TexturePtr found = kit::readPng(kit::readFile(place).value_or(""))) return found;
    return nullptr;
}

std::optional<PackedAtlas> CCloader::unpack(const std::string& path) {
    Content content = read(path);
    if (!content.fault.empty()) return {};
    return std::move(content.atlas);
}

std::shared_ptr<kit::Surface> CCloader::surfaceOf(PackedAtlas& atlas, const std::string& path) {
    return std::make_shared<kit::Surface>(atlas.size, std::move(atlas.pixels),
                                          [path] { return read(path).atlas.pixels; });
}

void CCloader::load(std::vector<std::shared_ptr<AssetsData>> files) {
    for (auto& entry : files) {
        std::future<Content> content = std::async(std::launch::async, read, entry->path);
        files_.push_back({std::move(entry), std::move(content)});
    }
    // The call keeps the loader until its batch has ended.
    frames_ = kit::Scheduler::current().everyFrame(scope_, [self = shared_from_this()] { self->takeOver(); });
}

void CCloader::takeOver() {
    const auto arrived = [](const File& file) {
        if (isAwaited) file.content.wait();
        return file.content.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    };
    if (!allArrived_) {
        if (!std::all_of(files_.begin(), files_.end(), arrived)) return;
        allArrived_ = true;
        CClog("assets", "CCloader", "onCompleteHandler:Beginning to process {0} files", files_.size());
    }

    const kit::Clock& clock = kit::Scheduler::current().clock();
    const std::int64_t end = clock.ticks() + (isCovered ? SHARE_UNDER_COVER : SHARE_OF_FRAME);
    const auto hasTime = [&] { return clock.ticks() < end; };
    while (!files_.empty() && hasTime()) {
        File file = std::move(files_.back());
        files_.pop_back();
        takeOver(std::move(file));
    }
    if (!files_.empty()) return;
    while (!kit::Surface::uploadNext())
        if (!hasTime()) return;
    frames_.stop();
    if (!failed_) CClog("assets", "CCloader", "onLoadHandler: all assets had loaded,callBack:onEnd");
    onEnd();
}

void CCloader::takeOver(File file) {
    AssetsData& entry = *file.entry;
    Content content = file.content.get();
    if (!content.fault.empty()) {
        CClog(LogTag::SERVER, "CCloader", "onErrorHandler :error occured with {0}: {1}", entry.path, content.fault);
        failed_ = true;
        return onFailed(entry);
    }
    if (entry.isAtlas) {
        CClog("proceessData", "CCloader", "process [{0}] data start", entry.path);
        entry.atlas = std::make_shared<kit::Atlas>(
            surfaceOf(content.atlas, entry.path), std::move(content.atlas.frames), AssetsConstant::scaleOf(entry.path));
        CClog("proceessData", "CCloader", "process [{0}] data end", entry.path);
    }
    entry.document = content.document;
    entry.bytes = std::move(content.bytes);
    entry.loaded = true;
    CClog("assets", "CCloader", "[{0}] loaded", entry.path);
    onLoaded(entry);
}

}  // namespace game
