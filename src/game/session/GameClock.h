#pragma once

namespace game {

// The server's clock as it runs on here, and what the game does with each of its seconds.
namespace GameClock {

void start();  // hangs itself into the game loop, once

void setBase(int serverSeconds);                  // the moment of the login
void correct(int serverSeconds, int serverZone);  // the server told its time again

double now();       // ms since 1970, corrected from time to time
double worldNow();  // the same as the login said it; countdowns to fixed moments use this

}  // namespace GameClock
}  // namespace game
