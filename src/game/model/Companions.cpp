#include "game/model/Companions.h"

namespace game {

void HorseDictModel::writeData(const Value& info) {
    horse_info_num = info["num"].integer();
    for (const Value& horse : info["arr"].items()) read(horse);
    Data_CommandRoom::recomputeAll();
}

void PetDictModel::writeData(const Value& info) {
    pet_info_num = info["num"].integer();
    for (const Value& pet : info["arr"].items()) read(pet);
    Data_CommandRoom::recomputeAll();
}

}  // namespace game
