#pragma once

#include <map>
#include <string>
#include <string_view>

namespace game {

// Where the packaged pictures lie. An atlas path names one atlas, a folder path a family of them by number: the running
// general 23 is GENERALS_RUN + "/23/23". CCpath makes file names of them.
struct AssetsConstant {
    // clang-format off
    static constexpr std::string_view
        LOGIN                = "/assets/images/login/login",
        LOGINMOVIE           = "/assets/images/loginMovie/loginMovie",
        CREATEROLE           = "/assets/images/createRole/createRole",
        LOADSOURCE           = "/assets/images/loadSource/loadSource",
        THEME                = "/assets/images/theme/theme",
        UI                   = "/assets/images/ui/ui",
        OPERATOR             = "/assets/images/operator/operator",
        NEWER                = "/assets/images/newer/newer",
        CHAT                 = "/assets/images/chat/chat",
        HEAD                 = "/assets/images/head/head",
        GOOD                 = "/assets/images/good/good",
        GOOD_LARGE           = "/assets/images/good/large",  // equipment, each piece in its own atlas: "/117/117"
        USER_INFO_PANEL      = "/assets/images/userinfo/userinfo",
        TOWN                 = "/assets/images/town/town",
        TOWN_BG              = "/assets/images/town/townBg/townBg",
        TOWNSHOP             = "/assets/images/town/townShop/townShop",
        TOWNNAME             = "/assets/images/town/townName/townName",
        QUESTION_TOWN        = "/assets/images/question/town/town",
        PALACE_BG            = "/assets/images/palace/bg/bg",
        PALACE_ITEMS         = "/assets/images/palace/items/items",
        COMMAIDROOM          = "/assets/images/commandingRomm/infoImage/infoImage",
        COMMANDROOMIMG       = "/assets/images/commandingRomm/roomImage/roomImage",
        FOOT_CIRCLE          = "/assets/images/commandingRomm/footcircle/footcircle",
        FLAYUP               = "/assets/images/commandingRomm/soaringImage/soaringImage",
        EMBATTLE             = "/assets/images/commandingRomm/embattleImage/embattleImage",
        EQUIPMENTINFOIMG     = "/assets/images/commandingRomm/ESPimage/ESPimage",
        FOOTCIRCLE           = "/assets/images/footcircle/footcircle",
        COMPETE              = "/assets/images/compete/compete",
        COMPETEBG            = "/assets/images/compete/competeBg/competeBg",
        ATHLETICS            = "/assets/images/athletics/athletics",
        HALVEX_NPCMAPS       = "/assets/images/Halvex/map/map",
        HALVEX_NPCMAPS_BG    = "/assets/images/Halvex/map/mapBg/mapBg",
        HALVEX_LEVELS        = "/assets/images/Halvex/level/level",
        HALVEXTEAM           = "/assets/images/team/team",
        COUNTRY_WAR_MAP      = "/assets/images/countryWar/CountryWarMap/CountryWarMap",
        COUNTRY_WAR_EFF      = "/assets/images/countryWar/CountryEff/CountryEff",
        INSIDE               = "/assets/images/buildingUI/cityinside/inside/inside",
        CITY_INSIDE          = "/assets/images/buildingUI/cityinside/CityinsideBG/CityinsideBG",
        CITY_ANIME           = "/assets/images/buildingUI/cityinside/CityinsideAnime/CityinsideAnime",
        UniverSity           = "/assets/images/buildingUI/universitytow/universitytow",
        WINEBAR              = "/assets/images/buildingUI/winebar/winebar",
        SKILL_HALL           = "/assets/images/buildingUI/skillhall/skillhall",
        PATRONSAINT          = "/assets/images/buildingUI/patronsaint/patronsaint",
        SACRIFICE            = "/assets/images/buildingUI/sacrifice/sacrifice",
        SACRIFICEBG          = "/assets/images/buildingUI/sacrificeBg/sacrificeBg",
        BLACKSMITH_SHOP      = "/assets/images/buildingUI/blacksmithShop/blacksmithShop",
        BUILDINGUI_STOVEGLOW = "/assets/images/buildingUI/stoveglow/stoveglow",
        INTENSIFY_FURNACE    = "/assets/images/buildingUI/enhance/enhance",
        BUILDINGEFF          = "/assets/images/buildingUI/upBuildingEff/upBuildingEff",
        STARIMG              = "/assets/images/buildingUI/starimg/starimg",
        SHOP                 = "/assets/images/shop/shop",
        PROP                 = "/assets/images/prop/prop",
        TASK                 = "/assets/images/task/task",
        FRIENDS              = "/assets/images/friends/friends",
        VIP                  = "/assets/images/vip/vip",
        RANK                 = "/assets/images/rank/rank",
        NOTICE               = "/assets/images/notice/notice",
        ACTIVITY             = "/assets/images/activity/activity",
        FIELD                = "/assets/images/activity/field/field",
        Horse                = "/assets/images/horse/horse",
        FINALRESULT          = "/assets/images/zovadiziz/zovadIzizResult/zovadIzizResult",
        ATHLETICSRESULT      = "/assets/images/zovadiziz/athleticsResult/athleticsResult",
        ROLERESULT           = "/assets/images/zovadiziz/roleResult/roleResult",
        GENLEVEL             = "/assets/images/zovadiziz/genLevel/genLevel",
        STATUSBAR            = "/assets/images/zovadiziz/statusbar/statusbar",
        TURN                 = "/assets/images/zovadiziz/turn/turn";

    static constexpr std::string_view  // folders
        GENERALS             = "/assets/images/generals/fight",
        GENERALS_RUN         = "/assets/images/generals/run",
        GENERALS_KNIGHT      = "/assets/images/generals/knight",
        NewNPC               = "/assets/images/generals/palace",
        SOLDIER              = "/assets/images/soldier",
        HorseIndex           = "/assets/images/horse",
        NPC                  = "/assets/images/npc",
        HALVEX_NPCMAPSFIGHT  = "/assets/images/Halvex/mapfight",
        SKILL                = "/assets/images/zovadiziz/skill",
        FIGHT_BG             = "/assets/images/zovadiziz/bg",
        FIGHT_FRONT          = "/assets/images/zovadiziz/front",
        QUESTION_HALVEX      = "/assets/images/question/halvex";  // + "3/halvex3", without a slash before the number

    static constexpr std::string_view  // fires; their pictures lie beside them
        LOGINMC              = "/assets/images/particle/particle.pex",
        SPLASH_FIRE          = "/assets/images/particle/splash.pex",
        SPARKS               = "/assets/images/particle/sparks.pex";
    // clang-format on

    static constexpr std::string_view ASSETS_EXTENSION = ".ccax";

    // The path of the atlas, or the folder, that stands here under that name: "UI". Empty when there is none.
    static std::string_view named(std::string_view name);

    // The files that an update has replaced, by their packaged path. They lie in Global::ASSETS_PATH.
    static inline std::map<std::string, bool, std::less<>> assetsDic;

    // Pixels for each unit on the screen, by file. Filled at start, when the platform and the replaced files are known.
    static inline std::map<std::string, float, std::less<>> TEXTURESCALE;
    static void initAssetsScale();
    static float scaleOf(std::string_view file);  // also of the files that have no row of their own

    static inline std::string serverXML, configJson;  // addresses of the server list and the version, set at start
};

// The file of a packaged path: with the platform and the extension of atlases unless `ccax` is off, and from the
// player's folder when an update has replaced it.
std::string CCpath(std::string_view path, bool ccax = true);

std::string CCpath(std::string_view family, int member);  // of an atlas in a folder of many: "/23/23"
std::string twice(int number);

}  // namespace game
