#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/rules/FramesData.h"
#include "kit/display/Texture.h"

namespace game {

// How a figure does one thing: "2_0_" stands, "3_0_" walks, "4_0_" to "6_0_" strike, "7_0_" is hurt, "8_0_" dies,
// "9_0_" shoots. The names of its frames begin with the same letters.
struct ActionRecord {
    std::vector<int> gaps;   // game frames that each picture stays
    int x = 0, y = 0;        // the feet: left of the picture's middle, above its lower edge
    int gunX = 0, gunY = 0;  // where a missile leaves
    int takeEffect = 0;      // the picture on which the blow lands
};

// All that a figure can do, with what the battle counts by.
struct FigureActions {
    std::map<std::string, ActionRecord, std::less<>> actions;
    FramesData framesData;
};

// What the figures' files "act.gifa" tell, read once in a run of the game.
//
//     const std::string path = ArtBank::fileOf(AssetsConstant::SOLDIER, 3);
//     ArtBank::setActData(CCAssets::instance().getAssets(path)->bytes, "sol_3");
//     ArtBank::start();
//     ArtBank::actData("sol_3")->framesData.hurtFrames;
class ArtBank {
public:
    struct Pivot {
        int x = 0, y = 0;
    };
    using Pivots = std::map<std::string, Pivot, std::less<>>;  // by action

    static std::string fileOf(std::string_view family, int figure);
    static void setActData(std::string bytes, std::string_view key);
    static void start();                                        // reads all that was set and isn't known yet
    static const FigureActions* actData(std::string_view key);  // null for a figure that was never read
    static Pivots pivotUncompress(std::string_view bytes);      // empty when the file is damaged

    // Which foreground a battle scene has.
    static int getFrontImgId(int sceneId) { return sceneId == 8 ? 6 : sceneId == 12 ? 5 : sceneId; }

    // The pictures of a weapon or an effect. Its atlas has to be loaded; it is empty where it has none.
    static std::vector<kit::TexturePtr> weapon(int id);
};

}  // namespace game
