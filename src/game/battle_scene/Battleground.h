#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/battle/NewParticleCache.h"
#include "game/battle_scene/PassingViews.h"
#include "game/battle_scene/ScreenEffectManager.h"
#include "game/battle_scene/ViewManagerRole.h"

namespace game {

class GameScene;

// A battlefield with everybody on it, as both kinds of battle show it. Whoever runs the battle tells in each frame
// where they stand and what they do; here nothing is decided.
//
//     CCAssets::instance().loadAssets(Battleground::filesOf({.scene = 4, .figures = {"gen_23", "sol_3"}}), …);
//
//     const auto ground = add<Battleground>(4);
//     const auto hero = ground->enter({.key = "gen_23", .name = "赵云"});
//     hero->show({.x = 400, .y = 485, .action = BattleGlobal::VIEW_STATUS_WALK, .step = 12});
//     ground->effect({.id = BattleGlobal::EFFECT, .x = 480, .y = 420, .frames = 8});
//     ground->look(120);  // the left edge of the view
//     ground->pass(1);    // a thirtieth of a second is over
//
// x runs to the right over the whole map, y down; figures stand with their feet at their place.
class Battleground : public kit::Sprite {
public:
    struct Files {
        int scene = 4;
        std::vector<std::string> figures;  // by their keys
        std::vector<int> skills;           // that may be cast
    };
    static std::vector<std::string> filesOf(const Files& files);

    explicit Battleground(int scene, bool isAlive = true);  // alive: with leaves and butterflies

    // Somebody comes. He is gone as soon as nobody keeps his view any more.
    std::shared_ptr<ViewManagerRole> enter(const Figure& figure);

    // What flies, and what lies on the ground, is told anew in each frame, before `pass`.
    struct Shot {
        int id = 0;                      // the weapon's
        double x = 0, y = 0, angle = 0;  // 0 flies to the right, a quarter turn down
        double ground = 0;               // it flies over that y, behind who stands nearer; 0: before everybody
        double scale = 1, opacity = 1;
        double landed = 0;  // how much of its end is over, from 0 to 1
    };
    void shot(const Shot& shot);
    struct Thing {
        std::string_view picture = {};  // of the atlas with the status bars
        double x = 0, y = 0, turn = 0, scale = 1, opacity = 1;
        bool isOverPeople = false;  // else it lies under their feet
    };
    void thing(const Thing& thing);
    void label(const std::string& text, double x, double y, kit::Colour colour);  // words below it

    // What passes by itself.
    struct Effect {
        int id = 0;  // BattleGlobal::EFFECT and the like; from 851 on a pet
        double x = 0, y = 0;
        int frames = 8;
        bool isMirrored = false;
        int picture = 1;                                // which of the sparks
        std::shared_ptr<ViewManagerRole> follows = {};  // else it keeps its place in the view
    };
    void effect(const Effect& effect);
    using Look = BattleEvent::Look;
    using enum BattleEvent::Look;
    void number(Look look, int amount, double x, double y, bool driftsRight = false);
    void talk(const std::shared_ptr<ViewManagerRole>& speaker, const std::string& text, int frames);
    void callOut(const std::shared_ptr<ViewManagerRole>& caster, const std::string& skill);  // and the scene darkens
    void darken(int frames) { darkFor_ = std::max<double>(darkFor_, frames); }
    void shade(double light) { light_ = light; }  // of everything but the people, until it is told anew; 1: as it is

    void look(double left);                        // the left edge of the view, on the map
    void place(double x, double y, double scale);  // of the whole picture: it shakes, and zooms
    void pass(double frames);
    double left() const { return left_; }

    std::size_t effects() const { return passing_.size(); }
    int living() const { return alive_ ? alive_->effectleaf() : 0; }

private:
    enum Layer {
        GROUND,
        SHADOWS,
        LYING,
        BEHIND,
        FIGURES,
        SHOTS,
        BLOWS,
        FRONT,
        BARS,
        NAMES,
        NUMBERS,
        HEALED,  // keeps its place in the view
        WORDS,
        LAYERS
    };
    class Pool;

    template <class View>
    std::shared_ptr<View> passing(Layer layer, std::shared_ptr<View> view);
    void coverNames();

    std::shared_ptr<kit::Sprite> world_;  // all but the words
    std::array<std::shared_ptr<kit::Sprite>, LAYERS> layers_;
    std::shared_ptr<GameScene> scene_, front_;
    std::shared_ptr<ScreenEffectManager> alive_;
    std::vector<std::weak_ptr<ViewManagerRole>> figures_;
    std::map<std::string, std::shared_ptr<const FigurePictures>, std::less<>> pictures_;
    std::vector<std::shared_ptr<PassingView>> passing_;
    const std::shared_ptr<NewParticleCache> particles_ = std::make_shared<NewParticleCache>();
    std::shared_ptr<Pool> shots_, amongFigures_, things_, taken_;
    std::vector<std::shared_ptr<kit::TextField>> labels_;
    std::size_t labelled_ = 0;
    std::map<int, std::vector<kit::TexturePtr>> weapons_;
    std::map<std::array<int, 3>, std::vector<EntityEffect::Sequence>> effects_;  // by id, picture and frames
    std::weak_ptr<PassingView> calledOut_;
    AtlasPtr status_;
    double left_ = 0, dark_ = 0, darkFor_ = 0, liveOn_ = 0, light_ = 1;
};

}  // namespace game
