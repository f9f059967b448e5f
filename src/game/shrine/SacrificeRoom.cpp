#include "game/shrine/SacrificeRoom.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Notices.h"
#include "game/menu/MenuCommand.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/shrine/BuildingAnswerPanel.h"
#include "game/shrine/BuildingQuesionModel.h"
#include "game/shrine/SacrificeRoomCommand.h"
#include "game/view/DialogLayer.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MusicPlayer.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr Shrine SHRINES[] = {
    {.buildType = 7, .statue = "emperor", .title = "emperor_text", .bonus = "short_buff"},
    {.buildType = 8, .statue = "dragon", .title = "dragon_text", .bonus = "miss_buff"},
    {.buildType = 9, .statue = "doctor", .title = "doctor_text", .bonus = "hp_buff"},
    {.buildType = 10, .statue = "nvwa", .title = "nvwa_text", .bonus = "def_buff"},
    {.buildType = 12, .statue = "dragon_water", .title = "dragon_water_text", .bonus = "long_buff"},
};

constexpr float MIDDLE = Dialog::defaultWidth / 2.F, BOTTOM = Dialog::defaultHeight;
constexpr int SCHOLAR = 126, ADVISER = 23;  // who speaks
constexpr int LEADING = 12;

std::string percent(int number) {
    return std::to_string(number) + "%";
}

const Rule_building_text& ruleOf(const Shrine& shrine) {
    static const Rule_building_text NONE;
    const Rule_building_text* rule = Ini_Rules::rulesBuildingTextDic().find(shrine.buildType);
    return rule ? *rule : NONE;
}

void openAnswerPanel(int riddle) {
    if (const auto* rule = Ini_Rules::ruleBuildingQuestion().find(riddle))
        openDialog(std::make_shared<BuildingAnswerPanel>(*rule));
}

}  // namespace

SacrificeRoom::SacrificeRoom(const Shrine& shrine)
    : Dialog(BuildBuff::find(shrine.buildType)->dialog, {AssetsConstant::SACRIFICE, AssetsConstant::SACRIFICEBG}),
      shrine_(shrine),
      building_(*BuildBuff::find(shrine.buildType)) {}

void SacrificeRoom::construct() {
    const auto centred = [this](std::string_view name, float y) {
        const auto image = UIFactory::image(this, {.source = picture(name), .y = y});
        image->x = MIDDLE - image->width() / 2;
        image->touchable = false;
        return image;
    };
    centred("Sacrifice_Bg", 0)->touchable = true;  // what lies below can't be tapped
    const auto title = centred(shrine_.title, 16);
    level_ = UIFactory::label(this, {.x = title->x + title->width() + 12, .y = 26, .theme = LABEL_NAME_BIG});
    UIFactory::label(this, {.text = Language::msg(shrine_.bonus),
                            .x = 0,
                            .y = 84,
                            .width = MIDDLE + 60,
                            .textFormat = textFormat(Global::FONT_SIZE_BIG, kit::WHITE, kit::Align::Right),
                            .own = [](kit::Label& text) { text.setOutline(kit::BLACK, 2); }});
    nowNumTxt_ = UIFactory::label(
        this,
        {.x = MIDDLE + 68, .y = 86, .textFormat = kit::TextFormat{.font = "num3", .size = 24, .colour = kit::WHITE}});
    centred(shrine_.statue, 116);
    centred("desk", 430);
    hand_ = centred("hand", 0);
    hand_->pivotY = hand_->height();
    hand_->y = BOTTOM;
    addButtons();

    shownBonus_ = *building_.buff;
    nowNumTxt_->setText(percent(shownBonus_));
    if (UserInfoModel::vipLv == 0) UserInfoModel::vipBuildingUpTime = 0;
    UpBulidGoldLabel();
    checkAnswerQuestionAgain();
    fit();
}

void SacrificeRoom::addButtons() {
    constexpr float LEFT = 40, RIGHT = 740, LOWER = 560;
    upBuildingLv_But_ = UIFactory::button(this, {.label = Language::msg("cityGeneral_btn_2"),
                                                 .x = LEFT,
                                                 .y = LOWER - 20,
                                                 .theme = BUTTON_NAME_BIGORANGE,
                                                 .onTriggered = [this] { sacrificeBuildUpgrade(); }});
    upBuildingLv_Icon_ = UIAssets::getGoldImage(LEFT + 30, LOWER - 50, this, 1);
    upBuilding_label_ = UIFactory::label(this, {.x = LEFT + 62, .y = LOWER - 74, .theme = LABEL_NAME_BUTTON_BIG});
    answerBuilding_Button_ = UIFactory::button(this, {.label = Language::msg("building_answer_question"),
                                                      .x = RIGHT,
                                                      .y = LOWER - 64,
                                                      .width = 180,
                                                      .theme = BUTTON_NAME_GREEN,
                                                      .onTriggered = [this] { openBuildingQuestionLayer(); }});
    UIFactory::button(this, {.label = Language::msg("cityBar_btn_back"),
                             .x = RIGHT,
                             .y = LOWER,
                             .width = 180,
                             .theme = BUTTON_NAME_GREEN,
                             .onTriggered = [this] { onClose(); }});
}

// The level, and what the next one costs.
void SacrificeRoom::UpBulidGoldLabel() {
    level_->setText(std::to_string(building_.lv()) + "级");
    const bool canRise = building_.lv() < ruleOf(shrine_).nTopLv;
    upBuildingLv_But_->visible = upBuildingLv_Icon_->visible = upBuilding_label_->visible = canRise;
    if (!canRise) return;
    const int cost = buildingUpgradeCost(shrine_.buildType, building_.lv());
    const bool isOpen = UserInfoModel::checkSacrificeRoom(id) || UserInfoModel::vipBuildingUpTime != 0;
    upBuilding_label_->setText(std::to_string(cost));
    upBuildingLv_But_->setEnabled(isOpen);
    glow(isOpen && UserInfoModel::gold > cost);
}

void SacrificeRoom::glow(bool on) {
    if (on != glow_.empty()) return;
    for (const auto& clip : glow_) clip->removeFromParent();
    glow_.clear();
    if (!on) return;
    constexpr float LARGER = 1.41f, RATE = 8;
    for (const std::string_view frames : {"glowShine_", "star_"}) {
        const auto clip = add<kit::Clip>(UIAssets::getTextures(frames), RATE);
        clip->touchable = false;
        clip->setWidth(upBuildingLv_But_->width() * LARGER), clip->setHeight(upBuildingLv_But_->height() * LARGER);
        clip->x = upBuildingLv_But_->x - upBuildingLv_But_->width() * (LARGER - 1) / 2;
        clip->y = upBuildingLv_But_->y - upBuildingLv_But_->height() * (LARGER - 1) / 2;
        glow_.push_back(clip);
    }
}

void SacrificeRoom::sacrificeBuildUpgrade() {
    MusicPlayer::playEffect("gold");
    if (!UserInfoModel::checkSacrificeRoom(id) && UserInfoModel::vipBuildingUpTime == 0)
        return NetResultErrAlert::showErrAlert(ErrorMsgConstant::JUSE_ONE_TODAY, Language::msg("building_up_full"));
    if (building_.lv() >= ruleOf(shrine_).nTopLv) return GlobalAlert::show(Language::msg("topLV"));
    const int cost = buildingUpgradeCost(shrine_.buildType, building_.lv());
    if (UserInfoModel::gold <= cost) return GlobalAlert::show(Language::msg("eno_resource"));
    Comm::instance().sendCommand(NET_COMM_BUILDING_UPGRADE, shrine_.buildType);
    UserInfoModel::gold -= cost;
}

void SacrificeRoom::handMovie() {
    constexpr float DIP = 80;
    UserInfoModel::changeSacrificeRoom(id, false);
    UpBulidGoldLabel();
    checkAnswerQuestionAgain();
    hand_->y = BOTTOM;
    kit::animate(
        hand_, {.y = BOTTOM + DIP},
        {.seconds = 0.4, .delay = 1, .repeats = 1, .yoyo = true, .onEnd = scope().guard([this] { showGain(); })});
}

void SacrificeRoom::showGain() {
    constexpr float SIZE = 34;
    const int gain = *building_.buff - shownBonus_;
    const auto label = UIFactory::label(this, {.text = Language::msg(shrine_.bonus) + "+" + percent(gain),
                                               .y = BOTTOM / 2,
                                               .width = defaultWidth,
                                               .textFormat = textFormat(SIZE, kit::WHITE, kit::Align::Centre),
                                               .own = [](kit::Label& text) { text.setOutline(kit::BLACK, 2); }});
    label->touchable = false;
    label->opacity = 0;
    kit::animate(label, {.opacity = 1}, {.seconds = 2, .onEnd = scope().guard([this, shown = label.get()] {
                                             shown->removeFromParent();
                                             numScroll();
                                         })});
}

void SacrificeRoom::numScroll() {
    shownBonus_ = *building_.buff;
    kit::animate(scope(), 0, shownBonus_,
                 [this](double number) { nowNumTxt_->setText(percent(static_cast<int>(number))); }, {.seconds = 0.8});
}

void SacrificeRoom::checkAnswerQuestionAgain() {
    answerBuilding_Button_->setEnabled(BuildingQuesionModel::offeredQuestion(shrine_.buildType) != 0);
}

void SacrificeRoom::openBuildingQuestionLayer() {
    const int riddle = BuildingQuesionModel::offeredQuestion(shrine_.buildType);
    const QuestionVo progress = BuildingQuesionModel::currentBuildingQuestionInfo(shrine_.buildType);
    if (progress.currentQuestionAnswerState == QuestionVo::WRONG &&
        BuildingQuesionModel::getCurrentQuestionMoney(riddle) > UserInfoModel::gold)
        return GlobalMessage::showMsg(Language::msg("building_question_fail_for_less_money"));
    questionInfo(riddle);
}

void SacrificeRoom::questionInfo(int riddle) {
    const auto* rule = Ini_Rules::ruleBuildingQuestion().find(riddle);
    if (!rule) return;
    GlobalNpcAlert::show({.message = Language::msg("town_npc_talk_2", rule->strTitle),
                          .npcId = SCHOLAR,
                          .oklbl = Language::msg("building_answer_question_for_challenge"),
                          .okHandler = [riddle] { openAnswerPanel(riddle); },
                          .leading = LEADING});
}

void SacrificeRoom::questionFailed(int riddle, int needGold) {
    GlobalNpcAlert::show(
        {.message = Language::msg("town_npc_talk_2_5") + "\n" + Language::msg("building_question_error_tips", needGold),
         .npcId = SCHOLAR,
         .oklbl = Language::msg("building_answer_question_again"),
         .okHandler = [riddle] { openAnswerPanel(riddle); },
         .leading = LEADING});
}

void SacrificeRoom::questionAnswer(int riddle, int rewardGold) {
    const auto* rule = Ini_Rules::ruleBuildingQuestion().find(riddle);
    if (!rule) return;
    GlobalMessage::showMsg(Language::msg("building_question_answer_right"));
    const auto reward = [rule, rewardGold] {
        const Rule_prop* prop = Ini_Rules::rulePropDict().find(rule->nProp);
        GlobalMessage::showMsg(
            Language::msg("building_question_reward_info", rewardGold, prop ? prop->strName : std::string(), 1));
    };
    const auto praise = [reward] {
        GlobalNpcAlert::show({.message = Language::msg("town_npc_talk_2_4"),
                              .npcId = ADVISER,
                              .oklbl = Language::msg("task_getReward"),
                              .okHandler = reward,
                              .cancelHandler = reward,
                              .leading = LEADING});
    };
    GlobalNpcAlert::show({.message = rule->strExplain,
                          .npcId = SCHOLAR,
                          .oklbl = Language::msg("game_continue"),
                          .okHandler = praise,
                          .cancelHandler = praise,
                          .position = 2});
}

SacrificeRoomMediator::SacrificeRoomMediator() : Mediator(NAME) {
    const auto tell = [this](std::string_view notification, auto what) {
        on(notification, [what](const Notification& told) {
            for (const Shrine& shrine : SHRINES) {
                const auto room =
                    std::dynamic_pointer_cast<SacrificeRoom>(openDialogOf(BuildBuff::find(shrine.buildType)->dialog));
                if (room && room->constructed()) what(*room, told.body);
            }
        });
    };
    tell(SACRIFICEROOM_UPDATA, [](SacrificeRoom& room, const Value&) { room.handMovie(); });
    tell(SACRIFICEROOM_BUILDING_QUESTION_CHECK,
         [](SacrificeRoom& room, const Value&) { room.checkAnswerQuestionAgain(); });
    tell(SACRIFICEROOM_BUILDING_QUESTIONINFO, [](SacrificeRoom& room, const Value& body) {
        room.questionFailed(body["questiontype"].integer(), body["needGold"].integer());
    });
    tell(SACRIFICEROOM_BUILDING_QUESTIONRESPONSE, [](SacrificeRoom& room, const Value& body) {
        room.questionAnswer(body["taskid"].integer(), body["gold"].integer());
    });
}

void registerShrines() {
    for (const Shrine& shrine : SHRINES)
        Dialogs::registry().enter(
            BuildBuff::find(shrine.buildType)->dialog, [&shrine] { return std::make_shared<SacrificeRoom>(shrine); },
            false);
    AppFacade::getInstance().registerMediator(std::make_shared<SacrificeRoomMediator>());
    AppFacade::getInstance().registerCommand<SacrificeRoomCommand>(SacrificeRoomCommand::SACRIFICEROOM_COMMAND);
}

}  // namespace game
