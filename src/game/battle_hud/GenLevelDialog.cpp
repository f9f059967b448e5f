#include "game/battle_hud/GenLevelDialog.h"

#include <algorithm>
#include <utility>

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/figures/BattleArt.h"
#include "game/net/Comm.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int TOP_LEVEL = 10;  // that he reaches by fighting
constexpr double LEVEL_SECONDS = 3, REWARD_SECONDS = 2;

std::vector<int> headsOf(const std::vector<GeneralPtr>& generals) {
    std::vector<int> heads;
    for (const GeneralPtr& general : generals) heads.push_back(headOf(general->nType));
    return heads;
}

// Who is still the player's.
void askToRaise(const std::vector<GeneralPtr>& generals) {
    for (const GeneralPtr& general : generals)
        if (general->nLv < TOP_LEVEL && GeneralArrModel::getGeneralById(general->nId))
            server().ask(NET_COMM_GENERAL_UPGRADE, {general->nId, 0});
}

}  // namespace

// ---- a card

GeneralCard::GeneralCard(std::string_view itsId, const std::vector<int>& heads) : Dialog(itsId) {
    isModel = false;
    std::vector<std::string> files = {CCpath(AssetsConstant::GENLEVEL)};
    for (const int head : heads)
        if (const std::string file = CCpath(AssetsConstant::NPC, head); std::ranges::find(files, file) == files.end())
            files.push_back(file);
    setAtlases(std::move(files));
}

void GeneralCard::construct() {
    darkenScene();
    frame_ = addFrame();
}

// He bursts into view.
void GeneralCard::show(int head, const std::string& name) {
    frame_->removeAll();
    const auto figure = [&] {
        return BattleArt::centred(*frame_, BattleArt::getTexture("1_0_1", CCpath(AssetsConstant::NPC, head)),
                                  {250, 320});
    };
    kit::animate(figure(), {.scaleX = 1.3F, .scaleY = 1.3F, .opacity = 0}, {.seconds = 0.3});
    figure();
    UIFactory::image(frame_.get(),
                     {.source = UIAssets::getTexture("textBg"), .x = 420, .y = 524, .width = 480, .height = 72});
    const auto words = frame_->add<kit::TextField>(
        name, kit::TextFormat{.size = 48, .colour = kit::WHITE, .align = kit::Align::Centre});
    words->setBox(480, {});
    words->x = 420, words->y = 532;
}

void GeneralCard::addSign(std::string_view frames) {
    constexpr float RATE = 8;
    const auto sign = kit::centred(frame_->add<kit::Clip>(pictures(frames), RATE));
    sign->x = 660, sign->y = 260;
}

// ---- levels

GenLevelDialog::GenLevelDialog(std::vector<GeneralPtr> generals)
    : GeneralCard(ID, headsOf(generals)), generals_(std::make_shared<std::vector<GeneralPtr>>(std::move(generals))) {
    scope().onEnd([others = generals_] { askToRaise(std::exchange(*others, {})); });
}

void GenLevelDialog::raise(const std::vector<GeneralPtr>& generals) {
    if (generals.empty()) return;
    if (Global::in_halvex || Global::in_turnBased) return askToRaise(generals);
    openDialog(std::make_shared<GenLevelDialog>(generals));
}

void GenLevelDialog::construct() {
    GeneralCard::construct();
    showNext();
}

void GenLevelDialog::showNext() {
    if (generals_->empty()) return onClose();
    const GeneralPtr general = generals_->back();
    generals_->pop_back();
    show(headOf(general->nType), "LV:" + std::to_string(general->nLv + 1) + general->strName);
    addSign("level_");
    askToRaise({general});
    if (general->nLv >= TOP_LEVEL) sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::COMMAND);
    kit::Scheduler::current().delayedCall(scope(), LEVEL_SECONDS, [this] { showNext(); });
}

// ---- a captive

RewordGenDialog::RewordGenDialog(int gtype, bool isGen)
    : GeneralCard(ID, {headOf(gtype)}), gtype_(gtype), isGen_(isGen) {}

void RewordGenDialog::construct() {
    GeneralCard::construct();
    show(headOf(gtype_), Ini_Rules::ruleGeneralDict().nameOf(gtype_));
    addSign(isGen_ ? "join_" : "fail");
    kit::Scheduler::current().delayedCall(scope(), REWARD_SECONDS, [this] { onClose(); });
}

}  // namespace game
