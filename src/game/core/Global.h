#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "shell/ShellConfig.h"

namespace game {

struct GameStatus {
    static constexpr std::string_view INIT = "init";  // logging in, loading what the player owns
    static constexpr std::string_view GAME = "game";
    static constexpr std::string_view RECONNECT = "reconnect";
    static constexpr std::string_view RESET = "reset";  // back at the login
};

// What the whole game reads: which server, which screen, which state.
struct Global {
    static constexpr std::string_view APP_NAME = shell::ShellConfig::APP_NAME, CP_NAME = shell::ShellConfig::CP_NAME;
    static constexpr std::string_view FONT_NAME = "SimHei";
    static constexpr std::string_view WATCH_TAG = "ALL";  // which log lines are printed
    static constexpr bool DEBUG = false;

    static inline std::string CURRENT_SERVER_ID, CURRENT_SERVER, CURRENT_SERVER_NAME;  // always set together
    static inline std::string CURRENT_REGISTER_SERVER;
    static inline int CURRENT_SERVER_PORT = 443, CURRENT_CHATSERVER_PORT = 8443;
    static void chooseServer(std::string_view address, std::string_view name, std::string_view id);

    static inline std::string QWmemberId, QWusername, QWnickname, QWtoken;  // who the channel says it is

    static inline std::string currentTimeString;                       // of the server's day
    static inline std::int64_t LOG_START_TIME = 0;                     // ticks
    static inline int LOG_TOTAL_RUN_TIME = 0;                          // seconds of all earlier runs
    static inline std::int64_t PRE_SEND_MSG = 0, PRE_RECEIVE_MSG = 0;  // ticks

    static inline std::string PLATFORM, DEVICE_ID;
    static inline int STAGE_WIDTH = 960, STAGE_HEIGHT = 640;  // pixels
    static inline double SCALE_RATE = 1;                      // pixels a scene unit
    static inline int SCENE_WIDTH = 960;
    static constexpr int SCENE_HEIGHT = shell::ShellConfig::SCENE_HEIGHT;
    static void fitScreen(int width, int height);  // sets the four above
    static float sceneWidth() { return static_cast<float>(SCENE_WIDTH); }
    static inline std::string ASSETS_PATH;  // where replaced files lie, before their "/assets/…"
    static inline bool onHorse = false;

    static constexpr int FONT_SIZE_SMALL = 24, FONT_SIZE_COMMANDINFO = 25, FONT_SIZE = 28, FONT_SIZE_SUBTITLE = 28,
                         FONT_SIZE_TITLE = 30, FONT_SIZE_BUTTON = 30, FONT_SIZE_BIG = 32, FONT_SIZE_BUTTON_BIG = 38,
                         FONT_SIZE_SUPER_BIG = 45;
    static constexpr std::uint32_t FONT_COLOR_CHATALL = 0xC1AB77, FONT_COLOR_CHATPERSON = 0x004E4F,
                                   FONT_COLOR_PERSON = 0x004E4F, FONT_COLOR_CHATPERSONNUM = 0x00232E,
                                   FONT_COLOR_PERSONNAME = 0x606A60;

    static inline std::string GAME_STATUS{GameStatus::INIT};
    static inline std::string CURRENT_SCENE, PRE_SCENE = "palace";
    static inline bool in_halvex = false;           // a lane battle runs
    static inline bool in_turnBased = false;        // a turn-based battle is replayed
    static bool isInBattle();                       // of either kind, or on the way into it
    static inline bool inTeach = false;             // the next lane battle is the tutorial's
    static inline bool zovadIzizDataReady = false;  // and all that it needs has arrived
    static constexpr int FPS = 30, TURN_BEAT = 30, TURN_HALFBEAT = 15;
    static constexpr double MSPF = 1000.0 / FPS;

    // One generator for everything that must fall the same way on both sides of a battle.
    static inline std::uint32_t seed = 10;
    static std::int32_t random(std::int32_t range) { return random(seed, range); }
    static std::int32_t random(std::uint32_t& state, std::int32_t range);  // of somebody who has his own

    // Which buildings the city shows at each stage of the tutorial.
    static constexpr int BUILDINGS = 13;
    static const bool NewerArr[10][BUILDINGS];

    static inline std::function<void()> quit = [] {};  // ends the program

    static bool ConsumeNeedPrompt();  // ask before ingots are spent
};

}  // namespace game
