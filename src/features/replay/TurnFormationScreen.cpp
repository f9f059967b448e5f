#include <algorithm>

#include "features/replay/TurnBasedScreenCommand.h"
#include "features/replay/TurnBattles.h"
#include "features/replay/TurnHealing.h"
#include "features/replay/TurnResults.h"
#include "features/replay/TurnWorld.h"
#include "features/replay/WarReports.h"
#include "features/replay/ZovadizizResultCommand.h"
#include "game/assets/CCAssets.h"
#include "game/assets/UIFactory.h"
#include "game/battle_hud/NewResView.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/sheets/SheetScene.h"
#include "game/view/Dialog.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Registry.h"
#include "game/widgets/Fire.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int MOST_STEPS = 3;                              // in a frame; a slow machine replays more slowly
constexpr int STEP = 30, FRAMEMIN = 65, FRAMEFADEOUT = 5;  // ms, steps
constexpr int PORTRAITS = 26;
constexpr float FROM_EDGE = 150, BEYOND = 400;

std::string portraitAtlas(const TurnSide& side) {
    return CCpath(std::string(AssetsConstant::NPC) + twice(std::clamp(side.pic, 1, PORTRAITS)));
}

}  // namespace

// ---- who fights whom

// Over a battle that loads. It stays for a moment also when that is quick.
class TurnLoadingVS : public BaseUI {
public:
    explicit TurnLoadingVS(const TurnReport& report);

    using BaseUI::update;
    void loadComplete();  // the battle is ready: from now on it is updated
    bool update();        // a frame; true when it has faded

protected:
    void construct() override;

private:
    void flyIn(kit::Sprite& ground);

    int kind_;
    std::array<TurnSide, 2> sides_;
    std::int64_t born_;  // ticks
    int step_ = 0, faded_ = 0;
};

TurnLoadingVS::TurnLoadingVS(const TurnReport& report)
    : kind_(report.kind), sides_(report.fights.front().sides), born_(kit::Scheduler::current().clock().ticks()) {
    setAtlases({CCpath(AssetsConstant::TURN), portraitAtlas(sides_[0]), portraitAtlas(sides_[1])});
}

void TurnLoadingVS::construct() {
    const auto ground = UIFactory::image(this, {.source = picture("loginBg")});
    ground->touchable = true;
    ground->scaleY = Global::sceneWidth() / ground->width();
    // His own half is the blue one.
    ground->scaleX = TurnBattles::ownSide({.sides = sides_}) == 1 ? ground->scaleY : -ground->scaleY;
    ground->pivotX = ground->width() / ground->scaleY / 2, ground->pivotY = ground->height() / ground->scaleY / 2;
    ground->x = Global::sceneWidth() / 2, ground->y = Global::SCENE_HEIGHT / 2.F;
    flyIn(*UIFactory::sprite(this));
    const auto fire = add(makeFire());
    fire->x = Global::sceneWidth() / 2, fire->y = Global::SCENE_HEIGHT;
    fire->scaleX = fire->scaleY = 2;
    const auto nameOf = [](const TurnSide& side) { return "Lv" + std::to_string(side.level) + "  " + side.name; };
    designBox()->add<SheetScene>(
        "battle/turn-versus",
        Value{{"kind", "TURN:" + std::to_string(kind_)}, {"left", nameOf(sides_[0])}, {"right", nameOf(sides_[1])}});
}

// They come from both sides, and light flashes up as they meet.
void TurnLoadingVS::flyIn(kit::Sprite& ground) {
    for (int side : {0, 1}) {
        const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(portraitAtlas(sides_[side]));
        const float x = side == 0 ? FROM_EDGE : Global::sceneWidth() - FROM_EDGE, way = side == 0 ? 1.F : -1.F;
        const auto place = [&](float from) {
            const auto image = kit::centred(ground.add<kit::Image>(atlas ? atlas->texture("1_0_1") : nullptr));
            image->x = from, image->y = Global::SCENE_HEIGHT / 2.F;
            image->scaleX = way;
            return image;
        };
        const auto portrait = place(x - way * (FROM_EDGE + BEYOND)), echo = place(x);
        echo->visible = false;
        kit::animate(portrait, {.x = x}, {.seconds = 0.3, .ease = kit::Ease::QuadIn, .onEnd = [echo, way] {
                                              echo->visible = true;
                                              kit::animate(echo, {.scaleX = 1.3F * way, .scaleY = 1.3F, .opacity = 0},
                                                           {.seconds = 0.5, .delay = 0.05});
                                          }});
    }
}

void TurnLoadingVS::loadComplete() {
    step_ = static_cast<int>((kit::Scheduler::current().clock().ticks() - born_) / STEP);
}

bool TurnLoadingVS::update() {
    if (++step_ <= FRAMEMIN) return false;
    opacity = std::max(opacity - 0.2F, 0.F);
    return ++faded_ > FRAMEFADEOUT;
}

// ---- the scene

// Of the battles that the server has fought: the two players, then the battle, then what it has brought.
class TurnFormationScreen : public BaseUI {
public:
    TurnFormationScreen() : BaseUI({AssetsConstant::STATUSBAR}) { fit(); }
    void destroy() override;

protected:
    void construct() override;

private:
    void gameInit();
    bool pass(double seconds);
    void step();
    void gameEnd();
    void athletics();
    void captue();

    std::shared_ptr<ToldBattle> battle_;
    std::shared_ptr<TurnWorld> world_;
    std::shared_ptr<TurnLoadingVS> cover_;
    bool isReady_ = false;  // the cover knows that the battle is
    double due_ = 0;        // steps
};

void TurnFormationScreen::construct() {
    hear(TurnBattles::TURN_DATA_UPDATA, [this](const Notification&) { gameInit(); });
    kit::Scheduler::current().animate(scope(), [this](double seconds) { return pass(seconds); });
    gameInit();
}

void TurnFormationScreen::destroy() {
    world_.reset();
    BaseUI::destroy();
    CCAssets::instance().clean(true);  // nothing of it is needed where he goes
}

void TurnFormationScreen::gameInit() {
    if (!TurnBattles::shown() || TurnBattles::shown() == battle_) return;
    battle_ = TurnBattles::shown();
    CClog(LogTag::SERVER, "TurnFormationScreen", "回合制开始类型为:{0}", battle_->report.kind);
    MusicPlayer::playBGM("fight" + std::to_string(Global::random(4)), {"fight0", "fight1", "fight2", "fight3"});
    sendNotification("CHANGE_CHAT_BTN_POINT");
    removeAll();
    isReady_ = false;
    world_ = add<TurnWorld>(battle_);
    cover_ = std::make_shared<TurnLoadingVS>(battle_->report);
    cover_->constructWithAssets(Loading::SCENE);  // until it stands there is nothing to see
    add(cover_);
}

bool TurnFormationScreen::pass(double seconds) {
    const auto alive = shared_from_this();
    const double before = due_;
    due_ = std::min<double>(due_ + seconds * Global::FPS, MOST_STEPS);
    const double frames = due_ - before;
    if (battle_ && battle_->isLive && !server().isConnected()) battle_->isCut = true;
    for (; due_ >= 1 && constructed(); --due_) step();
    if (!constructed()) return false;
    if (world_ && world_->constructed()) world_->show(due_, frames);
    return true;
}

void TurnFormationScreen::step() {
    if (!world_ || !world_->constructed() || battle_->isOver) return;
    if (cover_) {
        if (!std::exchange(isReady_, true)) cover_->loadComplete();
        if (!cover_->update()) return;
        cover_->removeFromParent();
        cover_->destroy();
        cover_.reset();
    }
    world_->step();
    if (battle_->isPast || world_->replay().isOver()) gameEnd();
}

// ---- what it has brought

void TurnFormationScreen::gameEnd() {
    CClog(LogTag::SERVER, "TurnFormationScreen", "回合制结束");
    battle_->isOver = true;
    switch (battle_->report.kind) {
        case TurnReport::TEAM:
            return openDialog(std::make_shared<TurnZovadIzizResult>(battle_));
        case TurnReport::ARENA:
            return athletics();
        case TurnReport::GOVERNOR:
            return captue();
        default:
            TurnBattles::leave(battle_);
    }
}

// Of an attack that he did not see, the player reads what it cost or brought him.
void TurnFormationScreen::athletics() {
    BattleGains& gains = battle_->spoils.gains;
    std::vector<TurnGoods>& items = battle_->spoils.itemArr;
    if (!battle_->isLive) {
        const bool isLost = battle_->report.result == TurnReport::ATTACKER_WON;
        gains.result = isLost ? 2 : 1;
        if (isLost) items = battle_->report.lost;
        for (const TurnGoods& one : items)
            if (one.ptype == 0) gains.gold += one.pnum;
        if (!isLost)
            for (const int silver : battle_->report.gained) items.push_back({0, silver});
    }
    MusicPlayer::playEffect(gains.result == 1 ? "win" : "lose");
    openDialog(std::make_shared<AthleticsResultPanel>(battle_));
}

void TurnFormationScreen::captue() {
    constexpr int SPEAKS_AFTER = 3500;  // ms
    constexpr int GOVERNOR = 6, CONSOLER = 102;
    const bool isWon =
        world_->replay().result() ==
        (TurnBattles::ownSide(world_->replay().fight()) == 1 ? TurnReport::ATTACKER_LOST : TurnReport::ATTACKER_WON);
    MusicPlayer::playEffect(isWon ? "win" : "lose");
    const auto leave = [battle = battle_] { TurnBattles::leave(battle); };
    const auto speak = [leave, isWon] {
        GlobalNpcAlert::show({.message = Language::msg(isWon ? "captue_tips_5" : "captue_tips_8"),
                              .npcId = isWon ? GOVERNOR : CONSOLER,
                              .oklbl = "确认",
                              .okHandler = leave,
                              .cancelHandler = leave});
    };
    if (!isWon) return speak();
    add<NewResView>(AssetsConstant::ATHLETICSRESULT);
    kit::Scheduler::current().after(scope(), SPEAKS_AFTER, speak);
}

void enterReplay(Registry& game) {
    game.command<TurnBasedScreenCommand>(TurnBasedScreenCommand::TURNBASEDSCREEN_COMMAND);
    game.command<ZovadizizResultCommand>(ZovadizizResultCommand::ZOVADIZIZRESULT_COMMAND);
    game.mediator<TurnBasedScreenMediator>();
    game.scene<TurnFormationScreen>({.key = MenuType::TURN,
                                     .isOnMenu = false,
                                     .bar = SceneRow::Bar::Hidden,
                                     .whenLeft = SceneRow::Left::IsForgotten});
    game.menu(MenuType::OFFLINEWARED, [](const Notification&) {
        WarReports::hideButton();
        sendNotification(TurnBasedScreenMediator::TURNBASEDSCREEN_OFFLINEREPORT);
    });
    game.onReset(TurnBattles::forget);
    game.onReset(WarReports::forget);
    game.onReset(TurnHealing::forget);
}

}  // namespace game
