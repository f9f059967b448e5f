#include "game/building/BuildingQuesionModel.h"

#include <optional>
#include <string>

#include "game/core/CacheObject.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Ini_Rules.h"

namespace game::BuildingQuesionModel {
namespace {

int firstQuestion(int buildingType) {
    for (const Rule_building_question& riddle : Ini_Rules::ruleBuildingQuestion())
        if (riddle.nBuilding == buildingType) return riddle.nType;
    return 0;
}

std::optional<QuestionVo> storedInfo(int buildingType) {
    const Value& stored = CacheObject::instance().userGameInfo[UserInfoModel::account()][std::to_string(buildingType)];
    const QuestionVo progress{stored["currentQuestionId"].integer(),
                              stored["currentQuestionAnswerState"].integer(QuestionVo::OPEN)};
    const Rule_building_question* riddle = Ini_Rules::ruleBuildingQuestion().find(progress.currentQuestionId);
    return riddle && riddle->nBuilding == buildingType ? std::optional(progress) : std::nullopt;
}

}  // namespace

void questionInit() {
    for (const CityBuilding& building : BuildBuff::buildings())
        if (building.isShrine() && !storedInfo(building.type))
            updateBuildingQuestionInfo(building.type, currentBuildingQuestionInfo(building.type));
}

QuestionVo currentBuildingQuestionInfo(int buildingType) {
    return storedInfo(buildingType).value_or(QuestionVo{.currentQuestionId = firstQuestion(buildingType)});
}

void updateBuildingQuestionInfo(int buildingType, QuestionVo progress) {
    CacheObject& cache = CacheObject::instance();
    cache.userGameInfo[UserInfoModel::account()].set(
        std::to_string(buildingType), {{"currentQuestionId", progress.currentQuestionId},
                                       {"currentQuestionAnswerState", progress.currentQuestionAnswerState}});
    cache.save();
}

int getCurrentBuildingLevelQuesionId(int buildingType) {
    const CityBuilding* building = BuildBuff::find(buildingType);
    if (!building || !building->isShrine()) return 0;
    int last = 0;
    for (const Rule_building_question& riddle : Ini_Rules::ruleBuildingQuestion())
        if (riddle.nBuilding == buildingType && riddle.nLevel <= building->lv()) last = riddle.nType;
    return last;
}

int offeredQuestion(int buildingType) {
    const QuestionVo progress = currentBuildingQuestionInfo(buildingType);
    const bool isSolved = progress.currentQuestionAnswerState == QuestionVo::RIGHT;
    const int next = progress.currentQuestionId + (isSolved ? 1 : 0);
    return next <= getCurrentBuildingLevelQuesionId(buildingType) ? next : 0;
}

int getCurrentQuestionMoney(int questionId) {
    const Rule_building_question* riddle = Ini_Rules::ruleBuildingQuestion().find(questionId);
    return riddle ? buildingUpgradeCost(riddle->nBuilding, riddle->nLevel) : 0;
}

}  // namespace game::BuildingQuesionModel
