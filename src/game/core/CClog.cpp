/*
 * Writes log lines to the console and hands those tagged SERVER to the lent upload function as
 * well. Each message is masked before it becomes part of a line, so both ways get the masked text.
 */
#include "game/core/CClog.h"

#include <iostream>

#include "game/core/Global.h"
#include "kit/base/Pattern.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

std::string uploadLineOf(const std::string& line) {
    // Ticks are milliseconds and the total is seconds: 2500 ticks add 2.
    const std::int64_t played = kit::Scheduler::current().clock().ticks() - Global::LOG_START_TIME;
    std::string full = "[" + Global::DEVICE_ID + "] " + line;
    if (Global::GAME_STATUS == GameStatus::GAME && Log::userName) full += "[" + Log::userName() + "] ";
    return full + " runTime:" + std::to_string(Global::LOG_TOTAL_RUN_TIME + played / 1000) + "\n";
}

}  // namespace

std::string Log::masked(std::string_view text) {
    // The lookbehind leaves the key standing: "token=ab12&x=1" becomes "token=***&x=1".
    static const kit::Pattern SECRET = *kit::Pattern::read("(?<=password=|token=)[^&\\]\\s]*");
    return SECRET.replaceAll(text, "***");
}

void Log::write(std::string_view tag, std::string_view klass, std::string_view message) {
    std::string line = shell::logLine(tag, klass, masked(message));
    if (tag == LogTag::SERVER) {
        line = uploadLineOf(line);
        if (!Global::DEBUG && upload) upload(line);
    }
    // Errors show whatever tag is watched. Upload lines already end in a line break and get no
    // second one.
    if (Global::WATCH_TAG == "ALL" || Global::WATCH_TAG == tag || tag == LogTag::ERROR)
        std::clog << line << (line.ends_with('\n') ? "" : "\n");
}

}  // namespace game
