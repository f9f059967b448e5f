#include "game/core/Global.h"

#include "game/core/CacheObject.h"
#include "game/core/MenuType.h"

namespace game {

void Global::chooseServer(std::string_view address, std::string_view name, std::string_view id) {
    CURRENT_SERVER = address;
    CURRENT_SERVER_NAME = name;
    CURRENT_SERVER_ID = id;
}

void Global::fitScreen(int width, int height) {
    STAGE_WIDTH = width;
    STAGE_HEIGHT = height;
    SCALE_RATE = shell::ShellConfig::scaleRate(height);
    SCENE_WIDTH = static_cast<int>(width / SCALE_RATE);
}

std::int32_t Global::random(std::uint32_t& state, std::int32_t range) {
    const auto step = static_cast<std::int32_t>(state * 214013u + 2531011u);
    state = static_cast<std::uint32_t>(step >> 16) & 0x7FFFFFFFu;
    return range == 0 ? 0 : static_cast<std::int32_t>(static_cast<std::int64_t>(state) % range);
}

bool Global::isInBattle() {
    return in_halvex || in_turnBased || CURRENT_SCENE == MenuType::TANK || CURRENT_SCENE == MenuType::TURN;
}

bool Global::ConsumeNeedPrompt() {
    return !CacheObject::instance().I_am_a_local_tyrant;
}

const bool Global::NewerArr[10][BUILDINGS] = {
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}, {1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
    {1, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}, {1, 0, 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0},
    {1, 0, 1, 1, 0, 0, 0, 1, 0, 0, 0, 0, 0}, {1, 0, 1, 1, 1, 0, 0, 1, 0, 0, 0, 0, 0},
    {1, 0, 1, 1, 1, 0, 0, 1, 0, 1, 0, 0, 0}, {1, 0, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0},
    {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0}, {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1},
};

}  // namespace game
