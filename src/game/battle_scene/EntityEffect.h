#pragma once

#include <memory>
#include <vector>

#include "game/battle_scene/PassingView.h"
#include "kit/display/Image.h"

namespace game {

class ViewManagerRole;

// Sparks, fire, ice and light: pictures that pass once while it lives.
class EntityEffect : public PassingView {
public:
    struct Sequence {
        std::vector<kit::TexturePtr> pictures;
        double frames;  // game frames until it is over
    };
    // The ground keeps the sequences for as long as it is to be seen.
    EntityEffect(const std::vector<Sequence>& sequences, double life, std::weak_ptr<ViewManagerRole> follows = {},
                 double ahead = 0);

protected:
    void show(double age) override;

private:
    const std::vector<Sequence>& sequences_;
    std::vector<std::shared_ptr<kit::Image>> images_;
    std::weak_ptr<ViewManagerRole> follows_;
    double ahead_;
};

// A pet behind the people: it grows out of nothing, trembles with rage and is gone.
class PetEffect : public PassingView {
public:
    PetEffect(const kit::TexturePtr& picture, bool isMirrored);

protected:
    void show(double age) override;

private:
    std::shared_ptr<kit::Image> image_;
};

}  // namespace game
