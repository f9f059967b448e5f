#include "launcher/GameModule.h"

#include <cstdio>

#include "kit/base/Digest.h"
#include "kit/platform/Files.h"
#include "kit/platform/Module.h"
#include "shell/ShellConfig.h"

namespace launcher {
namespace {

using shell::GAME_MODULE;
using shell::ShellConfig;

std::optional<kit::Module> loadUpdated(const std::string& path, std::string& whyNot) {
    shell::Pack files;
    files[GAME_MODULE] = kit::readFile(path).value_or("");
    files[GAME_MODULE + std::string(".sig")] = kit::readFile(path + ".sig").value_or("");
    whyNot = "its signature is not valid";
    if (!shell::isTrusted(files, kit::fromHex(ShellConfig::instance().packKey), ShellConfig::VERSION)) return {};
    return kit::Module::fromBytes(files[GAME_MODULE], whyNot);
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
