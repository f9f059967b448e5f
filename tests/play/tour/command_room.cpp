#include "Tour.h"
#include "game/model/Companions.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"

using namespace game;

namespace {

void own(Gain::What what, int type, int id) {
    grant({.what = what, .type = type, .id = id});
}

// What he wears, and some more that he could.
void equip(int gid) {
    constexpr int HELMET = 3061, ARMOUR = 4001, BOOTS = 5151, WEAPON = 1031, SKILLS = 806, HORSES = 8, PET = 852;
    for (const int type : {HELMET, ARMOUR, BOOTS, WEAPON}) {
        own(Gain::EQUIPMENT, type, 10'000 + type), own(Gain::EQUIPMENT, type, 20'000 + type);
        Data_CommandRoom::genTieUpEquipment(gid, 10'000 + type);
    }
    for (int i = 0; i < 6; ++i) own(Gain::SKILL, SKILLS + i, 300 + i), own(Gain::HORSE, HORSES + i, 400 + i);
    own(Gain::PET, PET, 500);
    Data_CommandRoom::skillTakeonResult(gid, 300, 0);
    HorseDictModel::find(400)->gid = PetDictModel::find(500)->gid = gid;
    Data_CommandRoom::dataUpAdd(gid);
}

void buyAndArrange(Player& player) {
    player.picture("offers");
    player.tap("place11");
    player.tap("确定");
    player.read("购买武将【去卑】成功");
    player.tap("骑马");
    player.wait(1);
    player.picture("bought-and-mounted");
    player.tap("骑马");
    player.tap("布阵");
    player.wait(0.5);
    player.drag("command_gen1", "place4");
    player.wait(1);
    player.picture("arranging");
    player.tap("确定");
    player.waitFor("the saved formation", [] { return UserInfoModel::generalFormation[4] > 0; });
    player.wait(1);
    player.picture("arranged");
}

// Escape while a finger holds him: he goes back to his place.
void leaveWithTheCaptainInHand(Player& player) {
    player.tap("布阵");
    player.wait(1);
    const float stands = player.see("command_gen1")->y;
    player.stage().touch(0, kit::TouchPhase::Began, player.reach("command_gen1").value());
    player.stage().touch(0, kit::TouchPhase::Moved, {400, 200});
    player.take({.kind = kit::WindowEvent::Kind::Back});
    player.stage().touch(0, kit::TouchPhase::Ended, {400, 200});
    if (player.see("command_gen1")->y != stands) throw std::runtime_error("he hangs in the air");
}

void lookAtPages(Player& player) {
    player.picture("status");
    for (const char* page : {"装备", "其他"}) {
        player.tap(page);
        player.wait(0.5);
        player.picture(page);
    }
    player.tap("信息");
    player.tap("介绍");
    player.wait(0.5);
    player.picture("biography");
    player.tap("返回");
}

}  // namespace

// A general is bought, the captain changes his place, shows all his pages and gets a new name.
const Stage commandRoom("command_room", [](Player& player) {
    player.pretends = true;
    equip(UserInfoModel::generalFormation[0]);
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);
    buyAndArrange(player);
    leaveWithTheCaptainInHand(player);
    player.tap("command_gen1");
    player.lookFor("任命");
    player.wait(1);
    lookAtPages(player);
    player.tap("任命");
    player.tap("改名");
    player.lookFor("修改");
    player.tap("newName");
    player.type("常山赵子龙");
    player.picture("rename");
    player.tap("修改");
    player.tap("确定");
    player.read("武将改名成功!");
    player.picture("renamed");
});
