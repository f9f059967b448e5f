#pragma once

#include "kit/display/Texture.h"

namespace game::NPCTextureTool {

// The large picture of a character. Images share it, so it lives as long as somebody shows it. Null when there is none.
kit::TexturePtr getNpcTexture(int npcId);

}  // namespace game::NPCTextureTool
