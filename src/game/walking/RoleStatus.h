#pragma once

namespace game {

// What a figure does. The names of its pictures begin with the same number: "3_0_1" is the first step of a walk.
enum RoleStatus : int { STATUS_STAND = 2, STATUS_RUN = 3, STATUS_FIGHT = 6 };

}  // namespace game
