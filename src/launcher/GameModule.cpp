#include "launcher/GameModule.h"

#include <cstdio>
#include <filesystem>

#include "kit/base/Digest.h"
#include "kit/platform/Files.h"
#include "kit/platform/Module.h"
#include "shell/ShellConfig.h"

namespace launcher {
namespace {

using shell::GAME_MODULE;
using shell::ShellConfig;

// The bytes of an update's module, if its owner has signed them for this version. The list of its pack lies beside it.
std::string signedModule(const std::string& path) {
    const std::string list = kit::readFile(std::filesystem::path(path).replace_filename(shell::CONTENTS)).value_or("");
    const auto contents = shell::readContents(list, ShellConfig::packOwner());
    if (!contents || contents->version < ShellConfig::VERSION) return {};
    const std::string module = kit::readFile(path).value_or("");
    const auto hash = contents->files.find(GAME_MODULE);
    return hash != contents->files.end() && hash->second == kit::sha256(module) ? module : "";
}

}  // namespace

EnterGame loadGame(const std::string& folder, const shell::ShellCacheObject& state) {
    const std::string file = std::string("assets/") + GAME_MODULE;
    std::vector<std::string> places{kit::programFolder() + GAME_MODULE, kit::programFolder() + file};
    if (state.loadedAssets.contains("/" + file))
        places.insert(places.begin(), kit::fileInMemory(signedModule(folder + file)));
    for (const std::string& place : places) {
        std::string whyNot;
        if (void* enter = kit::loadedFunction(place, "enterGame", whyNot)) return reinterpret_cast<EnterGame>(enter);
        std::fprintf(stderr, "%s can't be played: %s\n", place.c_str(), whyNot.c_str());
    }
    return nullptr;
}

}  // namespace launcher
