#include "features/battle/GameWorld.h"

#include <algorithm>

#include "game/battle_scene/BattleOverlay.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/figures/ArtBank.h"
#include "game/model/UserInfoModel.h"
#include "game/session/GameCommand.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Questions.h"

namespace game {
namespace {

constexpr int MOST_STEPS = 3;    // in a frame; a slow machine fights more slowly
constexpr int EACH_COUNT = 900;  // updates

std::vector<std::string> figuresOf(const ZovadIzizData& setup) {
    std::vector<std::string> keys;
    const auto add = [&](const NpcArmVo& group) {
        if (group.Num > 0) keys.push_back("sol_" + std::to_string(group.Type));
    };
    std::ranges::for_each(setup.sideBSoldier, add);
    add(setup.sideASoldier);
    for (const AssistVo& general : setup.sideAAssist) keys.push_back("gen_" + std::to_string(general.Type));
    keys.push_back("gen_" + std::to_string(setup.sideBGen.Type));
    return keys;
}

std::vector<int> skillsOf(const ZovadIzizData& setup) {
    std::vector<int> skills;
    const auto take = [&](const PlayMainGenVo& general) {
        for (const BattleSkill& skill : general.skillArr) skills.push_back(skill.type);
    };
    for (const AssistVo& general : setup.sideAAssist) take(general);
    take(setup.sideBGen);
    return skills;
}

}  // namespace

GameWorld::GameWorld(ZovadIzizData setup) : setup_(std::move(setup)) {
    waitsToBeTold = true;
    setAtlases(Battleground::filesOf({setup_.scene, figuresOf(setup_), skillsOf(setup_)}));
}

void GameWorld::construct() {
    const std::vector<std::string> figures = figuresOf(setup_);
    FigurePictures::readActions(figures);
    for (const std::string& key : figures) {
        const FigureActions* acts = ArtBank::actData(key);
        if (!acts) {  // nobody knows how long a blow takes
            GlobalMessage::showMsg("加载资源失败，请检查网络后重试。");
            return leaveBattle();
        }
        setup_.acts[key] = acts->framesData;
    }
    setup_.SCENE_WIDTH = Global::SCENE_WIDTH;
    setup_.STAGE_WIDTH = Global::STAGE_WIDTH;
    setup_.STAGE_HEIGHT = Global::STAGE_HEIGHT;
    battle_ = std::make_unique<BattleContext>(setup_);

    add<kit::Quad>(Global::sceneWidth(), Global::SCENE_HEIGHT, kit::BLACK);
    ground_ = add<Battleground>(setup_.scene);
    view_ = std::make_unique<UnitsView>(
        *ground_, battle_->units(), [this](const EntitySoldier& unit) { return figureOf(unit); }, UnitsView::Lens());
    if (BattleOverlay::make) overlay_ = add(BattleOverlay::make());
    sendNotification("CHANGE_CHAT_BTN_POINT");  // where no skill lies under it
    while (frameCount_ == 0) step();            // the curtain rises when everybody stands in his place
    showAll(1, 0);
    kit::Scheduler::current().animate(scope(), [this](double seconds) { return pass(seconds); });
}

bool GameWorld::isFirstVictory() const {
    return battle_ && battle_->field().halvexResult == BattleGlobal::GAMEUNITS_WIN &&
           level() >= UserInfoModel::passNpcType;
}

void GameWorld::destroy() {
    view_.reset();
    ground_.reset();
    if (const auto overlay = std::exchange(overlay_, nullptr)) overlay->destroy();
    BaseUI::destroy();
}

// ---- time

// Somebody speaks first, the player has to answer, or his line is being opened anew.
bool GameWorld::isHeld() const {
    const auto questions = AppFacade::getInstance().retrieveMediator<Questions>();
    return (overlay_ && overlay_->holds()) || (questions && questions->isAsking()) ||
           Global::GAME_STATUS == GameStatus::RECONNECT;
}

// What a step tells may end the battle, and this view with it.
bool GameWorld::pass(double seconds) {
    const auto alive = shared_from_this();
    due_ = isHeld() ? 0 : std::min<double>(due_ + seconds * Global::FPS, MOST_STEPS);
    for (; due_ >= 1; --due_) {
        step();
        if (!ground_) return false;
    }
    const bool isSlow = battle_->field().status == BattleGlobal::STATUS_OVER;
    const double part = std::min((stepsSince_ + due_) / (isSlow ? 2 : 1), 1.0);
    const double now = frameCount_ + part;
    showAll(part, std::max(now - shown_, 0.0));
    shown_ = std::max(now, shown_);
    return true;
}

void GameWorld::step() {
    battle_->step();
    ++stepsSince_;
    lastEye_ = std::exchange(eye_, {battle_->world().x, battle_->world().y, battle_->swipe().scale});
    if (battle_->units().frameCount != frameCount_) follow();
    for (const BattleEvent& event : battle_->events()) show(event);
    if (overlay_) overlay_->update(*battle_);
}

// The field has moved on.
void GameWorld::follow() {
    frameCount_ = battle_->units().frameCount;
    stepsSince_ = 0;
    lastLeft_ = std::exchange(left_, battle_->field().sceneX);
    view_->follow();
    announceSkill();
    if (frameCount_ % EACH_COUNT == 0) count();
}

// What the enemy's general is about to cast. Who strikes him with a skill prevents it.
void GameWorld::announceSkill() {
    constexpr kit::Colour SOON = 0xFF00FF;
    const EntityBossNew& general = *battle_->units().enemyGen;
    const EntityBossNew::Announced& next = general.next;
    const auto enemy = view_->viewOf(general.handle);
    if (!enemy || (!next.isShown && !isAnnounced_)) return;
    isAnnounced_ = next.isShown;
    enemy->setSkill(next.isShown ? skillName(next.type) : "", next.step > next.CD_time / 2 ? SOON : kit::WHITE);
}

// Tells the server now and then how much there is to draw.
void GameWorld::count() {
    const GameUnits& units = battle_->units();
    for (const EntitySoldier& unit : units.fighters)
        if (unit.exist) ++(battle_->field().inScreen2(unit) ? armyInScreen_ : armyOutScreen_);
    CClog(LogTag::SERVER, "GameUnits",
          "关卡号:{0}, 屏幕内对象:{1}, 屏幕外对象:{2}, 武器数:{3}, 特效数:{4}, 掉落数:{5}背景特效数:{6}", level(),
          armyInScreen_, armyOutScreen_, units.weapons.size(), ground_->effects(), units.drops.size(),
          ground_->living());
}

// ---- what is to be seen

void GameWorld::showAll(double part, double frames) {
    constexpr double DARKER = 0.7;  // everything but the people, while the leader rages
    ground_->look(lastLeft_ + (left_ - lastLeft_) * part);
    const auto between = [this](double from, double to) { return from + (to - from) * due_; };
    ground_->place(between(lastEye_.x, eye_.x), between(lastEye_.y, eye_.y), between(lastEye_.scale, eye_.scale));
    view_->showAll(part);
    for (const EntityProps& drop : battle_->units().drops) showDrop(drop, part);
    ground_->shade(1 - DARKER * battle_->swipe().grip(battle_->swipe().step + due_));
    ground_->pass(frames);
}

Figure GameWorld::figureOf(const EntitySoldier& unit) const {
    const bool isSoldier = unit.isGen == BattleGlobal::SOLDIER;
    return {.key = (isSoldier ? "sol_" : "gen_") + std::to_string(unit.mode),
            .isEnemy = unit.side == 1,
            .isSteered = unit.isGen == BattleGlobal::TANK,
            .hasRing = unit.commands(),
            .name = unit.name};
}

// ---- what happened

void GameWorld::show(const BattleEvent& event) {
    switch (event.kind) {
        case BattleEvent::READY:
            for (const EntityTankTwo* general : battle_->units().playGenArr)
                if (const auto ready = view_->viewOf(general->handle); ready && general->gId == event.amount)
                    ready->setSkill(skillName(event.id));
            return;
        case BattleEvent::TALK:
            if (const auto speaker = view_->viewOf(event.unit)) {
                ground_->talk(speaker, event.text, event.amount);
                view_->call(event.unit, SoundBank::GREETS);
            }
            return;
        case BattleEvent::TOAST:
            return GlobalMessage::showMsgOnlow(event.text);
        case BattleEvent::MUSIC:
            return MusicPlayer::playBGM(event.text, {"fight0", "fight1", "fight2", "fight3"});
        default:
            if (event.kind == BattleEvent::EFFECT && event.id == BattleGlobal::ADD_BLOOD)
                MusicPlayer::playEffect("addHp");
            view_->show(event);
    }
}

}  // namespace game
