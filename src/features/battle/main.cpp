// A battle without anything else: in a window, to be played, or many without one. Of those it prints a line for each:
// its seed and level, how it ended and after how many frames, and a number that is the same wherever it is fought;
// then, for each level, how many of a hundred were won.
//     halvex
//     halvex --headless SEED [COUNT]
//     halvex --steered SEED [COUNT]      the same with soldiers of the player, and a general whom he steers himself
#include <algorithm>
#include <array>
#include <atomic>
#include <cstdlib>
#include <iostream>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "features/battle/GameWorld.h"
#include "game/assets/CCAssets.h"
#include "game/assets/NumberFonts.h"
#include "game/assets/QARNTheme.h"
#include "game/battle/Arena.h"
#include "game/battle_hud/BattleHud.h"
#include "game/core/Global.h"
#include "game/view/MusicPlayer.h"
#include "kit/controls/PlayerInput.h"
#include "kit/display/Display.h"
#include "shell/Program.h"

namespace {

using namespace game;

// One battle in a window, without a server, a login or another scene. Healing costs nothing in it, and it is silent.
class DirectBattle {
public:
    explicit DirectBattle(kit::Display& display) : display_(display), input_(display.window(), display.stage()) {
        display_.onEvent = [this](const kit::WindowEvent& event) {
            event.kind == kit::WindowEvent::Kind::Close ? display_.stop() : input_.take(event);
        };
        AssetsConstant::initAssetsScale();
        registerTextFont();
        Global::fitScreen(display_.window().width(), display_.window().height());
        display_.setTextScale(Global::SCALE_RATE);
        MusicPlayer::setConfig(0, 0);
        CCAssets::instance().loadAssets(scope_, {CCpath(AssetsConstant::THEME), CCpath(AssetsConstant::UI)},
                                        [this] { begin(); });
    }
    ~DirectBattle() {
        display_.onEvent = {};
        display_.stage().removeAll();
    }

private:
    void begin() {
        theme_ = std::make_unique<QARNTheme>(display_.stage());
        BattleOverlay::make = [] { return std::make_shared<BattleHud>(); };
        const auto world = display_.stage().add<GameWorld>(directBattle());
        world->fit();
        world->constructWithAssets();
    }

    kit::Display& display_;
    kit::PlayerInput input_;
    std::unique_ptr<QARNTheme> theme_;
    kit::Scope scope_;
};

// ---- many without a window

constexpr int LEVELS = 72, LONGEST = 60 * 60 * 30;  // an hour

struct Outcome {
    int level = 0, frames = 0;
    int result = BattleGlobal::GAMEUNITS_NORMAL;
    std::uint64_t digest = 0;
};

using Setup = ZovadIzizData (*)(int level, std::int32_t seed);

Outcome fight(Setup setup, std::int32_t seed) {
    Outcome outcome{.level = static_cast<int>(static_cast<std::uint32_t>(seed) % LEVELS) + 1};
    BattleContext battle(setup(outcome.level, seed));
    while (!battle.isReported() && outcome.frames < LONGEST) {
        battle.step();
        playOn(battle);
        ++outcome.frames;
    }
    if (battle.isReported()) outcome.result = battle.field().halvexResult;
    outcome.digest = battle.digest();
    return outcome;
}

std::vector<Outcome> fightAll(Setup setup, std::int32_t seed, int count) {
    std::vector<Outcome> outcomes(count);
    std::atomic<int> next = 0;
    std::vector<std::jthread> threads(std::thread::hardware_concurrency());
    for (std::jthread& thread : threads)
        thread = std::jthread([&] {
            for (int i = next++; i < count; i = next++) outcomes[i] = fight(setup, seed + i);
        });
    threads.clear();  // waits for them
    return outcomes;
}

void printRates(const std::vector<Outcome>& outcomes) {
    std::array<int, LEVELS + 1> fought{}, won{};
    for (const Outcome& one : outcomes) {
        ++fought[one.level];
        won[one.level] += one.result == BattleGlobal::GAMEUNITS_WIN;
    }
    for (int level = 1; level <= LEVELS; ++level)
        std::cout << (level % 6 == 1 ? "level " + std::to_string(level) + " on:" : "") << "  "
                  << (fought[level] ? std::to_string(100 * won[level] / fought[level]) : "-")
                  << (level % 6 == 0 ? " % won\n" : "");
}

}  // namespace

int main(int count, char** arguments) {
    if (count == 1) return shell::play([](kit::Display& display) { return std::make_shared<DirectBattle>(display); });
    const std::string_view way = arguments[1];
    if (count < 3 || (way != "--headless" && way != "--steered")) {
        std::cerr << "halvex [--headless|--steered SEED [COUNT]]\n";
        return 2;
    }
    static constexpr const char* ENDS[] = {"endless", "won", "lost"};
    const int first = std::atoi(arguments[2]);
    const std::vector<Outcome> outcomes = fightAll(way == "--headless" ? arenaBattle : steeredBattle, first,
                                                   count > 3 ? std::max(std::atoi(arguments[3]), 0) : 1);
    int seed = first;
    for (const Outcome& one : outcomes)
        std::cout << "seed " << seed++ << "  level " << one.level << "  " << ENDS[one.result] << "  " << one.frames
                  << " frames  " << std::hex << one.digest << std::dec << '\n';
    if (outcomes.size() >= LEVELS) printRates(outcomes);
    return std::ranges::count(outcomes, BattleGlobal::GAMEUNITS_NORMAL, &Outcome::result) == 0 ? 0 : 1;
}
