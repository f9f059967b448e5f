#pragma once

#include "features/tournament/CompeteField.h"
#include "game/core/GameLoop.h"
#include "game/sheets/Sheet.h"
#include "game/view/SceneLayer.h"

namespace game {

// The tournament: the page on which one signs up, the field, and the champion. It goes on behind the player's fights.
class Compete : public BaseUI, public RestingScene {
public:
    Compete();

    void pause() override;
    void resume() override;
    void destroy() override;

protected:
    void construct() override;

private:
    void hearServer();
    void hearMessage(int message, const Value& body);
    void welcome();
    void countDown(int seconds);
    void tick();
    void join();

    void makeField();  // in place of the page
    void onField(std::function<void(CompeteField&)> deed);
    void autoJoin();
    void setFieldData(const Value& players);
    void comeBack();
    void restore(const Value& reply);
    void catchUp();
    void turnWarReport(bool plays);
    void fieldRanking(const Value& ranking);
    void showRanking();
    void crown(const Value& champion);

    std::shared_ptr<kit::Sprite> page_;
    Sheet sheet_;
    std::shared_ptr<CompeteField> field_;
    std::shared_ptr<TimerObj> timeobj_;
    int freeTimeNum_ = 0;
    bool warAuto_ = false, isWarReport_ = false;
    bool isAway_ = false, hasMissed_ = false, isOver_ = false;
    std::vector<Value> rankingArr_;  // that waits for the end of a fight
};

// Hears the server, also when the scene is not there.
class CompeteCommand : public Command {
public:
    static constexpr std::string_view COMPETE_COMMAND = "COMPETE_COMMAND";

    CompeteCommand();
};

}  // namespace game
