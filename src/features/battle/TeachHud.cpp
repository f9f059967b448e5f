#include "features/battle/TeachHud.h"

#include <algorithm>

#include "game/battle/ZovadIzizDataModel.h"
#include "game/battle_hud/GuideLayer.h"
#include "game/battle_hud/LaneStatusBar.h"
#include "game/battle_hud/Prisoners.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/view/NpcDialog.h"

namespace game {
namespace {

constexpr int FIRST_ARROW = 3, LAST_ARROW = 6, FIRST_SKILL = 8;  // kills
constexpr int TUTORIAL_DONE = 2;
constexpr double OPENING_SECONDS = 2, BEFORE_CLOSING = 2, CLOSING_SECONDS = 4;
constexpr int COMPANION = 1;
constexpr const char* COMPANION_NAME = "孙尚香";
constexpr const char* LINES[] = {"前方有一股乱军，击溃他们吧！", "我是孙尚香，愿助将军一臂之力！",
                                 "在下久仰大名，愿追随英雄左右！", "让我们一同前往京城，助汉室重整山河！"};

}  // namespace

void TeachHud::start() {
    auto setup = ZovadIzizDataModel::getHalvexData(ZovadIzizDataModel::teachData());
    if (setup) return startBattle(std::move(*setup));
    Global::inTeach = false;
    sendNotification(notify::MENU_COMMAND, MenuType::PALACE);
}

// ---- talks

void TeachHud::talk(int npc, const std::string& name, std::string_view text, double seconds,
                    std::function<void()> then) {
    isTalking_ = true;
    openDialog(std::make_shared<NpcDialog>(
        Speech{.message = std::string(text), .npcId = npc, .npcName = name, .showCloseBtn = false}));
    kit::Scheduler::current().delayedCall(scope(), seconds, [this, then = std::move(then)] {
        closeDialog(NpcDialog::ID);
        isTalking_ = false;
        then();
    });
}

void TeachHud::setText(Line line) {
    if (line == PLEDGE) {
        removeTitle();
        title_ = add<GuideTip>(LINES[PLEDGE]);
        title_->x = Global::sceneWidth() / 2, title_->y = 120;
        return;
    }
    if (line != CALL) return talk(COMPANION, COMPANION_NAME, LINES[line], OPENING_SECONDS, [] {});
    const GeneralPtr captain = GeneralArrModel::getGeneralById(UserInfoModel::genCaptain);
    const Rule_general_text* rule = captain ? Ini_Rules::ruleGeneralDict().find(captain->nType) : nullptr;
    talk(rule ? rule->nHeadPic : COMPANION, rule ? rule->strName : "", LINES[CALL], OPENING_SECONDS, [] {});
}

void TeachHud::removeTitle() {
    if (title_) title_->removeFromParent();
    title_.reset();
}

// ---- hands

void TeachHud::update(BattleContext& battle) {
    BattleHud::update(battle);
    if (!constructed()) return;
    if (!std::exchange(isPass_[OPENING], true)) {
        CClog(LogTag::SERVER, "NewerPanel", "新手战斗开始");
        setText(CALL);
    }
    teach(battle);
    if (isOver_ || std::ranges::count(battle.events(), BattleEvent::REPORT, &BattleEvent::kind) == 0) return;
    isOver_ = true;
    capture();
}

void TeachHud::teach(const BattleContext& battle) {
    const bool isFought = battle.field().status == BattleGlobal::STATUS_GAME;
    const AssistButtons& buttons = bar().buttons();
    bar().arrows().visible = battle.killNum() >= FIRST_ARROW;
    if (!fingers_) fingers_ = add<ArrowFingers>();
    fingers_->visible = isFought && battle.killNum() >= FIRST_ARROW && battle.killNum() <= LAST_ARROW;
    if (fingers_->visible) fingers_->show(battle);
    if (!guide_) guide_ = add<GuideLayer>();
    guide_->update();
    if (!isFought) {
        guide_->visible = false;
        return;
    }
    const EntityBossNew& enemy = *battle.units().enemyGen;
    if (battle.killNum() >= FIRST_SKILL) point(SKILL, buttons.assist(0), "点击技能");
    if (enemy.HP < enemy.HpMax / 2) point(SWIPE, buttons.great(), "释放狂斩");
}

// Once each, as soon as it can be tapped.
void TeachHud::point(Phase phase, const std::shared_ptr<SkillIcon>& at, const char* tip) {
    if (isPass_[phase] || !at || !at->isReady()) return;
    isPass_[phase] = true;
    guide_->point(at, tip);
}

// ---- the end

void TeachHud::capture() {
    constexpr int FIRST_LEVEL = 1, LOOK_EVERY = 100;  // ms
    openDialog(std::make_shared<Prisoners>(FIRST_LEVEL));
    kit::Scheduler::current().every(scope(), LOOK_EVERY, [this, isClosed = false]() mutable {
        if (isClosed || openDialogOf(Prisoners::ID)) return;
        isClosed = true;
        kit::Scheduler::current().delayedCall(scope(), BEFORE_CLOSING, [this] {
            talk(COMPANION, COMPANION_NAME, LINES[MARCH], CLOSING_SECONDS, [this] { finish(); });
        });
    });
}

void TeachHud::finish() {
    const auto self = shared_from_this();
    sendNotification(notify::TANK_LEAVE);
    sendNotification(notify::OPERATOR_VISIBILE, true);
    Global::inTeach = false;
    const bool isDone = UserInfoModel::newer_point == TUTORIAL_DONE;
    sendNotification(notify::MENU_COMMAND, isDone ? MenuType::PALACE : MenuType::CITY);
    if (!isDone) sendNotification("INIT_TIPS");
    CClog(LogTag::SERVER, "GameWorld", "新手战斗结束");
}

}  // namespace game
