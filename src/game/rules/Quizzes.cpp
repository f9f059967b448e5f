#include "game/rules/Quizzes.h"

namespace game {

int questionAtlas(int level) {
    return (level - 1) / 10 + 1;
}

}  // namespace game
