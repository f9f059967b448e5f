#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/battle/GameUnits.h"
#include "game/battle/KuangZhan.h"
#include "game/battle_scene/Battleground.h"
#include "game/battle_scene/SoundBank.h"

namespace game {

// Shows what the units of a battle do on its ground, smoothly from one step to the next.
//
//     view_ = std::make_unique<UnitsView>(*ground_, units, figureOf);
//     view_->follow();                                     // after each step …
//     for (const BattleEvent& event : events) view_->show(event);
//     view_->showAll(0.4);                                 // … and how far the next one is off
class UnitsView {
public:
    // Everything is seen nearer to this point than it is, so that more of the map fits; figures keep their size.
    struct Lens {
        double x = 0, y = 0, zoom = 1;
    };
    using FigureOf = std::function<Figure(const EntitySoldier&)>;

    UnitsView(Battleground& ground, const GameUnits& units, FigureOf figureOf, Lens lens);

    void follow();
    void show(const BattleEvent& event);
    void showAll(double part);
    void call(Handle general, SoundBank::Call call) const;

    std::shared_ptr<ViewManagerRole> viewOf(Handle unit) const;  // null when he is not to be seen

private:
    // A fighter as he was seen last.
    struct Seen {
        Handle handle = {};
        std::shared_ptr<ViewManagerRole> view = {};
        double x = 0, y = 0, lastX = 0, lastY = 0;
        double thrown = 0;  // by how much he is still seen where he was
    };
    ScenePoint seen(double x, double y) const;
    void showEffect(const BattleEvent& event);
    void showWeapons(double part);

    Battleground& ground_;
    const GameUnits& units_;
    FigureOf figureOf_;
    Lens lens_;
    std::vector<Seen> seen_;  // by slot
};

}  // namespace game
