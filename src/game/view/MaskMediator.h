#pragma once

#include "game/core/AppFacade.h"
#include "game/view/BaseUI.h"

namespace game {

// Darkens the whole scene but for a hole, of the 960 × 640 in its middle. Only what the hole shows can be touched.
class newerMask : public BaseUI {
public:
    newerMask(const kit::Rect& hole, int maskId) : maskId(maskId), hole_(hole) {}

    const int maskId;  // the tutorial's trigger

protected:
    void construct() override;

private:
    kit::Rect hole_;
};

// Shows one mask over everything, that of the highest trigger.
class MaskMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "MASK_MEDIATOR";
    static constexpr std::string_view ADD_MASK = "ADD_MASK";  // body: a newerMask
    static constexpr std::string_view DEL_MASK = "DEL_MASK";  // body: its id
    static constexpr std::string_view DEL_ALLMASK = "DEL_ALLMASK";

    explicit MaskMediator(std::shared_ptr<BaseUI> layer);
    bool isShown() const { return shown_ != nullptr; }

private:
    void show(std::shared_ptr<newerMask> mask);
    void remove();

    std::shared_ptr<BaseUI> layer_;
    std::shared_ptr<newerMask> shown_;
};

}  // namespace game
