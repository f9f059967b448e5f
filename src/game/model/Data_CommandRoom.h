#pragma once

#include "game/model/GeneralArrModel.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

struct Rule_general_text;

// Keeps the generals equal to what they are, wear, ride, lead and know, whatever a reply has changed. Who has a thing
// is written with the thing alone; the general's slots, bonuses and sums are counted from that.
namespace Data_CommandRoom {

void updateGenerals(const Value& generals);     // the server's list; the roster was emptied before
GeneralPtr updateGeneral(const Value& record);  // one record of that list
// Whom the server's answer names as won over: gid, gtype, glevel, pos, status, and the skills that he brings (arr).
// Null: there is no such general.
const Rule_general_text* newEmployee(const Value& recruit);
void setNextLevels(GeneralData& general);  // what his next level and soaring level need
void generalLastExperience(int id);        // for a server that counts his experience from the first level on
void loseGeneral(int id);                  // for ever; what he had belongs to nobody

void genTieUpEquipment(int gid, int equip);  // put on
void equipTieOffResult(int gid, int equip);  // taken off
void skillTakeonResult(int gid, int skillid, int pos);
void skillTakeoffResult(int gid, int skillid);

void recompute(GeneralData& general);
void recomputeAll();      // a list of things has come
void dataUpAdd(int gid);  // counts him anew and asks the screens to redraw

}  // namespace Data_CommandRoom
}  // namespace game
