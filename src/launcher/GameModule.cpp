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

// The contents of the pack that brought the module lie beside it.
std::optional<kit::Module> loadUpdated(const std::string& path, std::string& whyNot) {
    const std::string module = kit::readFile(path).value_or("");
    const std::string list = kit::readFile(std::filesystem::path(path).replace_filename(shell::CONTENTS)).value_or("");
    const auto contents = shell::readContents(list, ShellConfig::packOwner());
    whyNot = "nobody has signed it for this version";
    if (!contents || contents->version < ShellConfig::VERSION) return {};
    const auto hash = contents->files.find(GAME_MODULE);
    if (hash == contents->files.end() || hash->second != kit::sha256(module)) return {};
    return kit::Module::fromBytes(module, whyNot);
}

using Loader = std::optional<kit::Module> (*)(const std::string& path, std::string& whyNot);

EnterGame entryOf(const std::string& path, Loader load) {
    std::string whyNot;
    const std::optional<kit::Module> module = load(path, whyNot);
    const EnterGame enter = module ? module->function<GameEntry>("enterGame") : nullptr;
    if (!enter) std::fprintf(stderr, "%s can't be played: %s\n", path.c_str(), whyNot.c_str());
    return enter;
}

}  // namespace

EnterGame loadGame(const std::string& folder, const shell::ShellCacheObject& state) {
    const std::string file = std::string("assets/") + GAME_MODULE;
    if (state.loadedAssets.contains("/" + file))
        if (const EnterGame enter = entryOf(folder + file, loadUpdated)) return enter;
    for (const std::string& path : {kit::programFolder() + GAME_MODULE, kit::programFolder() + file})
        if (const EnterGame enter = entryOf(path, kit::Module::fromFile)) return enter;
    return nullptr;
}

}  // namespace launcher
