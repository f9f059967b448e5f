#include <stdexcept>

#include "Bench.h"
#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/battle/Arena.h"
#include "game/core/Global.h"
#include "game/widgets/Fire.h"
#include "kit/display/Clip.h"
#include "kit/display/Display.h"
#include "kit/display/TextField.h"

namespace {

constexpr int SOLDIERS = 200, KINDS = 26, A_ROW = 20, WOUNDED = 40;

// A soldier as battles show him: his shadow, his running figure, his bar and his name.
class Soldier : public kit::Sprite {
public:
    Soldier(const game::AtlasPtr& figures, int number) {
        const auto shadow = add<kit::Quad>(40.f, 10.f, kit::BLACK);
        shadow->x = -20, shadow->opacity = 0.4f;
        const auto figure = add<kit::Clip>(figures->textures("3_0_"), 60.f);
        figure->pivotX = figure->width() / 2, figure->pivotY = figure->height();
        figure->setFrame(number % figure->frames());
        bar_ = add<kit::Quad>(40.f, 4.f, 0x30C030);
        bar_->x = -20, bar_->y = -80;
        const auto name = add<kit::TextField>("士兵" + std::to_string(number), kit::TextFormat{.size = 14});
        name->x = -20, name->y = -100;
        wound_ = add<kit::TextField>("", kit::TextFormat{.size = 16, .colour = 0xFF3030});
        wound_->y = -120;
        scaleX = scaleY = 0.6f;
        x = static_cast<float>(40 + number % A_ROW * 46);
        y = static_cast<float>(130 + number / A_ROW * 50);
    }

    void run() { x = x < 980 ? x + 1 : -20; }
    void hurt(int points) {
        wound_->setText("-" + std::to_string(points));
        bar_->setWidth(static_cast<float>(points % 40));
    }

private:
    std::shared_ptr<kit::Quad> bar_;
    std::shared_ptr<kit::TextField> wound_;
};

// 200 fighters whom nothing kills.
void measureStep() {
    game::ZovadIzizData setup = game::arenaBattle(60, 1);
    setup.nTime = 30;
    for (game::AssistVo& general : setup.sideAAssist) general.Hp = 1'000'000'000;
    for (game::NpcArmVo& soldiers : setup.sideBSoldier) soldiers.Num = SOLDIERS / 3, soldiers.Hp = 1'000'000'000;
    game::BattleContext battle(std::move(setup));
    for (int i = 0; i < 900; ++i) battle.step();  // until all have come
    row("battle_step", frameMs(cpuMs, [&] { battle.step(); }), "ms");
}

}  // namespace

void measureBattle(const std::string&) {
    measureStep();
    kit::ManualClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display({.title = "bench"}, scheduler);
    game::AssetsConstant::initAssetsScale();
    kit::registerFont(std::string(game::Global::FONT_NAME), game::CCloader::onDisk("/assets/fonts/SimHei.otf"),
                      game::CCloader::onDisk("/assets/fonts/SimHei-Bold.otf"));

    std::vector<game::AtlasPtr> kinds;
    for (int kind = 1; kind <= KINDS; ++kind) {
        const std::string path = game::CCpath(std::string(game::AssetsConstant::SOLDIER) + game::twice(kind));
        kinds.push_back(game::CCloader::readAtlas(path));
        if (!kinds.back()) throw std::runtime_error("no figures in " + path);
    }
    std::vector<std::shared_ptr<Soldier>> soldiers;
    for (int i = 0; i < SOLDIERS; ++i)
        soldiers.push_back(display.stage().add<Soldier>(kinds[static_cast<std::size_t>(i % KINDS)], i));
    const auto fire = display.stage().add(game::makeFire());
    fire->x = display.stage().stageWidth() / 2, fire->y = display.stage().stageHeight();

    int frame = 0;
    const auto fight = [&] {
        clock.pass(16);
        ++frame;
        for (const auto& soldier : soldiers) soldier->run();
        for (int i = 0; i < WOUNDED; ++i) soldiers[static_cast<std::size_t>(i * 5)]->hurt(frame * 7 + i);
    };
    const auto show = [&] {
        fight();
        display.frame();
    };
    while (frame < 60) show();  // every picture and letter has been seen
    kit::Renderer renderer;
    const auto prepare = [&] {
        fight();
        scheduler.advance();
        renderer.begin(display.window().width(), display.window().height(), kit::BLACK);
        display.stage().render(renderer, {});
    };
    const auto draw = [&] { renderer.end(); };
    row("battle_200_soldiers", frameMs(cpuMs, prepare), "ms");
    row("battle_upload_and_driver", frameMs(cpuMs, draw, prepare), "ms");
    row("battle_frames", 1000 / frameMs(wallMs, show), "1/s");
}
