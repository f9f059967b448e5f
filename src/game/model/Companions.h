#pragma once

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/model/Belongings.h"
#include "game/rules/Ini_Rules.h"

namespace game {

struct HorseData {
    static constexpr std::string_view COUNTED = "坐骑数量{0}";

    int horseid = 0;
    int gid = -1;  // who rides it; -1: nobody
    int type = 0, level = 1;
    int force = 0, defend = 0, power = 0, speed = 0;  // for its rider

    void members(auto& visit) {
        visit("horseid", horseid), visit("gid", gid), visit("type", type), visit("level", level);
        visit("force", force), visit("defend", defend), visit("power", power), visit("speed", speed);
    }
    int& id() { return horseid; }
    const Rule_horse_text* rule() const { return Ini_Rules::rulesHorseTextDic().find(type); }
    bool complete() { return rule(); }
};

struct PetData {
    static constexpr std::string_view COUNTED = "神兽数量{0}";

    int petid = 0;
    int gid = -1;
    int type = 0, level = 1;
    int force = 0, defend = 0, power = 0, speed = 0;
    int hurt = 0;  // of its skill
    int step = 0;  // frames between two

    void members(auto& visit) {
        visit("petid", petid), visit("gid", gid), visit("type", type), visit("level", level);
        visit("force", force), visit("defend", defend), visit("power", power), visit("speed", speed);
    }
    int& id() { return petid; }
    const Rule_pet_text* rule() const { return Ini_Rules::rulePetTextDic().find(type); }
    bool complete() {
        if (rule()) step = static_cast<int>(rule()->nTime * Global::FPS);
        return rule();
    }
};

// Horses and pets live by the same rules under names of their own.
template <class Data>
struct Companions : Belongings<Data> {
    static Data* ofGeneral(int gid) {
        for (auto& [id, one] : Companions::all)
            if (one.gid == gid) return &one;
        return nullptr;
    }

    static Data ledBy(int gid) {  // an empty one when he has none
        const Data* one = ofGeneral(gid);
        return one ? *one : Data();
    }

    // A fresh one has the values of its kind and one step of growth.
    static void gain(int id, int type, int gid, int lv) {
        Data fresh{.gid = gid, .type = type, .level = lv};
        if (!fresh.rule()) return;
        const Stats stats = statsAt(*fresh.rule(), 1);
        fresh.id() = id;
        fresh.force = stats.force, fresh.defend = stats.defend, fresh.power = stats.power, fresh.speed = stats.speed;
        Companions::store(fresh);
    }

    static void writeData(const Value& info) {  // all of them, from the server
        Companions::read(info["arr"]);
        Data_CommandRoom::recomputeAll();
        CClog("write_horse_info", "UserInfoCommand", Data::COUNTED, info["num"].integer());
    }
};

struct HorseDictModel : Companions<HorseData> {
    static void writeHorseInfoData(int horseid, int type, int gid = -1, int lv = 1) { gain(horseid, type, gid, lv); }
    static HorseData* getEquiphorseInfo(int gid) { return ofGeneral(gid); }
};

struct PetDictModel : Companions<PetData> {
    static void writePetInfoData(int petid, int type, int gid = -1, int lv = 1) { gain(petid, type, gid, lv); }
    static PetData* getEquipPetInfo(int gid) { return ofGeneral(gid); }
};

}  // namespace game
