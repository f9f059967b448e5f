#pragma once

#include "game/model/GeneralArrModel.h"
#include "game/rules/Generals.h"

namespace game {

// The four values of a general, in the order in which all screens tell them.
struct GeneralStat {
    std::string_view name, text;  // in messages; 武力:
    int GeneralData::*base, GeneralData::*soared, GeneralData::*total;
    double Rule_general_text::*growth;
};
constexpr GeneralStat GENERAL_STATS[] = {{"force", "general_force", &GeneralData::Force, &GeneralData::flyForce,
                                          &GeneralData::nForce, &Rule_general_text::fForceAdd},
                                         {"power", "general_power", &GeneralData::Power, &GeneralData::flyPower,
                                          &GeneralData::nPower, &Rule_general_text::fPowerAdd},
                                         {"defend", "general_defend", &GeneralData::Defend, &GeneralData::flyDefend,
                                          &GeneralData::nDefend, &Rule_general_text::fDefendAdd},
                                         {"speed", "general_speed", &GeneralData::Speed, &GeneralData::flySpeed,
                                          &GeneralData::nSpeed, &Rule_general_text::fSpeedAdd}};

}  // namespace game
