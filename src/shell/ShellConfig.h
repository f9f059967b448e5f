#pragma once

#include <string>
#include <string_view>

#include "kit/base/Value.h"

namespace shell {

// Addresses and ports, which differ between the published game and a developer's. They come with the program
// (data/settings.json); a file named by GAME_SETTINGS replaces single ones.
struct ShellConfig {
    static constexpr std::string_view APP_NAME = "qarn";    // the folder of the game's files
    static constexpr std::string_view CP_NAME = "pelmora";  // the channel, as the account requests name it
    static constexpr int SCENE_HEIGHT = 640;

    std::string serverList, versionConfig, packs, logService, accountService, assetServer;
    std::string developmentAccountService, developmentPrefix;  // for servers whose address begins so; empty: never
    int httpPort = 80, gamePort = 443, chatPort = 8443;
    int width = 960, widest = 1536, height = 640;  // of the picture, which has the shape of the screen if it can
    bool fullScreen = false;
    bool tutorialBattle = false;
    std::string packKey;  // public key of those who sign updates, in hex; empty: none is run
    std::string notice;   // what the player has to know before he logs in
    std::string version;  // of this release
    kit::Value servers;   // to choose from until their list has come

    void members(auto& visit) {
        visit("serverList", serverList), visit("versionConfig", versionConfig), visit("packs", packs);
        visit("logService", logService), visit("accountService", accountService);
        visit("assetServer", assetServer);
        visit("developmentAccountService", developmentAccountService), visit("developmentPrefix", developmentPrefix);
        visit("httpPort", httpPort), visit("gamePort", gamePort), visit("chatPort", chatPort);
        visit("width", width), visit("widest", widest), visit("height", height), visit("fullScreen", fullScreen);
        visit("tutorialBattle", tutorialBattle), visit("packKey", packKey), visit("notice", notice);
        visit("version", version), visit("servers", servers);
    }

    static const ShellConfig& instance();
    static std::string packOwner();             // the same key in bytes
    static double scaleRate(int screenHeight);  // pixels a scene unit
};

// Where the game keeps what it stores and what updates replace, with "/" at its end.
std::string gameFolder();

}  // namespace shell
