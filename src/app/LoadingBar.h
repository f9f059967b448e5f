#pragma once

#include "game/view/BaseUI.h"
#include "shell/LoadingView.h"

namespace game {

// The screen while the game fetches files that it lacks.
class LoadingBar : public BaseUI {
public:
    LoadingBar();

    std::string tips;
    void setProgress(double part);

protected:
    void construct() override;

private:
    std::shared_ptr<shell::LoadingView> view_;
    double part_ = 0;
};

}  // namespace game
