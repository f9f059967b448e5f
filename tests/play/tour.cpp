// Plays one screen as a player meets it, and saves pictures of it: tour FOLDER STAGE. WIDTH is that of the scene.

#include "tour/Tour.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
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

namespace {

constexpr const char* CALLED = "called";  // a folder on his device

}  // namespace

Friend::Friend(const std::string& stage) : device_(std::string(std::getenv("GAME_STORAGE")) + stage + "/") {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    std::filesystem::create_directories(device_);
    std::vector<std::string> command = {"env", "-u", "GAME_KEYRING", "-u", "UPDATED"};  // no keyring, no update
    for (const char* place : {"GAME_STORAGE=", "XDG_DATA_HOME=", "XDG_RUNTIME_DIR="})
        command.push_back(place + device_);
    command.insert(command.end(), {program, "build/pictures/" + stage, stage});
    std::vector<char*> arguments;
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    if (posix_spawnp(&process_, "env", nullptr, nullptr, arguments.data(), environ) != 0)
        throw std::runtime_error("the other player can't start");
}

void Friend::call() {
    std::filesystem::create_directory(device_ + CALLED);
}

bool Friend::isCalled() {
    return std::filesystem::exists(std::string(std::getenv("GAME_STORAGE")) + CALLED);
}

void Friend::hasPlayedHisPart() {
    int status = 0;
    waitpid(process_, &status, 0);
    if (status != 0) throw std::runtime_error("the other player gave up");
}

void enterRoom(Player& player) {
    player.tap("map");
    player.lookFor("campaign1");
    player.wait(3);
    player.tap("campaign1");
    player.lookFor("组队作战");
    player.wait(0.5);
    player.tap("stages0");
    player.lookFor("beginFightBtn");
    player.wait(0.7);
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
