// A newcomer who does as he is told, but every few steps something else: he goes back, opens another screen, taps
// whatever is there, loses the line or logs out. The tutorial must lead him on from wherever he ends up:
//
//     tools/walk build/pictures/wander build/wander 17 300
//
// plays 300 deeds with the seed 17. Without a seed there is a new one each time; it is printed.

#include <cstdio>
#include <random>

#include "Newcomer.h"
#include "features/tutorial/Lesson.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/view/DialogLayer.h"
#include "game/view/NpcDialog.h"

namespace {

using namespace game;

class Wanderer {
public:
    Wanderer(Player& player, unsigned seed) : player_(player), dice_(seed) {}

    void act();

private:
    int below(int end) { return std::uniform_int_distribution(0, end - 1)(dice_); }
    template <class Choices>
    const auto& oneOf(const Choices& choices) {
        return choices[static_cast<std::size_t>(below(static_cast<int>(std::size(choices))))];
    }

    void stray();
    void tapSomething();
    void visitHouse();
    void loseConnection();
    void logOut();

    Player& player_;
    Newcomer newcomer_{player_};
    std::mt19937 dice_;
    int untilStray_ = 6, strays_ = 0;
};

void Wanderer::act() {
    if (newcomer_.isLed() && --untilStray_ <= 0) untilStray_ = 3 + below(5), strays_ = 1 + below(2);
    if (strays_ == 0 || Newcomer::fights() || openDialogOf("GenLevelDialog")) {
        newcomer_.act();
        return newcomer_.comeIn();
    }
    --strays_;
    stray();
    newcomer_.comeIn();
    newcomer_.forget();
}

void Wanderer::stray() {
    constexpr std::string_view MENUS[] = {MenuType::CITY,   MenuType::COMMAND, MenuType::MAP,        MenuType::SHOP,
                                          MenuType::TASK,   MenuType::PROP,    MenuType::BACK,       MenuType::BACK,
                                          MenuType::NOTICE, MenuType::FRIENDS, MenuType::COUNTRY_WAR};
    const int what = below(100);
    if (what < 25 || (openDialogOf<NpcDialog>() && below(3))) return newcomer_.goBack();
    if (what < 45) return void(newcomer_.tap(oneOf(MENUS)));
    if (what < 80) return tapSomething();
    if (what < 90) return visitHouse();
    what < 95 ? loseConnection() : logOut();
}

// Any button that he can press, but none that ends the game.
void Wanderer::tapSomething() {
    constexpr int TRIES = 10;
    std::vector<const kit::DisplayObject*> buttons;
    player_.find([&](const kit::DisplayObject& object) {
        const bool leads = object.name == "quit" || object.name == "servers" || object.name == "btnOk";
        if (dynamic_cast<const kit::Button*>(&object) && !leads) buttons.push_back(&object);
        return false;
    });
    for (int i = 0; i < TRIES && !buttons.empty(); ++i)
        if (const auto finger = player_.reach(*oneOf(buttons))) return player_.tapAt(*finger);
}

void Wanderer::visitHouse() {
    constexpr std::string_view HOUSES[] = {"wineBar",     "university", "skillsHall",
                                           "patronSaint", "government", "blacksmithShop"};
    if (Global::CURRENT_SCENE != MenuType::CITY) {
        if (!newcomer_.tap(MenuType::CITY)) newcomer_.goBack();
        player_.waitForPalace();
    }
    newcomer_.tap(oneOf(HOUSES));
}

void Wanderer::loseConnection() {
    std::puts("the line breaks");
    player_.order("hang_up=1");
    player_.wait(4);
}

void Wanderer::logOut() {
    std::puts("logs out");
    sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
    player_.wait(3);
}

// As if he had done all lessons of the stages before.
std::string learntBefore(int stage) {
    std::string learnt(80, '0');
    for (const auto& [id, lesson] : Lesson::all())
        if (lesson.trigLevel < stage) learnt[static_cast<std::size_t>(id)] = '1';
    return learnt;
}

}  // namespace

int main(int count, char** arguments) try {
    constexpr int STAGES[] = {10000, 10003, 10007, 10010, 10014};
    const unsigned seed = count > 2 ? static_cast<unsigned>(std::atoi(arguments[2])) : std::random_device()();
    const int deeds = count > 3 ? std::atoi(arguments[3]) : 60, stage = STAGES[seed % std::size(STAGES)];
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    std::printf("seed %u, after stage %d\n", seed, stage);

    Player player(count > 1 ? arguments[1] : "wander-pictures", {.hasLessons = true});
    const std::string purse = seed % 2 ? "&poor=1" : "";  // every other one can pay for nothing
    player.order("easy=1&stage=" + std::to_string(stage) + "&lessons=" + learntBefore(stage) + purse);
    player.enterPalace();
    Wanderer wanderer(player, seed);
    for (int done = 0; done < deeds && player.plays() && UserInfoModel::isLearning(); ++done) wanderer.act();
    std::printf("ends well after stage %d\n", static_cast<int>(UserInfoModel::passRoundNpcType));
} catch (const std::exception& fault) {
    std::fprintf(stderr, "wander: %s\n", fault.what());
    return 1;
}
