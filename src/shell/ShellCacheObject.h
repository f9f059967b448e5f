#pragma once

#include <map>
#include <string>
#include <string_view>

#include "shell/Update.h"

namespace shell {

// What the launcher remembers between starts, and hands to the game.
struct ShellCacheObject {
    std::string appUniqueId;
    std::string deviceInfo;
    std::string version;       // taken as installed
    std::string unplayable;    // the version of an update that doesn't run on this machine
    bool totalUpdate = false;  // the player accepted a new package that has not been seen yet
    bool hasShortcut = false;
    int startCount = 0;
    std::map<std::string, bool> loadedAssets;  // "/assets/…" of every file that a pack has replaced

    void members(auto& visit) {
        visit("appUniqueId", appUniqueId), visit("deviceInfo", deviceInfo), visit("version", version);
        visit("unplayable", unplayable);
        visit("totalUpdate", totalUpdate), visit("hasShortcut", hasShortcut), visit("startCount", startCount);
        visit("loadedAssets", loadedAssets);
    }
};

namespace ShellPersistence {

// `folder` is the game's storage folder with "/" at its end. Defaults when there is no file that can be read.
ShellCacheObject load(const std::string& folder);
[[nodiscard]] bool save(const std::string& folder, const ShellCacheObject& state);
void clear(const std::string& folder);  // the next start begins anew

}  // namespace ShellPersistence

// Takes the files of all packs out of use, which leaves the package as it came.
[[nodiscard]] bool forgetUpdates(const std::string& folder, ShellCacheObject& state, std::string_view packageVersion);

// Compares the state with the package that runs. A package that is newer than the packs takes their files out of use.
[[nodiscard]] bool meetPackage(const std::string& folder, ShellCacheObject& state, std::string_view packageVersion);

// Brings a downloaded pack into use, which leads to `version`. Refused: nobody has signed it for that.
[[nodiscard]] Taken installPack(const std::string& folder, ShellCacheObject& state, Pack pack,
                                const std::string& version, std::string_view publicKey, const OnFile& onFile = {});

// Adds pictures and sounds that the package came without.
[[nodiscard]] Taken addFiles(const std::string& folder, Pack pack, std::string_view packageVersion,
                             std::string_view publicKey, const OnFile& onFile = {});

}  // namespace shell
