#include "features/battle/GameWorld.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "features/battle/DropView.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/figures/ArtBank.h"
#include "game/session/GameCommand.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr double BESIDE = 160;                       // how far beyond the view somebody is still drawn
constexpr double FARTHEST_STEP = 20, GLIDES = 0.6;   // a longer one is a throw, which is seen as a flight
constexpr double CHEST = 0.5, SPARKS_SPREAD = 0.35;  // of the height; of what the rules spread them by
constexpr int MOST_STEPS = 3;                        // in a frame; a slow machine fights more slowly

std::vector<std::string> figuresOf(const ZovadIzizData& setup) {
    std::vector<std::string> keys;
    for (const NpcArmVo& group : setup.sideBSoldier)
        if (group.Num > 0) keys.push_back("sol_" + std::to_string(group.Type));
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

GameWorld::GameWorld(ZovadIzizData setup) : setup_(std::move(setup)), level_(setup_.currentKind) {
    waitsToBeTold = true;
    setAtlases(Battleground::filesOf({setup_.scene, figuresOf(setup_), skillsOf(setup_)}));
}

void GameWorld::construct() {
    const std::vector<std::string> figures = figuresOf(setup_);
    FigurePictures::readActions(figures);
    for (const std::string& key : figures) {
        const FigureActions* acts = ArtBank::actData(key);
        if (!acts) return fail();
        setup_.acts[key] = acts->framesData;
    }
    setup_.SCENE_WIDTH = Global::SCENE_WIDTH;
    setup_.STAGE_WIDTH = Global::STAGE_WIDTH;
    setup_.STAGE_HEIGHT = Global::STAGE_HEIGHT;
    battle_ = std::make_unique<BattleContext>(setup_);

    add<kit::Quad>(static_cast<float>(Global::SCENE_WIDTH), Global::SCENE_HEIGHT, kit::BLACK);
    ground_ = add<Battleground>(setup_.scene);
    if (BattleOverlay::make) overlay_ = add(BattleOverlay::make());
    sendNotification("CHANGE_CHAT_BTN_POINT");  // where no skill lies under it
    step();
    kit::Scheduler::current().animate(scope(), [this](double seconds) { return pass(seconds); });
}

// A damaged file: without it nobody knows how long a blow takes.
void GameWorld::fail() {
    GlobalMessage::showMsg("加载资源失败，请检查网络后重试。");
    leaveBattle();
}

void GameWorld::destroy() {
    seen_.clear();
    ground_.reset();
    overlay_.reset();
    BaseUI::destroy();
}

// ---- time

// What a step tells may end the battle, and this view with it.
bool GameWorld::pass(double seconds) {
    const auto alive = shared_from_this();
    due_ = overlay_ && overlay_->holds() ? 0 : std::min<double>(due_ + seconds * Global::FPS, MOST_STEPS);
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
    for (Seen& one : seen_)
        if (one.handle && !battle_->units().fighters.find(one.handle)) one = {};
    for (const EntitySoldier& unit : battle_->units().fighters) {
        const auto slot = static_cast<std::size_t>(unit.handle.slot);
        if (slot >= seen_.size()) seen_.resize(slot + 1);
        Seen& one = seen_[slot];
        if (one.handle != unit.handle) one = {.handle = unit.handle, .x = unit.posX, .y = unit.posY};
        one.lastX = std::exchange(one.x, unit.posX);
        one.lastY = std::exchange(one.y, unit.posY);
        one.thrown *= GLIDES;
        const double way = one.x - one.lastX;
        if (std::abs(way) > FARTHEST_STEP && std::abs(way) < Global::SCENE_WIDTH) {
            one.thrown += way;
            one.lastX = one.x;
        }
    }
}

// ---- what is to be seen

void GameWorld::showAll(double part, double frames) {
    ground_->look(lastLeft_ + (left_ - lastLeft_) * part);
    const auto between = [this](double from, double to) { return from + (to - from) * due_; };
    ground_->place(between(lastEye_.x, eye_.x), between(lastEye_.y, eye_.y), between(lastEye_.scale, eye_.scale));
    showFighters(part);
    showWeapons(part);
    for (const EntityProps& drop : battle_->units().drops) showDrop(*ground_, drop, part, viewOf(drop.receiver).get());
    ground_->shade(light());
    ground_->pass(frames);
}

void GameWorld::showFighters(double part) {
    for (const EntitySoldier& unit : battle_->units().fighters) {
        const auto slot = static_cast<std::size_t>(unit.handle.slot);
        if (slot >= seen_.size() || seen_[slot].handle != unit.handle) continue;
        Seen& one = seen_[slot];
        const double x = one.lastX + (one.x - one.lastX) * part - one.thrown;
        if (!unit.exist || x < ground_->left() - BESIDE || x > ground_->left() + Global::SCENE_WIDTH + BESIDE) {
            if (one.view) one.view->hide();
            continue;
        }
        if (!one.view) one.view = ground_->enter(figureOf(unit));
        one.view->show({.x = x,
                        .y = one.lastY + (one.y - one.lastY) * part,
                        .facesRight = unit.direction == 0,
                        .action = unit.viewStatus,
                        .step = std::max(unit.viewStep, 0),
                        .opacity = unit.alpha,
                        .life = unit.isCreatBloodTrough ? double(unit.HP) / unit.HpMax : -1});
    }
}

void GameWorld::showWeapons(double part) {
    for (const EntityWeapon& weapon : battle_->units().weapons) {
        if (weapon.kind == EntityWeapon::SWORD) continue;
        const bool flies = weapon.valid() && weapon.status == BattleGlobal::WALK;
        const double back = flies ? 1 - part : 0;
        const double heading = weapon._vx || weapon._vy ? std::atan2(weapon._vy, weapon._vx) : weapon.direction;
        ground_->shot({.id = weapon.mode,
                       .x = weapon.posX - weapon._vx * back,
                       .y = weapon.posY - weapon._vy * back,
                       .angle = heading,
                       .scale = weapon.scale,
                       .opacity = weapon.alpha,
                       .landed = weapon.valid() ? 0 : std::min(double(weapon.stiff_step) / weapon.STIFF_DEAD, 1.0)});
    }
}

// While the leader rages, everything but the people is dark.
double GameWorld::light() const {
    constexpr double DARK = 0.3, ZOOMS = 6, DARKENS = 12;
    const KuangZhan& swipe = battle_->swipe();
    const double step = swipe.step + due_;
    if (swipe.phase == KuangZhan::NONE) return 1;
    if (swipe.phase == KuangZhan::ZOOM) return 1 - (1 - DARK) * std::clamp((step - ZOOMS) / DARKENS, 0.0, 1.0);
    if (swipe.phase == KuangZhan::BACK) return DARK + (1 - DARK) * std::min(step / ZOOMS, 1.0);
    return DARK;
}

std::shared_ptr<ViewManagerRole> GameWorld::viewOf(Handle unit) {
    const auto slot = static_cast<std::size_t>(unit.slot);
    return unit && slot < seen_.size() && seen_[slot].handle == unit ? seen_[slot].view : nullptr;
}

Figure GameWorld::figureOf(const EntitySoldier& unit) const {
    const bool isSoldier = unit.isGen == BattleGlobal::SOLDIER;
    return {.key = (isSoldier ? "sol_" : "gen_") + std::to_string(unit.mode),
            .isEnemy = unit.side == 1,
            .hasRing = unit.isGen == BattleGlobal::BOSS,
            .name = unit.name};
}

// ---- what happened

void GameWorld::show(const BattleEvent& event) {
    const auto view = viewOf(event.unit);
    switch (event.kind) {
        case BattleEvent::NUMBER:
            if (!view) break;
            if (event.id < BattleEvent::HEAL && event.amount > 0) view->flash();
            ground_->number(static_cast<Battleground::Look>(event.id), event.amount, event.x, event.y - view->height(),
                            !view->pose().facesRight);
            break;
        case BattleEvent::EFFECT:
            showEffect(event);
            break;
        case BattleEvent::BANNER:
            if (!view) break;
            view->setSkill({});
            ground_->callOut(view, skillName(event.id));
            break;
        case BattleEvent::READY:
            for (const EntityTankTwo* general : battle_->units().playGenArr)
                if (const auto ready = viewOf(general->handle); ready && general->gId == event.amount)
                    ready->setSkill(skillName(event.id));
            break;
        case BattleEvent::FLASH:
            if (view) view->flash();
            break;
        case BattleEvent::SHAKEN:
            if (view) view->toShake();
            break;
        case BattleEvent::EVADED:
            if (view) view->toEvade();
            break;
        case BattleEvent::TALK:
            if (view) ground_->talk(view, event.text, event.amount);
            break;
        case BattleEvent::TOAST:
            GlobalMessage::showMsgOnlow(event.text);
            break;
        default:
            sound(event);
    }
}

void GameWorld::showEffect(const BattleEvent& event) {
    const auto view = viewOf(event.unit);
    const bool isSpark = event.id == BattleGlobal::EFFECT || event.id == BattleGlobal::BOSS_EFFECT;
    const bool isLight = event.id == BattleGlobal::SKILL_EFFECT || event.id == BattleGlobal::ADD_BLOOD;
    double y = event.y;
    if (isSpark && view) y = view->pose().y + (event.y - view->pose().y) * SPARKS_SPREAD - view->height() * CHEST;
    if (event.id == BattleGlobal::ADD_BLOOD) MusicPlayer::playEffect("addHp");
    ground_->effect({.id = event.id,
                     .x = event.x,
                     .y = y,
                     .frames = event.amount,
                     .isMirrored = event.direction != 0 && !isLight,
                     .picture = event.picture,
                     .follows = isSpark ? nullptr : view});
}

void GameWorld::sound(const BattleEvent& event) const {
    if (event.kind == BattleEvent::SOUND) MusicPlayer::playEffect(event.text);
    if (event.kind == BattleEvent::MUSIC) MusicPlayer::playBGM(event.text, {"fight0", "fight1", "fight2", "fight3"});
    if (event.kind == BattleEvent::LOG) CClog(LogTag::SERVER, "GameWorld", event.text);
}

}  // namespace game
