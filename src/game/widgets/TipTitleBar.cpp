/*
 * Puts a title on a board between two ornaments and, for a building, plays the change of its
 * level. Every board enters itself in a static list, through which upLv() finds the newest one on
 * the stage without being told the screen. That board sparkles at once and rolls its number 0.6
 * seconds later. The level is looked up only then, so the building's data must be up to date by
 * that time.
 */
#include "game/widgets/TipTitleBar.h"

#include <algorithm>
#include <cmath>

#include "game/assets/UIAssets.h"
#include "game/model/BuildBuff.h"
#include "game/view/MusicPlayer.h"
#include "game/widgets/Sparkles.h"
#include "kit/base/Scheduler.h"
#include "kit/display/TextField.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float TITLE_HEIGHT = 50;

int levelOf(int buildingType) {
    const CityBuilding* building = BuildBuff::find(buildingType);
    // A building that isn't found counts as level 1.
    return building ? building->lv() : 1;
}

// "酒馆 12 级", as high as a title: a number that rolls leaves at its top and enters from below.
class LevelledTitle : public kit::Sprite {
public:
    LevelledTitle(const kit::TexturePtr& word, int level) : numberX_(word ? word->width() : 0) {
        add<kit::Image>(word);
        level_ = write(level);
        const auto unit = add<kit::Image>(UIAssets::getTexture("levelText"));
        unit->x = numberX_ + level_->width();
        // The clip hides a number above or below the strip, which is what makes it seem to roll in
        // and out.
        clip = kit::Rect{0, 0, unit->x + unit->width(), TITLE_HEIGHT};
    }

    void rollFrom(int before) {
        // The resting place is read before anything moves. If it is 5, the new number runs from 55
        // to 5 and the old one from 5 to -45, where it stays, clipped, until the title is
        // replaced.
        const float place = level_->y;
        move(*level_, place + TITLE_HEIGHT, place);
        move(*write(before), place, place - TITLE_HEIGHT);
    }

private:
    std::shared_ptr<kit::TextField> write(int level) {
        const kit::TextFormat format{.font = "num9", .size = 36, .colour = kit::WHITE};
        const auto number = add<kit::TextField>(std::to_string(level), format);
        number->x = numberX_, number->y = std::floor((TITLE_HEIGHT - number->height()) / 2) - 2;
        return number;
    }

    void move(kit::TextField& number, float from, float to) {
        number.y = from;
        number.opacity = 0.5F;
        kit::animate(number.shared_from_this(), {.y = to, .opacity = 1}, {.seconds = 0.5, .ease = kit::Ease::QuadOut});
    }

    float numberX_;
    std::shared_ptr<kit::TextField> level_;
};

}  // namespace

TipTitleBar::TipTitleBar(float middle, int building) : building_(building) {
    all.push_back(this);
    x = middle, y = 10;
    touchable = false;
    board_ = add<kit::Image>(UIAssets::getTexture("nameBg"));
    board_->pivotX = board_->width() / 2;
    title_ = add<kit::Sprite>();
    // A pivot half a width left of the picture leaves a gap of that size between title and
    // ornament; the mirroring below turns the left one outwards.
    for (const auto& ornament : {&left_, &right_}) {
        *ornament = add<kit::Image>(UIAssets::getTexture("nameIcon"));
        (*ornament)->pivotX = -(*ornament)->width() / 2, (*ornament)->pivotY = (*ornament)->height() / 2;
    }
    left_->scaleX = -1;
    left_->y = right_->y = title_->y = std::floor(board_->height() / 2);
    sparks_ = add<kit::Sprite>();
}

TipTitleBar::~TipTitleBar() {
    // The list holds plain pointers, so a board must leave it before it dies, or front() would
    // read a dead one.
    std::erase(all, this);
}

void TipTitleBar::addChileTitleBar(const kit::TexturePtr& title, kit::Sprite& parent, float middle) {
    parent.add<TipTitleBar>(middle)->setTitle(std::make_shared<kit::Image>(title));
}

void TipTitleBar::addChileTitleBarAndAutoUpLv(const kit::TexturePtr& title, kit::Sprite& parent, int buildingType) {
    const auto board = parent.add<TipTitleBar>(SCREEN_MIDDLE, buildingType);
    board->word_ = title;
    board->setTitle(std::make_shared<LevelledTitle>(title, levelOf(buildingType)));
}

void TipTitleBar::setTitle(const std::shared_ptr<kit::DisplayObject>& title) {
    title_->removeAll();
    title_->add(title);
    const float half = std::floor(title->width() / 2);
    title->pivotX = half, title->pivotY = std::floor(title->height() / 2);
    // The ornaments follow the title's width, and sparkle() takes its starting point from the left
    // one.
    left_->x = -half, right_->x = half;
}

TipTitleBar* TipTitleBar::front() {
    // Searched from the newest backwards, passing over boards that are off the stage.
    const auto shown = std::find_if(all.rbegin(), all.rend(), [](const TipTitleBar* board) { return board->stage(); });
    return shown == all.rend() ? nullptr : *shown;
}

int TipTitleBar::save_up_buliding_id() {
    const TipTitleBar* board = front();
    return board ? board->building_ : 0;
}

void TipTitleBar::upLv() {
    TipTitleBar* board = front();
    if (!board || board->building_ == 0) return;
    MusicPlayer::playEffect("gold");
    board->sparkle();
    // The lambda holds a bare pointer, so the call is tied to the board's own scope.
    kit::Scheduler::current().delayedCall(board->celebration_, 0.6, [board] { board->roll(); });
}

void TipTitleBar::roll() {
    const int level = levelOf(building_);
    const auto title = std::make_shared<LevelledTitle>(word_, level);
    setTitle(title);
    // The old number is taken to be one lower, whatever the title showed before.
    title->rollFrom(level - 1);
}

void TipTitleBar::sparkle() {
    // Sparks left from an earlier celebration go first, so two rows never overlap.
    sparks_->removeAll();
    game::sparkle(*sparks_, {left_->x - 1.8F * left_->width(), -15});
}

}  // namespace game
