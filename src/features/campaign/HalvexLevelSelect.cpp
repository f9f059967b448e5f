/*
 * Shows the stages of one campaign and starts the one that is tapped. update changes the campaign
 * if it gets a new number, rebuilds the words from the rules and the player's progress, and fills
 * the sheet. A tap goes through choose to the virtual start, which sends a notification here and
 * asks the server directly in the trial dialog. The mediator raises passRoundNpcType from the
 * server's list of stages and then has the dialog redrawn.
 */
#include "features/campaign/HalvexLevelSelect.h"

#include <algorithm>

#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/model/LevelPassedModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Allowance.h"
#include "game/sheets/ItemCard.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Registry.h"

namespace game {
namespace {

Value starsOf(int mode) {  // none before a victory, one without light for an easy one
    Value stars = Value::list();
    // Mode -1 gives max(-1, 0) = 0 rounds, mode 0 gives one round with the star_bg picture, mode 3
    // gives three with the lit star.
    for (int i = 0; i < std::max(mode, mode == 0 ? 1 : 0); ++i)
        stars.add({{"star", mode ? "HALVEX_LEVELS:star" : "HALVEX_LEVELS:star_bg"}});
    return stars;
}

// The task of the day: its story, and what it brings.
void tellOfTask(int campaign, Value& words) {
    const Rule_npc_task* task = taskOfCampaign(campaign);
    if (!task) return;
    // The story is the first line alone. Without a line break find gives npos, and substr takes
    // the whole text.
    words.set("story", task->strDesc.substr(0, task->strDesc.find("\n")));
    const Value item = ItemCard::ofType(task->nProp);
    words.set("prizes", Value::list({{{"picture", "GOOD:0"},
                                      {"silver", true},
                                      {"text", Language::msg("task_encourage_1") + std::to_string(task->nGold)}},
                                     {{"picture", item["picture"]}, {"text", item["name"].text() + "X1"}}}));
}

}  // namespace

HalvexLevelSelect::HalvexLevelSelect(std::string_view id) : SheetDialog(id, "map/campaign-stages") {
    // A lesson that points at a stage waits for its campaign, one that speaks of capturing for its last victory.
    tips_.isThere = [this](std::string_view target) {
        const auto stages = campaignStages(kind_);
        const int last = stages.empty() ? 0 : stages.back().nType;
        if (target == "halvexcaptue") return last <= UserInfoModel::passRoundNpcType;
        const std::size_t line = target.find('_');  // before its number
        // Targets of any other shape do not depend on the campaign, so their tips need not wait.
        if (!target.starts_with("halvexlv") || line == std::string_view::npos) return true;
        // The number counts as those written in update do: halvexlv_7 means NO_STAGE_PASSED + 7,
        // which is there only while the campaign shown contains that stage.
        const int stage = NO_STAGE_PASSED + Value(target.substr(line + 1)).integer();
        return stage <= last && stage >= stages.front().nType;
    };
}

void HalvexLevelSelect::construct() {
    lay();
    sheet_.on("stages", [this](int index) { choose(index); });
    sheet_.on("teams", [this] {
        tips_.report("halvexteam");
        if (const auto teams = openDialog("HalvexTeam", kind_)) makeRoomFor(*teams);
    });
    // The empty value carries no number, so this draws the campaign already in kind_.
    update({});
}

void HalvexLevelSelect::update(const Value& campaign) {
    if (campaign.isInteger() && campaign.integer() != kind_) {
        kind_ = campaign.integer();
        // The index belongs to the old campaign's stages and would light a wrong one in the new.
        chosen_ = -1;
    }
    const auto rows = campaignStages(kind_);
    if (rows.empty()) return;
    Value places = Value::list(), stages = Value::list();
    for (const Rule_round_npc& stage : rows) {
        const std::string number = std::to_string(stage.nType - NO_STAGE_PASSED);
        places.add({{"n", number}});
        // A closed stage has its place but no entry in stages, so indexes into stages count the
        // open ones alone.
        if (!isOpen(stage.nType)) continue;
        const Rule_general_text* general = Ini_Rules::ruleGeneralDict().find(stage.nGen);
        // Without a general this asks for general_0. Whenever the picture is not there, general_1
        // takes its place below.
        const std::string face = "general_" + std::to_string(general ? general->nHeadPic : 0);
        const int mode = LevelPassedModel::getCurrentLevelMode(stage.nType);
        // The size is read before this stage is added, so it equals the stage's own index and can
        // be compared with chosen_. A stage is next if it has no victory yet and lies beyond the
        // last one passed.
        stages.add({{"n", number},
                    {"army", (general ? general->strName : "") + Language::msg("Halvex_solider_label")},
                    {"ground", "HALVEX_LEVELS:bg" + std::to_string(stage.nScence)},
                    {"face", "HALVEX_LEVELS:" + (picture(face) ? face : "general_1")},
                    {"stars", starsOf(mode)},
                    {"next", mode < 0 && stage.nType > UserInfoModel::passRoundNpcType},
                    {"light", static_cast<int>(stages.size()) == chosen_}});
    }
    Value words = {{"title", "HALVEX_LEVELS:title" + std::to_string(rows.front().nType)},
                   {"castle", "HALVEX_NPCMAPS:glow_" + std::to_string(kind_)},
                   {"fights", Allowance::written()},
                   {"places", places},
                   {"stages", stages}};
    tellOfTask(kind_, words);
    sheet_.fill(words);
    // Comes last because isThere judges by kind_, and the tips point at what the sheet now shows.
    tips_.showPending();
}

void HalvexLevelSelect::choose(int index) {
    // Without a fight the tap ends here, and the lit stage stays as it was.
    if (!Allowance::hasFight()) return;
    MusicPlayer::playEffect("btn");
    chosen_ = index;
    update({});
    // The index counts the stages shown but is used on the campaign's full list. The two agree as
    // long as the open stages stand first in it.
    start(campaignStages(kind_)[static_cast<std::size_t>(index)].nType);
}

bool HalvexLevelSelect::isOpen(int stage) const {
    return isStageOpen(stage, UserInfoModel::passRoundNpcType);
}

void HalvexLevelSelect::start(int stage) {
    sendNotification("HALVEXTEAM_COMMAND", {{"levelType", stage}}, "1");
}

void HalvexLevelSelect::onClose() {
    // ChatMediator answers this by placing the chat button 200 from the right edge and the news at
    // the bottom of the scene.
    sendNotification("CHANGE_CHAT_BTN_BESIDE");
    SheetDialog::onClose();
}

bool HalvexRoundTestLevel::isOpen(int stage) const {
    // Progress plays no part here: stages up to and including MAX_ROUND_LEVEL + 1 are open.
    return stage <= MAX_ROUND_LEVEL + 1;
}

void HalvexRoundTestLevel::start(int stage) {
    CClog(LogTag::DEBUG, "HalvexRoundTestLevel", "开始关卡={0}关卡难度={1}", stage, UserInfoModel::levelMode());
    // The mode is sent one higher than it is kept, so mode 0 goes out as 1.
    server().ask(NET_COMM_HALVEX_WAR_START, {stage, UserInfoModel::levelMode() + 1});
}

CampaignMediator::CampaignMediator() : Mediator("CAMPAIGN_MEDIATOR") {
    on("HALVEXLEVELSELECT_COMMAND", [](const Notification& reply) {
        // The type arrives as text, so the number is turned into text to compare; notifications of
        // another type are passed over.
        if (reply.type != std::to_string(NET_COMM_HALVEX_HURDLE_INFO)) return;
        // The value only rises: with 12 held, a list whose highest passed stage is 5 leaves it at
        // 12. An earlier campaign therefore cannot undo later progress.
        for (const Value& stage : reply.body["arr"].items())
            if (stage["ispass"].integer())
                UserInfoModel::passRoundNpcType = std::max(UserInfoModel::passRoundNpcType, stage["type"].integer());
        sendNotification(notify::UPDATE_DIALOG, {}, HalvexLevelSelect::ID);
    });
}

void enterCampaign(Registry& game) {
    game.mediator<CampaignMediator>();
    game.dialog<HalvexLevelSelect>();
    game.dialog<HalvexRoundTestLevel>();
}

}  // namespace game
