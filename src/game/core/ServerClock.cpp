#include "game/core/ServerClock.h"

#include <cmath>
#include <cstdlib>
#include <utility>

#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr int DAY = 24 * 3600, MOST_DRIFT = 3000;  // seconds, ms

double ahead = 0;               // of this program's ticks, ms
std::int64_t playersAhead = 0;  // the player's clock, too
int secondsBehindUtc = 0;

const kit::Clock& own() {
    return kit::Scheduler::current().clock();
}

int dayOf(double seconds) {
    return static_cast<int>(std::floor((seconds - secondsBehindUtc) / DAY));
}

}  // namespace

void ServerClock::set(int seconds, int zone) {
    secondsBehindUtc = zone;
    correct(seconds);
}

void ServerClock::correct(int seconds) {
    ahead = seconds * 1000.0 - static_cast<double>(own().ticks());
    playersAhead = own().wall() - own().ticks();
}

bool ServerClock::isInDoubt() {
    const std::int64_t before = std::exchange(playersAhead, own().wall() - own().ticks());
    return std::abs(playersAhead - before) > MOST_DRIFT;
}

double ServerClock::now() {
    return static_cast<double>(own().ticks()) + ahead;
}

int ServerClock::zone() {
    return secondsBehindUtc;
}

int ServerClock::today() {
    return dayOf(now() / 1000);
}

bool ServerClock::isToday(double seconds) {
    return dayOf(seconds) == today();
}

}  // namespace game
