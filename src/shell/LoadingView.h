#pragma once

#include <string>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace shell {

// A bar that fills while files arrive, with a line above it that tells what goes on and one of advice below.
class LoadingView : public kit::Sprite {
public:
    struct Pictures {
        kit::TexturePtr background, band, frame, bar, glow;
    };
    LoadingView(const Pictures& pictures, float sceneWidth, std::string advice);

    std::string tips;  // shows with the next progress
    void needPercent(bool flag = true) { needPercent_ = flag; }
    void setProgress(double part);  // 0 to 1

private:
    void centre(kit::DisplayObject& object, float top) const;

    float sceneWidth_;
    std::shared_ptr<kit::Sprite> bar_;
    std::shared_ptr<kit::Image> glow_;
    std::shared_ptr<kit::TextField> line_;
    bool needPercent_ = true;
};

}  // namespace shell
