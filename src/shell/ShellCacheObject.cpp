#include "shell/ShellCacheObject.h"

#include <filesystem>
#include <utility>

#include "kit/base/Record.h"
#include "kit/platform/Files.h"

namespace shell {
namespace {

constexpr const char* TYPE = "ShellCacheObject";

std::string stored(const ShellCacheObject& state) {
    return kit::amf3::write(kit::amf3::typed(TYPE, kit::toValue(state)));
}

}  // namespace

ShellCacheObject ShellPersistence::load(const std::string& folder) {
    ShellCacheObject state;
    const std::string bytes = kit::readFile(folder + STATE_FILE).value_or("");
    std::string_view rest = bytes;
    const std::optional<kit::Value> value = kit::amf3::read(rest);
    if (value && (*value)[kit::amf3::TYPE].text() == TYPE) kit::fromValue(*value, state);
    return state;
}

bool ShellPersistence::save(const std::string& folder, const ShellCacheObject& state) {
    return kit::writeFile(folder + STATE_FILE, stored(state));
}

void ShellPersistence::clear(const std::string& folder) {
    std::error_code error;
    std::filesystem::remove(folder + STATE_FILE, error);
}

bool forgetUpdates(const std::string& folder, ShellCacheObject& state, std::string_view packageVersion) {
    state.version = packageVersion;
    state.totalUpdate = false;
    const auto replaced = std::exchange(state.loadedAssets, {});
    if (!ShellPersistence::save(folder, state)) return false;
    std::error_code error;
    for (const auto& [path, used] : replaced) std::filesystem::remove(folder + path, error);
    return true;
}

bool meetPackage(const std::string& folder, ShellCacheObject& state, std::string_view packageVersion) {
    const bool arrived = packageVersion > state.version || (state.totalUpdate && packageVersion == state.version);
    if (arrived) return forgetUpdates(folder, state, packageVersion);
    if (state.totalUpdate) state.version = packageVersion;
    return true;
}

Taken installPack(const std::string& folder, ShellCacheObject& state, Pack pack, const std::string& version,
                  std::string_view publicKey, const OnFile& onFile) {
    if (!isTrusted(pack, publicKey, state.version, version)) return Taken::Refused;
    if (!pack.contains(GAME_MODULE)) pack.erase(CONTENTS);  // they stay beside the module, which they vouch for
    ShellCacheObject next = state;
    next.version = version;
    for (const auto& [name, data] : pack) next.loadedAssets["/assets/" + name] = true;
    if (takeOver(folder, pack, stored(next), onFile)) {
        state = next;
        return Taken::Whole;
    }
    if (!finishUpdate(folder)) state.loadedAssets.clear();  // half of it is in place; what is packaged fits together
    return Taken::NotWritten;
}

Taken addFiles(const std::string& folder, Pack pack, std::string_view packageVersion, std::string_view publicKey,
               const OnFile& onFile) {
    if (!isTrusted(pack, publicKey, packageVersion, packageVersion)) return Taken::Refused;
    for (const char* code : {GAME_MODULE, CONTENTS}) pack.erase(code);
    const std::string asBefore = stored(ShellPersistence::load(folder));
    return takeOver(folder, pack, asBefore, onFile) ? Taken::Whole : Taken::NotWritten;
}

}  // namespace shell
