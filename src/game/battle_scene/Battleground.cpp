/*
 * Draws a battlefield as a stack of layers and keeps two kinds of pictures on it. Shots, things
 * and labels are told anew in each frame and drawn with pictures that are used again; effects,
 * numbers, speech and skill names are told once and then age by themselves until they are over.
 * `pass` closes a frame: it moves the figures and passing views on, hides what was not told again
 * and sets the light, so everything for a frame has to be told before it. Some layers move with
 * the map and others stay with the view, which decides whether `left_` is taken off an x.
 */
#include "game/battle_scene/Battleground.h"

#include <algorithm>
#include <cmath>

#include "game/assets/CCAssets.h"
#include "game/battle/Halvex.h"
#include "game/battle_scene/GameScene.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/figures/ArtBank.h"
#include "game/figures/BattleArt.h"

namespace game {
namespace {

using Ids = BattleGlobal;
constexpr kit::Colour DARK = 0x8E8490;
constexpr double DARKENS = 6, LIGHTENS = 9, STAYS_DARK = 66;  // frames

// How large a picture is, and how far its middle is above the place that it belongs to.
struct Size {
    int id;
    float scale, above = 0;
};
constexpr Size EFFECTS[] = {{Ids::SKILL_EFFECT, 0.7F},        {Ids::EFFECT, 0.6F},
                            {Ids::BOSS_EFFECT, 0.45F},        {Ids::ADD_BLOOD, 0.75F},
                            {Ids::SKILL_EFFECT_6, 0.6F},      {Ids::SKILL_EFFECT_7, 0.42F},
                            {Ids::SKILL_EFFECT_8, 0.5F, 62},  {Ids::SKILL_EFFECT_9, 0.5F},
                            {Ids::SKILL_EFFECT_10, 0.7F, 84}, {Ids::SECONDSKILL_EFFECT, 0.6F}};

// An effect that the table does not list is drawn at 0.6 of its size and is not lifted.
Size sizeOf(int effect) {
    const Size* found = std::ranges::find(EFFECTS, effect, &Size::id);
    return found == std::end(EFFECTS) ? Size{effect, 0.6F} : *found;
}

bool isPet(int id) {
    return id >= Ids::SKILL_ATTACK_51 && id <= Ids::SKILL_ATTACK_81;
}

// Sequences in one list run side by side from the same start, not one after another. The sword and
// its smoke keep their own 30 and 40 frames, whatever `frames` asks for.
std::vector<EntityEffect::Sequence> sequencesOf(int id, int picture, double frames) {
    const auto ofBlade = [](std::string_view prefix) {
        return BattleArt::getTextures(prefix, CCpath(AssetsConstant::SKILL, Ids::SKILL_ATTACK_10));
    };
    if (id == Ids::EFFECT) return {{BattleArt::getTextures("hurt" + std::to_string(picture) + "_"), frames}};
    if (id == Ids::SECONDSKILL_EFFECT) return {{BattleArt::getTextures("Secondskill_1_"), frames}};
    if (id == Ids::SKILL_EFFECT_10) return {{ofBlade("sword_"), 30}, {ofBlade("smoke_"), 40}};
    return {{ArtBank::weapon(id), frames}};
}

// Blends each channel by itself: part 0 gives `one`, part 1 gives `other`. From 0xFF to 0x8E at
// 0.5 it is 255 - 56.5 = 198.5, rounded to 199. The part has to stay within 0 and 1, or a channel
// could spill into its neighbour.
kit::Colour mixed(kit::Colour one, kit::Colour other, double part) {
    kit::Colour colour = 0;
    for (const int shift : {16, 8, 0}) {
        const double from = one >> shift & 0xFF, to = other >> shift & 0xFF;
        colour |= static_cast<kit::Colour>(std::lround(from + (to - from) * part)) << shift;
    }
    return colour;
}

}  // namespace

// Pictures that are told anew in each frame.
class Battleground::Pool {
public:
    // Grows only when a frame needs more pictures than any before it; otherwise the same images
    // are handed out again from the first. The layer is held by reference and has to outlive the
    // pool.
    explicit Pool(kit::Sprite& layer) : layer_(layer) {}

    // Above a place on the ground, by which the layer is sorted.
    kit::Image& nextAbove(double ground, const kit::TexturePtr& picture) {
        // Here holders and images grow together, so that one index serves both. A pool filled
        // through `nextAbove` must not be filled through `next` as well: an image without a holder
        // would put the two lists out of step.
        if (used_ == places_.size()) {
            places_.push_back(layer_.add<kit::Sprite>());
            images_.push_back(places_.back()->add<kit::Image>(nullptr));
        }
        places_[used_]->y = ground;
        return next(picture);
    }
    kit::Image& next(const kit::TexturePtr& picture) {
        if (used_ == images_.size()) images_.push_back(layer_.add<kit::Image>(nullptr));
        kit::Image& image = *images_[used_++];
        image.visible = true;
        image.setTexture(picture);
        // The new picture may differ in size from the last one, so size and pivot are taken from
        // it each time. Place, rotation, scale and opacity may be left over from an earlier use,
        // so the caller sets them all.
        image.fitTexture();
        image.centrePivot();
        return image;
    }
    void finish() {
        for (std::size_t i = used_; i < images_.size(); ++i) images_[i]->visible = false;
        used_ = 0;
    }

private:
    kit::Sprite& layer_;
    std::vector<std::shared_ptr<kit::Sprite>> places_;
    std::vector<std::shared_ptr<kit::Image>> images_;
    std::size_t used_ = 0;
};

std::vector<std::string> Battleground::filesOf(const Files& files) {
    std::vector<std::string> all = GameScene::filesOf(files.scene);
    all.push_back(CCpath(AssetsConstant::STATUSBAR));
    for (const std::string& figure : files.figures)
        for (std::string& file : FigurePictures::filesOf(figure)) all.push_back(std::move(file));
    for (const int skill : files.skills)
        for (const int pictures : picturesOf(skill)) all.push_back(CCpath(AssetsConstant::SKILL, pictures));
    // Several figures or skills may name the same file. Sorting brings equal names together, which
    // `unique` needs, as it drops only neighbours.
    std::ranges::sort(all);
    all.erase(std::unique(all.begin(), all.end()), all.end());
    return all;
}

Battleground::Battleground(int scene, bool isAlive)
    : status_(CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR))) {
    touchable = false;
    world_ = add<kit::Sprite>();
    // Layers are added in the order of the enum, so a later one lies over an earlier one. The
    // words hang beside the world and not in it, so that `place` neither shakes nor zooms them.
    for (int layer = GROUND; layer < LAYERS; ++layer)
        layers_[layer] = (layer == WORDS ? *this : *world_).add<kit::Sprite>();
    scene_ = layers_[GROUND]->add<GameScene>(scene, GameScene::BEHIND);
    front_ = layers_[FRONT]->add<GameScene>(scene, GameScene::BEFORE);
    if (isAlive) alive_ = layers_[LYING]->add<ScreenEffectManager>(scene, particles_);
    things_ = std::make_shared<Pool>(*layers_[LYING]->add<kit::Sprite>());
    shots_ = std::make_shared<Pool>(*layers_[SHOTS]->add<kit::Sprite>());
    // This pool works in the figures' own layer, so that its holders are sorted among the people;
    // the others get a sprite to themselves.
    amongFigures_ = std::make_shared<Pool>(*layers_[FIGURES]);
    taken_ = std::make_shared<Pool>(*layers_[NUMBERS]->add<kit::Sprite>());
    look(0);
}

std::shared_ptr<ViewManagerRole> Battleground::enter(const Figure& figure) {
    const auto picturesOf = [&](const std::string& key) {
        // Figures with the same key share one set of pictures, built when the first of them enters
        // and kept as long as the battlefield.
        auto& known = pictures_[key];
        if (!known) known = std::make_shared<FigurePictures>(key);
        return known;
    };
    const auto view = std::make_shared<ViewManagerRole>(
        figure, picturesOf(figure.key), figure.horse ? picturesOf("genHorse_" + std::to_string(figure.horse)) : nullptr,
        ViewManagerRole::Layers{*layers_[SHADOWS], *layers_[FIGURES], *layers_[BARS], *layers_[NAMES]});
    // Only a weak reference is kept here, so the caller has to hold on to the view that is
    // returned.
    figures_.push_back(view);
    return view;
}

// ---- what is told anew

void Battleground::shot(const Shot& shot) {
    // `isNew` is true only for the first shot of a weapon, so a missing picture is logged once,
    // while the bank is asked again at each shot until it has one.
    const auto [weapon, isNew] = weapons_.try_emplace(shot.id);
    std::vector<kit::TexturePtr>& sequence = weapon->second;
    if (sequence.empty()) sequence = ArtBank::weapon(shot.id);
    if (sequence.empty() && isNew) CClog(LogTag::WARNING, "Battleground", "there is no picture of weapon {0}", shot.id);
    if (sequence.empty()) return;
    // The first picture is for the flight, the others are spread over the landing. With five
    // pictures `last` is 4: landed 0.5 gives 1 + 2 = 3, and landed 1 gives 5, which is held at 4.
    const auto last = sequence.size() - 1;
    const auto frame =
        shot.landed > 0 ? std::min(last, 1 + static_cast<std::size_t>(shot.landed * static_cast<double>(last))) : 0;
    kit::Image& image =
        shot.ground > 0 ? amongFigures_->nextAbove(shot.ground, sequence[frame]) : shots_->next(sequence[frame]);
    const float size = (rainsDown(shot.id) ? 0.62F : 0.55F) * shot.scale;
    // A shot among the figures sits in a holder that already stands at `ground`, so only the
    // difference is left: y 420 over ground 485 gives -65. For other shots `ground` is 0 and takes
    // nothing off.
    image.x = shot.x, image.y = shot.y - shot.ground;
    image.rotation = shot.angle;
    image.scaleX = size;
    image.scaleY = std::cos(shot.angle) < 0 ? -size : size;  // never on its back
    // A weapon with a single picture has none to show for its landing, so it fades instead: landed
    // 0.25 leaves 0.75 of its opacity.
    image.opacity = shot.opacity * (last == 0 ? 1 - shot.landed : 1);
}

void Battleground::thing(const Thing& thing) {
    kit::Image& image =
        (thing.isOverPeople ? taken_ : things_)->next(status_ ? status_->texture(thing.picture) : nullptr);
    image.x = thing.x, image.y = thing.y;
    image.rotation = thing.turn;
    image.scaleX = image.scaleY = thing.scale;
    image.opacity = thing.opacity;
}

void Battleground::label(const std::string& text, double toX, double toY, kit::Colour colour) {
    constexpr float BOX = 200;
    if (labelled_ == labels_.size()) {
        const auto made =
            layers_[NAMES]->add<kit::TextField>("", kit::TextFormat{.font = std::string(Global::FONT_NAME),
                                                                    .size = 22,
                                                                    .colour = kit::WHITE,
                                                                    .bold = true,
                                                                    .align = kit::Align::Centre});
        made->setOutline(kit::BLACK, 2);
        made->setBox(BOX, {});
        // With the pivot in the middle of the box, the x of a label is the middle of its words.
        made->pivotX = BOX / 2;
        labels_.push_back(made);
    }
    kit::TextField& field = *labels_[labelled_++];
    field.visible = true;
    // A field taken over from the last frame often holds these words already, and then they are
    // not set again.
    if (field.text() != text) field.setText(text);
    field.tint = colour;
    field.x = toX, field.y = toY;
}

// ---- what passes by itself

template <class View>
std::shared_ptr<View> Battleground::passing(Layer layer, std::shared_ptr<View> view) {
    layers_[layer]->add(view);
    // Gives the view its pose at age 0, so that it is not drawn unposed before the next `pass`.
    // The caller may still move it afterwards, as `effect` does.
    view->pass(0);
    passing_.push_back(view);
    return view;
}

void Battleground::effect(const Effect& effect) {
    if (isPet(effect.id)) {
        const auto picture = BattleArt::getTextures("pet", CCpath(AssetsConstant::SKILL, effect.id));
        if (picture.empty()) return;
        const auto pet = passing(BEHIND, std::make_shared<PetEffect>(picture.front(), effect.isMirrored));
        // This layer is not shifted by `look`, so the place on the map is turned into one in the
        // view: x 480 with the left edge at 120 gives 360.
        pet->x = effect.x - left_, pet->y = effect.y;
        return;
    }
    const Size size = sizeOf(effect.id);
    // Counts only for an effect that follows somebody, and puts it 50 * 0.42 = 21 in front of his
    // x.
    const double ahead = effect.id == Ids::SKILL_EFFECT_7 ? 50 * size.scale : 0;
    // More than a cache: the view keeps a reference to this entry, and a map leaves its entries in
    // place when others are added. The frames belong to the key because the sequences carry them
    // as their length.
    auto& sequences = effects_[{effect.id, effect.picture, effect.frames}];
    if (sequences.empty()) sequences = sequencesOf(effect.id, effect.picture, effect.frames);
    const auto view = passing(
        effect.follows ? SHOTS : BLOWS,
        particles_->make<EntityEffect>(Ids::ENTITYNAME_EFFECT, sequences, effect.frames, effect.follows, ahead));
    // One that follows has taken its x from the figure already, and its layer moves with the map.
    if (!effect.follows) view->x = effect.x - left_;
    view->y = effect.y - size.above;
    view->scaleX = effect.isMirrored ? -size.scale : size.scale;
    view->scaleY = size.scale;
}

void Battleground::number(Look look, int amount, double x, double y, bool driftsRight) {
    const std::string_view kind = look == CRITICAL ? Ids::ENTITYNAME_CRIT_BLOOD
                                  : look == MISS   ? Ids::ENTITYNAME_IMGTEXT
                                                   : Ids::ENTITYNAME_BLOOD;
    const bool isHealed = look == HEAL;
    // Healing rises in a layer that stays with the view, so the left edge is taken off its x; the
    // other numbers move with the map and keep theirs.
    passing(isHealed ? HEALED : NUMBERS,
            particles_->make<EntityEffectNumText>(kind, look, amount, isHealed ? x - left_ : x, y, driftsRight));
}

void Battleground::talk(const std::shared_ptr<ViewManagerRole>& speaker, const std::string& text, int frames) {
    // Older words of this speaker are silenced before the new ones are added; the other way round,
    // the new bubble would be silenced too.
    for (const auto& view : passing_)
        if (const auto older = std::dynamic_pointer_cast<EntityTalk>(view)) older->hush(speaker);
    passing(NUMBERS, particles_->make<EntityTalk>(Ids::ENTITYNAME_TALK, speaker, text, frames));
}

void Battleground::callOut(const std::shared_ptr<ViewManagerRole>& caster, const std::string& skill) {
    // Only the latest skill's name is to be seen. The reference is weak, as the older name may
    // have passed and gone by now.
    if (const auto older = calledOut_.lock()) older->visible = false;
    passing(SHOTS, particles_->make<CastRings>(Ids::ENTITYNAME_FIRST_EFFECT, caster));
    calledOut_ = passing(WORDS, std::make_shared<SkillName>(skill));
    darken(static_cast<int>(STAYS_DARK));
}

// ---- each frame

void Battleground::look(double left) {
    left_ = left;
    scene_->position(left);
    front_->position(left);
    // Layers missing from this list keep their place in the view, so whoever adds to BEHIND, BLOWS
    // or HEALED takes `left_` off the x himself. The two scenes are told the edge through
    // `position` instead.
    for (const Layer layer : {SHADOWS, LYING, FIGURES, SHOTS, BARS, NAMES, NUMBERS}) layers_[layer]->x = -left;
}

void Battleground::place(double toX, double toY, double size) {
    world_->x = toX;
    world_->y = toY;
    world_->scaleX = world_->scaleY = size;
}

void Battleground::pass(double frames) {
    // Views that nobody holds any more go first; the loop below and `coverNames` use what `lock`
    // gives them without asking whether it is null.
    std::erase_if(figures_, [](const auto& figure) { return figure.expired(); });
    for (const auto& figure : figures_) figure.lock()->pass(frames);
    // Sorted once the shots are told and the figures have moved on, so that both are ordered by
    // where they are in this frame.
    layers_[FIGURES]->sort();
    coverNames();
    std::erase_if(passing_, [&](const std::shared_ptr<PassingView>& view) {
        if (view->pass(frames)) return false;
        // The layer holds the view as well, so dropping it from the list alone would leave it on
        // the screen.
        view->removeFromParent();
        return true;
    });
    // Hides what was not told again in this frame and starts the count anew for the next.
    for (Pool* pool : {things_.get(), shots_.get(), amongFigures_.get(), taken_.get()}) pool->finish();
    for (std::size_t i = labelled_; i < labels_.size(); ++i) labels_[i]->visible = false;
    labelled_ = 0;

    darkFor_ = std::max(darkFor_ - frames, 0.0);
    // It grows dark within 6 frames and light again within 9. After `callOut` with its 66 frames,
    // single steps reach full dark at the sixth, hold it until the count runs out at the 66th, and
    // then let it go.
    dark_ = std::clamp(dark_ + (darkFor_ > 0 ? frames / DARKENS : -frames / LIGHTENS), 0.0, 1.0);
    // The darkening is mixed first, then drawn towards black by `light_`: 1 leaves it as it is, 0
    // makes it black. Only the scenery is tinted, so the people stand out.
    layers_[GROUND]->tint = layers_[FRONT]->tint = mixed(kit::BLACK, mixed(kit::WHITE, DARK, dark_), light_);

    // Leaves and butterflies move in whole frames, so fractions are saved up: a pass of 2.5 gives
    // two updates and leaves 0.5 for the next.
    liveOn_ += frames;
    for (; liveOn_ >= 1; --liveOn_)
        if (alive_) alive_->update(left_);
}

// A name that lies on the face of somebody behind fades until they part.
void Battleground::coverNames() {
    constexpr double HALF_NAME = 30, HALF_FACE = 16, FACE = 40, LINE = 13, ABOVE = 26;
    std::vector<ViewManagerRole*> named;
    for (const auto& figure : figures_)
        if (const auto view = figure.lock(); view->hasName()) named.push_back(view.get());
    for (ViewManagerRole* one : named) {
        // The middle of the name's line. With feet at 500 and a height of 100 it is 374, and the
        // line runs from 361 to 387. Somebody behind with feet at 470 and the same height has his
        // face from 370 to 410, so the name is covered if they stand less than 46 apart.
        const double y = one->pose().y - one->height() - ABOVE;
        one->coverName(std::ranges::any_of(named, [&](const ViewManagerRole* other) {
            const double head = other->pose().y - other->height();
            return other != one && other->pose().y < one->pose().y && y + LINE > head && y - LINE < head + FACE &&
                   std::abs(other->pose().x - one->pose().x) < HALF_NAME + HALF_FACE;
        }));
    }
}

}  // namespace game
