#pragma once

#include <string_view>
#include <vector>

#include "game/model/UserInfoModel.h"

namespace game {

// A building of the city: where its level is kept, and what its level gives.
struct CityBuilding {
    enum Type {  // as the messages number them
        WINE_BAR = 1,
        STABLE,
        UNIVERSITY,
        SKILL_HALL,
        BLACKSMITH,
        PET_SHRINE,
        GOVERNMENT,
        DRAGON_TOWER,
        MEDICAL_CENTER,
        NUWA_STATUES,
        FURNACE,
        WISDOM_SPRINGS,
        GEM_SHOP,
    };

    int type;
    std::string_view dialog;
    BuildingLevel* level = nullptr;  // a workshop's
    int* shrineLevel = nullptr;      // a shrine's, with the bonus that grows with it
    int* buff = nullptr;

    bool isShrine() const { return shrineLevel; }
    int lv() const { return isShrine() ? *shrineLevel : int(*level); }
};

namespace BuildBuff {

const std::vector<CityBuilding>& buildings();
const CityBuilding* find(int type);
const CityBuilding* ofDialog(std::string_view id);

void initBuff();                                             // before the server's list: shrines at level 1
void updataBuildLvAndBuff(int type, int lv, int stime = 0);  // stime: of its last upgrade, seconds

}  // namespace BuildBuff
}  // namespace game
