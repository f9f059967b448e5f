#pragma once

#include <cstdint>
#include <functional>
#include <random>
#include <vector>

#include "game/battle/BattleEvent.h"
#include "game/battle/ViewEntity.h"
#include "game/battle/ZovadIzizData.h"
#include "game/core/StringUtil.h"

namespace game {

// What all parts of one battle share: its setup, its draws, its clock, the view over the map, and what it tells.
struct BattleField {
    explicit BattleField(ZovadIzizData data);

    ZovadIzizData setup;
    int status = BattleGlobal::STATUS_BEGIN;
    int halvexResult = BattleGlobal::GAMEUNITS_NORMAL;

    std::uint32_t seed;  // of random(), whose draws come in an order that the rules give
    std::int32_t random(std::int32_t range);
    double chance() { return dice_() / 4294967296.0; }  // from 0 to below 1; for all that has no such order
    int within(int low, int high) { return low + static_cast<int>(chance() * (high - low + 1)); }  // ends included

    double MAPX = 0;    // the left edge of the view, by which all rules go
    double sceneX = 0;  // … of the picture, which goes on a little where the map ends
    bool inScreenHorizontal(const ViewEntity& thing, double margin = 300) const;
    bool inScreen2(const ViewEntity& thing, double margin = 300) const;  // also from top to bottom

    bool isSendSkill = false;     // a skill is on its way: no other can be cast
    bool isKuangZhaning = false;  // the player strikes with his finger: everybody stands

    std::vector<BattleEvent> events;
    void tell(BattleEvent event) { events.push_back(std::move(event)); }
    void log(std::string_view line, const auto&... arguments) {
        tell({.kind = BattleEvent::LOG, .text = StringUtil::substitute(line, arguments...)});
    }
    void sound(std::string_view name) { tell({.kind = BattleEvent::SOUND, .text = std::string(name)}); }

    void later(int milliseconds, std::function<void()> act);
    void passTime();  // one frame, with what is due

private:
    struct Later {
        int frame;
        std::function<void()> act;
    };

    int frame_ = 0;
    std::vector<Later> later_;
    std::mt19937 dice_;
};

}  // namespace game
