#pragma once

// The way back to the server after a lost connection: without a word at first, then as the player wishes.
namespace game::Reconnection {

void begin();             // again: nothing, while it is under way
void askWhetherToWait();  // the server is silent
void arrive();            // it has greeted the player again; what may have changed meanwhile is asked for
void stop();

}  // namespace game::Reconnection
