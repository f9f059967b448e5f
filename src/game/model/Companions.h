#pragma once

#include <map>

#include "game/core/Global.h"
#include "game/model/Data_CommandRoom.h"
#include "game/rules/Ini_Rules.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

struct HorseData {
    int horseid = 0;
    int gid = -1;  // who rides it; -1: nobody
    int type = 0, level = 1;
    int force = 0, defend = 0, power = 0, speed = 0;  // for its rider
};

struct PetData {
    int petid = 0;
    int gid = -1;
    int type = 0, level = 1;
    int force = 0, defend = 0, power = 0, speed = 0;
    int hurt = 0;  // of its skill
    int step = 0;  // frames between two
};

// Horses and pets live by the same rules under names of their own.
template <class Data, class Rows>
struct Companions {
    static inline std::map<int, Data> all;

    static Data* find(int id) {
        const auto found = all.find(id);
        return found == all.end() ? nullptr : &found->second;
    }
    static Data* ofGeneral(int gid) {
        for (auto& [id, one] : all)
            if (one.gid == gid) return &one;
        return nullptr;
    }

    // A fresh one has the values of its kind and one step of growth.
    static void gain(int id, int type, int gid, int lv) {
        const auto* rule = Rows::rule(type);
        if (!rule) return;
        const Stats stats = statsAt(*rule, 1);
        store(id, {.gid = gid,
                   .type = type,
                   .level = lv,
                   .force = stats.force,
                   .defend = stats.defend,
                   .power = stats.power,
                   .speed = stats.speed});
    }

    static void lose(int id) {
        const Data* one = find(id);
        if (!one) return;
        const int owner = one->gid;
        all.erase(id);
        if (owner > 0) Data_CommandRoom::dataUpAdd(owner);
    }

    static void writeData(const Value& info) {  // all of them, from the server
        for (const Value& one : info["arr"].items()) read(one);
        Data_CommandRoom::recomputeAll();
    }
    static void clear() { all.clear(); }

private:
    static void read(const Value& one) {
        if (!Rows::rule(one["type"].integer())) return;
        store(one[Rows::ID].integer(), {.gid = one["gid"].integer(),
                                        .type = one["type"].integer(),
                                        .level = one["level"].integer(),
                                        .force = one["force"].integer(),
                                        .defend = one["defend"].integer(),
                                        .power = one["power"].integer(),
                                        .speed = one["speed"].integer()});
    }
    static void store(int id, Data one) {
        Rows::complete(one, id);
        all[id] = one;
    }
};

struct HorseRows {
    static constexpr const char* ID = "horseid";
    static const Rule_horse_text* rule(int type) { return Ini_Rules::rulesHorseTextDic().find(type); }
    static void complete(HorseData& horse, int id) { horse.horseid = id; }
};

struct PetRows {
    static constexpr const char* ID = "petid";
    static const Rule_pet_text* rule(int type) { return Ini_Rules::rulePetTextDic().find(type); }
    static void complete(PetData& pet, int id) {
        pet.petid = id;
        pet.step = static_cast<int>(rule(pet.type)->nTime * Global::FPS);
    }
};

struct HorseDictModel : Companions<HorseData, HorseRows> {
    static void writeHorseInfoData(int horseid, int type, int gid = -1, int lv = 1) { gain(horseid, type, gid, lv); }
    static HorseData* getEquiphorseInfo(int gid) { return ofGeneral(gid); }
};

struct PetDictModel : Companions<PetData, PetRows> {
    static void writePetInfoData(int petid, int type, int gid = -1, int lv = 1) { gain(petid, type, gid, lv); }
    static PetData* getEquipPetInfo(int gid) { return ofGeneral(gid); }
};

}  // namespace game
