#pragma once

#include "kit/controls/Control.h"

namespace kit {

class Stage;

// A box beside the thing that it speaks of. A tap anywhere else closes it.
class Callout : public Control {
public:
    // Below its origin when there is room, else above it.
    static std::shared_ptr<Callout> show(std::shared_ptr<DisplayObject> contents, DisplayObject& origin);

    void close();  // sends CLOSE

    static inline Paddings stageMargin = {};  // how far it keeps from the edges

private:
    void placeBeside(const Rect& origin, Stage& stage);
};

}  // namespace kit
