#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>

#include "kit/base/Xml.h"
#include "kit/display/Texture.h"

namespace game {

using AtlasPtr = std::shared_ptr<const kit::Atlas>;

// One file that was asked for. What it holds depends on its kind: an atlas, a document, or its bytes as they are.
struct AssetsData {
    static constexpr std::int64_t WANTED = std::numeric_limits<std::int64_t>::max();

    std::string path;
    bool isAtlas = false;
    bool loaded = false;
    AtlasPtr atlas = {};
    kit::Xml document = {};
    std::string bytes = {};
    int reference = 0;                  // look-ups that nobody has given back
    std::int64_t expiredTime = WANTED;  // ticks from which a pass may free it
};

}  // namespace game
