/*
 * Compares two draw lists: the small tables by value, the quads byte by byte, so that even 0 and
 * -0 differ.
 */
#include "kit/display/DrawList.h"

#include <cstring>

namespace kit {

bool DrawList::operator==(const DrawList& other) const {
    return background == other.background && layers == other.layers && clips == other.clips &&
           batches == other.batches && quads.size() == other.quads.size() &&
           (quads.empty() || std::memcmp(quads.data(), other.quads.data(), quads.size() * sizeof(Quad)) == 0);
}

}  // namespace kit
