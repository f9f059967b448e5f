#pragma once

#include "kit/display/Image.h"

namespace game::NPCTextureTool {

// Shows the large picture of a character. The image has its size at once and stays blank until it is loaded.
void getNpcTexture(int npcId, kit::Image& image);

}  // namespace game::NPCTextureTool
