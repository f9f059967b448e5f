#pragma once

#include <array>
#include <memory>
#include <string>

#include "game/battle_scene/PassingView.h"

namespace kit {
class TextField;
}

namespace game {

class ViewManagerRole;

// Rings of light round a general who calls out a skill.
class CastRings : public PassingView {
public:
    explicit CastRings(std::weak_ptr<ViewManagerRole> caster);

protected:
    void show(double age) override;

private:
    std::weak_ptr<ViewManagerRole> caster_;
};

// The skill's name in brush letters, in the middle of the view. The next one sends it away.
class SkillName : public PassingView {
public:
    explicit SkillName(const std::string& name);

protected:
    void show(double age) override;

private:
    std::shared_ptr<kit::TextField> text_;
};

}  // namespace game
