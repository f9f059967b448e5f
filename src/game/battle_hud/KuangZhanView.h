#pragma once

#include "game/battle/KuangZhan.h"
#include "game/view/BaseUI.h"

namespace game {

// What fills the screen before the leader rages: fire, himself, and the two words. It loads its pictures long before.
class KuangZhanView : public BaseUI {
public:
    explicit KuangZhanView(int head);
    void show(const KuangZhan& swipe);

protected:
    void construct() override;

private:
    int head_;
    std::shared_ptr<kit::Sprite> canvas_, flames_;
    std::shared_ptr<kit::DisplayObject> hero_, words_;
};

}  // namespace game
