#pragma once

// The server's clock as it runs on here, whatever the player's own says. The login sets it; what the server tells later
// only takes its drift away. Days are those of the server's calendar.
namespace game::ServerClock {

void set(int seconds, int zone);  // seconds since 1970; zone: UTC minus the server's time, in seconds
void correct(int seconds);
bool isInDoubt();  // once, when the player's own has jumped: his machine has slept, or he set it

double now();  // ms since 1970
int zone();
int today();  // days since 1970
bool isToday(double seconds);

}  // namespace game::ServerClock
