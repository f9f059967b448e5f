#include "game/net/Routes.h"

namespace game {

// clang-format off
const std::vector<Route> ROUTES = {
    {.command = "USERINFO_COMMAND", .ids = {1, 167, 192}},
    {.command = "INTIAL_COMM", .ids = {2, 3, 5, 9, 10, 19, 22, 33, 40, 48, 59, 80, 152, 222}},
    {.command = "COMMANDROOM_COMMAND",
     .ids = {23, 24, 25, 26, 27, 28, 32, 36, 37, 38, 41, 42, 46, 47, 50, 51,
             52, 86, 154, 155, 156, 160, 170, 188, 204, 205, 219, 220, 221, 231, 236, 237}},
    {.command = "HALVEXNPCMAP_COMMAND", .ids = {60, 183, 189}},
    {.command = "CAPTUE_COMMAND", .ids = {199, 203}},
    {.command = "HALVEXLEVELSELECT_COMMAND", .ids = {61, 73, 74, 90, 91, 179}},
    {.command = "TURNBASEDSCREEN_COMMAND",
     .ids = {87, 88, 89, 191, 197, 202, 206, 207, 230, 232, 233, 234, 235, 238, 243}},
    {.command = "ZOVADIZIZRESULT_COMMAND", .ids = {186, 187, 216, 225, 226, 227}},
    {.command = "HALVEXTEAM_COMMAND",
     .ids = {62, 63, 64, 65, 66, 67, 68, 69, 70, 71, 72, 161, 162, 163, 164, 165, 196, 239, 242}},
    {.command = "PROP_COMMAND", .ids = {11, 13, 14, 15, 17, 44, 53, 139, 141, 142, 143, 157, 168, 169, 198, 224}},
    {.command = "equip_command", .ids = {45}, .type = "equip_refresh"},
    {.command = "equip_command", .ids = {171}},
    {.command = "intensifyfurnace_command", .ids = {43}, .type = "intensifyfurnace_equip_artifice"},
    {.command = "TASK_COMMAND", .ids = {56, 57, 58}},
    {.command = "RECRUITING_COMMAND",
     .ids = {29, 30, 31, 34, 35, 39, 49, 54, 55, 153, 158, 159, 212, 213, 214, 215}},
    {.command = "SHOP_COMMAND", .ids = {18}},
    {.command = "LETTER_COMMAND", .ids = {79, 81, 82, 83, 84, 193}},
    {.command = "science command", .ids = {6, 7, 8, 228}},
    {.command = "ARM command", .ids = {20, 21}},
    {.command = "TOWN_COMMAND", .ids = {76, 77, 78, 114, 115, 116, 117, 118, 119, 120, 121, 122, 123, 150, 151}},
    {.command = "GENERALLY_COMMAND", .ids = {4001}},
    {.command = "SACRIFICEROOM_COMMAND", .ids = {4, 172}},
    {.command = "FRIENDS_COMMAND", .ids = {106, 107, 108, 109, 110, 111, 112, 113}},
    {.command = "ATHLETICS_COMMAND", .ids = {173, 174}},
    {.command = "RANK_COMMAND", .ids = {211}},
    {.command = "countryWar_command", .ids = {211}},
    {.command = "RANK_COMMAND", .ids = {102, 103, 104, 105, 184}},
    {.command = "CHARGE_COMMAND", .ids = {190}},
    {.command = "countryWar_command", .ids = {181, 182, 199, 200, 201, 203}},
    {.command = "NOTICE_COMMAND", .ids = {194, 195}},
    {.command = "GemShop_COMMAND", .ids = {217, 218, 223}},
    {.command = "COMPETE_COMMAND", .ids = {124, 125, 126, 127, 128, 129, 130, 131, 132, 133, 134}},
};
// clang-format on

}  // namespace game
