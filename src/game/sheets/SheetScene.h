#pragma once

#include "game/sheets/Sheet.h"

namespace game {

// A sheet that plays for a moment: beside its place, an item says how it moves from then on.
//
//     {"name": "ring", "image": "STARIMG:glow_cir", "x": 480, "y": 320, "anchor": "centre", "scale": 0.05,
//      "moves": [[0, 0.2, {"scale": 4, "alpha": 0.2}], [0.2, 0.6, {"alpha": 0}, "linear"]]}
//
//     scene_ = layer->add<SheetScene>("houses/animal-drawn", words, [this] { closeReveal(); });
//
// Played again it is made anew, and whoever takes it off the stage for good has ended it: then nobody hears of its end.
class SheetScene : public kit::Sprite {
public:
    SheetScene(std::string_view file, const Value& words, std::function<void()> onEnd = {});

    Sheet& sheet() { return sheet_; }

private:
    double play(const Value& items, double after);  // tells when the last move ends

    Sheet sheet_;
};

}  // namespace game
