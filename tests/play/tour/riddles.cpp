#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "game/sheets/AnswerPanel.h"

using namespace game;

// Of a solo level and of the town, and a general who joins for a right answer.
const Stage riddles("riddles", [](Player& player) {
    int answered = 0;
    const std::pair<const char*, std::shared_ptr<AnswerPanel>> riddles[] = {
        {"level", AnswerPanel::ofLevel(48, [&](int answer) { answered = answer; })}, {"town", AnswerPanel::ofTown(1)}};
    for (const auto& [name, riddle] : riddles) {
        openDialog(riddle);
        player.waitFor(name, [riddle = riddle] { return riddle->constructed(); });
        player.wait(0.3);
        player.picture(std::string("riddle-") + name);
        player.tap(riddle->riddle().answers[2]);
        player.waitFor("the end of the riddle", [riddle = riddle] { return !riddle->stage(); });
    }
    if (answered != 3) throw std::runtime_error("another answer than the third was heard");
    UserInfoModel::currentNpcType = 1;
    sendNotification("HALVEXLEVELSELECT_COMMAND", {}, "offer_riddle");
    player.tap("继续");
    player.tap("25");
    player.push(NET_COMM_TOWER_QUESTION_INFO, R"({"result": 1})");
    player.lookFor("继续");
    player.wait(0.5);
    player.picture("right");
    player.tap("继续");
    player.wait(1.5);
    player.picture("joins");
    player.tap("继续");
});
