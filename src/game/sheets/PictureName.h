#pragma once

#include <string>
#include <string_view>

namespace game {

// "UI:gold" is a picture of an atlas, "NPC/23:1" frame 1 of the atlas "…/npc/23/23".
struct PictureName {
    std::string path;  // of its atlas; empty when there is none of that name
    std::string_view frame;

    static PictureName of(std::string_view written);
};

}  // namespace game
