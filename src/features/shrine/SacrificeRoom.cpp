/*
 * Shows the five shrines with one dialog class, told apart by a row of SHRINES, and carries an
 * offering from the tap to the new bonus. The tap ends in a request; its answer comes back as a
 * notification, for which the mediator finds the open room and calls handMovie(). From there the
 * hand, the gain and the counting figure follow one another, each started by the end of the one
 * before. Verdicts on riddles come through the mediator too, but are spoken even if the player has
 * left the room.
 */
#include <algorithm>
#include <cmath>

#include "features/shrine/RiddleTalk.h"
#include "game/assets/UIFactory.h"
#include "game/building/BaseBuildingDialog.h"
#include "game/building/BuildingQuesionModel.h"
#include "game/building/BuildingUpgrade.h"
#include "game/building/SacrificeRoomCommand.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/sheets/Sheet.h"
#include "game/sheets/SheetFile.h"
#include "game/view/DialogLayer.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Registry.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

using enum CityBuilding::Type;

// What differs between the shrines.
struct Shrine {
    // The key by which a shrine finds its dialog, its rule text and its riddles, and by which an
    // answer of the server is matched to the open room.
    int buildType;
    // The statue's name serves twice: with "SACRIFICE:" before it in the sheet, and alone for
    // picture().
    std::string_view statue, title;  // pictures
    std::string_view bonus;          // the text before its percents
};
constexpr Shrine SHRINES[] = {
    {.buildType = GOVERNMENT, .statue = "emperor", .title = "emperor_text", .bonus = "short_buff"},
    {.buildType = DRAGON_TOWER, .statue = "dragon", .title = "dragon_text", .bonus = "miss_buff"},
    {.buildType = MEDICAL_CENTER, .statue = "doctor", .title = "doctor_text", .bonus = "hp_buff"},
    {.buildType = NUWA_STATUES, .statue = "nvwa", .title = "nvwa_text", .bonus = "def_buff"},
    {.buildType = WISDOM_SPRINGS, .statue = "dragon_water", .title = "dragon_water_text", .bonus = "long_buff"},
};

const std::string TUTORIAL_TARGET = "SacrificeRoomMediator_init";  // and the building's number

std::string percent(int number) {
    return std::to_string(number) + "%";
}

std::string tutorialTarget(const Shrine& shrine) {
    return TUTORIAL_TARGET + std::to_string(shrine.buildType);
}

// What one level adds.
int handNum(const Shrine& shrine) {
    // fOutput is a fraction, so 0.5 gives 50. A shrine without a rule adds 0.
    const Rule_building_text* rule = Ini_Rules::rulesBuildingTextDic().find(shrine.buildType);
    return rule ? static_cast<int>(rule->fOutput * 100) : 0;
}

}  // namespace

// A shrine of the city. Once a day silver is offered here: the shrine rises a level, and the bonus of all generals with
// it. Each level also opens a riddle.
class SacrificeRoom : public BaseBuildingDialog {
public:
    explicit SacrificeRoom(const Shrine& shrine);

    void handMovie();                 // the offering was taken
    void checkAnswerQuestionAgain();  // perhaps there is a riddle to answer now
    void onClose() override;

    int buildType() const { return shrine_.buildType; }

protected:
    void construct() override;
    void onUpBuilding() override;

private:
    void addButtons();
    void openBuildingQuestionLayer();
    void showGain();
    void flash();
    void numScroll();

    // Refers into SHRINES, which lasts as long as the program, so the room needs no copy.
    const Shrine& shrine_;
    // The percent that the sheet shows. It is read from the building in construct() and again when
    // the count starts.
    int shownBonus_ = 0;
    // Runs only while the figure counts up; numScroll() stops it before it starts another.
    kit::Timer counting_;
    Sheet sheet_;
    std::shared_ptr<kit::Button> answerBuilding_Button_;
};

SacrificeRoom::SacrificeRoom(const Shrine& shrine)
    : BaseBuildingDialog(BuildBuff::find(shrine.buildType)->dialog,
                         {AssetsConstant::SACRIFICE, AssetsConstant::SACRIFICEBG, AssetsConstant::STARIMG}),
      shrine_(shrine) {
    tips_.fathers.emplace_back(SHRINE_TIPS.father);  // that of all shrines
    // Five rooms share one father, so each has to disown the targets of the other four. A target
    // that doesn't begin with TUTORIAL_TARGET passes; one that does must end in this shrine's own
    // number.
    tips_.isThere = [this](std::string_view tarName) {
        return !tarName.starts_with(TUTORIAL_TARGET) || tarName == tutorialTarget(shrine_);
    };
}

void SacrificeRoom::construct() {
    const auto container = addRoom(picture("Sacrifice_Bg"));
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture(shrine_.title), *container, shrine_.buildType);
    // Read before the sheet is filled, which shows it as the first percent.
    shownBonus_ = *building().buff;
    const auto altar = container->add<kit::Sprite>();
    sheet_ = Sheet(*altar, SheetFile::items("houses/shrine"));
    sheet_.fill({{"statue", "SACRIFICE:" + std::string(shrine_.statue)},
                 {"bonus", Language::msg(shrine_.bonus)},
                 {"percent", percent(shownBonus_)}});
    sheet_.on("back", [this] { onClose(); });
    if (UserInfoModel::vipLv == 0) UserInfoModel::vipBuildingUpTime = 0;
    addButtons();
    // The silver is asked for only if the shrine can still be raised today and the next level
    // costs something.
    const bool asksForSilver = BuildingUpgrade::isOpenToday(building()) && BuildingUpgrade::cost(building()) > 0;
    if (asksForSilver) setTypeAndShow(*container, {altar}, {}, picture(shrine_.statue));
}

void SacrificeRoom::addButtons() {
    addUpgrade();
    answerBuilding_Button_ =
        UIFactory::button(upLvBut_container.get(), {.label = Language::msg("building_answer_question"),
                                                    .x = 580,
                                                    .y = 564,
                                                    .width = 180,
                                                    .theme = BUTTON_NAME_GREEN,
                                                    .onTriggered = [this] { openBuildingQuestionLayer(); }});
    answerBuilding_Button_->name = "answerBuilding_Button";
    // Needs the button made above: it enables or disables it at once, so a room without a riddle
    // opens with the button off.
    checkAnswerQuestionAgain();
}

void SacrificeRoom::onClose() {
    Dialog::onClose();
    sendNotification(notify::CITYINSIDE_UPDATA);
}

// ---- the offering

void SacrificeRoom::onUpBuilding() {
    // The tutorial, the tween and the sound come before the check, so a refused tap has them as
    // well.
    tips_.report(tutorialTarget(shrine_));
    tweenEff();
    MusicPlayer::playEffect("gold");
    // A code that isn't listed here falls through to the request below. Each listed one says why
    // and returns, so nothing is asked of the server and no silver goes.
    switch (BuildingUpgrade::whyNot(building())) {
        case ErrorMsgConstant::JUSE_ONE_TODAY:
            UpBulidGoldLabel();  // what a VIP level allows has run out meanwhile
            return NetResultErrAlert::showErrAlert(ErrorMsgConstant::JUSE_ONE_TODAY, Language::msg("building_up_full"));
        case ErrorMsgConstant::EOVER_MAX_LEVEL:
            return GlobalAlert::show(Language::msg("topLV"));
        case ErrorMsgConstant::ENO_GOLD:
            tellTooDear();
            return GlobalAlert::show(Language::msg("eno_resource"));
    }
    const int cost = BuildingUpgrade::cost(building());
    // The silver is taken off only if request() returns true; otherwise the player's gold stays as
    // it was.
    if (BuildingUpgrade::request(building().type)) UserInfoModel::gold -= cost;
}

void SacrificeRoom::handMovie() {
    constexpr float DIP = 80;
    update({});
    // The new level may have opened a riddle, so the button is set again before the movie starts.
    checkAnswerQuestionAgain();
    const auto hand = sheet_.find<kit::Image>("hand");
    // Back to its resting place first, so that a hand left halfway by an earlier movie doesn't
    // start from there.
    hand->y = defaultHeight;
    // After a second's wait the hand moves by 80 and, with one repeat in yoyo, returns: 0.4
    // seconds each way. Only then does the gain appear.
    kit::animate(
        hand, {.y = defaultHeight + DIP},
        {.seconds = 0.4, .delay = 1, .repeats = 1, .yoyo = true, .onEnd = scope().guard([this] { showGain(); })});
}

void SacrificeRoom::showGain() {
    flash();
    // What one level adds, not the whole bonus: an fOutput of 0.05 reads as the bonus text and
    // "+5%".
    sheet_.change({{"gain", Language::msg(shrine_.bonus) + "+" + percent(handNum(shrine_))}});
    const auto label = sheet_.find<kit::Label>("gain");
    // Starts unseen, as the label already has its text and would otherwise flash up before it
    // fades in.
    label->opacity = 0;
    kit::animate(label, {.opacity = 1}, {.seconds = 2, .onEnd = scope().guard([this] {
                                             // An empty text takes the gain away again before the
                                             // figure starts to count.
                                             sheet_.change({{"gain", ""}});
                                             numScroll();
                                         })});
}

// Stars fly out from behind the statue.
void SacrificeRoom::flash() {
    // Name, final size and turn of each light. The two stars turn in opposite directions, the glow
    // not at all.
    for (const auto& [name, size, turn] :
         {std::tuple{"uniteGlow", 1.6F, 0.F}, {"imgStar2", 1.4F, -0.8F}, {"imgStar", 1.8F, 0.8F}}) {
        const auto light = kit::centred(sheet_.find("light")->add<kit::Image>(picture(name)));
        light->blend = kit::Blend::Add;
        light->scaleX = light->scaleY = 0.2F;
        kit::animate(light, {.scaleX = size, .scaleY = size, .rotation = turn, .opacity = 0},
                     {.seconds = 1.2, .ease = kit::Ease::QuadOut, .onEnd = [light = light.get()] {
                          // A light has faded to nothing by now, but it would stay a child of
                          // "light", and every offering would add three more.
                          light->removeFromParent();
                      }});
    }
}

// The figure counts up to the new bonus, a large one in larger steps.
void SacrificeRoom::numScroll() {
    constexpr int FRAMES = 25;
    shownBonus_ = *building().buff;
    // At least 1, since log10 of 0 has no finite value.
    const int most = std::max(shownBonus_, 1);
    const int power = static_cast<int>(std::pow(10, std::floor(std::log10(most))));
    // Only the leading digit counts here. For 130 the power is 100, so log(100) is about 4.6 and
    // 25 + 4.6 - 3 gives 26 frames; for 7 the sum is below 25, and 25 holds.
    const int frames = std::max(FRAMES, static_cast<int>(FRAMES + std::log(most / power * power) - 3));
    // Division rounds down, so the steps never pass the bonus: 130 over 26 frames goes by 5, while
    // 7 over 25 would go by 0 and is raised to 1.
    const int step = std::max(shownBonus_ / frames, 1);
    // An earlier count would go on writing the same percent, so it ends first.
    counting_.stop();
    // The count begins at 0, not at the old bonus. number and left belong to the lambda, which is
    // mutable so that they last from frame to frame.
    counting_ = kit::Scheduler::current().everyFrame(scope(), [this, step, left = frames, number = 0]() mutable {
        const bool counts = left-- > 0 && number < shownBonus_;
        if (counts) number += step;
        // The last frame shows the bonus itself and so makes up what the steps left over: 149 goes
        // by 5 to 130 in 26 frames, then jumps to 149.
        sheet_.change({{"percent", percent(counts ? number : shownBonus_)}});
        if (!counts) counting_.stop();
    });
}

// ---- riddles

void SacrificeRoom::checkAnswerQuestionAgain() {
    // 0 stands for no riddle and turns the button off.
    const int riddle = BuildingQuesionModel::offeredQuestion(shrine_.buildType);
    answerBuilding_Button_->setEnabled(riddle != 0);
    answerBuilding_Button_->setMeaning(std::to_string(riddle));
    retell();
}

void SacrificeRoom::openBuildingQuestionLayer() {
    // Asked of the model afresh at the tap, not read back from the button's meaning.
    const int riddle = BuildingQuesionModel::offeredQuestion(shrine_.buildType);
    const QuestionVo progress = BuildingQuesionModel::currentBuildingQuestionInfo(shrine_.buildType);
    const bool wasWrong = progress.currentQuestionAnswerState == QuestionVo::WRONG;
    // A first try is free; only after a wrong answer is the price looked up and named.
    if (!wasWrong) return RiddleTalk::dare(riddle);
    RiddleTalk::again(riddle, BuildingQuesionModel::getCurrentQuestionMoney(riddle));
}

namespace {

// The first shrine whose dialog is open decides. One that isn't constructed yet counts as closed,
// because its sheet and button, which the callers touch, don't exist before construct().
std::shared_ptr<SacrificeRoom> openRoom() {
    for (const Shrine& shrine : SHRINES)
        if (const auto room = openDialogOf(BuildBuff::find(shrine.buildType)->dialog); room && room->constructed())
            return std::dynamic_pointer_cast<SacrificeRoom>(room);
    return nullptr;
}

// Hands what the server and the tutorial say to the shrine that is open.
class SacrificeRoomMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "SACRIFICEROOM_MEDIATOR";
    SacrificeRoomMediator() : Mediator(NAME) {
        // Wraps a handler so that it runs only with an open room; without one the notification is
        // dropped.
        const auto tell = [this](std::string_view notification, auto what) {
            on(notification, [what](const Notification& told) {
                if (const auto room = openRoom()) what(*room, told.body);
            });
        };
        tell(SacrificeRoomCommand::SACRIFICEROOM_UPDATA, [](SacrificeRoom& room, const Value& type) {
            // The answer may belong to a shrine that was left for another one; its movie must not
            // run here.
            if (type.integer() == room.buildType()) room.handMovie();
        });
        tell(SHRINE_TIPS.NEWERTIPS, [](SacrificeRoom& room, const Value& tip) { room.Newer(tip); });
        tell(SHRINE_TIPS.NEWERTIPSREMOVE,
             [](SacrificeRoom& room, const Value& trigId) { room.removeNewer(trigId.integer()); });
        tell(SacrificeRoomCommand::SACRIFICEROOM_BUILDING_QUESTION_CHECK,
             [](SacrificeRoom& room, const Value&) { room.checkAnswerQuestionAgain(); });
        on(SacrificeRoomCommand::SACRIFICEROOM_BUILDING_QUESTIONINFO, [](const Notification& verdict) {
            // Unlike the others, a verdict is not dropped when no room is open: the player gets
            // the short form.
            if (!openRoom()) return RiddleTalk::toldWrong();
            RiddleTalk::wrong(verdict.body["questiontype"].integer(), verdict.body["needGold"].integer());
        });
        on(SacrificeRoomCommand::SACRIFICEROOM_BUILDING_QUESTIONRESPONSE, [](const Notification& verdict) {
            // Both functions take the riddle and the silver, so one pointer can stand for either.
            const auto say = openRoom() ? RiddleTalk::right : RiddleTalk::toldRight;
            say(verdict.body["taskid"].integer(), verdict.body["gold"].integer());
        });
    }
};

}  // namespace

void enterShrines(Registry& game) {
    game.mediator<SacrificeRoomMediator>();
    for (const Shrine& shrine : SHRINES)
        game.dialog(BuildBuff::find(shrine.buildType)->dialog,
                    [&shrine] { return std::make_shared<SacrificeRoom>(shrine); }, {.tellsTasks = true});
}

}  // namespace game
