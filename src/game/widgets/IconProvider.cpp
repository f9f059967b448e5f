#include "game/widgets/IconProvider.h"

#include <cstdlib>

#include "game/rules/LangChat.h"

namespace game {
namespace {

// The names are numbered in another order than the faces.
constexpr const char* NAMES[IconProvider::FACES] = {
    "_24", "_25", "_26", "_27", "_28", "_29", "",    "_1",  "_2",  "_3",  "_3_1", "_30", "_4",  "_5",
    "_6",  "_7",  "_8",  "_31", "_9",  "_10", "_11", "_12", "_13", "_32", "_14",  "_15", "_16", "_17",
    "_18", "_33", "_19", "_20", "_21", "_22", "_23", "_34", "_35", "_36", "_37",  "_40"};

}  // namespace

std::string IconProvider::keyOf(int face) {
    return (face < 10 ? "f0" : "f") + std::to_string(face);
}

std::string IconProvider::getMessage(std::string_view key) {
    const int face = key.empty() ? 0 : std::atoi(std::string(key.substr(1)).c_str());
    const bool isThere = face >= 0 && face < FACES && key == keyOf(face);
    return isThere ? LangChat::sentence(std::string("chatFace") + NAMES[face]) : "";
}

std::string IconProvider::getId(std::string_view name) {
    for (int face = 0; face < FACES; ++face)
        if (getMessage(keyOf(face)) == name) return keyOf(face);
    return {};
}

}  // namespace game
