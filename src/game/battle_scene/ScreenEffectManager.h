#pragma once

#include <memory>
#include <vector>

#include "game/assets/AssetsData.h"
#include "game/battle/NewParticleCache.h"
#include "game/core/BattleGlobal.h"
#include "kit/display/Clip.h"
#include "kit/display/Sprite.h"

namespace game {

// What lives on a battlefield besides those who fight: leaves fall, and butterflies flutter. It lies over the
// shadows, and its x is the map's.
class ScreenEffectManager : public kit::Sprite {
public:
    ScreenEffectManager(int scene, std::shared_ptr<NewParticleCache> particles);

    void update(double left);  // a game frame, with the left edge of the view
    int effectleaf() const;    // how many things move

private:
    using Area = BattleGlobal::Emitter;
    enum Kind { LEAF = 1, FLAME, BUTTERFLY };

    struct EntityEffectLeaf {
        std::shared_ptr<kit::Image> image;
        int lifeCount = 70;
        double speed = 0, heading = 0, step = 0, ground = 0;
        int frequency = 1;
        bool isShrinking = false;
    };
    // One area; two stand for it, a picture's length apart, and leap over each other as the view goes on.
    struct ParticleEffectControler {
        Area area;
        std::shared_ptr<kit::Sprite> view;
        std::vector<std::shared_ptr<EntityEffectLeaf>> things = {};
        int frameCount = 1, interval = 0, butter = 0;
    };
    void leap(ParticleEffectControler& emitter, double left) const;
    void step(ParticleEffectControler& emitter);
    void emit(ParticleEffectControler& emitter);
    static bool fall(EntityEffectLeaf& leaf);
    static void flutter(const Area& area, EntityEffectLeaf& butterfly);
    static void turn(EntityEffectLeaf& butterfly, double heading);

    std::vector<ParticleEffectControler> _controler_array;
    AtlasPtr atlas_;
    const std::shared_ptr<NewParticleCache> particles_;
    double lastPosx_ = -1;
};

}  // namespace game
