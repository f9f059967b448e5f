#include <string>

#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"

using namespace game;

namespace {

std::string nameOf(int number) {
    return number == 1 ? UserInfoModel::strNickName : "豪杰" + std::to_string(number);
}

std::string players(int count) {
    constexpr int FIGURES[] = {26, 6, 25, 15, 23};
    std::string all;
    for (int i = 0; i < count; ++i)
        all += (i ? ", " : "") + std::string(R"({"nickname": ")") + nameOf(i) + R"(", "pic": )" +
               std::to_string(FIGURES[i % 5]) + "}";
    return "[" + all + "]";
}

std::string list(int count, int step) {
    std::string all;
    for (int i = 0; i < count; ++i) all += (i ? ", " : "") + std::string("\"") + nameOf(i * step + 1) + "\"";
    return R"({"playerArr": [)" + all + "]}";
}

}  // namespace

// From signing up to the champion.
const Stage tournament("tournament", [](Player& player) {
    sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE);
    player.lookFor("join");
    player.wait(1.5);
    player.picture("welcome");
    player.push(124, R"({"result": 1, "playerArr": )" + players(32) + "}");
    player.wait(2);
    player.picture("gathering");
    player.push(127, list(32, 1));
    player.wait(1);
    player.picture("start");
    player.wait(3);
    player.push(128, list(16, 2));
    player.wait(1.5);
    player.picture("to-the-tree");
    player.wait(5);
    player.picture("first-fights");
    for (const int left : {8, 4, 2, 1}) {
        player.push(128, list(left, 32 / left));
        player.wait(3);
        player.picture(std::to_string(left) + "-left");
        player.wait(3);
        player.picture(std::to_string(left) + "-fight");
    }
    player.push(134, R"({"playerArr": [{"nickname": ")" + nameOf(1) + R"(", "score": 900, "ranknum": 1},
        {"nickname": "豪杰17", "score": 800, "ranknum": 2}, {"nickname": "豪杰9", "score": 600, "ranknum": 3}]})");
    player.wait(6.2);
    player.picture("dragons");
    player.wait(2.5);
    player.picture("champion");
    player.lookFor("退出");
    player.picture("record");
    player.tap("退出");
    player.waitForPalace();
});
