#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/display/Texture.h"

namespace kit {

struct Pixels {
    int width, height;
    std::string rgba;  // rows from the top
};
std::optional<Pixels> readPixels(std::string_view png);

TexturePtr readPng(std::string_view bytes);  // null when it is none
[[nodiscard]] bool writePng(const std::string& file, int width, int height, const std::string& rgba);

}  // namespace kit
