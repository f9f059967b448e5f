#pragma once

#include "shell/LoadingView.h"

namespace launcher {

// The launcher's whole screen while a pack arrives.
class LoadingBar : public shell::LoadingView {
public:
    LoadingBar(float stageWidth, float stageHeight);
};

}  // namespace launcher
