#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/core/AppFacade.h"
#include "game/core/CClog.h"

namespace game {

// What the log tells of an answer: of any, of every refusal, or of one result alone.
struct LogLine {
    static constexpr int ANY = 0, REFUSED = -1;

    std::string_view tag, text;  // {0}: the field
    int result = ANY;
    std::string_view field = "result";

    bool tells(int answered) const {
        return result == ANY || result == answered || (result == REFUSED && answered != 1);
    }
};

// What the client makes of one of the server's answers.
//
//     const std::vector<ReplyRow> REPLIES = {
//         {.id = NET_COMM_SKILLTAKEOFF,
//          .change = [](const Value& reply) { Data_CommandRoom::skillTakeoffResult(…); },
//          .paid = ConstantGlobal::PROP_LJ,
//          .said = "takeoff_skill_success",
//          .refusals = {{-39, "takeoff_skill_fail_1"}, {OTHERS, "takeoff_skill_fail"}},
//          .redraws = {"GeneralDialog"}},
//         …
struct ReplyRow {
    static constexpr int NOTHING = -1, COINS = 0;  // of `paid`
    static constexpr int OTHERS = 0;               // of the last refusal: every result without one of its own

    struct Refusal {
        int result;
        std::string_view text;  // {0}: the result; no text: not a word
    };

    int id;
    std::function<void(const Value& reply)> change = {};  // of the models, when it succeeded
    int paid = NOTHING;  // coins: the reply's gold and money are taken off; an item: also its pnum of that
    std::string_view said = {};
    std::vector<Refusal> refusals = {};
    std::string_view failed = {};                       // text before the usual reason, where there is no refusal
    std::vector<std::string_view> redraws = {};         // dialogs
    std::function<void(const Value& reply)> then = {};  // when all is counted and said
    std::function<void(int result)> refused = {};       // before that is told
    std::vector<LogLine> logged = {};
};

void apply(const ReplyRow& row, const Value& reply, std::string_view command = {});  // who heard it, for the log

// Hears its answers by rows, which outlive it.
class ReplyCommand : public Command {
protected:
    void hear(const std::vector<ReplyRow>& rows, std::string_view command = {}) {
        for (const ReplyRow& row : rows)
            on(row.id, [&row, command](const Value& reply) { apply(row, reply, command); });
    }
};

}  // namespace game
