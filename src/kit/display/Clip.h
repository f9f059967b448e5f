#pragma once

#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"

namespace kit {

// Pictures in turn. It runs while it is on the stage and playing, and sends COMPLETE at the end of each pass.
class Clip : public Image {
public:
    explicit Clip(std::vector<TexturePtr> frames, float framesPerSecond = 12);

    void play() { playing_ = true; }
    void pause() { playing_ = false; }
    void stop();  // and back to the first frame
    bool playing() const { return playing_; }

    int frame() const { return frame_; }
    int frames() const { return static_cast<int>(frames_.size()); }
    void setFrame(int frame);                        // by hand or by a tween
    void setFrames(std::vector<TexturePtr> frames);  // starts over
    void setRate(float framesPerSecond);
    void setDuration(int frame, double seconds);  // this frame alone

    bool loop = true;

protected:
    void onAddedToStage() override;
    void onRemovedFromStage() override;

private:
    void pass(double seconds);

    std::vector<TexturePtr> frames_;
    std::vector<double> durations_;
    double each_ = 0;  // of them, unless a frame has its own
    int frame_ = 0;
    double shown_ = 0;  // seconds since the frame came up
    bool playing_ = true;
    Timer timer_;
};

}  // namespace kit
