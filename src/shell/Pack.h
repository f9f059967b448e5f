#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace shell {

// The files of a hot-update pack (.cclib) by their path below the assets folder.
using Pack = std::map<std::string, std::string>;

constexpr const char* GAME_MODULE = "qarn.mod";  // the game's code; "….sig" beside it is its signature

// Nothing when the pack is cut short or names a file outside the assets folder. "/" in front of a name may stand for
// that folder.
std::optional<Pack> readPack(std::string_view bytes, bool mayBeginWithSlash = false);

// Whether the pack brings no game module, or one that the owner of the key signed for a version not below `oldest`.
bool isTrusted(const Pack& pack, std::string_view publicKey, std::string_view oldest);

}  // namespace shell
