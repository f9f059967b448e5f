#include <gtest/gtest.h>

#include "game/core/Notifications.h"
#include "game/model/ARMModel.h"
#include "game/model/BuildBuff.h"
#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/Gains.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/ScienceModel.h"
#include "game/model/SkillDictModel.h"
#include "game/session/GameCommand.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

// What stands in the models, by what it is.
std::map<std::string, int> belongings() {
    const auto size = [](const auto& things) { return static_cast<int>(things.size()); };
    std::map<std::string, int> all = {{"items", size(PropDictMode::dictProp)},
                                      {"equipment", size(EquipmentDictMode::dictEquipment)},
                                      {"gems", size(StoneDictModel::dictStone)},
                                      {"horses", size(HorseDictModel::all)},
                                      {"pets", size(PetDictModel::all)},
                                      {"skills", size(SkillDictModel::dictSkill)},
                                      {"generals", size(GeneralArrModel::arrGenerals)},
                                      {"silver", UserInfoModel::gold},
                                      {"soldiers", ARMModel::getInstance().getARMInfoForType(2)->have_num},
                                      {"science", ScienceModel::getInstance().ofType(1)->lv}};
    for (const CityBuilding& building : BuildBuff::buildings()) all[std::string(building.dialog)] = building.lv();
    return all;
}

TEST(Reset, LeavesNothingToTheNextAccount) {
    kit::ManualClock clock;
    const kit::Scheduler scheduler{clock};
    AppFacade::getInstance().registerCommand<GameCommand>(notify::GAME_COMMAND);
    const auto reset = [] { sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME); };
    reset();
    const auto nothing = belongings();

    for (const auto& [what, type] : {std::pair{Gain::ITEM, 1},
                                     {Gain::EQUIPMENT, 3001},
                                     {Gain::GEM, 5501},
                                     {Gain::HORSE, 1},
                                     {Gain::PET, 851},
                                     {Gain::SKILL, 800},
                                     {Gain::SILVER, 0}})
        grant({.what = what, .type = type, .id = 7});
    Data_CommandRoom::updateGenerals(Value::list({{{"gid", 7}, {"type", 300}}}));
    ARMModel::getInstance().getARMInfoForType(2)->have_num = 5;
    ScienceModel::getInstance().addScienceLv(1, 3);
    for (const CityBuilding& building : BuildBuff::buildings()) BuildBuff::updataBuildLvAndBuff(building.type, 4);
    for (const auto& [what, count] : belongings()) EXPECT_NE(count, nothing.at(what)) << what;

    reset();
    EXPECT_EQ(belongings(), nothing);
    AppFacade::getInstance().clear();
}

}  // namespace
}  // namespace game
