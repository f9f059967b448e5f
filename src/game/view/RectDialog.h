#pragma once

#include "game/view/Dialog.h"

namespace game {

// The tutorial's frame around a part of the screen, with a tip. The next finger that is lifted closes it, whatever it
// has touched or dragged.
class RectDialog : public Dialog {
public:
    static constexpr std::string_view ID = "RectDialog";
    static constexpr std::string_view CLOSE = "RECTCLOSE";  // data: "CANCEL"

    RectDialog(Value tip, const kit::Rect& rect);  // the tip's place is one of the 960 × 640, too

protected:
    void construct() override;

private:
    void tapped();

    Value tip_;
    kit::Rect rect_;
};

}  // namespace game
