#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "kit/display/Surface.h"
#include "kit/display/Texture.h"

namespace game {

// An atlas file taken apart: one zlib stream that holds the texture and the list of its pictures.
struct PackedAtlas {
    kit::Surface::Size size;
    std::string pixels;
    std::vector<kit::Atlas::Frame> frames;
    std::string description;  // the list as it was written
};

// None when the file is cut short, is no atlas, or names pictures outside its texture. It may run on any thread.
std::optional<PackedAtlas> unpackAtlas(std::string_view file);

}  // namespace game
