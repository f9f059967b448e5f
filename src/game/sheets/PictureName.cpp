#include "game/sheets/PictureName.h"

#include <algorithm>

#include "game/assets/AssetsConstant.h"

namespace game {

PictureName PictureName::of(std::string_view written) {
    const std::size_t colon = written.find(':'), slash = written.find('/');
    if (colon == std::string_view::npos) return {};
    const std::string_view path = AssetsConstant::named(written.substr(0, std::min(colon, slash)));
    if (path.empty()) return {};
    if (slash > colon) return {std::string(path), written.substr(colon + 1)};
    const std::string member(written.substr(slash + 1, colon - slash - 1));
    return {std::string(path) + "/" + member + "/" + member, written.substr(colon + 1)};
}

}  // namespace game
