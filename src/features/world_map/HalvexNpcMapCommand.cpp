#include "features/world_map/HalvexNpcMapCommand.h"

#include <random>
#include <set>

#include "features/world_map/CaptueCommand.h"
#include "features/world_map/MapPlaces.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/MathUtils.h"
#include "game/rules/Player.h"
#include "game/walking/BaseView.h"

namespace game {
namespace {

using Map = HalvexNpcMapCommand;

constexpr int LONGEST_WAIT = 2500;  // ms; then the map fills up without the server
kit::Scope waits;

void tellOfPlayers(bool isEnough) {
    if (!isEnough)
        for (PlayerData& robot : addSomeRobot()) Map::playersInfoesSource.push_back(std::move(robot));
    sendNotification(Map::HALVEXNPCMAP_PLAYERINFOES);
}

void requestMapPLayerInfo(const Value&) {
    server().sendCommand(NET_COMM_MAP_INFO);
    waits.end();
    kit::Scheduler::current().after(waits, LONGEST_WAIT, [] { tellOfPlayers(false); });
}

void onNET_COMM_MAP_INFO(const Value& reply) {
    waits.end();
    auto& waiting = Map::playersInfoesSource;
    for (const Value& player : reply["players"].items())
        waiting.push_back({player["nickname"].text(), player["level"].integer(), player["pic"].integer()});
    tellOfPlayers(waiting.size() >= Map::MAP_PLAYER_MAX);
}

void onNET_COMM_HALVEX_MAP_INFO(const Value& reply) {
    if (reply["arr"].size() > 0) Map::passByArr.clear();
    for (const Value& campaign : reply["arr"].items())
        Map::passByArr[campaign["kind"].integer()] = {campaign["ispass"].integer() != 0,
                                                      campaign["isteam"].integer() != 0};
    sendNotification(Map::HALVEXNPCMAP_DATA);
}

}  // namespace

std::vector<PlayerData> addSomeRobot() {
    constexpr std::size_t AT_ONCE = 30;
    constexpr int TRIES = 3000, HIGHEST = 6;
    std::vector<PlayerData> robots;
    std::set<std::string> names;
    for (int i = 0; i < TRIES && robots.size() < AT_ONCE; ++i) {
        const std::string name = randomNickname([] { return std::uniform_real_distribution<>()(MathUtils::dice()); });
        if (name.empty() || !names.insert(name).second) continue;
        const int look = drawn(0, static_cast<int>(std::size(MAP_FIGURES)) - 1);
        robots.push_back({name, drawn(1, HIGHEST), MAP_FIGURES[look]});
    }
    return robots;
}

HalvexNpcMapCommand::HalvexNpcMapCommand() {
    on(NET_COMM_HALVEX_MAP_INFO, onNET_COMM_HALVEX_MAP_INFO);
    on(NET_COMM_MAP_INFO, onNET_COMM_MAP_INFO);
    on(NET_COMM_USER_WAR_INFO, [](const Value& reply) {
        UserInfoModel::warNum = reply["war_num"].integer();
        sendNotification(notify::UPDATE_DIALOG, {}, "HalvexLevelSelect");
    });
    on(HALVEXMAP_PLAYERREQUEST_COMMAND, requestMapPLayerInfo);
}

void HalvexNpcMapCommand::forget() {
    passByArr.clear();
    CaptueCommand::captueDic.clear();
    playersInfoesSource.clear();
    waits.end();
}

}  // namespace game
