/*
 * Fixes font, size and spacing for longer texts, and leaves text, width, colour, weight and
 * alignment to the caller.
 */
#include "game/widgets/XQtextField.h"

#include "game/core/Global.h"

namespace game {

XQtextField::XQtextField(Options options)
    : TextField(std::move(options.text), {.font = std::string(Global::FONT_NAME),
                                          .size = Global::FONT_SIZE_SMALL,
                                          .colour = options.colour,
                                          .bold = options.bold,
                                          .align = options.align,
                                          .leading = 10,
                                          .letterSpacing = 2}) {
    // Only the text was moved out of options above, so the width can still be read.
    setWrap(options.width);
}

}  // namespace game
