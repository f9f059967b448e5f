#include "launcher/GameModule.h"

#include <cstdio>

#include "kit/base/Digest.h"
#include "kit/platform/Files.h"
#include "kit/platform/Module.h"
#include "shell/ShellConfig.h"

namespace launcher {
namespace {

using shell::ShellConfig;

std::optional<kit::Module> loadUpdated(const std::string& folder, std::string& whyNot) {
    shell::Pack files;
    for (const std::string& name : {std::string(GAME_MODULE), std::string(GAME_MODULE) + ".sig"})
        files[name] = kit::readFile(folder + "assets/" + name).value_or("");
    whyNot = "its signature is not valid";
    if (!shell::isTrusted(files, kit::fromHex(ShellConfig::instance().packKey), ShellConfig::VERSION)) return {};
    return kit::Module::fromBytes(files[std::string(GAME_MODULE)], whyNot);
}

EnterGame entryOf(const std::optional<kit::Module>& module, const std::string& path, const std::string& whyNot) {
    const EnterGame enter =
        module ? module->function<std::shared_ptr<void>(kit::Display&, const shell::ShellCacheObject&)>("enterGame")
               : nullptr;
    if (!enter) std::fprintf(stderr, "%s: %s\n", path.c_str(), whyNot.c_str());
    return enter;
}

}  // namespace

EnterGame loadGame(const std::string& folder, const shell::ShellCacheObject& state) {
    const std::string name(GAME_MODULE);
    std::string whyNot;
    if (state.loadedAssets.contains("/assets/" + name))
        if (const EnterGame enter = entryOf(loadUpdated(folder, whyNot), folder + name, whyNot)) return enter;
    for (const std::string& path : {kit::programFolder() + name, kit::programFolder() + "assets/" + name})
        if (const EnterGame enter = entryOf(kit::Module::fromFile(path, whyNot), path, whyNot)) return enter;
    return nullptr;
}

}  // namespace launcher
