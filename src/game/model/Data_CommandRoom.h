#pragma once

#include <vector>

#include "game/model/GeneralArrModel.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// Keeps the generals' sums equal to what they are, wear, ride and lead, whatever a reply has changed.
namespace Data_CommandRoom {

void updateGenerals(const Value& generals);     // the server's list; the roster was emptied before
GeneralPtr updateGeneral(const Value& record);  // one record of that list
void newEmployee(const Value& recruit);         // gid, gtype, strName, lv, status, pos, n… values
void generalWork(int id);
void generalFree(int id);
void generalLastExperience(int id);

// Ties what the models say that these generals wear and know to them; nobody named: the whole roster.
void updateEquipments(const std::vector<GeneralPtr>& generals = GeneralArrModel::arrGenerals);
void updateSkills(const std::vector<GeneralPtr>& generals = GeneralArrModel::arrGenerals);

void genTieUpEquipment(int gid, int equip);             // put on
void equipTieOffResult(int gid, int equip);             // taken off
void equipAdd(int gid, int equip);                      // a worn piece has changed
void upDataGeneralProperty(int horseid, int gid = -1);  // mounted or changed; with a gid: he got off
void upDataGeneralPetProperty(int petid, int gid = -1);
void skillTakeoffResult(int gid, int skillid);
void dataUpAdd(int gid);  // sums up and asks the screens to redraw

}  // namespace Data_CommandRoom
}  // namespace game
