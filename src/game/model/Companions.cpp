#include "game/model/Companions.h"

namespace game {

void HorseDictModel::writeData(const Value& info) {
    horse_info_num = info["num"].integer();
    for (const Value& horse : info["arr"].items()) {
        read(horse);
        if (horse["gid"].integer() != -1) Data_CommandRoom::upDataGeneralProperty(horse["horseid"].integer());
    }
}

void PetDictModel::writeData(const Value& info) {
    pet_info_num = info["num"].integer();
    for (const Value& pet : info["arr"].items()) {
        read(pet);
        if (pet["gid"].integer() > 0) Data_CommandRoom::upDataGeneralPetProperty(pet["petid"].integer());
    }
}

}  // namespace game
