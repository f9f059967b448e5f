#pragma once

// What the game does with each second of the server's clock: countdowns run, days change, silence is noticed.
namespace game::GameClock {

void start();    // hangs itself into the game loop, once
void logIn();    // the server's day is the one it tells of
void catchUp();  // takes the time that has passed off all countdowns

}  // namespace game::GameClock
