/*
 * Fills a scene's areas with falling leaves, butterflies or fire. The constructor sets up two
 * copies of every area, a fixed distance apart, and runs the emitters ahead so that the field
 * isn't empty at first. update() then takes each copy through leap(), which moves it on when the
 * view has passed it, and step(), which emits and moves things, but only while the copy is in
 * view. A thing is both in its emitter's list and in its sprite, and must leave both together.
 */
#include "game/battle_scene/ScreenEffectManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "game/assets/CCAssets.h"
#include "game/core/Global.h"
#include "game/rules/MathUtils.h"
#include "game/widgets/Fire.h"

namespace game {
namespace {

constexpr double PI = std::numbers::pi;
constexpr int APART = 2040, WARM_UP = 121, EACH_INTERVAL = 30, BUTTERFLY_ROOM = 125;
constexpr float BUTTERFLY_RATE = 6, LEAF_SCALE = 0.3F;

double upTo(double most) {
    return std::uniform_real_distribution<>(0, most)(MathUtils::dice());
}

}  // namespace

ScreenEffectManager::ScreenEffectManager(int scene, std::shared_ptr<NewParticleCache> particles)
    : atlas_(CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR))), particles_(std::move(particles)) {
    touchable = false;
    const auto areas = BattleGlobal::screenEffect().find(scene);
    // Without an atlas or areas there are no emitters, and update() goes through an empty list.
    if (!atlas_ || areas == BattleGlobal::screenEffect().end()) return;
    for (const int copy : {0, 1})
        for (const Area& area : areas->second) {
            const auto view = add<kit::Sprite>();
            view->x = static_cast<float>(area.px + copy * APART);
            view->y = static_cast<float>(area.py);
            if (area.type == FLAME) view->add(makeFire(AssetsConstant::SPARKS));  // of what burns in the picture
            _controler_array.push_back({area, view});
        }
    // The first things come at frame 30 at the earliest, so the 121 steps give several rounds of
    // them.
    for (int i = 0; i < WARM_UP; ++i)
        for (ParticleEffectControler& emitter : _controler_array) step(emitter);
}

void ScreenEffectManager::update(double left) {
    for (ParticleEffectControler& emitter : _controler_array) {
        // This comes before lastPosx_ is set below, since leap() compares the two.
        leap(emitter, left);
        const auto from = static_cast<int>(emitter.view->x), edge = static_cast<int>(left);
        const bool isAhead = from >= edge && from < edge + Global::SCENE_WIDTH;
        // Either it begins inside the view, or it begins before and reaches in: at 900 and 200
        // wide, it is seen when left is 1000.
        emitter.view->visible = isAhead || (from < edge && from + emitter.area.width > edge);
        if (emitter.view->visible) step(emitter);
    }
    lastPosx_ = left;
}

int ScreenEffectManager::effectleaf() const {
    int sum = 0;
    // Butterflies count as well as leaves, and so do things that are out of view.
    for (const ParticleEffectControler& emitter : _controler_array) sum += static_cast<int>(emitter.things.size());
    return sum;
}

void ScreenEffectManager::leap(ParticleEffectControler& emitter, double left) const {
    const int band = static_cast<int>(left / APART);
    // Only a frame whose left is an exact multiple of 2040, and differs from the last one, moves
    // anything.
    if (lastPosx_ < 0 || left == lastPosx_ || left != band * APART) return;
    // An area at 300 has copies at 300 and 2340. When left comes up to 2040, the first goes to
    // 4380; when left comes back down to 2040, it returns to 300.
    if (left > lastPosx_ && emitter.view->x < static_cast<float>(left))
        emitter.view->x += 2 * APART;
    else if (left < lastPosx_ && left != 0 && emitter.view->x >= static_cast<float>((band + 1) * APART))
        emitter.view->x -= 2 * APART;
}

void ScreenEffectManager::step(ParticleEffectControler& emitter) {
    if (emitter.area.type == FLAME) return;
    // Butterflies stay for good, so their number is bounded: 4 in an area 500 wide. Leaves need no
    // such bound, as their life runs out.
    const bool isFull = emitter.area.type == BUTTERFLY && emitter.butter >= emitter.area.width / BUTTERFLY_ROOM;
    if (!isFull) {
        // Every 30 frames a new interval of 8 to 12 is drawn. With 10, things come at frames 30,
        // 40 and 50.
        if (emitter.frameCount % EACH_INTERVAL == 0) emitter.interval = 8 + static_cast<int>(upTo(5));
        // The interval is 0 until the first draw, and must not be divided by.
        if (emitter.interval > 0 && emitter.frameCount % emitter.interval == 0) emit(emitter);
    }
    std::erase_if(emitter.things, [&](const std::shared_ptr<EntityEffectLeaf>& thing) {
        if (emitter.area.type == BUTTERFLY) flutter(emitter.area, *thing);
        // Butterflies are kept; a leaf goes as soon as fall() says false.
        if (emitter.area.type != LEAF || fall(*thing)) return false;
        emitter.view->remove(*thing->image);
        return true;
    });
    ++emitter.frameCount;
}

void ScreenEffectManager::emit(ParticleEffectControler& emitter) {
    const Area& area = emitter.area;
    const auto made = particles_->make<EntityEffectLeaf>(BattleGlobal::ENTITYNAME_SCREEN_EFFECT);
    EntityEffectLeaf& thing = *made;
    if (area.type == LEAF) {
        const std::string name = "leaf_" + std::to_string(std::min(static_cast<int>(upTo(3)), 2));
        // The whole struct is assigned, so lifeCount is 70 again whatever make() gave. The heading
        // lies between 135 and about 78 degrees, which is downwards, as y grows towards the
        // ground.
        thing = {.image = std::make_shared<kit::Image>(atlas_->texture(name)),
                 .speed = 5 + std::floor(upTo(5)),
                 .heading = PI * 3 / 4 - upTo(1),
                 .step = upTo(0.1),
                 .ground = 460 - upTo(80),
                 .frequency = 10 + static_cast<int>(upTo(10))};
        thing.image->scaleX = thing.image->scaleY = LEAF_SCALE;
    } else {
        thing = {.image = std::make_shared<kit::Clip>(atlas_->textures("butterfly_"), BUTTERFLY_RATE),
                 .speed = 5 + std::floor(upTo(2)),
                 .frequency = 25 + static_cast<int>(upTo(10))};
    }
    thing.image->centrePivot();
    thing.image->x = static_cast<float>(upTo(area.width));
    thing.image->y = static_cast<float>(upTo(area.type == LEAF ? 10 : area.heigh));
    if (area.type == BUTTERFLY) {
        ++emitter.butter;
        // This sets scaleX and rotation along with the first heading.
        turn(thing, upTo(2 * PI));
    }
    emitter.view->add(thing.image);
    emitter.things.push_back(made);
}

// It flutters down, lies for a while and fades.
bool ScreenEffectManager::fall(EntityEffectLeaf& leaf) {
    // A leaf moves 69 times at most. At speed 5 that is 345, so a slow one fades in the air, above
    // its ground at 380 to 460.
    if (--leaf.lifeCount <= 0) return false;
    kit::Image& image = *leaf.image;
    if (image.y < leaf.ground) {
        if (leaf.lifeCount % 5 == 0) image.rotation += static_cast<float>(upTo(0.8));
        if (leaf.lifeCount % leaf.frequency == 0) {
            // scaleY swings between about 0.3 and -0.3, as if the leaf turned over; in between it
            // keeps its direction.
            if (std::abs(image.scaleY) >= LEAF_SCALE) leaf.isShrinking = image.scaleY > 0;
            image.scaleY += static_cast<float>(leaf.isShrinking ? -leaf.step : leaf.step);
        }
        image.x += static_cast<float>(leaf.speed * std::cos(leaf.heading));
        image.y += static_cast<float>(leaf.speed * std::sin(leaf.heading));
    }
    // Ten frames of 0.1 bring it to nothing just before it is removed.
    if (leaf.lifeCount <= 10) image.opacity = std::max(image.opacity - 0.1F, 0.F);
    return true;
}

void ScreenEffectManager::flutter(const Area& area, EntityEffectLeaf& butterfly) {
    kit::Image& image = *butterfly.image;
    const int count = --butterfly.lifeCount;
    // lifeCount only keeps time here, and may go below zero. Every 25 to 34 frames a new heading
    // is drawn, to the right within 60 degrees of level, or as widely to the left.
    if (count % butterfly.frequency == 0)
        turn(butterfly, upTo(1) < 0.5 ? PI / 3 - upTo(2 * PI / 3) : PI * 4 / 3 - upTo(2 * PI / 3));
    // frequency is at least 25, so half of it isn't 0.
    if (count % (butterfly.frequency / 2) == 0) image.rotation -= static_cast<float>(upTo(0.05)) * image.scaleX;
    const auto width = static_cast<float>(area.width), height = static_cast<float>(area.heigh);
    // It is put back on the edge and turned round, so that the move below takes it inside.
    if (image.x <= 0 || image.x >= width || image.y <= 0 || image.y >= height) {
        image.x = std::clamp(image.x, 0.F, width);
        image.y = std::clamp(image.y, 0.F, height);
        turn(butterfly, butterfly.heading + PI);
    }
    image.x += static_cast<float>(butterfly.speed * std::cos(butterfly.heading));
    image.y += static_cast<float>(butterfly.speed * std::sin(butterfly.heading));
}

void ScreenEffectManager::turn(EntityEffectLeaf& butterfly, double heading) {
    butterfly.heading = heading;
    const float way = std::cos(heading) >= 0 ? 1.F : -1.F;
    // Mirrored when it flies left. The rotation is set afresh, which also clears the tilt that
    // flutter() has added up.
    butterfly.image->scaleX = way;
    butterfly.image->rotation = -0.2F * way;
}

}  // namespace game
