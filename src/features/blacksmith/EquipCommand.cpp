/*
 * Handles the server's answer to a merge of equipment. The constructor registers one handler,
 * which gives the answer to apply together with a row: keep changes what the player owns, tell
 * announces it, and a language key stands for failure. Both functions read the same answer, with
 * its one type and its list of pieces.
 */
#include "features/blacksmith/EquipCommand.h"

#include "features/blacksmith/BlacksmithShop.h"
#include "game/core/Prompts.h"
#include "game/model/Gains.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/net/CommunicatorConstant.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Replies.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

// "武力+13环首刀 闪避 +8 ": with what the first piece has beyond its kind.
std::string described(int type, const Value& piece) {
    // Either lookup may find nothing: without a rule the description is left out, without a stat
    // kind the bonus.
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(type);
    const StatKind* extra = statKind(piece["extra_kind"].integer());
    return (rule ? rule->strDesc : "") + nameOf({.what = Gain::EQUIPMENT, .type = type}) +
           (extra ? " " + Language::msg(extra->extra) + " +" + piece["extra_attr"].asText() + " " : "");
}

// Each piece is granted under its own id and bonus, while the prop used up is taken once for the
// whole batch.
void keep(const Value& answer) {
    const int type = answer["equip_type"].integer();
    for (const Value& piece : answer["arr"].items())
        grant({.what = Gain::EQUIPMENT,
               .type = type,
               .id = piece["eid"].integer(),
               .extraKind = piece["extra_kind"].integer(),
               .extra = piece["extra_attr"].integer()});
    PropDictMode::propReduce(answer["ptype"].integer(), answer["pnum"].integer());
}

// The player reads what it is when it lies in the stove.
void tell(const Value& answer) {
    constexpr int STOVE_MS = 2000;
    // Static, so the scope handed to the scheduler is still there when the timer fires after this
    // function has returned.
    static const kit::Scope wholeRun;
    const int type = answer["equip_type"].integer();
    // The bonus named is that of the first piece; the count covers them all.
    const std::string text = Language::msg("blacksmithshop_merge", described(type, answer["arr"][0]),
                                           static_cast<int>(answer["arr"].size()));
    // The text is finished beforehand and captured by value, so the timer needs nothing of the
    // answer. showMade is told without this wait.
    kit::Scheduler::current().after(wholeRun, STOVE_MS, [text] { GlobalMessage::showMsg(text); });
    tellDialog<BlacksmithShop>([type](BlacksmithShop& shop) { shop.showMade(type); });
}

}  // namespace

EquipCommand::EquipCommand() {
    on(NET_COMM_EQUIP_MERGE, [](const Value& answer) {
        apply({.id = NET_COMM_EQUIP_MERGE,
               .change = keep,
               .paid = ReplyRow::COINS,
               .failed = "blacksmithshop_failure",
               .then = tell},
              answer);
    });
}

}  // namespace game
