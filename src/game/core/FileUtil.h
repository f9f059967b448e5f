#pragma once

#include <string>

#include "kit/base/Value.h"

namespace game::FileUtil {

// Adds to the end of a file, which begins with it where there was none: a text as it is, anything else as AMF 3.
void writer(const std::string& filePath, const kit::Value& what);

}  // namespace game::FileUtil
