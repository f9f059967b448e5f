#pragma once

#include <memory>
#include <string>

#include "game/battle_scene/PassingView.h"

namespace game {

class ViewManagerRole;

// What somebody says, over his head for as long as he lives.
class EntityTalk : public PassingView {
public:
    EntityTalk(const std::shared_ptr<ViewManagerRole>& speaker, const std::string& text, double life);
    void hush(const std::shared_ptr<ViewManagerRole>& speaker);  // he has more to say

protected:
    void show(double age) override;
    bool isOver() const override;

private:
    std::weak_ptr<ViewManagerRole> speaker_;
};

}  // namespace game
