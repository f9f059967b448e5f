/*
 * Gives a building's dialog its talk, its room and its upgrade button, and plays a burst when the
 * building has grown. A dialog that never calls addUpgrade() has no button, and update() then does
 * nothing. A press merely sends a request; the new level is noticed in update(), which compares it
 * with level_. The price is told anew there, after a refused press and whenever the resources
 * change. One talk at a time is held in talk_, and a new one replaces it.
 */
#include "game/building/BaseBuildingDialog.h"

#include <algorithm>

#include "game/assets/CCAssets.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/building/BuildingUpgrade.h"
#include "game/building/Rail.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/widgets/ButtonGlow.h"
#include "game/widgets/Price.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {

BaseBuildingDialog::BaseBuildingDialog(std::string_view id, const std::vector<std::string_view>& atlases)
    : Dialog(id, atlases), building_(BuildBuff::ofDialog(id)) {
    const Greeting greeting = greetingOf(id);
    // Without a greeting nobody speaks, so no pictures of a speaker are needed.
    if (greeting.html.empty()) return;
    addAtlas(CCpath(std::string(AssetsConstant::NPC) + twice(greeting.npc)));
}

void BaseBuildingDialog::destroy() {
    // The frames are let go before the base class cleans up, as their atlas is disposed of when
    // the scope ends.
    burstFrames_.clear();
    Dialog::destroy();
}

void BaseBuildingDialog::update(const Value&) {
    if (!upLvBut_container) return;
    UpBulidGoldLabel();
    // The new level is stored at once, so being told the same level again doesn't count as another
    // rise.
    const int before = std::exchange(level_, building().lv());
    if (level_ <= before) return;
    if (TipTitleBar::save_up_buliding_id() == building().type) TipTitleBar::upLv();
    if (!building().isShrine()) hasGrown();
}

// ---- the talk

void BaseBuildingDialog::setTypeAndShow(kit::Sprite& holder, Widgets hides, Buttons buttons,
                                        const kit::TexturePtr& statue) {
    showTalk(holder,
             {.greeting = greetingOf(id), .statue = statue, .hides = std::move(hides), .buttons = std::move(buttons)});
}

void BaseBuildingDialog::setNomeyTypeAndShow(kit::Sprite& holder, Widgets hides) {
    const auto fight = [this] {
        onClose();
        sendNotification(notify::SCENES_COMMAND, MenuType::MAP);
    };
    showTalk(holder, {.greeting = noMoneyTalkOf(id),
                      .hides = std::move(hides),
                      .buttons = {{.butType = Language::msg("go_to_Fight"), .butCallBack = fight}}});
    talk_->tweenForm();
}

void BaseBuildingDialog::showTalk(kit::Sprite& holder, BaseCityPublicDialong::Options options) {
    removeDialong();
    talk_ = std::make_shared<BaseCityPublicDialong>();
    const auto& all = holder.children();
    const auto isTitle = [](const auto& child) { return std::dynamic_pointer_cast<TipTitleBar>(child) != nullptr; };
    // The talk goes right beneath the title bar, which stays in front. If there is none, the index
    // equals the number of children and the talk lies on top.
    holder.insert(talk_, std::find_if(all.begin(), all.end(), isTitle) - all.begin());  // a spear may stand behind it
    options.onBack = [this] { onClose(); };
    talk_->setLabe(options);
}

// Once the talk has gone out, next waits for FADE as well. Without a talk nothing plays and next
// isn't called.
void BaseBuildingDialog::tweenEff(std::function<void()> next) {
    if (!talk_) return;
    talk_->onTweenOut(scope().guard([this, next = std::move(next)] {
        if (next) kit::Scheduler::current().delayedCall(scope(), BaseCityPublicDialong::FADE, next);
    }));
}

void BaseBuildingDialog::retell() {
    if (talk_) talk_->say(greetingOf(id).html);
}

void BaseBuildingDialog::removeDialong() {
    // The talk leaves the display but stays in talk_ until showTalk() puts another there.
    if (talk_) talk_->removeFromParent();
}

std::shared_ptr<kit::Sprite> BaseBuildingDialog::addRoom(const kit::TexturePtr& ground) {
    const auto frame = addFrame(ground);
    Rail::add(*frame);
    return frame;
}

// ---- the next level

void BaseBuildingDialog::addUpgrade() {
    constexpr float LEFT = 16, WIDTH = 220;
    upLvBut_container = addFrame(nullptr, "upLvBut_container");
    upBuildingLv_But = UIFactory::button(upLvBut_container.get(), {.label = Language::msg("cityGeneral_btn_2"),
                                                                   .x = LEFT,
                                                                   .y = Rail::BUTTONS,
                                                                   .width = WIDTH,
                                                                   .height = Rail::BUTTON_HEIGHT,
                                                                   .theme = BUTTON_NAME_BIGORANGE,
                                                                   .onTriggered = [this] { onUpBuilding(); }});
    upBuildingLv_But->name = "upBuildingLv_But";
    price_ = upLvBut_container->add<Price>(UIAssets::getTexture("gold"), LEFT + WIDTH / 2, Rail::PRICES);
    // Set before any update() can compare with it, or the present level would be taken for a rise.
    level_ = building().lv();
    hear(notify::RESOURCE_UPDATA, [this](const Notification&) { UpBulidGoldLabel(); });
    UpBulidGoldLabel();
}

void BaseBuildingDialog::UpBulidGoldLabel() {
    const int cost = BuildingUpgrade::cost(building());
    // The gold must exceed the cost: at a price of 500, 500 is too little and 501 is enough.
    const bool isOpen = BuildingUpgrade::isOpenToday(building()), isPayable = UserInfoModel::gold > cost;
    // A cost of 0 means that there is no further level, so button and price both disappear.
    upBuildingLv_But->visible = price_->visible = cost > 0;
    price_->tell(std::to_string(cost), !isOpen ? WAITING_COLOR : isPayable ? BUTTON_NOR_COLOR : LACKING_COLOR);
    upBuildingLv_But->setMeaning(std::to_string(cost));  // the next level costs more
    // Lack of gold doesn't disable the button, because a press then tells the player what is
    // missing.
    upBuildingLv_But->setEnabled(isOpen);
    if (isOpen && isPayable)
        setEffForButton(*upBuildingLv_But);
    else
        removeEffForButton(*upBuildingLv_But);
}

void BaseBuildingDialog::onUpBuilding() {
    // 0 means that nothing stands in the way; other values are codes for the alert.
    const int why = BuildingUpgrade::whyNot(building());
    if (why == 0) {
        BuildingUpgrade::request(building().type);
        return;
    }
    NetResultErrAlert::showErrAlert(why, Language::msg("building_up_full"));
    UpBulidGoldLabel();
    if (why == ErrorMsgConstant::ENO_GOLD) tellTooDear();
}

void BaseBuildingDialog::tellTooDear() const {
    // For a cost of 500 it tells 501, in keeping with the comparison in UpBulidGoldLabel().
    sendNotification(TOO_DEAR, BuildingUpgrade::cost(building()) + 1);  // the last coin buys nothing
}

// The level is also told again after a lost connection.
void BaseBuildingDialog::hasGrown() {
    if (BuildingUpgrade::cost(building()) == 0) say("building_up_fail_for_top_level");
    playUpBuilding(*upLvBut_container);
}

void BaseBuildingDialog::playUpBuilding(kit::Sprite& holder) {
    const std::string file = CCpath(AssetsConstant::BUILDINGEFF);
    // The holder is kept by reference while the file loads, so it must still exist when the burst
    // starts.
    CCAssets::instance().loadAssets(scope(), {file}, [this, file, &holder] {
        // The frames are kept for later bursts, and the disposal of the atlas is registered
        // together with them, once.
        if (burstFrames_.empty()) {
            const AtlasPtr atlas = CCAssets::instance().getAtlas(file);
            if (!atlas) return;
            scope().onEnd([file] { CCAssets::instance().disposeAsset(file); });
            burstFrames_ = atlas->textures("Eff_");
        }
        burst(holder);
    });
}

void BaseBuildingDialog::burst(kit::Sprite& holder) {
    constexpr float SMALL = 0.3F, LARGE = 1.3F;
    constexpr double ZOOM = 0.3, RUN = 1;  // seconds
    const auto clip = kit::centred(holder.add<kit::Clip>(burstFrames_));
    // The clip's own playing is stopped, because the tween below chooses the frames.
    clip->pause();
    // It lies over the middle of the dialog for almost two seconds and must not catch presses
    // meant for what is beneath.
    clip->touchable = false;
    clip->x = defaultWidth / 2, clip->y = defaultHeight / 2;
    clip->opacity = 0, clip->scaleX = clip->scaleY = SMALL;
    const auto zoom = [&](float size, float opacity, double delay, std::function<void()> onEnd = {}) {
        kit::animate(clip, {.scaleX = size, .scaleY = size, .opacity = opacity},
                     {.seconds = ZOOM, .ease = kit::Ease::QuadOut, .delay = delay, .onEnd = std::move(onEnd)});
    };
    // The clip grows from 0.1 to 0.4 seconds, runs through its frames until 1.4, then shrinks and
    // fades from 1.53 to 1.83.
    zoom(LARGE, 1, 0.1);
    kit::animate(clip->life(), 0, clip->frames() - 1,
                 [clip = clip.get()](double frame) { clip->setFrame(static_cast<int>(frame)); },
                 {.seconds = RUN, .ease = kit::Ease::SineInOut, .delay = 0.1 + ZOOM});
    // Taken off the holder at the end, so that repeated upgrades don't pile up unseen clips.
    zoom(SMALL, 0, 0.1 + ZOOM + RUN + 0.13, [clip = clip.get()] { clip->removeFromParent(); });
}

}  // namespace game
