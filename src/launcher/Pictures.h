#pragma once

#include <string>
#include <string_view>

#include "kit/display/Texture.h"

namespace launcher {

std::string pictureFile(std::string_view name);  // of assets/launcher/
kit::TexturePtr picture(std::string_view name);  // null when it is missing

}  // namespace launcher
