#pragma once

// What the game does with each second of the server's clock: countdowns run, days change, silence is noticed.
namespace game::GameClock {

void start();      // hangs itself into the game loop, once
void logIn();      // the server's day is the one it tells of
void catchUp();    // takes the time that has passed off all countdowns
void hearHolds();  // the server has told which cities are held: what runs out now is asked for at once

}  // namespace game::GameClock
