#pragma once

namespace game {

// The one in which all texts are written, unless their format names another.
void registerTextFont();

// Letters in pictures: numbers by the names "num1" and "num3" to "num9", and "skill", the brush in which the names of
// skills are written. A text format that names one is written in it.
void registerNumberFonts();

}  // namespace game
