#include "features/replay/TurnWorld.h"

#include <algorithm>

#include "features/replay/TurnArmies.h"
#include "features/replay/TurnHealing.h"
#include "game/assets/CCAssets.h"
#include "game/assets/ThemeNames.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/figures/ArtBank.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/sheets/SheetScene.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

// Both armies fit on the screen: places draw nearer to this one.
constexpr UnitsView::Lens LENS{.x = BattleGlobal::MAP_W / 2.0, .y = 358, .zoom = 0.643};
constexpr int FIRST_GROUND = 4, GROUNDS = 11;

int groundOf(const TurnReport& report) {
    const Rule_round_npc* stage = Ini_Rules::ruleRoundNpcTextDic().find(report.stage);
    if (report.kind == TurnReport::TEAM && stage) return stage->nScence;
    return FIRST_GROUND + Global::random(GROUNDS);
}

ZovadIzizData setupOf(const TurnReport& report) {
    ZovadIzizData setup;
    setup.nSeed = static_cast<int>(MathUtils::dice()() >> 2);
    setup.SCENE_WIDTH = Global::SCENE_WIDTH;
    setup.STAGE_WIDTH = Global::STAGE_WIDTH;
    setup.STAGE_HEIGHT = Global::STAGE_HEIGHT;
    constexpr std::string_view RIDER = "genKnight_";
    for (const std::string& key : TurnArmies::figuresOf(report.fights))
        if (const FigureActions* acts = ArtBank::actData(key))
            setup.acts[key.starts_with(RIDER) ? "gen_" + key.substr(RIDER.size()) : key] = acts->framesData;
    return setup;
}

}  // namespace

TurnWorld::TurnWorld(std::shared_ptr<ToldBattle> battle)
    : battle_(std::move(battle)), scene_(groundOf(battle_->report)) {
    setAtlases(Battleground::filesOf({.scene = scene_, .figures = TurnArmies::figuresOf(battle_->report.fights)}));
}

void TurnWorld::construct() {
    FigurePictures::readActions(TurnArmies::figuresOf(battle_->report.fights));
    replay_ = std::make_unique<TurnReplay>(battle_->report, setupOf(battle_->report));
    replay_->world().generalFell = [this](const EntityFormationSoldier& general) { fallen(general); };
    for (const TurnFight& fight : battle_->report.fights) loadSkills(fight.actions);
    ground_ = add<Battleground>(scene_);
    ground_->look(replay_->world().field.MAPX);
    own_ = TurnBattles::ownSide(replay_->fight());
    view_ = std::make_unique<UnitsView>(
        *ground_, replay_->world().units,
        [this](const EntitySoldier& unit) {
            return TurnArmies::figureOf(static_cast<const EntityFormationSoldier&>(unit),
                                        unit.side != std::max(own_, 0));
        },
        LENS);
    view_->follow();
    view_->showAll(1);
}

// ---- what has come since

void TurnWorld::take() {
    for (const TurnReport& player : std::exchange(battle_->players, {}))
        loadFigures(player.fights, [this, player] { replay_->next(player); });
    loadSkills(battle_->actions);
    replay_->play(std::exchange(battle_->actions, {}));
    if (battle_->isEnded && replay_->report().isOnLine) replay_->end(battle_->result);
}

void TurnWorld::load(Battleground::Files wanted, std::function<void()> then) {
    wanted.scene = scene_;
    const CCAssets::Paths files = Battleground::filesOf(wanted);
    CCAssets::instance().loadAssets(scope(), files, [this, files, then = std::move(then)] {
        for (const std::string& file : files) assets_.getTextureAtlas(file);
        then();
    });
}

void TurnWorld::loadSkills(const std::vector<TurnAction>& actions) {
    std::vector<int> skills;
    for (const TurnAction& action : actions)
        if (action.attType > BattleGlobal::SKILL_ATTACK_5) skills.push_back(action.attType);
    if (!skills.empty()) load({.skills = skills}, [] {});
}

// Nobody enters before his pictures are there; the battle waits for them.
void TurnWorld::loadFigures(const std::vector<TurnFight>& fights, std::function<void()> enter) {
    ++loading_;
    const std::vector<std::string> figures = TurnArmies::figuresOf(fights);
    load({.figures = figures}, [this, figures, enter = std::move(enter)] {
        --loading_;
        FigurePictures::readActions(figures);
        enter();
    });
}

void TurnWorld::addArmy(const TurnUnit& general) {
    loadFigures({{.sides = {TurnSide{.units = {general}}}}}, [this, general] { replay_->world().addArmy(general); });
}

// ---- the frame

void TurnWorld::step() {
    take();
    if (loading_) return;
    if (replay_->isArmyIn()) march();
    replay_->step();
    view_->follow();
    if (fight_ != &replay_->fight()) addBar();
    for (const BattleEvent& event : replay_->events()) hear(event);
    if (wait_ && replay_->world().formationBusy > 0) {  // the first one acts
        wait_->removeFromParent();
        wait_.reset();
    }
    bar_->turnUpdate(replay_->world().sum[0], replay_->world().sum[1]);
    const bool isWon = battle_->report.kind == TurnReport::TEAM && replay_->isDecided() && replay_->world().sum[1] == 0;
    if (isWon && !loot_) loot_ = std::make_unique<TurnLoot>(scene_, replay_->world().field.chance());
    const bool isOthers = battle_->report.kind == TurnReport::TOURNAMENT && !battle_->isLive;
    if ((isOthers || battle_->isCut || replay_->isStuck()) && !replay_->isDecided()) offerWayOut();
}

// Feet, hoofs and cries, for as long as they come in.
void TurnWorld::march() {
    constexpr int WOMEN[] = {7, 9, 14, 17};
    const bool areWomen = std::ranges::count(WOMEN, replay_->fight().sides[0].units.front().armtype) > 0;
    MusicPlayer::playEffect(areWomen ? "turnWoman" : "turnFight" + std::to_string(1 + Global::random(3)));
}

void TurnWorld::show(double part, double frames) {
    view_->showAll(part);
    if (const auto actor = view_->viewOf(replay_->world().actor))
        ground_->thing({.picture = "foot_ring", .x = actor->pose().x, .y = actor->pose().y});
    if (loot_) loot_->show(*ground_, frames, !battle_->isOver);
    ground_->pass(frames);
}

void TurnWorld::hear(const BattleEvent& event) {
    view_->show(event);
    if (event.kind != BattleEvent::BANNER) return;
    const EntitySoldier* caster = replay_->world().units.fighters.find(event.unit);
    if (caster && caster->side == own_) bar_->hideSkill(event.id);
}

// ---- the bar

void TurnWorld::addBar() {
    if (!fight_) {
        wait_ = designBox();
        wait_->add<SheetScene>("battle/turn-wait", Value());
    }
    fight_ = &replay_->fight();
    if (bar_) bar_->removeFromParent();
    own_ = TurnBattles::ownSide(*fight_);
    leads_ = own_ < 0 ? std::vector<TurnUnit>() : fight_->sides[own_].units;
    bar_ = add<TurnStatusBar>(TurnArmies::armyOf(*replay_, own_, !battle_->isLive),
                              TurnStatusBar::Hooks{.heal = [this] { heal(); },
                                                   .showSkillName =
                                                       [this](int skill) {
                                                           const EntitySoldier* general = lead();
                                                           const auto view =
                                                               general ? view_->viewOf(general->handle) : nullptr;
                                                           if (view) view->setSkill(skillName(skill));
                                                       }});
    sendNotification("CHANGE_CHAT_BTN_POINT", {{"type", 2}});
}

const EntitySoldier* TurnWorld::lead() const {
    for (const EntitySoldier& unit : replay_->world().units.fighters)
        if (unit.side == own_ && unit.valid() && unit.isGen == BattleGlobal::TANKTWO) return &unit;
    return nullptr;
}

void TurnWorld::heal() {
    if (const EntitySoldier* general = lead()) TurnHealing::use(general->HpMax - general->HP);
}

// The next one leads; a fallen enemy opens the next skill.
void TurnWorld::fallen(const EntityFormationSoldier& general) {
    if (!bar_ || own_ < 0) return;
    if (general.side != own_) return bar_->nextSkill();
    const auto gone = std::ranges::find(leads_, general.formationId, &TurnUnit::pos);
    if (gone == leads_.end()) return;
    const auto turn = static_cast<std::size_t>(gone - leads_.begin());
    leads_.erase(gone);
    if (turn > 0) return bar_->removeGeneral(turn - 1);
    if (leads_.empty()) return;
    const int next = TurnArmies::generalOf(leads_.front());
    bar_->changeSkill(TurnArmies::leader(leads_.front(), next, fight_->sides[own_].level),
                      TurnArmies::getGeneralSkillData(next));
}

void TurnWorld::offerWayOut() {
    if (wayOut_) return;
    wayOut_ = UIFactory::button(this, {.label = Language::msg("cityBar_btn_back"),
                                       .x = Global::sceneWidth() - 170,
                                       .y = 164,  // free of skills and the gourd
                                       .width = 158,
                                       .theme = BUTTON_NAME_GREEN,
                                       .onTriggered = [battle = battle_] { TurnBattles::leave(battle); }});
}

}  // namespace game
