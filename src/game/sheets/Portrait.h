#pragma once

#include <string>

namespace game {

// Somebody's face as sheets name it, of the atlas HEAD; empty when he has none.
inline std::string portrait(int head) {
    return head > 0 ? "HEAD:100_" + std::to_string(head) : "";
}

}  // namespace game
