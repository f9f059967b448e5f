#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace shell {

// The files of a hot-update pack (.cclib) by their path below the assets folder.
using Pack = std::map<std::string, std::string>;

constexpr const char* GAME_MODULE = "qarn.mod";      // the game's code
constexpr const char* CONTENTS = "contents.signed";  // what else a pack brings, signed by those who publish updates

struct Contents {
    std::string version;                       // to which the pack leads
    std::string since;                         // … from this one, or a later one
    std::map<std::string, std::string> files;  // name → SHA-256 in hex

    void members(auto& visit) { visit("version", version), visit("since", since), visit("files", files); }
};

// Nothing when the pack is cut short or names a file outside the assets folder. "/" in front of a name may stand for
// that folder.
std::optional<Pack> readPack(std::string_view bytes, bool mayBeginWithSlash = false);

// Nothing when the owner of the key did not sign them.
std::optional<Contents> readContents(std::string_view bytes, std::string_view publicKey);

// Whether the pack brings exactly what its contents say, and leads from the installed version to the announced one.
bool isTrusted(const Pack& pack, std::string_view publicKey, std::string_view installed, std::string_view announced);

}  // namespace shell
