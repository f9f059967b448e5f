#include "features/battle/TeachHud.h"

#include <algorithm>

#include "features/battle/Prisoners.h"
#include "game/battle/ZovadIzizDataModel.h"
#include "game/battle_hud/HudAssets.h"
#include "game/battle_hud/LaneStatusBar.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/view/NpcDialog.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

constexpr int FIRST_ARROW = 3, LAST_ARROW = 6, FIRST_SKILL = 8;  // kills
constexpr int TUTORIAL_DONE = 2;
constexpr double OPENING_SECONDS = 2, BEFORE_CLOSING = 2, CLOSING_SECONDS = 4;
constexpr int COMPANION = 1;
constexpr const char* COMPANION_NAME = "vur";

std::shared_ptr<kit::Clip> addHand(kit::Sprite& parent, kit::Point at, float scale) {
    constexpr float RATE = 3;
    const auto hand = parent.add<kit::Clip>(HudAssets::getTextures("hand_"), RATE);
    hand->pivotX = hand->width() / 2, hand->pivotY = hand->height() / 2;
    hand->x = at.x, hand->y = at.y;
    hand->scaleX = hand->scaleY = scale;
    return hand;
}

// Its lower edge in the middle stands at that point.
void addTip(kit::Sprite& parent, kit::Point at, const char* text) {
    const auto plate = HudAssets::centred(parent, HudAssets::getTexture("tipsBg"));
    plate->x = at.x, plate->y = at.y - plate->height() / 2;
    const auto words = parent.add<kit::TextField>(text, kit::TextFormat{.size = 30, .colour = kit::WHITE});
    words->pivotX = words->textBounds().width / 2, words->pivotY = words->textBounds().height / 2;
    words->x = plate->x, words->y = plate->y;
}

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

void TeachHud::open() {
    CClog(LogTag::SERVER, "NewerPanel", "新手战斗开始");
    const GeneralPtr captain = GeneralArrModel::getGeneralById(UserInfoModel::genCaptain);
    const Rule_general_text* rule = captain ? Ini_Rules::ruleGeneralDict().find(captain->nType) : nullptr;
    isPass_[OPENING] = true;
    talk(rule ? rule->nHeadPic : COMPANION, rule ? rule->strName : "", "前方有一股乱军，击溃他们吧！", OPENING_SECONDS,
         [] {});
}

// ---- hands

void TeachHud::update(BattleContext& battle) {
    BattleHud::update(battle);
    if (!constructed()) return;
    if (!isPass_[OPENING]) open();
    teach(battle);
    if (isOver_ || std::ranges::count(battle.events(), BattleEvent::REPORT, &BattleEvent::kind) == 0) return;
    isOver_ = true;
    capture();
}

void TeachHud::teach(const BattleContext& battle) {
    const bool isFought = battle.field().status == BattleGlobal::STATUS_GAME;
    const AssistButtons& buttons = bar().buttons();
    bar().arrows().visible = battle.killNum() >= FIRST_ARROW;
    if (fingers_) fingers_->removeFromParent(), fingers_.reset();
    if (pointer_ && !isFought) pointer_->visible = false;
    if (!isFought) return;
    if (battle.killNum() >= FIRST_ARROW && battle.killNum() <= LAST_ARROW) showFingers(battle);
    const auto first = buttons.assist(0);
    if (battle.killNum() >= FIRST_SKILL && first && first->isReady()) point(SKILL, buttons.assist(1), "点击技能");
    const EntityBossNew& enemy = *battle.units().enemyGen;
    if (enemy.HP < enemy.HpMax / 2) point(SWIPE, buttons.great(), "释放狂斩");
}

// Everybody in view gets a hand; the words stand over the one who is nearest.
void TeachHud::showFingers(const BattleContext& battle) {
    fingers_ = add<kit::Sprite>();
    fingers_->touchable = false;
    const EntitySoldier* nearest = nullptr;
    const auto placeOf = [&](const EntitySoldier& unit) {
        return kit::Point{static_cast<float>(unit.posX - battle.field().MAPX),
                          static_cast<float>(unit.posY - unit.standHeight / 2)};
    };
    for (const EntitySoldier& unit : battle.units().fighters) {
        if (unit.side == 0 || unit.HP <= 0 || unit.isGen == BattleGlobal::BOSS ||
            !battle.field().inScreenHorizontal(unit))
            continue;
        addHand(*fingers_, placeOf(unit), 0.5F);
        if (!nearest || unit.posX < nearest->posX) nearest = &unit;
    }
    if (nearest) addTip(*fingers_, {placeOf(*nearest).x, placeOf(*nearest).y - 40}, "点击射箭");
}

// Once each, until he has touched it.
void TeachHud::point(Phase phase, const std::shared_ptr<SkillIcon>& at, const char* tip) {
    if (isPass_[phase] || !at) return;
    isPass_[phase] = true;
    if (pointer_) pointer_->removeFromParent();
    pointer_ = add<kit::Sprite>();
    pointer_->touchable = false;
    addTip(*pointer_, {at->x, at->y - 60}, tip);
    addHand(*pointer_, {at->x + 5, at->y}, 1);
    at->onTouch(pointer_->life(), [hand = pointer_.get()](const kit::Touch& touch) {
        if (touch.phase == kit::TouchPhase::Began) hand->visible = false;
    });
}

// ---- the end

void TeachHud::capture() {
    constexpr int LOOK_EVERY = 100;  // ms
    openDialog(std::make_shared<Prisoners>());
    kit::Scheduler::current().every(scope(), LOOK_EVERY, [this, isClosed = false]() mutable {
        if (isClosed || openDialogOf(Prisoners::ID)) return;
        isClosed = true;
        kit::Scheduler::current().delayedCall(scope(), BEFORE_CLOSING, [this] {
            talk(COMPANION, COMPANION_NAME, "让我们一同前往京城，助汉室重整山河！", CLOSING_SECONDS,
                 [this] { finish(); });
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
