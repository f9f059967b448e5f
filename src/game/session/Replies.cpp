#include "game/session/Replies.h"

#include <algorithm>

#include "game/core/Notifications.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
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

void pay(int item, const Value& reply) {
    UserInfoModel::gold -= reply["gold"].integer();
    UserInfoModel::money -= reply["money"].integer();
    if (item == ReplyRow::COINS) return;
    PropDictMode::propReduce(item, reply["pnum"].integer());
    sendNotification(notify::RESOURCE_UPDATA);
}

}  // namespace

void apply(const ReplyRow& row, const Value& reply, std::string_view command) {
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
