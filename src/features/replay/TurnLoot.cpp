#include "features/replay/TurnLoot.h"

#include <algorithm>
#include <cmath>

#include "game/core/Global.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int CRYSTAL = 5001;
constexpr double GROWS = 9, SHRINKS = 12, BEAT = 25;  // frames
constexpr double SIZE = 0.55, SPREAD = 0.8;           // everybody on this field is small
constexpr double BELOW = 30;                          // a name, from the middle of its thing
constexpr kit::Colour NAME = 0xFFCD0E;

// One of each lies there, unless the level is too low for all of them.
struct Kind {
    int first, last;
    double x, above;  // from the middle of the view, from its lower edge
    std::string_view name;
    kit::Point nameAt = {};
};
constexpr Kind KINDS[] = {{16, 20, 358, 108, "宝石"},
                          {CRYSTAL, 5005, 288, 208, "水晶", {10, 10}},
                          {22, 22, 438, 128, "魔石"},
                          {120, 120, 378, 228, "灵珠"},
                          {1, 5, 108, 128, "武器"},
                          {6, 7, 38, 218, "弓箭", {-10, 0}},
                          {8, 10, -18, 148, "战盔", {-10, 10}},
                          {11, 12, 208, 218, "战甲", {-10, 10}},
                          {13, 15, 258, 118, "战靴", {-10, 10}}};

bool mayLie(int type, int level) {
    const auto from = BattleGlobal::propsDic.find(type);
    return from == BattleGlobal::propsDic.end() || from->second <= level;
}

double sizeAt(double age) {
    const auto part = [](double of) { return kit::eased(kit::Ease::BounceOut, std::clamp(of, 0.0, 1.0)); };
    if (age < GROWS + SHRINKS) return 1 + part(age / GROWS) - part((age - GROWS) / SHRINKS);
    const double beat = std::fmod(age - GROWS - SHRINKS, 2 * BEAT) / BEAT;
    return 1 + 0.5 * (1 - std::abs(1 - beat));
}

}  // namespace

TurnLoot::TurnLoot(int level, double chance) {
    for (const Kind& kind : KINDS) {
        std::vector<int> choice;
        for (int type = kind.first; type <= kind.last; ++type)
            if (mayLie(type, level)) choice.push_back(type);
        const auto drawn = static_cast<std::size_t>(chance * static_cast<double>(choice.size()));
        types_.push_back(choice.empty() ? 0 : choice[drawn]);
    }
}

void TurnLoot::show(Battleground& ground, double frames, bool hasNames) {
    age_ += frames;
    for (std::size_t i = 0; i < types_.size(); ++i) {
        if (types_[i] == 0) continue;
        const Kind& kind = KINDS[i];
        const double x = ground.left() + Global::SCENE_WIDTH / 2 + SPREAD * kind.x,
                     y = Global::SCENE_HEIGHT - kind.above;
        const std::string number = std::to_string(types_[i]);
        ground.thing({.picture = types_[i] < CRYSTAL ? "prop_" + number : number,
                      .x = x,
                      .y = y,
                      .scale = SIZE * sizeAt(age_),
                      .opacity = std::min(age_ / GROWS, 1.0),
                      .isOverPeople = true});
        if (hasNames && age_ > GROWS + SHRINKS)
            ground.label(std::string(kind.name), x + kind.nameAt.x, y + BELOW + kind.nameAt.y, NAME);
    }
}

}  // namespace game
