#pragma once

#include <functional>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "game/assets/AssetsData.h"
#include "game/assets/PackedAtlas.h"
#include "kit/base/Scheduler.h"

namespace game {

// Loads the files of one batch. They are read and unpacked in the background, all side by side; when the last one is
// there, they are taken over on the game's thread, the last first, a few milliseconds a frame.
//
// Whoever needs a file finds it here. It may be called as it is packaged, "/assets/…", or as CCpath calls it: what an
// update has brought comes first, and the packaged file in place of what is lost or damaged.
class CCloader : public std::enable_shared_from_this<CCloader> {
public:
    std::function<void(AssetsData&)> onLoaded;
    std::function<void(AssetsData&)> onFailed;  // after some tries, also with the packaged file of a replaced one
    std::function<void()> onEnd;
    bool isCovered = false;  // nobody sees the frames meanwhile, so they may take longer

    void load(std::vector<std::shared_ptr<AssetsData>> files);

    // For those who read it themselves, fonts and sounds: the first file that serves them, empty when none does.
    using Serves = std::function<bool(const std::string& file)>;
    static std::string onDisk(const std::string& path, const Serves& serves);
    static std::string kindOf(std::string_view path);  // "ccax": what stands behind the first dot of its own name

    // At once, for what is small.
    static std::optional<PackedAtlas> unpack(const std::string& path);
    static kit::TexturePtr picture(const std::string& path);  // a PNG
    static kit::Xml document(const std::string& path) { return read(path).document; }
    static std::shared_ptr<kit::Surface> surfaceOf(PackedAtlas& atlas, const std::string& path);  // takes the pixels

    static inline std::string packageFolder;  // in which "/assets/…" lies; unset: the program's folder
    static inline bool isAwaited = false;     // the game stands still until its files are read, as in a test

private:
    struct Content {
        std::string bytes = {};
        kit::Xml document = {};
        PackedAtlas atlas = {};
        std::string fault = {};
    };
    struct File {
        std::shared_ptr<AssetsData> entry;
        std::future<Content> content;
    };

    static Content read(const std::string& path);
    static Content tryToRead(const std::string& place);
    void takeOver();
    void takeOver(File file);

    std::vector<File> files_;
    bool allArrived_ = false, failed_ = false;
    kit::Timer frames_;
    kit::Scope scope_;
};

}  // namespace game
