#pragma once

namespace game {

// How far the player is with the riddles of a shrine.
struct QuestionVo {
    enum State { RIGHT = 1, OPEN = 2, WRONG = 3 };  // wrong: another try costs silver

    int currentQuestionId = 0;
    int currentQuestionAnswerState = OPEN;
};

// The riddles of the shrines. Each level of a shrine opens one more; the progress stays on this device, by account.
namespace BuildingQuesionModel {

void questionInit();  // a new account begins with the first riddle of each shrine
QuestionVo currentBuildingQuestionInfo(int buildingType);
void updateBuildingQuestionInfo(int buildingType, QuestionVo progress);

int getCurrentBuildingLevelQuesionId(int buildingType);  // the last one that the shrine's level opens; 0: none
int offeredQuestion(int buildingType);                   // the one that the player may answer now; 0: none
int getCurrentQuestionMoney(int questionId);             // what another try costs

}  // namespace BuildingQuesionModel
}  // namespace game
