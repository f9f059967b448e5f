#pragma once

#include <array>
#include <memory>
#include <string>

#include "game/battle_scene/FigurePictures.h"
#include "game/core/BattleGlobal.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

// Who comes onto a battlefield.
struct Figure {
    std::string key;         // of FigurePictures
    int horse = 0;           // "genHorse_…" under a rider; 0: none
    bool isEnemy = false;    // soldiers of the enemy are of a warmer colour
    bool isSteered = false;  // by the player, so his name is yellow
    bool hasRing = false;    // at his feet, red or blue
    std::string name = {};   // over his head
};

// Somebody on a battlefield with his shadow, name and bar. Battleground makes him, and tells him of time.
class ViewManagerRole {
public:
    struct Layers {
        kit::Sprite &shadows, &figures, &bars, &names;
    };
    ViewManagerRole(const Figure& figure, std::shared_ptr<const FigurePictures> pictures,
                    std::shared_ptr<const FigurePictures> horse, const Layers& layers);
    ViewManagerRole(const ViewManagerRole&) = delete;
    ViewManagerRole& operator=(const ViewManagerRole&) = delete;
    ~ViewManagerRole();

    struct Pose {
        double x = 0, y = 0;  // of his feet
        bool facesRight = true;
        int action = BattleGlobal::VIEW_STATUS_NORMAL, step = 0;  // what he does, and for how many game frames
        double opacity = 1;
        double life = -1;  // the part of it that his bar shows; below 0: he has none
    };
    void show(const Pose& pose);
    void hide();  // out of the view

    void flash() { flash_ = 2; }                                // struck: once more over himself, as light
    void toShake() { shaking_ = 0, evading_ = -1; }             // trembles under a blow
    void toEvade() { evading_ = 0, shaking_ = -1; }             // hops back from one
    void coverName(bool covered) { isNameCovered_ = covered; }  // it would lie on a face, and fades

    // A skill that waits to be cast stands in his name's place, and glimmers in a colour that isn't white; empty: none.
    void setSkill(const std::string& name, kit::Colour glimmer = kit::WHITE);
    void castSkill();  // it glimmers for a second more

    const Pose& pose() const { return pose_; }
    bool isSeen() const { return body_->visible; }
    bool isDead() const { return pose_.action == BattleGlobal::VIEW_STATUS_DEAD; }
    bool hasName() const { return name_ && isSeen() && !isDead(); }
    float height() const { return height_; }  // as he is seen
    void pass(double frames);

private:
    std::array<kit::DisplayObject*, 6> all() const {  // some may be null
        return {shadow_.get(), ring_.get(), body_.get(), barFrame_.get(), barLeft_.get(), name_.get()};
    }
    struct Part {  // a rider or his horse
        std::shared_ptr<const FigurePictures> pictures;
        std::shared_ptr<kit::Image> image = {}, light = {};
        void show(const Pose& pose) const;
    };
    void showMood();
    void showRiderless(double frames);
    void showOverHead();
    void showName(double frames);
    void writeName();

    Figure figure_;
    std::vector<Part> parts_;
    float scale_ = 1, height_ = 0;
    Pose pose_;
    std::shared_ptr<kit::Sprite> body_;
    std::shared_ptr<kit::Image> shadow_, ring_;
    std::shared_ptr<kit::Image> barFrame_, barLeft_;
    kit::TexturePtr fullBar_, lowBar_;
    std::shared_ptr<kit::TextField> name_;
    Layers layers_;
    std::string skill_;
    kit::Colour glimmer_ = kit::WHITE;
    double glimmered_ = 0, castFor_ = 0;  // frames
    double flash_ = 0, shaking_ = -1, evading_ = -1, nameShown_ = 1;
    double ringAge_ = 0;
    double galloping_ = 0;  // frames that his horse has been running without him
    bool isNameCovered_ = false;
};

}  // namespace game
