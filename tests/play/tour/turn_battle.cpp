#include "Tour.h"
#include "game/assets/CCAssets.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Json.h"

using namespace game;

namespace {

struct Troop {
    int pos, general, soldier, soldiers, life, horse;
};

Value army(std::initializer_list<Troop> troops) {
    Value records = Value::list();
    for (const Troop& one : troops)
        records.add({{"pos", one.pos},
                     {"name", "武将" + std::to_string(one.pos)},
                     {"type", one.general},
                     {"armtype", one.soldier},
                     {"armnum", one.soldiers + 13},
                     {"life", one.life},
                     {"horsetype", one.horse}});
    return records;
}

Value action(int side, int pos, int target, int life, int targetLife) {
    return Value{{"attack_kind", side},
                 {"attack_pos", pos},
                 {"defend_pos", target},
                 {"attack_life", life},
                 {"defend_life", targetLife}};
}

Value blow(Value by, int damage) {
    by.set("normalArr", Value::list({{{"damage", damage}}}));
    return by;
}

Value skill(Value by, int type, int pos, int damage) {
    const Value hits = Value::list({{{"pos", pos}, {"damage", damage}}});
    by.set("countArr", Value::list({{{"skillNum", hits}}}));
    by.set("skill_type", type);
    return by;
}

void say(Player& player, int message, const Value& words) {
    player.push(message, kit::json::write(words));
}

}  // namespace

// Two full armies; the player defends, and stands right. One side has a block in reserve, and falls.
const Stage turn_battle("turn_battle", [](Player& player) {
    say(player, 234,
        {{"kind", 4},
         {"atkNickname", "独孤求败"},
         {"atkPic", 20},
         {"atkLevel", 63},
         {"defNickname", UserInfoModel::strNickName},
         {"defPic", 26},
         {"defLevel", 65},
         {"atkGenArr", army({{0, 294, 2, 12, 5000, 3}, {1, 298, 8, 16, 6000, 9}})},
         {"defGenArr", army({{0, 289, 4, 16, 5800, 14},
                             {2, 284, 5, 10, 4600, 20},
                             {3, 300, 1, 6, 3800, 26},
                             {5, 281, 6, 4, 1700, 1}})}});
    const Value actions = Value::list({
        blow(action(0, 0, 0, 5000, 5800), 1400),
        skill(action(1, 0, 0, 4400, 5000), 814, 0, 2500),
        blow(action(0, 1, 0, 6000, 4400), 0),
        skill(action(1, 2, 0, 4600, 2500), 854, 0, 2500),
        skill(action(0, 1, 0, 6000, 4400), 806, 0, 4400),
        blow(action(1, 2, 1, 4600, 6000), 6000),
    });
    say(player, 207, {{"curr_bound", 1}, {"arr", actions}});
    say(player, 233, {{"result", 2}});
    player.waitFor("the battle", [] { return Global::CURRENT_SCENE == MenuType::TURN; });
    player.wait(1.5);
    player.picture("versus");
    player.wait(2);
    for (int i = 0; i < 12; ++i) {
        player.picture("battle");
        player.wait(1.1);
    }
    player.lookFor("返回", 90);
    player.wait(2);
    player.picture("result");
    player.tap("返回");
    player.waitFor("the palace", [] { return Global::CURRENT_SCENE == MenuType::PALACE; });
    if (CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR)))
        throw std::runtime_error("the battle keeps its pictures");
});
