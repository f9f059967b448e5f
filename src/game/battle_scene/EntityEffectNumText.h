#pragma once

#include <string>

#include "game/battle_scene/PassingView.h"

namespace game {

// The number that rises over somebody who was struck or healed, or the word that nobody hit him.
class EntityEffectNumText : public PassingView {
public:
    enum Look { PLAIN, CRITICAL, HEAL, MISS };

    EntityEffectNumText(Look look, int amount, double x, double y, bool driftsRight);

protected:
    void show(double age) override;

private:
    Look look_;
    double x_, y_;
    double drift_, height_;  // of a plain one, each drawn anew
};

}  // namespace game
