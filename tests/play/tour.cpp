// Plays one screen as a player meets it, and saves pictures of it: tour FOLDER STAGE. WIDTH is that of the scene.

#include "tour/Tour.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include "Agreement.h"
#include "game/core/Global.h"

namespace {

std::vector<const Stage*>& stages() {
    static std::vector<const Stage*> all;
    return all;
}

}  // namespace

Stage::Stage(std::string_view itsName, Play itsPlay, Begins itsBegin) : name(itsName), play(itsPlay), begins(itsBegin) {
    stages().push_back(this);
}

const Stage& Stage::named(std::string_view name) {
    const auto found =
        std::find_if(stages().begin(), stages().end(), [&](const Stage* one) { return one->name == name; });
    if (found == stages().end()) throw std::runtime_error("there is no stage " + std::string(name));
    return **found;
}

void fight(Player& player, int deed) {
    if (deed >= 600) throw std::runtime_error("the battle has no end");
    const std::string skill = deed % 20 == 0 ? "great" : "assist" + std::to_string(deed / 2 % 3);
    if (deed % 2)
        player.tapAt({460 + 40.F * static_cast<float>(deed / 2 % 9), 400});
    else if (const auto finger = player.reach(skill))
        player.tapAt(*finger);
    player.wait(0.5);
}

int main(int count, char** arguments) try {
    if (count < 3) throw std::runtime_error("which stage?");
    const Stage& stage = Stage::named(arguments[2]);
    const char* width = std::getenv("WIDTH");
    Player player(arguments[1], {.width = width ? std::stoi(width) : 960});
    if (stage.begins == Stage::Begins::InPalace) player.enterPalace();
    stage.play(player);
    const bool isIn = player.plays() && game::Global::GAME_STATUS == game::GameStatus::GAME;
    if (isIn && !player.pretends) expectAgreement(player);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "tour: %s\n", fault.what());
    return 1;
}
