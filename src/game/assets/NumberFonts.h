#pragma once

namespace game {

// Numbers in pictures, by the names "num1", "num3" to "num7" and "num9". A text format that names one is written in it.
void registerNumberFonts();

}  // namespace game
