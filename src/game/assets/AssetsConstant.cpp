#include "game/assets/AssetsConstant.h"

#include <initializer_list>

#include "game/core/Global.h"

namespace game {
namespace {

using Paths = AssetsConstant;

struct Scaled {
    float scale;
    std::initializer_list<std::string_view> paths;
};

const Scaled SCALED[] = {
    {0.5f,
     {Paths::PALACE_BG, Paths::HALVEX_NPCMAPS_BG, Paths::TOWN_BG, Paths::SACRIFICEBG, Paths::COMPETEBG,
      Paths::BUILDINGEFF, Paths::Horse, Paths::STARIMG}},
    {0.7f, {Paths::BUILDINGUI_STOVEGLOW, Paths::SKILL_HALL, Paths::SACRIFICE}},
    {0.75f, {Paths::INSIDE}},
    {0.8f,
     {Paths::CITY_INSIDE, Paths::CITY_ANIME, Paths::ATHLETICSRESULT, Paths::FINALRESULT, Paths::GENLEVEL,
      Paths::ROLERESULT, Paths::CREATEROLE, Paths::HEAD}},
    {0.9f, {Paths::QUESTION_TOWN}},
};

constexpr int HORSES = 5, QUIZ_ATLASES = 7;

}  // namespace

std::string twice(int number) {
    const std::string text = "/" + std::to_string(number);
    return text + text;
}

std::string CCpath(std::string_view path, bool ccax) {
    std::string file(path);
    if (ccax) {
        if (!Global::PLATFORM.empty()) file += "_" + Global::PLATFORM;
        file += AssetsConstant::ASSETS_EXTENSION;
    }
    const auto replaced = AssetsConstant::assetsDic.find(file);
    return replaced != AssetsConstant::assetsDic.end() && replaced->second ? Global::ASSETS_PATH + file : file;
}

void AssetsConstant::initAssetsScale() {
    TEXTURESCALE.clear();
    for (const auto& [scale, paths] : SCALED)
        for (const std::string_view path : paths) TEXTURESCALE[CCpath(path)] = scale;
    for (int i = 1; i <= HORSES; ++i) TEXTURESCALE[CCpath(std::string(HorseIndex) + twice(i))] = 0.8f;
    for (int i = 1; i <= QUIZ_ATLASES; ++i) {
        const std::string number = std::to_string(i);
        TEXTURESCALE[CCpath(std::string(QUESTION_HALVEX) + number + "/halvex" + number)] = 0.9f;
    }
}

float AssetsConstant::scaleOf(std::string_view file) {
    if (const auto row = TEXTURESCALE.find(file); row != TEXTURESCALE.end()) return row->second;
    for (const std::string_view figures : {GENERALS_RUN, GENERALS, SOLDIER, GENERALS_KNIGHT})
        if (file.find(figures) != std::string_view::npos) return 0.8f;
    return 1;
}

}  // namespace game
