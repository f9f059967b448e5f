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

// Why nobody may run an update's module. The list of its pack, which lies beside it, vouches for it. Empty: it is
// sound.
std::string faultOf(const std::string& module, const std::string& list) {
    const auto contents = shell::readContents(list, ShellConfig::packOwner());
    if (module.empty()) return "it is missing";
    if (!contents) return "nobody has signed it";
    if (contents->version < ShellConfig::instance().version) return "it is older than the package";
    const auto hash = contents->files.find(GAME_MODULE);
    const bool isAsSigned = hash != contents->files.end() && hash->second == kit::sha256(module);
    return isAsSigned ? "" : "it has changed since it was signed";
}

EnterGame enterOf(const std::string& file, std::string& whyNot) {
    return reinterpret_cast<EnterGame>(kit::loadedFunction(file, "enterGame", whyNot));
}

}  // namespace

EnterGame updatedGame(const std::string& folder, std::string& whyNot) {
    const std::string module = kit::readFile(folder + "assets/" + GAME_MODULE).value_or("");
    whyNot = faultOf(module, kit::readFile(folder + "assets/" + shell::CONTENTS).value_or(""));
    return whyNot.empty() ? enterOf(kit::fileInMemory(module), whyNot) : nullptr;
}

EnterGame packagedGame() {
    for (const char* place : {"", "assets/"}) {
        const std::string file = kit::programFolder() + place + GAME_MODULE;
        std::string whyNot;
        if (const EnterGame enter = enterOf(file, whyNot)) return enter;
        std::fprintf(stderr, "%s can't be played: %s\n", file.c_str(), whyNot.c_str());
    }
    return nullptr;
}

}  // namespace launcher
