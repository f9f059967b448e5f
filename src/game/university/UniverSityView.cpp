/*
 * Shows the sciences as a grid of icons, a panel for the chosen one, and below them the upgrade of
 * the university itself. Everything drawn for a science is read from the models through chosen_,
 * so choose() serves both to select and to redraw. Buttons change nothing here: they send orders
 * to the commands, and update() brings the outcome back. The view keeps its own level_ beside the
 * model's, to tell a level just gained from one it has shown before. A timer redraws the icons
 * each second, so that their clocks run.
 */
#include "game/university/UniverSityView.h"

#include <cstdio>
#include <utility>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Notices.h"
#include "game/menu/MenuCommand.h"
#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/university/ScienceCommand.h"
#include "kit/base/Scheduler.h"
#include "kit/controls/Tap.h"

namespace game {
namespace {

constexpr float LIST_X = 40, TOP = 100, PANEL_X = 620, PANEL_WIDTH = 300;
constexpr int SMALL = 17;

const std::shared_ptr<ScienceVo>& scienceAt(int index) {
    return ScienceModel::getInstance().dataVector().at(index);
}

// Time below zero counts as none. Hours are padded only when there are none: 3725 gives 1:02:05
// and 125 gives 00:02:05.
std::string clockText(int seconds) {
    std::array<char, 32> text{};
    const int left = std::max(seconds, 0), hours = left / 3600;
    std::snprintf(text.data(), text.size(), hours ? "%d:%02d:%02d" : "%02d:%02d:%02d", hours, left / 60 % 60,
                  left % 60);
    return text.data();
}

// The lock goes before a running research, and that before the level, so one line is enough for
// the icon.
std::string stateOf(const ScienceVo& science) {
    if (science.lock) return Language::msg("citySoldier_upCondition", science.upCondition);
    if (science.uping) return clockText(science.delay);
    return std::to_string(science.lv) + "级";
}

// The values lose their fractions, they are not rounded: 12.9 shows as 12.
std::string statsOf(const ArmVo& soldier) {
    const auto line = [](std::string_view key, double value) {
        return Language::msg(key) + " " + std::to_string(static_cast<int>(value));
    };
    return line("citySoldier_lbl_life", soldier.Power()) + "    " + line("citySoldier_lbl_force", soldier.Attack()) +
           "\n" + line("citySoldier_lbl_defense", soldier.Defend()) + "    " +
           line("citySoldier_lbl_dodge", soldier.Speed());
}

// Silver from that level of the university to the next; 0 at its last one.
int costFrom(int level) {
    constexpr int UNIVERSITY = 3;
    return buildingUpgradeCost(UNIVERSITY, level);
}

// Either is enough: the flag kept under the key of the university's level, or time left in
// vipBuildingUpTime, which a refused upgrade sets to 0 in closeUpgrade().
bool mayGrowToday() {
    return UserInfoModel::getFirstUsed(UserInfoModel::univerSityLv.key()) || UserInfoModel::vipBuildingUpTime > 0;
}

}  // namespace

SciencerIconItem::SciencerIconItem(int index, std::function<void()> chosen) : index_(index) {
    name = "science" + std::to_string(index + 1);
    // The tap lives inside the handler and is changed by it, hence mutable; so it lasts from one
    // touch to the next.
    onTouch([this, tap = kit::Tap(), chosen = std::move(chosen)](const kit::Touch& touch) mutable {
        if (tap.ended(touch, *this)) chosen();
    });
}

void SciencerIconItem::onAddedToStage() {
    // An icon that joins the stage again keeps its parts; without this they would be made twice.
    if (name_) return;
    constexpr float EDGE = 3;
    constexpr kit::Colour GROUND = 0x2B1D14;
    // Lies under the ground, which is smaller by 3 on each side, so that only a frame of it is
    // seen.
    highlight_ = UIFactory::quad(this, {.width = WIDTH, .height = HEIGHT, .color = YELLOW_TEXT_COLOR});
    UIFactory::quad(this,
                    {.x = EDGE, .y = EDGE, .width = WIDTH - 2 * EDGE, .height = HEIGHT - 2 * EDGE, .color = GROUND});
    name_ = UIFactory::label(this, {.y = 18, .width = WIDTH, .theme = LABEL_YELLOW_CENTER});
    state_ = UIFactory::label(
        this, {.y = 58, .width = WIDTH, .textFormat = textFormat(SMALL, WHITE_TEXT_COLOR, kit::Align::Centre)});
}

// Needs the parts made in onAddedToStage(), so the icon must have been on the stage before. A
// locked science is dimmed and gets no frame, even when it is the chosen one.
void SciencerIconItem::show(bool isChosen) {
    const ScienceVo& science = *scienceAt(index_);
    highlight_->visible = isChosen && !science.lock;
    name_->setText(science.type);
    state_->setText(stateOf(science));
    opacity = science.lock ? 0.5f : 1;
}

// The order matters: icons, panel and the button for growing must exist before showLevel() and
// choose() write into them.
void UniverSityView::construct() {
    const auto ground = UIFactory::image(this, {.source = UIAssets::getTexture("panelBg")});
    ground->setWidth(defaultWidth), ground->setHeight(defaultHeight);
    title_ = UIFactory::label(this, {.y = 40, .width = defaultWidth, .theme = LABEL_NAME_SUPER_BIG_CENTER});
    addIcons();
    addPanel();
    UIFactory::button(this, {.label = Language::msg("cityBar_btn_back"),
                             .x = PANEL_X + (PANEL_WIDTH - 158) / 2,
                             .y = 540,
                             .theme = BUTTON_NAME_GREEN,
                             .onTriggered = [this] { onClose(); }});
    growButton_ = UIFactory::button(this, {.label = Language::msg("cityGeneral_btn_2"),
                                           .x = LIST_X,
                                           .y = 552,
                                           .theme = BUTTON_NAME_BIGORANGE,
                                           .onTriggered = [this] { grow(); }});
    growCost_ = UIFactory::label(this, {.x = LIST_X + 176, .y = 564, .theme = LABEL_NAME_BUTTON_BIG});
    upButton_->name = "upButton", growButton_->name = "upBuildingLv_But";
    // Taken from the model before the first drawing, so that hasGrown() charges only for levels
    // gained from now on.
    level_ = UserInfoModel::univerSityLv;
    showLevel();
    // Bound to the view's scope, which destroy() ends. The tick counts nothing down itself and
    // leaves the panel alone; that one is redrawn by choose().
    kit::Scheduler::current().every(scope(), 1000, [this] { showIcons(); });
    choose(0);
    fit();
}

// Fills the rows from left to right, four to a row. Icon 5 stands in column 1 of row 1, at x = 40
// + 140 = 180 and y = 100 + 112 = 212.
void UniverSityView::addIcons() {
    constexpr int COLUMNS = 4;
    for (int i = 0; i < ScienceModel::scienceCount; ++i) {
        icons_[i] = add<SciencerIconItem>(i, [this, i] { choose(i); });
        icons_[i]->x = LIST_X + static_cast<float>(i % COLUMNS) * (SciencerIconItem::WIDTH + 8);
        icons_[i]->y = TOP + static_cast<float>(i / COLUMNS) * (SciencerIconItem::HEIGHT + 8);
    }
}

void UniverSityView::addPanel() {
    constexpr float HEIGHT = 430;
    const auto line = [this](float y, std::string_view theme) {
        return UIFactory::label(this, {.x = PANEL_X + 16, .y = y, .width = PANEL_WIDTH - 32, .theme = theme});
    };
    const auto smallLine = [this](float y) {
        return UIFactory::label(this, {.x = PANEL_X + 20,
                                       .y = y,
                                       .width = PANEL_WIDTH - 40,
                                       .textFormat = textFormat(SMALL, WHITE_TEXT_COLOR),
                                       .own = [](kit::Label& label) { label.setWrap(true); }});
    };
    // Made before the texts and buttons of the panel, so that it lies behind them.
    UIFactory::quad(this, {.x = PANEL_X, .y = TOP, .width = PANEL_WIDTH, .height = HEIGHT, .color = 0x1E140E});
    name_ = line(TOP + 16, LABEL_YELLOW_CENTER);
    talk_ = smallLine(TOP + 58);
    stats_ = smallLine(TOP + 150);
    soldiers_ = smallLine(TOP + 212);
    cost_ = line(TOP + 250, LABEL_YELLOW_CENTER);
    const float x = PANEL_X + (PANEL_WIDTH - 158) / 2;
    // Has no label yet, because showButtons() gives it one that fits the state of the science.
    upButton_ = UIFactory::button(
        this, {.x = x, .y = TOP + 296, .theme = BUTTON_NAME_BLUE, .onTriggered = [this] { research(); }});
    armButton_ =
        UIFactory::button(this, {.label = Language::msg("citySoldier_Training_soldiers"),
                                 .x = x,
                                 .y = TOP + 360,
                                 .theme = BUTTON_NAME_BLUE,
                                 .onTriggered = [this] {
                                     // The choice is looked up when the button is pressed, so the
                                     // order names the science chosen then, not the one at
                                     // building time.
                                     sendNotification(ARMCommand::ARM_COMMAND, Value::thing(scienceAt(chosen_)),
                                                      ARMCommand::CONSCRIPTION_ARM);
                                 }});
}

// The index is stored first, since the three calls after it read it. Choosing a science whose time
// has run out also sends the order to finish it; update() passes the present index to redraw.
void UniverSityView::choose(int index) {
    chosen_ = index;
    showIcons();
    showPanel();
    finishWhatIsDone();
}

void UniverSityView::showIcons() {
    for (int i = 0; i < ScienceModel::scienceCount; ++i) icons_[i]->show(i == chosen_);
}

// One index serves both models: the soldier at a place belongs to the science at the same place.
// For a locked science the condition takes the place of the talk, and the numbers are hidden.
void UniverSityView::showPanel() {
    const ScienceVo& science = *scienceAt(chosen_);
    const ArmVo& soldier = *ARMModel::getInstance().getArmInfoForIndex(chosen_);
    name_->setText(science.type + "  " + std::to_string(science.lv) + "级");
    talk_->setText(science.lock ? stateOf(science) : science.talk);
    stats_->setText(statsOf(soldier));
    stats_->visible = !science.lock;
    soldiers_->setText(Language::msg("soldier_num_talk", soldier.have_num));
    soldiers_->visible = !science.lock && soldier.have_num > 0;
    showButtons(science);
}

// One button serves three states: research at rest, running, or out of time but not yet finished.
// With uping set, a delay of 40 offers to speed up and a delay of 0 to finish. At MaxLv it stays
// only while uping is set.
void UniverSityView::showButtons(const ScienceVo& science) {
    const bool runs = science.uping && science.delay != 0;
    const bool hasItem = UserInfoModel::technologyBlueprint > 0;
    upButton_->visible = !science.lock && (science.uping || science.lv < science.MaxLv);
    upButton_->setLabel(Language::msg(runs ? "upgrade_acc" : science.uping ? "upgrade_finish" : "citySoldier_but_up"));
    // While research runs the price is hidden if a blueprint is at hand; at rest it is the silver
    // for the next level; for finishing there is none.
    cost_->visible = upButton_->visible && (runs ? !hasItem : !science.uping);
    cost_->setText(runs ? std::to_string(ConstantGlobal::MONEY_ACC_SCIENCER()) + "元宝"
                        : std::to_string(science.gold) + "银子");
    armButton_->visible = !science.lock && science.lv > 0;
}

// Does what the label from showButtons() offers. The pointer is copied into the orders, so an
// answer to the alert still concerns this science if another is chosen meanwhile.
void UniverSityView::research() {
    const auto science = scienceAt(chosen_);
    const auto order = [science](std::string_view what) {
        sendNotification(ScienceCommand::SCIENCE_COMMAND, Value::thing(science), what);
    };
    if (!science->uping) return order(ScienceCommand::SCIENCE_UPGRADE);
    if (science->delay == 0) return finishWhatIsDone();
    const auto speedUp = [order] { order(ScienceCommand::SCIENCE_UPGRADE_ACC); };
    // The question is asked only when there is no blueprint and the player still wants to be
    // prompted.
    if (UserInfoModel::technologyBlueprint > 0 || !Global::ConsumeNeedPrompt()) return speedUp();
    GlobalAlert::show(Language::msg("upgrade_acc_prompt", ConstantGlobal::MONEY_ACC_SCIENCER()),
                      Language::msg("upgrade_acc_title"), speedUp, [] {});
}

// Looks at the chosen science alone, and does nothing unless its research is under way with no
// time left.
void UniverSityView::finishWhatIsDone() {
    const ScienceVo& science = *scienceAt(chosen_);
    if (science.uping && science.delay == 0)
        sendNotification(ScienceCommand::SCIENCE_COMMAND, science.nType, ScienceCommand::SCIENCE_UPGRADE_FINISH);
}

// A cost of 0 marks the last level and hides both button and price. hasGrown() relies on this.
void UniverSityView::showLevel() {
    const int cost = costFrom(level_);
    title_->setText(Language::msg("building_name_university") + "  " + std::to_string(level_) + "级");
    growButton_->visible = growCost_->visible = cost > 0;
    growButton_->setEnabled(mayGrowToday());
    growCost_->setText(std::to_string(cost) + "银子");
}

// Checks here only spare a useless order; level and silver change in hasGrown(), once the new
// level has come.
void UniverSityView::grow() {
    const auto refuse = [](int why) { NetResultErrAlert::showErrAlert(why, Language::msg("building_up_full")); };
    if (!mayGrowToday()) return refuse(ErrorMsgConstant::JUSE_ONE_TODAY);
    if (UserInfoModel::gold <= costFrom(level_)) return refuse(ErrorMsgConstant::ENO_GOLD);
    sendNotification(ScienceCommand::SCIENCE_COMMAND, {}, ScienceCommand::UNIVER_SITY_BULING_UP);
}

// The level is also told again after a lost connection; only a new one was paid for.
void UniverSityView::hasGrown() {
    const int before = std::exchange(level_, UserInfoModel::univerSityLv);
    // The cost is that of the level left behind: from 4 to 5 it is costFrom(4). The same level
    // told again costs nothing.
    if (level_ > before) UserInfoModel::gold -= costFrom(level_ - 1);
    showLevel();
    // showLevel() has to run first, because the hidden button is the sign that the top is reached.
    if (level_ > before && !growButton_->visible)
        GlobalMessage::showMsg(Language::msg("building_up_fail_for_top_level"));
}

// Dropped unless the view is built and the news is a list, whose first entry tells the kind. News
// of the university's level leaves the choice alone; other news moves it to the science concerned.
void UniverSityView::update(const Value& data) {
    if (!constructed() || !data.isList()) return;
    if (data[0].text() == ScienceCommand::UNIVER_SITY_BULING_UP) return hasGrown();
    if (data[0].text() == ScienceCommand::BUILDING_REVISE) return showLevel();
    const int type = data[1]["science_type"].integer();
    // Types count from 1 and places from 0, so type 5 selects place 4. An unknown type keeps the
    // present choice and just redraws it.
    choose(ScienceModel::getInstance().ofType(type) ? type - 1 : chosen_);
    if (data[0].text() == ScienceCommand::SCIENCE_UPGRADE_FINISH)
        GlobalMessage::showMsg(Language::msg("citySoldier_msg_up_end"));
}

void registerUniversity() {
    Dialogs::registry().enter(
        "UniverSityView", [] { return std::make_shared<UniverSityView>(); }, false);
    // The view sends its orders by name only; these two registrations give them a receiver.
    AppFacade::getInstance().registerCommand<ScienceCommand>(ScienceCommand::SCIENCE_COMMAND);
    AppFacade::getInstance().registerCommand<ARMCommand>(ARMCommand::ARM_COMMAND);
}

}  // namespace game
