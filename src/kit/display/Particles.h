#pragma once

#include <vector>

#include "kit/base/Scheduler.h"
#include "kit/base/Xml.h"
#include "kit/display/Image.h"

namespace kit {

// Sparks, flames, smoke: many small pictures that rise, turn and fade. They run while they are on the stage.
class Particles : public DisplayObject {
public:
    Particles(TexturePtr texture, const Xml& description);

    Rect bounds() const override { return {}; }  // never touched

protected:
    void onAddedToStage() override;
    void onRemovedFromStage() override { timer_.stop(); }
    void draw(Painter& painter, const Brush& brush) override;

private:
    struct Range {
        float value = 0, spread = 0;
        float draw() const;
    };
    struct Change {
        Range begin, end;
    };
    struct Particle {
        Point at, speed;
        float age, life, size, sizeEnd, turn, turnEnd;
    };
    static Change readChange(const Xml& element);
    Particle born() const;
    void advance(float seconds);

    TexturePtr texture_;
    std::size_t most_;
    Range life_, x_, y_, angle_, speed_;
    Point gravity_;
    Change size_, turn_;
    Colour colour_, colourEnd_;
    float opacityBegin_, opacityEnd_;
    std::vector<Particle> particles_;
    float due_ = 0;
    Timer timer_;
};

}  // namespace kit
