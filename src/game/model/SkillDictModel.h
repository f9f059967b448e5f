#pragma once

#include <map>

namespace game {

struct SkillData {
    int nId = 0;
    int gId = -1;  // who knows it; -1: nobody
    int skillType = 0;
    int skillLv = 1;
    int skillPos = 0;  // his slot, 0 to 3
};

struct SkillDictModel {
    static inline std::map<int, SkillData> dictSkill;

    static SkillData* find(int id);
    static void addSkill(int id, int type, int lv, int pos = 0);
    static void clear() { dictSkill.clear(); }
};

}  // namespace game
