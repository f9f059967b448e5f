#include "features/people/LetterCommand.h"

#include <algorithm>
#include <tuple>

#include "features/people/Letter.h"
#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr int MOST = 99, FIRST_PAGE_OF_LETTERS = 1;

std::string written(const std::string& text, int box) {
    return box == LetterCommand::OF_PLAYERS ? CommonFunctions::plain(text) : text;
}

void listed(const Value& reply) {
    const int box = reply["type"].integer();
    CClog("letter", "LetterCommand", box == LetterCommand::OF_PLAYERS ? "玩家邮件共{0}封" : "系统邮件共{0}封",
          reply["num"].integer());
    if (box != LetterCommand::box) return;  // the player has opened the other one meanwhile
    std::vector<LetterVo>& letters = LetterCommand::letters;
    letters.clear();
    for (const Value& one : reply["arr"].items())
        letters.push_back({.mailid = one["mailid"].integer(),
                           .mail_time = one["mail_time"].integer(),
                           .isRead = one["status"].integer() != 0,
                           .title = written(one["title"].text(), box),
                           .sender = one["sender"].text()});
    std::ranges::stable_sort(letters, {}, [](const LetterVo& one) { return std::tuple(one.isRead, -one.mail_time); });
    tellDialog<Letter>(&Letter::refresh);
}

std::vector<Gain> enclosed(const Value& reply) {
    std::vector<Gain> gains;
    const auto add = [&](const char* list, Gain::What what, const char* id, const char* type) {
        for (const Value& one : reply[list].items())
            gains.push_back({.what = what,
                             .type = one[type].integer(),
                             .count = what == Gain::ITEM ? one["pnum"].integer() : 1,
                             .id = one[id].integer()});
    };
    add("itemArr", Gain::ITEM, "", "ptype");
    add("equipArr", Gain::EQUIPMENT, "equipid", "equip_type");
    add("horseArr", Gain::HORSE, "horseid", "horse_type");
    add("petArr", Gain::PET, "petid", "pet_type");
    add("skillArr", Gain::SKILL, "skillid", "skill_type");
    return gains;
}

void take(const Value& reply) {
    const std::string gifts = grant(enclosed(reply));
    const int mailid = server().question()[0].integer();
    LetterCommand::withGift.erase(mailid);
    if (!reply["genArr"].items().empty()) server().ask(NET_COMM_WINE_GENERAL_INFO);
    GlobalMessage::showMsg("附件获取成功");
    if (!gifts.empty()) tellDialog<Letter>([=](Letter& dialog) { dialog.showGifts(mailid, gifts); });
}

const std::vector<ReplyRow> OF_LETTERS = {
    {.id = NET_COMM_MAIL_SEND,
     .said = "letter_message_0",
     .then = [](const Value&) { tellDialog<Letter>(&Letter::emptyForm); }},
    {.id = NET_COMM_MAIL_DEL, .said = "letter_message_4", .refusals = {{ReplyRow::OTHERS, "letter_message_5"}}},
    {.id = NET_COMM_MAIL_ATTACHMENT_RECEIVE, .change = take},
};

}  // namespace

LetterCommand::LetterCommand() {
    on(NET_COMM_MAIL_INFO, listed);
    on(NET_COMM_MAIL_RECV, [](const Value&) {
        sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::FRIENDS);
        sendNotification("OPERATOR_SHOW_MAIL_INFO");
    });
    hear(OF_LETTERS);
}

void LetterCommand::askFor(Box wanted) {
    box = wanted;
    letters.clear();
    server().fetch(NET_COMM_MAIL_INFO, {static_cast<int>(wanted), MOST, FIRST_PAGE_OF_LETTERS});
}

void LetterCommand::read(int mailid) {
    for (LetterVo& letter : letters)
        if (letter.mailid == mailid) letter.isRead = true;
    server().ask(NET_COMM_MAIL_READ, {mailid}, [mailid, from = box](const Value& reply) {
        const bool isMore =
            reply["gen_num"].integer() > 0 || reply["horse_num"].integer() > 0 || reply["num"].integer() > 0;
        if (isMore && reply["received"].integer() == 0) withGift.insert(mailid);
        const std::string content = written(reply["content"].text(), from);
        tellDialog<Letter>([mailid, content](Letter& dialog) { dialog.showContent(mailid, content); });
    });
}

void LetterCommand::remove(const std::vector<int>& mailids) {
    Value list = Value::list();
    for (const int id : mailids) list.add(id);
    std::erase_if(letters, [&](const LetterVo& letter) { return std::ranges::count(mailids, letter.mailid) > 0; });
    server().ask(NET_COMM_MAIL_DEL, {list});
}

std::string_view LetterCommand::whyNot(std::string_view recipient, std::string_view title, std::string_view words) {
    if (recipient.empty()) return "letter_message_1";
    if (recipient == UserInfoModel::strNickName) return "letter_message_7";
    if (title.empty()) return "letter_message_2";
    return words.empty() ? "letter_message_3" : "";
}

void LetterCommand::send(const std::string& recipient, const std::string& title, const std::string& words) {
    if (const std::string_view refusal = whyNot(recipient, title, words); !refusal.empty()) return say(refusal);
    server().ask(NET_COMM_MAIL_SEND, {recipient, title, words});
}

}  // namespace game
