/*
 * Plays picture sequences by age: the frame is worked out anew from the age at each `show`, so
 * nothing has to be counted between calls. The pet has one picture and changes its size, opacity
 * and place instead.
 */
#include "game/battle_scene/EntityEffect.h"

#include "game/battle_scene/ViewManagerRole.h"

namespace game {
namespace {

constexpr double PET_LIFE = 75;

}  // namespace

EntityEffect::EntityEffect(const std::vector<Sequence>& sequences, double life, std::weak_ptr<ViewManagerRole> follows,
                           double ahead)
    : PassingView(life), sequences_(sequences), follows_(std::move(follows)), ahead_(ahead) {
    // A sequence without pictures gets an image too, so that both lists share their index.
    for (const auto& [pictures, frames] : sequences_)
        images_.push_back(kit::centred(add<kit::Image>(pictures.empty() ? nullptr : pictures.front())));
}

void EntityEffect::show(double age) {
    // Only x follows. When the figure is gone, the effect stays at its last x.
    if (const auto followed = follows_.lock()) x = static_cast<float>(followed->pose().x + ahead_);
    for (std::size_t i = 0; i < sequences_.size(); ++i) {
        const auto& [pictures, frames] = sequences_[i];
        // Six pictures over 8 frames show picture 3 at age 4. Once the age reaches `frames`, the
        // index is past the end and the image is hidden, as it is from the start when there are no
        // pictures.
        const auto frame = static_cast<std::size_t>(static_cast<double>(pictures.size()) * age / frames);
        images_[i]->visible = frame < pictures.size();
        if (images_[i]->visible) images_[i]->setTexture(pictures[frame]);
    }
}

PetEffect::PetEffect(const kit::TexturePtr& picture, bool isMirrored)
    : PassingView(PET_LIFE), image_(kit::centred(add<kit::Image>(picture))) {
    scaleX = isMirrored ? -1 : 1;
}

void PetEffect::show(double age) {
    constexpr double COMES = 2, GROWN = 8, RAGES = 13, GOES = 56, GONE = 74;
    // Both are shares from 0 to 1. At age 5 it has half come: scale 1.175, opacity 0.5.
    const double come = std::clamp((age - COMES) / (GROWN - COMES), 0.0, 1.0);
    const double gone = std::clamp((age - GOES) / (GONE - GOES), 0.0, 1.0);
    image_->scaleX = image_->scaleY = static_cast<float>(1 + 0.35 * come + 0.2 * gone);
    image_->opacity = static_cast<float>(come * (1 - gone));
    image_->x = static_cast<float>(along({0, -9, 9, -7, 7, -5, 5, -3, 3, -2, 2, -1, 1, 0}, age - RAGES + 1));
}

}  // namespace game
