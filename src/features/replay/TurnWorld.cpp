#include "features/replay/TurnWorld.h"

#include <algorithm>
#include <cmath>

#include "features/replay/TurnArmies.h"
#include "features/replay/TurnHealing.h"
#include "game/assets/CCAssets.h"
#include "game/assets/ThemeNames.h"
#include "game/assets/UIFactory.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/battle_scene/SoundBank.h"
#include "game/core/Global.h"
#include "game/figures/ArtBank.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/sheets/SheetScene.h"
#include "game/view/MusicPlayer.h"
#include "kit/display/Tween.h"

namespace game {

// ---- what the beaten leave

namespace {

constexpr int CRYSTAL = 5001;
constexpr double GROWS = 9, SHRINKS = 12, BEAT = 25;  // frames
constexpr double SIZE = 0.55, SPREAD = 0.8;           // everybody on this field is small
constexpr double BELOW = 30;                          // a name, from the middle of its thing
constexpr kit::Colour NAME = 0xFFCD0E;

// One of each lies there, unless the level is too low for all of them.
struct Kind {
    int first, last;
    double x, above;  // from the middle of the view, from its lower edge
    std::string_view name;
    kit::Point nameAt = {};
};
constexpr Kind KINDS[] = {{16, 20, 358, 108, "宝石"},
                          {CRYSTAL, 5005, 288, 208, "水晶", {10, 10}},
                          {22, 22, 438, 128, "魔石"},
                          {120, 120, 378, 228, "灵珠"},
                          {1, 5, 108, 128, "武器"},
                          {6, 7, 38, 218, "弓箭", {-10, 0}},
                          {8, 10, -18, 148, "战盔", {-10, 10}},
                          {11, 12, 208, 218, "战甲", {-10, 10}},
                          {13, 15, 258, 118, "战靴", {-10, 10}}};

bool mayLie(int type, int level) {
    const auto from = BattleGlobal::propsDic.find(type);
    return from == BattleGlobal::propsDic.end() || from->second <= level;
}

double sizeAt(double age) {
    const auto part = [](double of) { return kit::eased(kit::Ease::BounceOut, std::clamp(of, 0.0, 1.0)); };
    if (age < GROWS + SHRINKS) return 1 + part(age / GROWS) - part((age - GROWS) / SHRINKS);
    const double beat = std::fmod(age - GROWS - SHRINKS, 2 * BEAT) / BEAT;
    return 1 + 0.5 * (1 - std::abs(1 - beat));
}

}  // namespace

// What lies round the middle of the view when a team has won: it springs up, beats like a heart, and is only looked at.
class TurnLoot {
public:
    TurnLoot(int level, double chance) {  // that decides what may lie there; from 0 to below 1
        for (const Kind& kind : KINDS) {
            std::vector<int> choice;
            for (int type = kind.first; type <= kind.last; ++type)
                if (mayLie(type, level)) choice.push_back(type);
            const auto drawn = static_cast<std::size_t>(chance * static_cast<double>(choice.size()));
            types_.push_back(choice.empty() ? 0 : choice[drawn]);
        }
    }

    void show(Battleground& ground, double frames, bool hasNames);  // since the last call

private:
    std::vector<int> types_;  // one of each kind; 0: none
    double age_ = 0;
};

void TurnLoot::show(Battleground& ground, double frames, bool hasNames) {
    age_ += frames;
    for (std::size_t i = 0; i < types_.size(); ++i) {
        if (types_[i] == 0) continue;
        const Kind& kind = KINDS[i];
        const double x = ground.left() + Global::SCENE_WIDTH / 2 + SPREAD * kind.x,
                     y = Global::SCENE_HEIGHT - kind.above;
        const std::string number = std::to_string(types_[i]);
        ground.thing({.picture = types_[i] < CRYSTAL ? "prop_" + number : number,
                      .x = x,
                      .y = y,
                      .scale = SIZE * sizeAt(age_),
                      .opacity = std::min(age_ / GROWS, 1.0),
                      .isOverPeople = true});
        if (hasNames && age_ > GROWS + SHRINKS)
            ground.label(std::string(kind.name), x + kind.nameAt.x, y + BELOW + kind.nameAt.y, NAME);
    }
}

// ---- the battle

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
    wait_ = designBox();
    wait_->add<SheetScene>("battle/turn-wait", Value());
    addBar();
    BaseUI::hear(battleStart::LOADING_GIVEN_UP,
                 [this](const Notification&) { loading_ = 0; });  // who can't be seen stays away
    battle_->isSeen = true;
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
    if (!replay_->isArmyIn())
        marches_ = false;
    else if (!std::exchange(marches_, true))
        march();
    replay_->step();
    view_->follow();
    if (fight_ != replay_->warSeq()) addBar();
    for (const BattleEvent& event : replay_->events()) hear(event);
    FormationUnits& world = replay_->world();
    if (world.formationBusy > 0 || replay_->isDecided()) wait_->visible = false;  // the first one acts, or nobody will
    bar_->turnUpdate(world.sum[0], world.sum[1]);
    const bool isWon = battle_->report.kind == TurnReport::TEAM && replay_->isDecided() && world.sum[1] == 0;
    if (isWon && !loot_) loot_ = std::make_shared<TurnLoot>(scene_, world.field.chance());
    const bool isOthers = battle_->report.kind == TurnReport::TOURNAMENT && !battle_->isLive;
    const bool mayLeave = (isOthers || replay_->isStuck()) && !replay_->isDecided();
    if (mayLeave) offerWayOut();
    if (wayOut_) wayOut_->visible = mayLeave;  // it may go on
}

// Feet, hoofs and cries, as they come in.
void TurnWorld::march() {
    const bool areWomen = SoundBank::areWomen(replay_->fight().sides[0].units.front().armtype);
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
    const TurnFight& fight = replay_->fight();
    fight_ = replay_->warSeq();
    if (bar_) bar_->removeFromParent();
    own_ = TurnBattles::ownSide(fight);
    leads_ = own_ < 0 ? std::vector<TurnUnit>() : fight.sides[own_].units;
    bar_ = add<TurnStatusBar>(
        TurnArmies::armyOf(*replay_, own_, !battle_->isLive),
        TurnStatusBar::Hooks{.heal = [this] { heal(); }, .showSkillName = [this](int skill) { callOut(skill); }});
    sendNotification("CHANGE_CHAT_BTN_POINT", {{"type", 2}});
}

const EntitySoldier* TurnWorld::lead() const {
    for (const EntitySoldier& unit : replay_->world().units.fighters)
        if (unit.side == own_ && unit.valid() && unit.isGen == BattleGlobal::TANKTWO) return &unit;
    return nullptr;
}

void TurnWorld::callOut(int skill) {
    const EntitySoldier* general = lead();
    if (const auto view = general ? view_->viewOf(general->handle) : nullptr) view->setSkill(skillName(skill));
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
    bar_->changeSkill(TurnArmies::leader(leads_.front(), next, replay_->fight().sides[own_].level),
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
