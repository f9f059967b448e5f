#include "game/assets/AssetsConstant.h"

#include <initializer_list>
#include <utility>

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
     {Paths::PALACE_BG, Paths::TOWN_BG, Paths::SACRIFICEBG, Paths::COMPETEBG, Paths::BUILDINGEFF, Paths::STARIMG}},
    {0.7f, {Paths::BUILDINGUI_STOVEGLOW, Paths::SKILL_HALL, Paths::SACRIFICE}},
    {0.75f, {Paths::INSIDE}},
    {0.8f,
     {Paths::CITY_INSIDE, Paths::CITY_ANIME, Paths::ATHLETICSRESULT, Paths::FINALRESULT, Paths::GENLEVEL,
      Paths::ROLERESULT, Paths::CREATEROLE, Paths::HEAD, Paths::HALVEX_NPCMAPS_BG}},
    {0.9f, {Paths::QUESTION_TOWN}},
    {2, {Paths::Horse}},
};

// clang-format off
#define NAMED(name) {#name, Paths::name}
constexpr std::pair<std::string_view, std::string_view> NAMES[] = {
    NAMED(LOGIN), NAMED(LOGINMOVIE), NAMED(CREATEROLE), NAMED(LOADSOURCE), NAMED(THEME), NAMED(UI), NAMED(OPERATOR),
    NAMED(NEWER), NAMED(CHAT), NAMED(HEAD), NAMED(GOOD), NAMED(GOOD_LARGE), NAMED(USER_INFO_PANEL), NAMED(TOWN), NAMED(TOWN_BG),
    NAMED(TOWNSHOP), NAMED(TOWNNAME), NAMED(QUESTION_TOWN), NAMED(PALACE_BG), NAMED(PALACE_ITEMS),
    NAMED(COMMAIDROOM), NAMED(COMMANDROOMIMG), NAMED(FOOT_CIRCLE), NAMED(FLAYUP), NAMED(EMBATTLE),
    NAMED(EQUIPMENTINFOIMG), NAMED(FOOTCIRCLE), NAMED(COMPETE), NAMED(COMPETEBG), NAMED(ATHLETICS),
    NAMED(HALVEX_NPCMAPS), NAMED(HALVEX_NPCMAPS_BG), NAMED(HALVEX_LEVELS), NAMED(HALVEXTEAM), NAMED(COUNTRY_WAR_MAP),
    NAMED(COUNTRY_WAR_EFF), NAMED(INSIDE), NAMED(CITY_INSIDE), NAMED(CITY_ANIME), NAMED(UniverSity), NAMED(WINEBAR),
    NAMED(SKILL_HALL), NAMED(PATRONSAINT), NAMED(SACRIFICE), NAMED(SACRIFICEBG), NAMED(BLACKSMITH_SHOP),
    NAMED(BUILDINGUI_STOVEGLOW), NAMED(INTENSIFY_FURNACE), NAMED(BUILDINGEFF), NAMED(STARIMG), NAMED(SHOP),
    NAMED(PROP), NAMED(TASK), NAMED(FRIENDS), NAMED(VIP), NAMED(RANK), NAMED(NOTICE), NAMED(ACTIVITY), NAMED(FIELD),
    NAMED(Horse), NAMED(FINALRESULT), NAMED(ATHLETICSRESULT), NAMED(ROLERESULT), NAMED(GENLEVEL), NAMED(STATUSBAR),
    NAMED(TURN), NAMED(GENERALS), NAMED(GENERALS_RUN), NAMED(GENERALS_KNIGHT), NAMED(NewNPC), NAMED(SOLDIER),
    NAMED(HorseIndex), NAMED(NPC), NAMED(HALVEX_NPCMAPSFIGHT), NAMED(SKILL), NAMED(FIGHT_BG), NAMED(FIGHT_FRONT),
    NAMED(QUESTION_HALVEX),
};
#undef NAMED
// clang-format on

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

std::string CCpath(std::string_view family, int member) {
    return CCpath(std::string(family) + twice(member));
}

void AssetsConstant::initAssetsScale() {
    TEXTURESCALE.clear();
    for (const auto& [scale, paths] : SCALED)
        for (const std::string_view path : paths) TEXTURESCALE[CCpath(path)] = scale;
    for (int i = 1; i <= HORSES; ++i) TEXTURESCALE[CCpath(HorseIndex, i)] = 0.8f;
    for (int i = 1; i <= QUIZ_ATLASES; ++i) {
        const std::string number = std::to_string(i);
        TEXTURESCALE[CCpath(std::string(QUESTION_HALVEX) + number + "/halvex" + number)] = 0.9f;
    }
}

std::string_view AssetsConstant::named(std::string_view name) {
    for (const auto& [known, path] : NAMES)
        if (known == name) return path;
    return {};
}

float AssetsConstant::scaleOf(std::string_view file) {
    if (const auto row = TEXTURESCALE.find(file); row != TEXTURESCALE.end()) return row->second;
    for (const std::string_view figures : {GENERALS_RUN, GENERALS, SOLDIER, GENERALS_KNIGHT})
        if (file.find(figures) != std::string_view::npos) return 0.8f;
    if (file.find(GOOD_LARGE) != std::string_view::npos) return 1.6f;
    return 1;
}

}  // namespace game
