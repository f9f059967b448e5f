#pragma once

namespace game {

// Has one mysterious box opened. It takes a pearl that sees through it, or the pearl's price.
void appraise();

}  // namespace game
