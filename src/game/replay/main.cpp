// Shows battles of the server without a window, each as a report, as it is told while it is fought, and with parts of
// it lost, doubled or in disorder. All of them have to end, and the sound ones as the server says.
//     replay --headless FILE    of server/duels.py
#include <algorithm>
#include <atomic>
#include <fstream>
#include <iostream>
#include <random>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "game/replay/TurnReplay.h"
#include "kit/base/Json.h"

namespace {

using namespace game;

constexpr int LONGEST = 20 * 60 * 30;  // frames, twenty minutes

std::atomic<long> frames = 0;  // of all battles

// Who has won; UNKNOWN: it did not end.
int show(TurnReplay& replay) {
    int shown = 0;
    for (; !replay.isOver() && shown < LONGEST; ++shown) replay.step();
    frames += shown;
    return replay.isOver() ? replay.result() : TurnReport::UNKNOWN;
}

int show(const TurnReport& report) {
    TurnReplay replay(report);
    return show(replay);
}

int showLive(const kit::Value& fights, int result) {
    std::optional<TurnReplay> replay;
    for (const kit::Value& fight : fights.items()) {
        const TurnReport begin = *turnBegin(fight["begin"]);
        if (replay)
            replay->next(begin);
        else
            replay.emplace(begin);
        for (const kit::Value& round : fight["rounds"].items()) replay->play(turnRound(round));
    }
    replay->end(result);
    return show(*replay);
}

using Harm = void (*)(std::vector<TurnAction>& actions, std::mt19937& dice);
constexpr Harm HARMS[] = {
    [](auto& actions, std::mt19937& dice) { actions.resize(dice() % actions.size()); },
    [](auto& actions, std::mt19937&) {
        const std::vector<TurnAction> again = actions;
        actions.insert(actions.end(), again.begin(), again.end());
    },
    [](auto& actions, std::mt19937& dice) { std::ranges::shuffle(actions, dice); },
};

// What went wrong with a battle; empty: nothing.
std::string faultsOf(const kit::Value& battle, unsigned seed) {
    const TurnReport report = *turnReport(battle["report"]);
    std::string faults;
    const auto expect = [&](std::string_view how, int result, bool isSound) {
        if (result == TurnReport::UNKNOWN || (isSound && result != report.result))
            faults += std::string(how) + (result ? ": the wrong side won  " : ": no end  ");
    };
    expect("as a report", show(report), true);
    expect("live", showLive(battle["fights"], report.result), true);
    std::mt19937 dice(seed);
    for (const Harm harm : HARMS) {
        TurnReport harmed = report;
        for (TurnFight& fight : harmed.fights) harm(fight.actions, dice);
        expect("harmed", show(harmed), false);
    }
    return faults;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || std::string_view(arguments[1]) != "--headless") {
        std::cerr << "replay --headless FILE\n";
        return 2;
    }
    std::vector<kit::Value> battles;
    std::ifstream file(arguments[2]);
    for (std::string line; std::getline(file, line);) battles.push_back(*kit::json::read(line));

    std::vector<std::string> faults(battles.size());
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> threads(std::thread::hardware_concurrency());
    for (std::jthread& thread : threads)
        thread = std::jthread([&] {
            for (std::size_t i = next++; i < battles.size(); i = next++)
                faults[i] = faultsOf(battles[i], static_cast<unsigned>(i));
        });
    threads.clear();  // waits for them

    for (std::size_t i = 0; i < faults.size(); ++i)
        if (!faults[i].empty()) std::cout << "battle " << i << "  " << faults[i] << '\n';
    const auto bad = std::ranges::count_if(faults, [](const std::string& one) { return !one.empty(); });
    std::cout << battles.size() << " battles replayed in " << frames << " frames, " << bad << " with faults\n";
    return bad == 0 && !battles.empty() ? 0 : 1;
}
