#include "game/battle_hud/LaneStatusBar.h"

#include <algorithm>

#include "game/assets/AssetsConstant.h"
#include "game/battle/Halvex.h"
#include "game/battle_hud/PressLook.h"
#include "game/battle_scene/PassingViews.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "game/session/ItemPrice.h"

namespace game {
namespace {

constexpr double LOW = 0.3;      // of a leader's life
constexpr float FADING = 0.05F;  // a frame, of the red rim
constexpr float ARROWS_Y = 21, HITS_X = 130, HITS_Y = 160;
constexpr kit::Point GOURD = {80, 215};  // from the lower right corner
constexpr float GOURD_RING = 0.76F, TURN = 0.05F;

StatusBar::Leader leaderOf(const EntityBossNew& general) {
    return {.head = general.mode, .level = general.level};
}

}  // namespace

// The arrows that the player can let fall; those that come back are pale until all can fly.
class ArrowGauge : public kit::Sprite {
public:
    explicit ArrowGauge(bool burns) : glows_(BattleArt::getTextures("arrowEffect_")) {
        touchable = false;
        lights_ = row(glows_.front());
        arrows_ = row(BattleArt::getTexture(burns ? "arrow_fire" : "arrow_nor"));
    }

    void update(const CArrowProgressBar& arrows) {
        constexpr int FRAMES_A_GLOW = 6;
        const kit::TexturePtr& glow = glows_[++frame_ / FRAMES_A_GLOW % glows_.size()];
        for (int i = 0; i < BattleGlobal::ARROWNUM_TOUCH; ++i) {
            arrows_[i]->visible = i < arrows.shown();
            arrows_[i]->opacity = arrows.isOk ? 1 : 0.5F;
            lights_[i]->visible = arrows_[i]->visible && arrows.isOk;
            lights_[i]->setTexture(glow);
        }
    }

private:
    std::vector<std::shared_ptr<kit::Image>> row(const kit::TexturePtr& picture) {
        constexpr float STEP = 18;
        std::vector<std::shared_ptr<kit::Image>> images;
        for (int i = 0; i < BattleGlobal::ARROWNUM_TOUCH; ++i)
            images.push_back(BattleArt::centred(*this, picture, {STEP * (i - BattleGlobal::ARROWNUM_TOUCH / 2), 0}));
        return images;
    }

    std::vector<kit::TexturePtr> glows_;
    std::vector<std::shared_ptr<kit::Image>> lights_, arrows_;
    int frame_ = 0;
};

LaneStatusBar::LaneStatusBar(BattleContext& battle)
    : StatusBar(leaderOf(battle.units().lead()), leaderOf(*battle.units().enemyGen)), battle_(battle) {
    const float width = Global::sceneWidth();
    arrows_ = add<ArrowGauge>(battle.field().setup.isFireRocker);
    arrows_->x = width / 2, arrows_->y = ARROWS_Y;
    lessHp_ = add<kit::SlicedImage>(BattleArt::getTexture("less_HP"), kit::Rect{90, 90, 33, 33});
    lessHp_->setWidth(width), lessHp_->setHeight(Global::SCENE_HEIGHT);
    lessHp_->name = "less_HP";
    lessHp_->touchable = false;
    lessHp_->opacity = 0;
    hits_ = add<ComboNumText>(ComboNumText::ARROWS);
    hits_->x = width - HITS_X, hits_->y = HITS_Y;
    buttons_ = add<AssistButtons>(battle);
    addGourd();
    if (Global::DEBUG && !Global::inTeach) addWayOut();
}

kit::DisplayObject& LaneStatusBar::arrows() const {
    return *arrows_;
}

void LaneStatusBar::addGourd() {
    gourd_ = add<kit::Sprite>();
    gourd_->x = Global::sceneWidth() - GOURD.x, gourd_->y = Global::SCENE_HEIGHT - GOURD.y;
    gourdLight_ = BattleArt::centred(*gourd_, BattleArt::getTexture("effect_rotation"));
    gourdLight_->scaleX = gourdLight_->scaleY = GOURD_RING;
    gourdLight_->touchable = gourdLight_->visible = false;
    BattleArt::centred(*gourd_, BattleArt::getTexture("addhp"));
    gourd_->name = "addHp";
    makePressable(*gourd_, {.onRelease = [this] { heal(); },
                            .mayPress = [this] { return battle_.field().status == BattleGlobal::STATUS_GAME; }});
}

// The battle's own purse says whether he can pay.
void LaneStatusBar::heal() {
    const int price = battle_.hpPrice();
    if (price == 0) {
        battle_.hpItemUse();
        return;
    }
    payWith({.each = price, .asks = ItemPrice::AS_SET, .onCredit = true}, [this, life = life()](int) {
        if (!life.expired()) battle_.hpItemUse();
    });
}

void LaneStatusBar::update() {
    for (const BattleEvent& event : battle_.events()) {
        if (event.kind == BattleEvent::ARROW_HIT) hits_->hitArrow();
        if (event.kind == BattleEvent::TRIUMPH) showPassText(AssetsConstant::FINALRESULT);
    }
    if (frames_ == battle_.bar().frames) return;
    frames_ = battle_.bar().frames;
    updateLife();
    lessHp_->opacity = std::max(lessHp_->opacity - FADING, 0.F);
    hits_->update();
    arrows_->update(battle_.arrow());
    buttons_->update();
    updateGourd();
    if (talk_ && lifeCount_-- == 0) talk_->removeFromParent(), talk_.reset();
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
    gourdLight_->rotation = TURN * frames_;
}

// For who tries the game: he has lost.
void LaneStatusBar::addWayOut() {
    const auto wayOut = add<kit::Image>(BattleArt::getTexture("addhp"));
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
    for (int at = from; at >= 0 && at < std::ssize(buttons); at += step) {
        if (buttons[at].type == 0 || !buttons[at].isOk || isRecoverSkill(buttons[at].type) != heals) continue;
        const auto icon = buttons_->assist(at);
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
