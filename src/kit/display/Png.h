#pragma once

#include <string>
#include <string_view>

#include "kit/display/Texture.h"

namespace kit {

TexturePtr readPng(std::string_view bytes);  // null when it is none
[[nodiscard]] bool writePng(const std::string& file, int width, int height, const std::string& rgba);

}  // namespace kit
