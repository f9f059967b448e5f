#include <gtest/gtest.h>

#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/Gains.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"

namespace game {
namespace {

TEST(Gains, FindTheirPlaceAndTheirWords) {
    UserInfoModel::gold = 5;
    PropDictMode::dictProp = {{1, 2}};
    EXPECT_EQ(grant(std::vector<Gain>{{.type = 1, .count = 30},
                                      {.type = 99999, .count = 7},
                                      {.what = Gain::EQUIPMENT, .type = 3001, .id = 11, .extraKind = 5, .extra = 9},
                                      {.what = Gain::HORSE, .type = 1, .id = 12},
                                      {.what = Gain::PET, .type = 851, .id = 13},
                                      {.what = Gain::SKILL, .type = 800, .id = 14},
                                      {.what = Gain::GEM, .type = 5501, .id = 15},
                                      {.what = Gain::SILVER, .count = 300}}),
              "小血瓶X30,麻布巾X1,枣红马X1,鲲鹏X1,狂斩X1,九品红宝石X1,银子X300");
    EXPECT_EQ(PropDictMode::count(1), 32);
    EXPECT_EQ(PropDictMode::count(99999), 0);
    EXPECT_EQ(EquipmentDictMode::find(11)->extra_attr, 9);
    EXPECT_TRUE(HorseDictModel::find(12) && PetDictModel::find(13) && SkillDictModel::find(14));
    EXPECT_GT(StoneDictModel::find(15)->attr, 0);
    EXPECT_EQ(UserInfoModel::gold, 305);
    PropDictMode::clear(), EquipmentDictMode::clear(), HorseDictModel::clear(), PetDictModel::clear();
    SkillDictModel::clear(), StoneDictModel::clear();
}

// Who has no horse has the number 0, and would seem to ride it.
TEST(Gains, NothingHasTheNumberOfWhatIsMissing) {
    for (const Gain& gain : {Gain{.what = Gain::HORSE, .type = 1}, {.what = Gain::PET, .type = 851}}) grant(gain);
    EXPECT_FALSE(HorseDictModel::find(0) || PetDictModel::find(0));
}

}  // namespace
}  // namespace game
