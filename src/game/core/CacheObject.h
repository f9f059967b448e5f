#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

struct ServerInfo {
    std::string id, ip, name, state;
    void members(auto& visit) { visit("id", id), visit("ip", ip), visit("name", name), visit("state", state); }
};

struct SavedLogin {
    std::string username, password, serverId;
    void members(auto& visit) { visit("username", username), visit("password", password), visit("serverId", serverId); }
};

struct SavedAccount {
    std::string username, password, ip, roleName, serverName, serverId;
    void members(auto& visit) {
        visit("username", username), visit("password", password), visit("ip", ip);
        visit("roleName", roleName), visit("serverName", serverName), visit("serverId", serverId);
    }
};

// What the game remembers from run to run. Everybody changes it in memory and calls save() for what shall stay, as
// often as he likes. Passwords and tokens go to the desktop's protected store, never into the file.
struct CacheObject {
    static CacheObject& instance();
    static void init(CacheObject stored) { instance() = std::move(stored); }
    void save() const;

    static constexpr std::size_t MOST_ACCOUNTS = 8;

    bool login = false;  // the last run ended logged in
    std::string currentServer, currentServerName, currentServerID;
    int currentServerPort = 14410;
    std::string username, password, passwordMD5;
    std::optional<std::vector<ServerInfo>> serverlist;
    bool musicEnable = true;
    double bgmVol = 1, effectVol = 1;
    double bgmBefore = 0, effectBefore = 0;  // all was muted
    bool assetsLoaded = false;
    std::string assetsVersion;
    bool hideOtherPlayer = false;
    int levelModeNum = 0;
    int totalRunTime = 0;                         // seconds
    bool I_am_a_local_tyrant = true;              // spend ingots without asking
    std::map<std::string, SavedLogin> userIdDic;  // by server address
    std::vector<SavedAccount> userNameArr;
    std::map<std::string, int> userCountryNum;              // by UserInfoModel::account(), as are the next two
    std::map<std::string, kit::Value> userGameInfo;         // riddles of the shrines
    std::map<std::string, kit::Value> userLevelPassedInfo;  // stages passed today

    void members(auto& visit) {
        visit("login", login), visit("currentServer", currentServer), visit("currentServerName", currentServerName);
        visit("currentServerID", currentServerID), visit("currentServerPort", currentServerPort);
        visit("username", username), visit("password", password), visit("passwordMD5", passwordMD5);
        visit("serverlist", serverlist), visit("musicEnable", musicEnable), visit("bgmVol", bgmVol);
        visit("bgmBefore", bgmBefore), visit("effectBefore", effectBefore);
        visit("effectVol", effectVol), visit("assetsLoaded", assetsLoaded), visit("assetsVersion", assetsVersion);
        visit("hideOtherPlayer", hideOtherPlayer), visit("levelModeNum", levelModeNum);
        visit("totalRunTime", totalRunTime), visit("I_am_a_local_tyrant", I_am_a_local_tyrant),
            visit("userIdDic", userIdDic);
        visit("userNameArr", userNameArr), visit("userCountryNum", userCountryNum);
        visit("userGameInfo", userGameInfo), visit("userLevelPassedInfo", userLevelPassedInfo);
    }
};

}  // namespace game
