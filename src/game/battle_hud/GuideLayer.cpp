#include "game/battle_hud/GuideLayer.h"

#include <algorithm>

#include "game/battle/BattleContext.h"
#include "game/battle_hud/TurnStatusBar.h"
#include "game/core/BattleGlobal.h"
#include "game/figures/BattleArt.h"
#include "kit/display/Clip.h"
#include "kit/display/TextField.h"

namespace game {

namespace {

std::string tipOf(const kit::DisplayObject& button) {
    if (const auto* skill = dynamic_cast<const SkillIcon*>(&button))
        return skill->type() >= BattleGlobal::SKILL_ATTACK_51 ? "召唤神兽" : "释放技能";
    return dynamic_cast<const ArmyButton*>(&button) ? "释放副将" : "点击加血";
}

}  // namespace

GuideTip::GuideTip(const std::string& tip) {
    constexpr float MARGIN = 15;
    touchable = false;
    const auto plate = BattleArt::centred(*this, BattleArt::getTexture("tipsBg"));
    const auto words = add<kit::TextField>(tip, kit::TextFormat{.size = 30, .colour = kit::WHITE});
    const kit::Rect size = words->textBounds();
    plate->setWidth(std::max(plate->width(), size.width + 2 * MARGIN));
    plate->y = -plate->height() / 2;
    words->pivotX = size.width / 2, words->pivotY = size.height / 2;
    words->y = plate->y;
}

GuideFinger::GuideFinger(float scale, const std::string& tip) {
    constexpr float RATE = 3, TIP_OVER = 20, HAND_HEIGHT = 40;
    touchable = false;
    if (!tip.empty()) add<GuideTip>(tip)->y = -TIP_OVER - HAND_HEIGHT * scale;
    const auto hand = kit::centred(add<kit::Clip>(BattleArt::getTextures("hand_"), RATE));
    hand->scaleX = hand->scaleY = scale;
}

void ArrowFingers::show(const BattleContext& battle) {
    constexpr int ALL = 99;
    const bool canShoot = battle.swipe().phase == KuangZhan::NONE;
    const Lanes::List soldiers =
        canShoot ? battle.units().lanes.findLiveEnemy(ALL, 0, BattleGlobal::SOLDIER) : Lanes::List();
    while (fingers_.size() < soldiers.size())
        fingers_.push_back(add<GuideFinger>(0.5F, fingers_.empty() ? "点击射箭" : ""));
    for (std::size_t i = 0; i < fingers_.size(); ++i) {
        fingers_[i]->visible = i < soldiers.size();
        if (!fingers_[i]->visible) continue;
        fingers_[i]->x = soldiers[i]->posX - battle.field().sceneX;
        fingers_[i]->y = soldiers[i]->posY - soldiers[i]->standHeight / 2;
    }
}

GuideFlicker::GuideFlicker() : Image(BattleArt::getTexture("menusTip")) {
    centrePivot();
}

void GuideFlicker::update() {
    constexpr float STEP = 0.05F, BRIGHT = 0.8F, DARK = 0.2F;
    if (opacity > BRIGHT) step_ = -STEP;
    if (opacity < DARK) step_ = STEP;
    opacity += step_;
}

void GuideLayer::newGuid(const std::shared_ptr<kit::DisplayObject>& target) {
    constexpr double STAYS = 10;
    point(target, tipOf(*target));
    hides_ = kit::Scheduler::current().delayedCall(life(), STAYS, [this] { visible = false; });
}

void GuideLayer::point(const std::shared_ptr<kit::DisplayObject>& target, const std::string& tip) {
    hides_.stop();
    removeAll();
    target_ = target;
    flicker_ = add<GuideFlicker>();
    const auto finger = add<GuideFinger>(1.F, tip);
    flicker_->x = finger->x = target->x, flicker_->y = finger->y = target->y;
    visible = true;
    target->onTouch(finger->life(), [this](const kit::Touch& touch) {
        if (touch.phase == kit::TouchPhase::Began) visible = false;
    });
}

void GuideLayer::update() {
    const auto target = target_.lock();
    if (!target || !target->parent()) visible = false;
    if (visible) flicker_->update();
}

}  // namespace game
