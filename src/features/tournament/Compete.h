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

protected:
    void construct() override;

private:
    void hearServer();
    void welcome();
    void countDown(int seconds);
    void tick();
    void join();

    CompeteField& field();  // makes it, and takes the page away
    void autoJoin();
    void setFieldData(const Value& players);
    void restore(const Value& reply);
    void turnWarReport(bool plays);
    void fieldRanking(const Value& ranking);
    void crown(const Value& champion);

    std::shared_ptr<kit::Sprite> page_;
    Sheet sheet_;
    std::shared_ptr<CompeteField> field_;
    std::shared_ptr<TimerObj> timeobj_;
    int freeTimeNum_ = 0;
    bool warAuto_ = false, isWarReport_ = false;
    Value rankingArr_;  // that came while a fight of others was shown
};

// Hears the server, also when the scene is not there.
class CompeteCommand : public Command {
public:
    static constexpr std::string_view COMPETE_COMMAND = "COMPETE_COMMAND";

    CompeteCommand();
};

}  // namespace game
