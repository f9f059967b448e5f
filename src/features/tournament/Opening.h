#pragma once

#include <string>

namespace game {

// When the next tournament begins, by the server's clock: each day at noon and at nine, with ten minutes to sign up.
struct Opening {
    std::string time;  // 12:00
    int seconds = 0;   // until it is too late to sign up, and some more

    static Opening next(double now, int zone);  // ms since 1970; UTC minus the server's time, in seconds
};

}  // namespace game
