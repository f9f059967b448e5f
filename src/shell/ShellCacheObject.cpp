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

bool meetPackage(const std::string& folder, ShellCacheObject& state, std::string_view packageVersion) {
    const bool arrived = packageVersion > state.version || (state.totalUpdate && packageVersion == state.version);
    if (arrived || state.totalUpdate) state.version = packageVersion;
    if (!arrived) return true;
    state.totalUpdate = false;
    const auto replaced = std::exchange(state.loadedAssets, {});
    if (!ShellPersistence::save(folder, state)) return false;
    std::error_code error;
    for (const auto& [path, used] : replaced) std::filesystem::remove(folder + path, error);
    return true;
}

Taken installPack(const std::string& folder, ShellCacheObject& state, const Pack& pack, const std::string& version,
                  std::string_view publicKey, const OnFile& onFile) {
    if (!isTrusted(pack, publicKey, state.version)) return Taken::Refused;
    ShellCacheObject next = state;
    next.version = version;
    for (const auto& [name, data] : pack) next.loadedAssets["/assets/" + name] = true;
    if (!takeOver(folder, pack, stored(next), onFile)) return Taken::NotWritten;
    state = next;
    return Taken::Whole;
}

Taken addFiles(const std::string& folder, const Pack& pack, const OnFile& onFile) {
    const std::string asBefore = stored(ShellPersistence::load(folder));
    return takeOver(folder, pack, asBefore, onFile) ? Taken::Whole : Taken::NotWritten;
}

}  // namespace shell
