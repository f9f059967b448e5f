#include "game/battle_hud/LaneStatusBar.h"

#include <algorithm>

#include "game/assets/AssetsConstant.h"
#include "game/battle/Halvex.h"
#include "game/battle_hud/HudAssets.h"
#include "game/battle_hud/PressLook.h"
#include "game/battle_scene/EntityTalk.h"
#include "game/core/Global.h"
#include "game/session/ItemPrice.h"

namespace game {
namespace {

constexpr double LOW = 0.3;      // of a leader's life
constexpr float FADING = 0.05F;  // a frame, of the red rim
constexpr float ARROWS_Y = 21, HITS_X = 126, HITS_Y = 115;
constexpr kit::Point GOURD = {80, 215};  // from the lower right corner
constexpr float GOURD_RING = 0.76F, TURN = 0.05F;

AssistButtons::State stateOf(const SkillButton& button) {
    return {.gId = button.gId,
            .type = button.type,
            .level = button.level,
            .cover = button.numb / button.height,
            .isReady = button.isOk};
}

std::vector<AssistButtons::State> statesOf(const SkillstatusBar& bar) {
    std::vector<AssistButtons::State> states;
    std::ranges::transform(bar.vecAssBtn, std::back_inserter(states), stateOf);
    return states;
}

AssistButtons::Hooks castingIn(BattleContext& battle) {
    return {.mayCast =
                [&battle] { return !battle.field().isSendSkill && battle.field().status <= BattleGlobal::STATUS_GAME; },
            .castGreat = [&battle] { battle.skilling(); },
            .cast =
                [&battle](int gId) {
                    const auto& buttons = battle.bar().vecAssBtn;
                    const auto button = std::ranges::find(buttons, gId, &SkillButton::gId);
                    if (button != buttons.end()) battle.assistSkill(static_cast<std::size_t>(button - buttons.begin()));
                },
            .isAlive =
                [&battle](int gId) {
                    return std::ranges::any_of(battle.units().playGenArr, [gId](const EntityTankTwo* general) {
                        return general->gId == gId && general->HP > 0;
                    });
                }};
}

StatusBar::Leader leaderOf(const EntityBossNew& general) {
    return {.head = general.mode, .level = general.level};
}

}  // namespace

LaneStatusBar::LaneStatusBar(BattleContext& battle)
    : StatusBar(leaderOf(battle.units().lead()), leaderOf(*battle.units().enemyGen)), battle_(battle) {
    const float width = Global::sceneWidth();
    arrows_ = add<ArrowGauge>(battle.field().setup.isFireRocker);
    arrows_->x = width / 2, arrows_->y = ARROWS_Y;
    lessHp_ = add<kit::SlicedImage>(HudAssets::getTexture("less_HP"), kit::Rect{90, 90, 33, 33});
    lessHp_->setWidth(width), lessHp_->setHeight(Global::SCENE_HEIGHT);
    lessHp_->name = "less_HP";
    lessHp_->touchable = false;
    lessHp_->opacity = 0;
    hits_ = add<ComboNumText>(ComboNumText::ARROWS);
    hits_->x = width - HITS_X, hits_->y = HITS_Y;
    buttons_ = add<AssistButtons>(stateOf(battle.bar().skill800), statesOf(battle.bar()), castingIn(battle));
    addGourd();
    if (Global::DEBUG && !Global::inTeach) addWayOut();
    tankHp_ = battle.units().lead().HP;
    lead_ = battle.units().lead().handle;
    arrows_->update(battle.arrow());
    updateLife();
}

void LaneStatusBar::addGourd() {
    gourd_ = add<kit::Sprite>();
    gourd_->x = Global::sceneWidth() - GOURD.x, gourd_->y = Global::SCENE_HEIGHT - GOURD.y;
    gourdLight_ = HudAssets::centred(*gourd_, HudAssets::getTexture("effect_rotation"));
    gourdLight_->scaleX = gourdLight_->scaleY = GOURD_RING;
    gourdLight_->touchable = gourdLight_->visible = false;
    HudAssets::centred(*gourd_, HudAssets::getTexture("addhp"));
    gourd_->name = "addHp";
    makePressable(*gourd_, {.onRelease = [this] { heal(); },
                            .mayPress = [this] { return battle_.field().status == BattleGlobal::STATUS_GAME; }});
}

// The battle's own purse says whether he can pay.
void LaneStatusBar::heal() {
    const int price = battle_.hpPrice();
    if (price == 0) return void(battle_.hpItemUse());
    payWith({.each = price, .asks = ItemPrice::AS_SET, .onCredit = true}, [this, life = life()](int) {
        if (!life.expired()) battle_.hpItemUse();
    });
}

void LaneStatusBar::update() {
    for (const BattleEvent& event : battle_.events()) hear(event);
    if (frames_ == battle_.bar().frames) return;
    frames_ = battle_.bar().frames;
    updateLife();
    lessHp_->opacity = std::max(lessHp_->opacity - FADING, 0.F);
    hits_->update();
    arrows_->update(battle_.arrow());
    buttons_->update(stateOf(battle_.bar().skill800), statesOf(battle_.bar()));
    updateGourd();
    if (talk_ && lifeCount_-- == 0) talk_->removeFromParent(), talk_.reset();
}

void LaneStatusBar::hear(const BattleEvent& event) {
    if (event.kind == BattleEvent::ARROW_HIT) hits_->hitArrow();
    if (event.kind == BattleEvent::TRIUMPH) showPassText(AssetsConstant::FINALRESULT);
}

// A loss that leaves little shows at the rim; a new leader takes nothing over.
void LaneStatusBar::updateLife() {
    const EntityTankTwo& lead = battle_.units().lead();
    if (lead.handle != lead_) {
        lead_ = lead.handle;
        setLeader(LEFT, leaderOf(lead));
    } else if (lead.HP < tankHp_ && lead.HP <= LOW * lead.HpMax) {
        lessHp_->opacity = 1;
    }
    tankHp_ = lead.HP;
    setLife(LEFT, lead.HP, lead.HpMax);
    setLife(RIGHT, battle_.units().enemyGen->HP, battle_.units().enemyGen->HpMax);
}

void LaneStatusBar::updateGourd() {
    const ZovadIzizData& setup = battle_.field().setup;
    const EntityTankTwo& lead = battle_.units().lead();
    const bool isFilled = !setup.hpItemArr.empty() || setup.playMoney >= setup.boughtHp.num;
    gourdLight_->visible = isFilled && lead.HP > 0 && lead.HP <= LOW * lead.HpMax;
    gourdLight_->rotation += TURN;
}

// For who tries the game: he has lost.
void LaneStatusBar::addWayOut() {
    const auto wayOut = add<kit::Image>(HudAssets::getTexture("addhp"));
    wayOut->name = "return0";
    wayOut->y = 70;
    wayOut->onTouch(wayOut->life(), [this](const kit::Touch& touch) {
        if (touch.phase == kit::TouchPhase::Began) battle_.concede();
    });
}

void LaneStatusBar::createTalkView(float x, const std::string& text, int frames) {
    constexpr float ASIDE = 48, ABOVE = 128;
    if (talk_) talk_->removeFromParent();
    talk_ = add<TalkBubble>(text);
    talk_->x = x - ASIDE, talk_->y = Global::SCENE_HEIGHT - ABOVE;
    talk_->visible = !Global::inTeach;
    lifeCount_ = frames;
}

// ---- skills by themselves

std::shared_ptr<SkillIcon> LaneStatusBar::press(int from, int step, bool heals) const {
    const auto& buttons = battle_.bar().vecAssBtn;
    for (int at = from; at >= 0 && at < static_cast<int>(buttons.size()); at += step) {
        const SkillButton& button = buttons[static_cast<std::size_t>(at)];
        if (button.type == 0 || !button.isOk || isRecoverSkill(button.type) != heals) continue;
        const auto icon = buttons_->assist(static_cast<std::size_t>(at));
        if (icon) game::press(*icon);
        return icon;
    }
    return nullptr;
}

std::shared_ptr<SkillIcon> LaneStatusBar::getAddBloodBtn() const {
    return press(0, 1, true);
}

std::shared_ptr<SkillIcon> LaneStatusBar::getAssSkillButton() const {
    const int first = Global::random(static_cast<int>(battle_.bar().vecAssBtn.size()));
    const auto striking = press(first, 1, false);
    return striking ? striking : press(first, -1, true);
}

}  // namespace game
