/*
 * Turns the server's answers about spoils into possessions of the player. Each handler is bound to
 * one network command and reads the reply by field name. The three for opened boxes act only on a
 * result of DONE, apart from a message when ingots are lacking. Silver and counted goods go
 * through keepItem, which the other handlers fall back on, while gems and equipment carry ids of
 * their own and are entered singly.
 */
#include "features/replay/ZovadizizResultCommand.h"

#include "features/replay/RewardBox.h"
#include "game/battle_hud/GenLevelDialog.h"
#include "game/core/Prompts.h"
#include "game/model/BattleGains.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"

namespace game {
namespace {

constexpr int DONE = 1, NEEDS_INGOTS = -10;

void keepItem(const Value& reply) {
    // A ptype of 0 stands for silver, and pnum is then the sum; with any other type, pnum counts
    // pieces of that item.
    const int type = reply["ptype"].integer();
    grant({.what = type == 0 ? Gain::SILVER : Gain::ITEM, .type = type, .count = reply["pnum"].integer()});
}

void openBox(const Value& reply) {
    if (reply["result"].integer() == DONE) keepItem(reply);
    if (reply["result"].integer() == NEEDS_INGOTS) GlobalMessage::showMsg("需要充值元宝才能开金宝箱");
}

void openEquip(const Value& reply) {
    constexpr int PEARL = 12, STONE = 22, FIRST_CRYSTAL = 5001, LAST_CRYSTAL = 5005;
    const int type = reply["ptype"].integer();
    if (reply["result"].integer() != DONE) return;
    // A negative type is an empty box, so it has to be sorted out before the type is used for a
    // name or a grant.
    if (type < 0) return GlobalMessage::showMsg("箱子里什么也没有");
    GlobalMessage::showMsg(Language::msg("zovadIziz_equip_success") + prizeName(type));
    // The gem's id decides first, then the type. For example, ptype 5003 without a stoneid is kept
    // as a counted item, while a type outside these numbers becomes equipment under its equipid.
    if (reply["stoneid"].integer() > 0)
        grant({.what = Gain::GEM, .type = type, .id = reply["stoneid"].integer()});
    else if (type == PEARL || type == STONE || (type >= FIRST_CRYSTAL && type <= LAST_CRYSTAL))
        keepItem(reply);
    else
        grant({.what = Gain::EQUIPMENT,
               .type = type,
               .id = reply["equipid"].integer(),
               .extraKind = reply["extra_kind"].integer(),
               .extra = reply["extra_attr"].integer()});
}

void openGeneral(const Value& reply) {
    if (reply["result"].integer() != DONE) return;
    // He joins only if the reply gives him an id of 0 or more. The dialog opens either way, and
    // whom it shows is worked out from the request, whose first argument names the enemy.
    if (reply["gid"].integer() > -1) joinCaptive(reply, reply["arr"]);
    const int general = enemyOf(server().question()[0].integer()).general;
    openDialog(std::make_shared<RewordGenDialog>(general, reply["gtype"].integer() > 0));
}

void takeGem(const Value& reply) {
    const int type = reply["ptype"].integer();
    if (type == 0) return keepItem(reply);
    StoneDictModel::stoneIncrease(reply["stoneid"].integer(), type, reply["attr"].integer(),
                                  reply["artifice_num"].integer());
}

void takeEquipment(const Value& reply) {
    const int type = reply["ptype"].integer(), id = reply["equipid"].integer();
    if (type == 0) return keepItem(reply);
    // The piece must be entered before it can be found and given its values. They are set, not
    // added, so they replace whatever the entry began with.
    EquipmentDictMode::equipmentIncrease(id, type, reply["extra_kind"].integer(), reply["extra_attr"].integer(),
                                         reply["hole_num"].integer());
    EquipmentData* piece = EquipmentDictMode::find(id);
    if (!piece) return;
    piece->attack = reply["attack"].integer();
    piece->defend = reply["defend"].integer();
    piece->speed = reply["speed"].integer();
    piece->power = reply["power"].integer();
    piece->artificeNum = reply["artificeNum"].integer();
    EquipmentDictMode::addStones(*piece, reply["stoneArr"]);
}

}  // namespace

ZovadizizResultCommand::ZovadizizResultCommand() {
    on(NET_COMM_HALVEX_WAR_OPEN_BOX, openBox);
    on(NET_COMM_HALVEX_WAR_OPEN_EQUIP, openEquip);
    on(NET_COMM_HALVEX_WAR_OPEN_GENERAL, openGeneral);
    on(NET_COMM_PLAYER_WAR_WIN_CRYSTAL_ENCOURAGE, keepItem);
    on(NET_COMM_PLAYER_WAR_WIN_STONE_ENCOURAGE, takeGem);
    on(NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE, takeEquipment);
}

}  // namespace game
