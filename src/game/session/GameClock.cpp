#include "game/session/GameClock.h"

#include <algorithm>
#include <utility>

#include "game/core/CacheObject.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/ServerClock.h"
#include "game/model/CountryWarPointModel.h"
#include "game/model/ScienceModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/TimeLength.h"
#include "game/session/InitialCommand.h"
#include "game/session/Reconnection.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr int SAVE_EVERY = 60, ASK_TIME_EVERY = 121;  // seconds
constexpr int SILENCE = 10'000;                       // ms without a reply
constexpr int ASK_AGAIN_AFTER = 30'000;               // ms, when an expired hold brought no answer

double countedUntil = 0;                    // the server's clock, up to which the countdowns have run
int today = 0;                              // of the server's calendar
int sinceSaved = 0, sinceAsked = 0;         // seconds
std::int64_t holdAsked = -ASK_AGAIN_AFTER;  // ticks; an expired hold was asked for
std::int64_t probed = 0;                    // ticks
std::int64_t woke = 0;                      // ticks; the player's own clock has jumped

std::int64_t ticks() {
    return kit::Scheduler::current().clock().ticks();
}

// Takes time off a countdown, which ends one second after it reads 0. False: it has ended.
bool runs(int& left, int seconds) {
    left = left >= seconds ? left - seconds : -1;
    return left >= 0;
}

void countSciences(int seconds) {
    auto& running = UserInfoModel::arrTimerScience;
    const auto sciences = running;  // a report may rebuild the list
    for (const auto& science : sciences) {
        if (science->uping && runs(science->delay, seconds)) continue;
        std::erase(running, science);
        if (!science->uping) continue;
        if (!Global::isInBattle()) say("cityUniversity_lbl");
        sendNotification(notify::SCIENCE_COMMAND, science->nType, notify::SCIENCE_INFO);
    }
}

void countOffers(Value::List& offers, int seconds, std::string_view key, std::string_view dialog) {
    for (Value& offer : offers) {
        int left = offer["delay"].integer();
        runs(left, seconds);
        offer.set("delay", left);
    }
    if (std::erase_if(offers, [](const Value& offer) { return offer["delay"].integer() < 0; }))
        sendNotification(notify::UPDATE_DIALOG, Value::list({key, offers}), dialog);
}

// The first hold that has run out is asked for; those behind it wait for the answer.
void countHolds(int seconds) {
    for (const auto& city : UserInfoModel::arrTimerNpc) {
        if (city->play_stime >= 0) {
            runs(city->play_stime, seconds);
            continue;
        }
        if (ticks() - holdAsked < ASK_AGAIN_AFTER) return;
        holdAsked = ticks();
        server().sendCommand(NET_COMM_CAPTURE_NPC_INFO);
        if (city->index == CountryWarPointModel::myPoint) server().sendCommand(NET_COMM_TASK_INFO, 3);
        return;
    }
}

void changeDay() {
    if (std::exchange(today, ServerClock::today()) == today) return;
    UserInfoModel::startDay();
    for (const int id : {NET_COMM_BUILDING_INFO, NET_COMM_USER_WAR_INFO}) server().fetch(id);
    redrawScreens();
}

// True each time that so many seconds have passed.
bool isDue(int& since, int seconds, int every) {
    since += seconds;
    if (since < every) return false;
    since = 0;
    return true;
}

void save() {
    CacheObject::instance().totalRunTime =
        Global::LOG_TOTAL_RUN_TIME + static_cast<int>((ticks() - Global::LOG_START_TIME) / 1000);
    CacheObject::instance().save();
}

// Silence is first answered with a question to the server, then also with one to the player. Any answer begins anew. A
// line that did not outlive the machine's sleep is opened anew without a word.
void watchConnection() {
    const bool isSilent = ticks() - Global::PRE_SEND_MSG > SILENCE && Global::PRE_RECEIVE_MSG < Global::PRE_SEND_MSG;
    if (!isSilent) return;
    if (woke > Global::PRE_RECEIVE_MSG) return Reconnection::begin();
    if (probed > Global::PRE_RECEIVE_MSG) Reconnection::askWhetherToWait();
    probed = ticks();
    server().sendCommand(NET_COMM_USER_BASE_INFO);
}

void tick() {
    if (Global::GAME_STATUS == GameStatus::INIT) countedUntil = ServerClock::now();  // what loads has just been told
    if (Global::GAME_STATUS != GameStatus::GAME) return;
    const double moment = TimeLength::trans2ServerTime(ServerClock::now() / 1000, ServerClock::zone()) * 1000;
    Global::currentTimeString = TimeLength::getTimeFormatNoDate(moment);
    if (ServerClock::isInDoubt()) {
        woke = ticks();
        server().sendCommand(NET_COMM_SERVER_TIME);
    }
    GameClock::catchUp();
    watchConnection();
}

}  // namespace

void GameClock::start() {
    GameLoop::everySecond = tick;
}

void GameClock::logIn() {
    countedUntil = ServerClock::now();
    today = ServerClock::today();
    sinceSaved = sinceAsked = 0;
    probed = woke = 0;
    hearHolds();
}

void GameClock::hearHolds() {
    holdAsked = ticks() - ASK_AGAIN_AFTER;
}

void GameClock::catchUp() {
    changeDay();
    constexpr double MOST = 1e9;
    constexpr double DRIFT = 60'000;  // ms that the countdowns wait for a clock which was set back; then they go on
    if (countedUntil - ServerClock::now() > DRIFT) countedUntil = ServerClock::now();
    const int seconds = static_cast<int>(std::min((ServerClock::now() - countedUntil) / 1000, MOST));
    if (seconds <= 0) return;
    countedUntil += seconds * 1000.0;
    countSciences(seconds);
    countOffers(UserInfoModel::arrTimerGeneral, seconds, "wine_general_info", "WineBarUI");
    countOffers(UserInfoModel::arrTimerSkill, seconds, "skillhall_skill_info", "SkillHallUI");
    countHolds(seconds);
    for (auto& [type, effect] : UserInfoModel::dictTimerProp) effect.ReduceTime(seconds);
    if (isDue(sinceSaved, seconds, SAVE_EVERY)) save();
    if (isDue(sinceAsked, seconds, ASK_TIME_EVERY)) server().sendCommand(NET_COMM_SERVER_TIME);
}

}  // namespace game
