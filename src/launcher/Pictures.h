#pragma once

#include <string>
#include <string_view>

#include "kit/display/Texture.h"
#include "shell/ShellCacheObject.h"

namespace launcher {

std::string pictureFile(std::string_view name);  // the packaged one, in assets/launcher/

// An update's, else the packaged one. Null when it is missing.
kit::TexturePtr picture(std::string_view name);
void useUpdates(const shell::ShellCacheObject& state);

}  // namespace launcher
