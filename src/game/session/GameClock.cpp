#include "game/session/GameClock.h"

#include <algorithm>
#include <cmath>

#include "game/core/CacheObject.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/LevelPassedModel.h"
#include "game/model/ScienceModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/GameCommand.h"

namespace game {
namespace {

constexpr int MOST_DRIFT = 3000;         // ms between this device's clock and the game's
constexpr int SAVE_EVERY = 60;           // seconds
constexpr int ASK_TIME_AFTER = 120;      // seconds counted; the request leaves on the next
constexpr int SILENCE = 10'000;          // ms without a reply
constexpr int ASK_AGAIN_AFTER = 30'000;  // ms, when an expired hold brought no answer

double worldTime = 0;
std::int64_t worldTicks = 0;
int today = -1;  // day of the month; -1: not seen yet
int secondsSinceAsked = 0;
std::int64_t holdAsked = -ASK_AGAIN_AFTER;  // ticks; an expired hold was asked for
bool probed = false, alertOpen = false;

std::int64_t ticks() {
    return kit::Scheduler::current().clock().ticks();
}
std::int64_t wall() {
    return kit::Scheduler::current().clock().wall();
}
double elapsed() {
    return static_cast<double>(ticks() - Global::initTime);
}

void countSciences() {
    auto& running = UserInfoModel::arrTimerScience;
    const auto sciences = running;  // a report may rebuild the list
    for (const auto& science : sciences) {
        if (science->uping && --science->delay >= 0) continue;
        std::erase(running, science);
        if (!science->uping) continue;
        const bool inBattle = Global::CURRENT_SCENE == MenuType::TANK || Global::CURRENT_SCENE == MenuType::TURN;
        if (!inBattle) GlobalMessage::showMsg(Language::msg("cityUniversity_lbl"));
        sendNotification(notify::SCIENCE_COMMAND, science->nType, notify::SCIENCE_INFO);
    }
}

void countOffers(std::vector<TimedOffer>& offers, std::string_view key, std::string_view dialog) {
    const std::size_t before = offers.size();
    for (TimedOffer& offer : offers) --offer.delay;
    std::erase_if(offers, [](const TimedOffer& offer) { return offer.delay < 0; });
    if (offers.size() == before) return;
    Value left = Value::list();
    for (const TimedOffer& offer : offers) left.add(offer.offer);
    sendNotification(notify::UPDATE_DIALOG, Value::list({key, left}), dialog);
}

// The first hold that has run out is asked for; those behind it wait for the answer.
void countHolds() {
    for (const auto& city : UserInfoModel::arrTimerNpc) {
        if (city->play_stime >= 0) {
            --city->play_stime;
            continue;
        }
        if (ticks() - holdAsked < ASK_AGAIN_AFTER) return;
        holdAsked = ticks();
        Comm::instance().sendCommand(NET_COMM_CAPTURE_NPC_INFO);
        if (city->isMine) Comm::instance().sendCommand(NET_COMM_TASK_INFO, 3);
        return;
    }
}

void gameSecond() {
    countSciences();
    countOffers(UserInfoModel::arrTimerGeneral, "wine_general_info", "WineBarUI");
    countOffers(UserInfoModel::arrTimerSkill, "skillhall_skill_info", "SkillHallUI");
    countHolds();
    ++secondsSinceAsked;
}

// After a stall many seconds run at once; one question is enough for all of them.
void catchUp(int seconds) {
    for (int i = 0; i < seconds; ++i, ++Global::framesCounter) gameSecond();
    if (secondsSinceAsked <= ASK_TIME_AFTER) return;
    Comm::instance().sendCommand(NET_COMM_SERVER_TIME);
    secondsSinceAsked = 0;
}

void changeDay() {
    const int day = TimeLength::dayOfMonth(GameClock::now());
    if (day == today) return;
    if (today != -1) {
        UserInfoModel::RestTodayUsed();
        UserInfoModel::attackNum = 0;
        LevelPassedModel::clear();
    }
    today = day;
}

void saveAndCompare() {
    if (std::abs(static_cast<double>(wall()) - Global::clientTime - elapsed()) > MOST_DRIFT)
        Comm::instance().sendCommand(NET_COMM_SERVER_TIME);
    CacheObject::instance().totalRunTime =
        Global::LOG_TOTAL_RUN_TIME + static_cast<int>((ticks() - Global::LOG_START_TIME) / 1000);
    CacheObject::instance().save();
}

void askWhetherToWait() {
    Global::PRE_SEND_MSG = Global::PRE_RECEIVE_MSG = ticks();
    alertOpen = true;
    GlobalAlert::okLabel = "重试";
    GlobalAlert::cancelLabel = "退出";
    GlobalAlert::show(
        "网络延迟，请检查您的网络环境", {},
        [] {
            alertOpen = false;
            if (!Global::inTeach && Global::in_halvex) {
                leaveBattle();
                Comm::instance().sendCommand(NET_COMM_GENERAL_INFO);
            }
            Comm::instance().sendCommand(NET_COMM_USER_BASE_INFO);
        },
        [] {
            alertOpen = false;
            sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
        });
}

// Silence is first answered with a question to the server, the next time with one to the player.
void watchConnection() {
    const bool isSilent = ticks() - Global::PRE_SEND_MSG > SILENCE && Global::PRE_RECEIVE_MSG < Global::PRE_SEND_MSG;
    if (alertOpen || !isSilent) return;
    if (probed)
        askWhetherToWait();
    else
        Comm::instance().sendCommand(NET_COMM_USER_BASE_INFO);
    probed = !probed;
}

void tick() {
    if (Global::GAME_STATUS != GameStatus::GAME) return;
    const int due = static_cast<int>(elapsed() / 1000) - Global::framesCounter;
    if (Global::framesCounter % SAVE_EVERY == 0) saveAndCompare();
    changeDay();
    Global::currentTimeString = TimeLength::getTimeFormatNoDate(GameClock::now());
    catchUp(due);
    watchConnection();
}

}  // namespace

void GameClock::start() {
    GameLoop::everySecond = tick;
}

void GameClock::setBase(int serverSeconds) {
    worldTime = Global::serverTime = serverSeconds * 1000.0;
    worldTicks = Global::initTime = ticks();
    Global::clientTime = static_cast<double>(wall());
    Global::framesCounter = 0;
    alertOpen = false;  // another question may have taken its place, and then nobody answered it
}

void GameClock::correct(int serverSeconds, int serverZone) {
    const double miss = TimeLength::trans2ServerTime(serverSeconds, serverZone) * 1000 - now();
    Global::initTime -= static_cast<std::int64_t>(miss);
    Global::clientTime = static_cast<double>(wall()) - elapsed();
}

double GameClock::now() {
    return Global::serverTime + elapsed();
}

double GameClock::worldNow() {
    return worldTime + static_cast<double>(ticks() - worldTicks);
}

}  // namespace game
