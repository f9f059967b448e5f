#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/battle/KuangZhan.h"
#include "game/battle_hud/ComboNumText.h"
#include "kit/display/Event.h"
#include "kit/display/Stroke.h"

namespace game {

// Where the player cuts with his finger while his leader rages. The blade leaves a trail; who hesitates sees how it is
// done.
class LineSkillEff : public kit::Sprite {
public:
    explicit LineSkillEff(std::function<void(ScenePoint from, ScenePoint to)> cut);

    void touch(const kit::Touch& touch);
    void update();  // a frame: the finger's way since the last one cuts
    void hitSweep() { hits_->hitSweep(); }

private:
    void move(kit::Point to);
    void startStroke(kit::Point at);
    void addHint();
    void updateHint();

    std::function<void(ScenePoint, ScenePoint)> cut_;
    std::vector<kit::Stroke::Knot> trail_;
    std::vector<std::shared_ptr<kit::Stroke>> strokes_;  // the blade and its light
    std::optional<kit::Point> finger_, last_;
    std::shared_ptr<ComboNumText> hits_;
    std::shared_ptr<kit::Sprite> hint_;
    int frame_ = 0, hand_ = 0;  // the finger that cuts
    bool isTouched_ = false;
};

}  // namespace game
