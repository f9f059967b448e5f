#pragma once

#include <string_view>

#include "kit/display/Texture.h"

namespace launcher {

kit::TexturePtr picture(std::string_view name);  // of assets/launcher/; empty when it is missing

}  // namespace launcher
