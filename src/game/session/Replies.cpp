#include "game/session/Replies.h"

#include <algorithm>
#include <map>

#include "game/core/Notifications.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"

namespace game {
namespace {

void refuse(const ReplyRow& row, int result) {
    if (row.refused) row.refused(result);
    const auto refusal = std::ranges::find_if(row.refusals, [result](const ReplyRow::Refusal& one) {
        return one.result == result || one.result == ReplyRow::OTHERS;
    });
    if (refusal != row.refusals.end()) {
        if (!refusal->text.empty()) say(refusal->text, result);
    } else if (!row.failed.empty()) {
        NetResultErrAlert::showErrAlert(result, Language::msg(row.failed));
    }
}

// An answer that comes once more is not done and paid again.
bool isRepeated(int id, const Value& reply) {
    static std::map<int, Value> newest;
    if (server().question().isNull()) return newest.contains(id) && newest[id] == reply;
    newest[id] = reply;
    return false;
}

void pay(int item, const Value& reply) {
    UserInfoModel::gold -= reply["gold"].integer();
    UserInfoModel::money -= reply["money"].integer();
    if (item == ReplyRow::COINS) return;
    PropDictMode::propReduce(item, reply["pnum"].integer());
    sendNotification(notify::RESOURCE_UPDATA);
}

}  // namespace

void apply(const ReplyRow& row, const Value& reply, std::string_view command) {
    if (row.paid != ReplyRow::NOTHING && isRepeated(row.id, reply)) return;
    const int result = reply["result"].integer();
    for (const LogLine& line : row.logged)
        if (line.tells(result)) CClog(line.tag, command, line.text, reply[line.field].integer());
    if (result != 1) return refuse(row, result);
    if (row.change) row.change(reply);
    if (row.paid != ReplyRow::NOTHING) pay(row.paid, reply);
    if (!row.said.empty()) say(row.said);
    for (const std::string_view dialog : row.redraws) sendNotification(notify::UPDATE_DIALOG, {}, dialog);
    if (row.then) row.then(reply);
}

}  // namespace game
