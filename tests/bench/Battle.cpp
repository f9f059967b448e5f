#include <stdexcept>

#include "Bench.h"
#include "Player.h"
#include "game/assets/CCAssets.h"
#include "game/assets/NumberFonts.h"
#include "game/battle/Arena.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/battle_scene/Battleground.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "kit/platform/Device.h"

namespace {

using namespace game;

constexpr int WAITING = 190, KINDS = 20, BLOWS = 6;

void load(kit::Display& display, const CCAssets::Paths& files) {
    bool isLoaded = false;
    CCAssets::instance().loadAssets(files, [&] { isLoaded = true; });
    while (!isLoaded) display.frame();
}

// All who fight in one battle of the lanes, two hundred of twenty kinds, squeezed into one view.
class Crowd {
public:
    explicit Crowd(kit::Display& display) : battle_(setup()) {
        std::vector<std::string> figures;
        for (int kind = 1; kind <= KINDS; ++kind) figures.push_back("sol_" + std::to_string(kind));
        for (const EntityTankTwo* general : battle_.units().playGenArr)
            figures.push_back("gen_" + std::to_string(general->mode));
        figures.push_back("gen_" + std::to_string(battle_.units().enemyGen->mode));
        std::vector<std::string> files = Battleground::filesOf({.scene = 4, .figures = figures, .skills = {806, 820}});
        files.push_back(CCpath(AssetsConstant::UI));
        load(display, files);
        FigurePictures::readActions(figures);
        ground_ = display.stage().add<Battleground>(4);
        battle_.step();
    }

    void step() {
        battle_.step();
        playOn(battle_);
    }
    void pass() {
        step();
        std::size_t shown = 0;
        for (const EntitySoldier& unit : battle_.units().fighters) show(unit, shown++);
        for (int i = 0; i < BLOWS; ++i) strike(static_cast<std::size_t>(blows_++ * 7) % views_.size());
        ground_->pass(1);
    }
    std::size_t figures() const { return views_.size(); }

private:
    static ZovadIzizData setup() {
        ZovadIzizData setup = arenaBattle(72, 7);
        setup.solSquare = WAITING;
        for (AssistVo& general : setup.sideAAssist) general.Hp *= 1000, general.Att = 1;
        return setup;
    }
    void show(const EntitySoldier& unit, std::size_t number) {
        const bool isSoldier = unit.isGen == BattleGlobal::SOLDIER;
        const int kind = isSoldier ? 1 + static_cast<int>(number) % KINDS : unit.mode;
        if (number == views_.size())
            views_.push_back(ground_->enter({.key = (isSoldier ? "sol_" : "gen_") + std::to_string(kind),
                                             .isEnemy = unit.side == 1,
                                             .name = unit.name}));
        views_[number]->show({.x = unit.posX * Global::SCENE_WIDTH / BattleGlobal::MAP_W,
                              .y = unit.posY,
                              .facesRight = unit.direction == 0,
                              .action = unit.viewStatus,
                              .step = unit.viewStep,
                              .life = 0.6});
    }
    void strike(std::size_t who) {
        const ViewManagerRole::Pose& pose = views_[who]->pose();
        views_[who]->flash();
        ground_->number(Battleground::PLAIN, blows_, pose.x, pose.y - 100);
        ground_->effect({.id = BattleGlobal::EFFECT, .x = pose.x, .y = pose.y - 50, .picture = 1 + blows_ % 3});
    }

    BattleContext battle_;
    std::shared_ptr<Battleground> ground_;
    std::vector<std::shared_ptr<ViewManagerRole>> views_;
    int blows_ = 0;
};

}  // namespace

void measureBattle(const std::string&) {
    kit::ManualClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display({.title = "bench"}, scheduler);
    AssetsConstant::initAssetsScale();
    registerTextFont();
    registerNumberFonts();
    {
        Crowd crowd(display);
        const auto fight = [&] {
            clock.pass(33);
            crowd.pass();
        };
        const auto show = [&] {
            fight();
            display.frame();
        };
        for (int i = 0; i < 60; ++i) show();  // every picture and letter has been seen
        if (crowd.figures() < 200) throw std::runtime_error("too few fighters");

        kit::Renderer renderer;
        const auto prepare = [&] {
            fight();
            scheduler.advance();
            renderer.begin(display.window().width(), display.window().height(), kit::BLACK);
            display.stage().render(renderer, {});
        };
        const auto draw = [&] { renderer.end(); };
        const auto allocationsOf = [](const auto& frame) {
            constexpr int FRAMES = 300;
            const std::size_t before = allocations();
            for (int i = 0; i < FRAMES; ++i) frame();
            return static_cast<double>(allocations() - before) / FRAMES;
        };
        row("battle_step_allocations", allocationsOf([&] { crowd.step(); }), "each");
        row("battle_frame_allocations", allocationsOf(show), "each");
        row("battle_200_fighters", frameMs(cpuMs, prepare), "ms");
        row("battle_upload_and_driver", frameMs(cpuMs, draw, prepare), "ms");
        row("battle_frames", 1000 / frameMs(wallMs, show), "1/s");
    }
    display.stage().removeAll();
    CCAssets::instance().clean(true);  // while there is a window to free them in
}

// From the tap on a level to its first picture, and what many battles leave behind. Without a graphics card the driver
// keeps some 40 MB of textures for itself.
void measureBattles(const std::string& pictures) {
    constexpr int BATTLES = 20, WARM = 10, LEVELS = 72;
    Player player(pictures);
    player.enterPalace();
    bool stands = false;
    BattleOverlay::make = [&stands, usual = BattleOverlay::make] { return stands = true, usual(); };
    std::vector<double> starts;
    double before = 0;
    for (int i = 0; i < BATTLES + WARM; ++i) {
        const Stopwatch start;
        startBattle(arenaBattle(1 + i * 7 % LEVELS, i));
        player.waitFor("the battle", [&] { return std::exchange(stands, false); });
        player.wait(0);
        starts.push_back(start.ms());
        player.wait(3);
        sendNotification(notify::TANK_LEAVE);
        player.wait(1);
        if (i == WARM - 1) before = static_cast<double>(kit::memoryUse().all);
    }
    row("battle_first_picture", median(std::move(starts)), "ms");
    row("battle_20_leave_behind", (static_cast<double>(kit::memoryUse().all) - before) / 1e6, "MB");
}
