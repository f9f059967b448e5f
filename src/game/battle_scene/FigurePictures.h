#pragma once

#include <map>
#include <string>
#include <vector>

#include "kit/display/Texture.h"

namespace game {

// What somebody on a battlefield looks like in all that he does. The keys are those of ArtBank: "sol_3" a soldier,
// "gen_23" a general on foot, "genKnight_23" the same on horseback, "genHorse_2" what he rides.
class FigurePictures {
public:
    static std::vector<std::string> filesOf(const std::string& key);  // to load before
    static void readActions(const std::vector<std::string>& keys);    // into ArtBank

    explicit FigurePictures(const std::string& key);

    struct Action {
        std::vector<kit::TexturePtr> pictures;
        std::vector<int> gaps;  // game frames that each stays
        kit::Point feet;        // in the picture
        bool goesOn = false;    // from the beginning again

        kit::TexturePtr at(int step) const;  // null when there is none
        int length() const;                  // in game frames
    };
    const Action& action(int viewStatus) const;  // BattleGlobal::VIEW_STATUS_…
    float height() const { return height_; }     // from the feet to the top of the head, as it is drawn

private:
    std::map<int, Action> actions_;
    float height_ = 0;
};

}  // namespace game
