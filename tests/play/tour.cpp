// Plays one screen as a player meets it, and saves pictures of it: tour FOLDER STAGE

#include "tour/Tour.h"

#include <algorithm>
#include <cstdio>
#include <vector>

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

int main(int count, char** arguments) try {
    if (count < 3) throw std::runtime_error("which stage?");
    const Stage& stage = Stage::named(arguments[2]);
    Player player(arguments[1]);
    if (stage.begins == Stage::Begins::InPalace) player.enterPalace();
    stage.play(player);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "tour: %s\n", fault.what());
    return 1;
}
