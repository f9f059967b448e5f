/*
 * Queues attacks on the player and has a herald offer them one at a time. A report stays in the
 * queue while it is on offer and leaves it when he answers or everything is forgotten. Declining
 * announces the next at once, while watching hands the report to TurnBattles and the next waits
 * for CHECKREPORT. Attacks from his absence rest in a second store until the menu asks for them,
 * then move ahead of the queue. The mediator ties these steps to notifications.
 */
#include "features/replay/WarReports.h"

#include <deque>
#include <map>
#include <memory>
#include <utility>

#include "features/replay/TurnBattles.h"
#include "features/replay/TurnHealing.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/Gains.h"
#include "game/rules/Language.h"
#include "game/view/Dialog.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MenuCommand.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr int HERALD = 21;          // his picture
constexpr int BUTTON_AFTER = 2000;  // ms

using Report = std::shared_ptr<TurnReport>;
std::deque<Report> turnBasedReportArr;
std::multimap<int, TurnReport> offline;  // by kind: the arena first
kit::Scope button, herald;

enum class Words { Few, All };
void announce(Words words);

// He may have been told of it twice.
void playReport(const Report& report) {
    // The erasure is also the test: a second answer to the same report finds nothing and does
    // nothing. It searches the whole queue by pointer, since offline reports may have been put
    // before this one meanwhile.
    if (std::erase(turnBasedReportArr, report)) TurnBattles::show({.report = std::move(*report), .isAttack = true});
}

void cancelReport(const Report& report) {
    if (std::erase(turnBasedReportArr, report)) announce(Words::Few);
}

// With the attacker at both places {0} and {1}. His name is put in last, since it may look like a place itself.
std::string announced(std::string_view key, const TurnReport& report) {
    return Language::msg(key, "{1}", report.attacker().name);
}

// ",1个竹枪,300银子"
std::string lossOf(const TurnReport& report) {
    // Silver is summed over all entries and named last, wherever it stood: entries of 100 and 200
    // give ",300银子". The leading commas let the result be appended straight to the talk.
    std::string listed;
    int silver = 0;
    for (const TurnGoods& one : report.lost) {
        if (one.ptype == 0) silver += one.pnum;
        const std::string name = one.ptype ? nameOf({.what = Gain::ITEM, .type = one.ptype}) : "";
        if (!name.empty()) listed += ",1个" + name;
    }
    return silver > 0 ? listed + "," + std::to_string(silver) + "银子" : listed;
}

Speech inArena(const TurnReport& report, Words words) {
    // The attacker's victory is the player's defeat. The short form ends before the losses and the
    // VIP button are added.
    const bool isLost = report.result == TurnReport::ATTACKER_WON;
    const std::string_view talk = isLost ? "turnBased_type4_talk2" : "turnBased_type4_talk1";
    Speech speech{.message = announced(talk, report), .npcName = Language::msg("town_npc_name_6")};
    if (words == Words::Few) return speech;
    if (isLost) speech.message += lossOf(report) + "\n成为VIP,竞技战败不掉宝石，装备";
    speech.oklbl1 = "VIP特权";
    speech.okHandler1 = [] { openDialog("VipInfoDialog"); };
    return speech;
}

void announce(Words words) {
    if (turnBasedReportArr.empty()) return;
    // The report is only looked at here, not taken out. Both handlers share its ownership, so it
    // outlives a cleared queue, and an answer given after that has no effect.
    const Report report = turnBasedReportArr.front();
    Speech speech = report->kind == TurnReport::ARENA
                        ? inArena(*report, words)
                        : Speech{.message = announced("captue_tips_12", *report),
                                 .npcName = words == Words::Few ? Language::msg("town_npc_name_7") : ""};
    speech.npcId = HERALD;
    speech.oklbl = Language::msg("turnBased_type4_btn1");
    speech.okHandler = [report] { playReport(report); };
    speech.cancelHandler = [report] { cancelReport(report); };
    speech.isLate = Global::isInBattle;  // it is offered again after the battle
    GlobalNpcAlert::show(std::move(speech));
}

// Each is offered once.
void announceOffline() {
    if (offline.empty()) return;
    // Going backwards while pushing to the front keeps the order: A, B, C are pushed as C, B, A
    // and end up as A, B, C before whatever was waiting already.
    for (auto one = offline.rbegin(); one != offline.rend(); ++one)
        turnBasedReportArr.push_front(std::make_shared<TurnReport>(std::move(one->second)));
    offline.clear();
    announce(Words::All);
}

}  // namespace

void WarReports::add(TurnReport report) {
    // Must be read before the push. If others are waiting, one of them has its turn first and this
    // one only joins the queue.
    const bool isFirst = turnBasedReportArr.empty();
    turnBasedReportArr.push_back(std::make_shared<TurnReport>(std::move(report)));
    if (isFirst && !Global::isInBattle()) announce(Words::Few);
}

void WarReports::keep(TurnReport report) {
    offline.emplace(report.kind, std::move(report));
    kit::Scheduler::current().after(button, BUTTON_AFTER, [] { sendNotification("OPERATOR_SHOW_OFFLINEWARED_INFO"); });
}

void WarReports::hideButton() {
    // The scope ends first, so that a notification still waiting out its delay can't bring the
    // button back after it was hidden.
    button.end();
    sendNotification("OPERATOR_HIDE_OFFLINEWARED_INFO");
}

void WarReports::forget() {
    turnBasedReportArr.clear();
    offline.clear();
    button.end(), herald.end();
}

TurnBasedScreenMediator::TurnBasedScreenMediator() : Mediator(NAME) {
    on(TurnBattle::CHECKREPORT, [](const Notification&) {  // the generals who rise by the battle come first
        kit::Scheduler::current().after(herald, 0, [] { announce(Words::All); });
    });
    on(TURNBASEDSCREEN_OFFLINEREPORT, [](const Notification&) { announceOffline(); });
    on(TurnBattle::ENDED,
       [](const Notification& news) { TurnBattles::end(news.body["kind"].integer(), news.body["result"].integer()); });
    on(TurnBattle::COMPETE_START, [](const Notification&) { TurnBattles::endRound(); });
    on(notify::CAME_BACK, [](const Notification&) { TurnHealing::forget(); });
    on(battleStart::LOADING_GIVEN_UP, [](const Notification&) { TurnBattles::giveUp(); });
    on(ScenesCommand::OPERATOR_SCENE_CHANGED, [](const Notification&) { TurnBattles::showNext(); });
}

}  // namespace game
