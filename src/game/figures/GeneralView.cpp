#include "game/figures/GeneralView.h"

#include <cmath>
#include <random>

#include "game/assets/CCAssets.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/figures/ArtBank.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

constexpr float WAITS = 6, STANDS_IN_ROOM = 5;  // pictures a second
constexpr int PASSES = 2;

std::string prefixOf(int action) {
    return std::to_string(action) + "_0_";
}

void standOnFeet(kit::Image& picture, int feet = 0) {
    picture.pivotX = std::floor(picture.width() / 2);
    picture.pivotY = picture.height() - feet;
}

void centre(kit::Image& picture) {
    picture.pivotX = std::floor(picture.width() / 2);
    picture.pivotY = std::floor(picture.height() / 2);
}

// How far his feet are above the lower edge of the pictures of an action.
int feetIn(const std::string& file, const std::string& action) {
    const auto loaded = CCAssets::instance().getAssets(file);
    const ArtBank::Pivots pivots = loaded ? ArtBank::pivotUncompress(loaded->bytes) : ArtBank::Pivots();
    const auto pivot = pivots.find(action);
    return pivot == pivots.end() ? 0 : pivot->second.y;
}

}  // namespace

// ---- on screens

GeneralView::GeneralView(int imgId, int state, std::string nameStr) : state_(state), nameStr_(std::move(nameStr)) {
    setAtlases({running(imgId)});
}

void GeneralView::construct() {
    const auto clip = add<kit::Clip>(pictures(prefixOf(state_)), WAITS);
    standOnFeet(*clip);
    UIFactory::label(this, {.text = nameStr_,
                            .x = -50,
                            .y = 60 - clip->height(),
                            .width = 100,
                            .textFormat = textFormat(Global::FONT_SIZE_COMMANDINFO, 0xC1AB77, kit::Align::Centre)});
}

// ---- in the tavern

WineBarGeneralView::WineBarGeneralView(int imgId, bool playControl) : GeneralView(imgId), playControl_(playControl) {
    if (playControl_) setAtlases({running(imgId), CCpath(AssetsConstant::GENERALS, imgId)});
}

void WineBarGeneralView::construct() {
    if (!playControl_) return GeneralView::construct();
    StandImage_ = add<kit::Image>(picture("2_0_1"));
    centre(*StandImage_);
    auto deed = pictures("5_0_");
    if (deed.empty()) deed = pictures("9_0_");
    playMC_ = std::make_shared<kit::Clip>(std::move(deed), WAITS);
    centre(*playMC_);
    playMC_->on(kit::Event::COMPLETE, [this](const kit::Event&) { passed(); });
}

void WineBarGeneralView::ShowMC() {
    if (!playMC_ || !stage()) return;
    passes_ = 0;
    removeAll();
    add(playMC_);
    playMC_->setFrame(0);
    playMC_->play();
}

void WineBarGeneralView::passed() {
    if (++passes_ < PASSES) return;
    playMC_->stop();
    removeAll();
    add(StandImage_);
    if (parent()) parent()->dispatch(SHOW_MOCIECLIP_COMPLETE);
}

// ---- in the formation

TrainGeneralView::TrainGeneralView(int imgId, int state, int horseType) : state_(state), horseType_(horseType) {
    const std::string standing = CCpath(AssetsConstant::GENERALS_RUN, imgId);
    if (state == STANDS)
        setAtlases({standing});
    else if (state == RIDES)
        setAtlases({CCpath(AssetsConstant::GENERALS_KNIGHT, imgId), CCpath(AssetsConstant::Horse),
                    ArtBank::fileOf(AssetsConstant::GENERALS_KNIGHT, imgId)});
    else
        setAtlases(
            {standing, CCpath(AssetsConstant::GENERALS, imgId), ArtBank::fileOf(AssetsConstant::GENERALS, imgId)});
}

void TrainGeneralView::construct() {
    movieClip1_ = std::make_shared<kit::Clip>(pictures("2_0_"), STANDS_IN_ROOM);
    standOnFeet(*movieClip1_);
    if (state_ == RIDES) mount();
    add(movieClip1_);
    if (state_ != RIDES && state_ != STANDS) kit::Scheduler::current().after(scope(), 100, [this] { train(); });
}

void TrainGeneralView::mount() {
    standOnFeet(*add<kit::Image>(picture(std::to_string(horseType_))));
    standOnFeet(*movieClip1_, feetIn(atlasFiles().back(), "3_0_"));
}

void TrainGeneralView::train() {
    movieClip2_ = add<kit::Clip>(pictures(prefixOf(state_)), STANDS_IN_ROOM);
    standOnFeet(*movieClip2_, feetIn(atlasFiles().back(), prefixOf(state_)));
    movieStart();
    const auto takeTurns = [this] {
        const bool rests = movieClip2_->frame() + 1 >= movieClip2_->frames();
        movieClip1_->visible = rests;
        movieClip2_->visible = !rests;
    };
    takeTurns();
    kit::Scheduler::current().everyFrame(scope(), takeTurns);
}

void TrainGeneralView::movieStart() {
    if (movieClip2_ && movieClip2_->frames() > 0)
        movieClip2_->setDuration(movieClip2_->frames() - 1, std::uniform_int_distribution(2, 5)(MathUtils::dice()));
}

}  // namespace game
