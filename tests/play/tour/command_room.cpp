#include "Tour.h"
#include "game/model/Companions.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

constexpr int HELMET = 3061, ARMOUR = 4001, BOOTS = 5001, WEAPON = 1031;

void recruit(int place, int type, int level) {
    Data_CommandRoom::newEmployee(Value::object({{"gid", 9000 + place},
                                                 {"gtype", type},
                                                 {"strName", Ini_Rules::ruleGeneralDict().find(type)->strName},
                                                 {"lv", level},
                                                 {"status", 1},
                                                 {"pos", place},
                                                 {"nForce", 800},
                                                 {"nDefend", 700},
                                                 {"nPower", 900},
                                                 {"nSpeed", 400}}));
    Data_CommandRoom::dataUpAdd(9000 + place);
}

void own(Gain::What what, int type, int id) {
    grant({.what = what, .type = type, .id = id});
}

// What he wears, and some more that he could.
void equip(int gid) {
    for (const int type : {HELMET, ARMOUR, BOOTS, WEAPON}) {
        own(Gain::EQUIPMENT, type, 100 + type);
        own(Gain::EQUIPMENT, type, 200 + type);
        Data_CommandRoom::genTieUpEquipment(gid, 100 + type);
    }
    for (int i = 0; i < 6; ++i) own(Gain::SKILL, 806 + i, 300 + i), own(Gain::HORSE, 8 + i, 400 + i);
    own(Gain::PET, 852, 500);
    Data_CommandRoom::skillTakeonResult(gid, 300, 0);
    HorseDictModel::find(400)->gid = PetDictModel::find(500)->gid = gid;
    Data_CommandRoom::dataUpAdd(gid);
}

}  // namespace

// The formation before and after a general has changed places, mounted, and one of them on each of his pages.
const Stage commandRoom("command_room", [](Player& player) {
    const int captain = UserInfoModel::generalFormation[0];
    for (int place = 1; place < 9; ++place) recruit(place, 40 * place + 2, 10 + place);
    equip(captain);
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);
    player.picture("offers");
    player.tap("骑马");
    player.wait(1);
    player.picture("mounted");
    player.tap("骑马");
    player.tap("布阵");
    player.wait(1);
    player.picture("arranging");
    player.tap("确定");
    player.wait(1);
    player.picture("arranged");
    player.tapAt({840, 300});
    player.lookFor("升级");
    player.wait(1);
    player.picture("status");
    player.tap("装备");
    player.wait(0.5);
    player.picture("equipment");
    player.tap("其他");
    player.wait(0.5);
    player.picture("skills");
    player.tap("信息");
    player.tap("介绍");
    player.wait(0.5);
    player.picture("biography");
    player.tap("返回");
    player.tap("任命");
    player.tap("改名");
    player.lookFor("修改");
    player.tap("newName");
    player.type("常山赵子龙");
    player.wait(0.3);
    player.picture("rename");
    player.tap("修改");
    player.wait(1);
    player.picture("renamed");
});
