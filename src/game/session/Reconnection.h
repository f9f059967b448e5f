#pragma once

// The way back to the server after a lost connection: without a word at first, then as the player wishes.
namespace game::Reconnection {

void begin();             // again: nothing, while it is under way
void askWhetherToWait();  // the server is silent
void stop();              // the server has answered, or the player has gone
void arrive();            // it has greeted him again; what may have changed meanwhile is asked for

}  // namespace game::Reconnection
