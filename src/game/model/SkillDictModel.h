#pragma once

#include "game/model/Belongings.h"

namespace game {

struct SkillData {
    int nId = 0;
    int gId = -1;  // who knows it; -1: nobody
    int skillType = 0;
    int skillLv = 1;
    int skillPos = 0;  // his slot, 0 to 3

    void members(auto& visit) {
        visit("skillid", nId), visit("gid", gId), visit("skillType", skillType), visit("skillLevel", skillLv);
        visit("pos", skillPos);
    }
    int& id() { return nId; }
    bool complete() { return true; }
};

struct SkillDictModel : Belongings<SkillData> {
    static constexpr auto& dictSkill = all;

    static void addSkill(int id, int type, int lv, int pos = 0);
};

}  // namespace game
