#include "features/rank/Rank.h"
#include "game/view/Registry.h"

namespace game {

void enterRank(Registry& game) {
    game.command<RankCommand>(RankCommand::RANK_COMMAND);
    game.dialog<Rank>();
}

}  // namespace game
