#pragma once

#include <string>

namespace game {

// Addresses and ports, which differ between the published game and a developer's. They come with the program
// (data/settings.json); a file named by GAME_SETTINGS replaces single ones.
struct Settings {
    std::string serverList, versionConfig, packs, logService, accountService;
    std::string developmentAccountService, developmentPrefix;  // for servers whose address begins so; empty: never
    int httpPort = 80, gamePort = 443, chatPort = 8443;
    int width = 960, height = 640;  // of a desktop's window
    bool fullScreen = false;
    bool tutorialBattle = false;
    std::string packKey;  // public key of those who sign updates, in hex; empty: none is run

    void members(auto& visit) {
        visit("serverList", serverList), visit("versionConfig", versionConfig), visit("packs", packs);
        visit("logService", logService), visit("accountService", accountService);
        visit("developmentAccountService", developmentAccountService), visit("developmentPrefix", developmentPrefix);
        visit("httpPort", httpPort), visit("gamePort", gamePort), visit("chatPort", chatPort);
        visit("width", width), visit("height", height), visit("fullScreen", fullScreen);
        visit("tutorialBattle", tutorialBattle), visit("packKey", packKey);
    }

    static const Settings& instance();
};

}  // namespace game
