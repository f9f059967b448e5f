#pragma once

#include "kit/display/Clip.h"
#include "kit/display/Sprite.h"

namespace game {

// A place of the world map to tap: its castle, which lights up when it is open, and its name on a plate.
class PushNpcItem : public kit::Sprite {
public:
    struct Pictures {
        kit::TexturePtr castle, plate, name, lock, star;
        std::vector<kit::TexturePtr> team;
    };
    PushNpcItem(const Pictures& pictures, std::function<void()> tapped);

    void setIsLocked(bool isLocked);
    // The star of a campaign that was won today; before that, the silver that its task brings. 0: none is promised.
    void currentPassed(bool isPassed, int prize);
    void showTeams(bool areThere);                                               // who wait for others
    void setNewest(bool isNewest) { castle_->name = isNewest ? "newest" : ""; }  // lessons point there
    void markAsLevels(const kit::TexturePtr& caption);  // the capital, where the solo levels are fought

private:
    std::shared_ptr<kit::Sprite> hangTag(float width);

    bool isLocked_ = true;
    std::shared_ptr<kit::Image> castle_, plate_, name_, lock_, star_;
    std::shared_ptr<kit::Sprite> tag_;
    std::shared_ptr<kit::Clip> team_;
};

}  // namespace game
