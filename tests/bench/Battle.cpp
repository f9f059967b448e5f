#include <stdexcept>

#include "Bench.h"
#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/core/Global.h"
#include "game/widgets/Fire.h"
#include "kit/display/Clip.h"
#include "kit/display/Display.h"
#include "kit/display/TextField.h"

namespace {

using game::AssetsConstant, game::AtlasPtr, game::CCloader;

constexpr int FIGHTERS = 200, KINDS = 20, A_ROW = 20, WOUNDED = 40, BLOWS = 30;
constexpr float SMALLER = 0.6F, BAR = 24;

AtlasPtr atlas(std::string_view path) {
    AtlasPtr read = CCloader::readAtlas(game::CCpath(path));
    if (!read) throw std::runtime_error("no pictures in " + std::string(path));
    return read;
}

// What is alike lies in one layer, so that it is drawn at once. Only the figures must stand by their depth.
struct Field {
    explicit Field(kit::Sprite& stage)
        : shadows(stage.add<kit::Sprite>()),
          figures(stage.add<kit::Sprite>()),
          blows(stage.add<kit::Sprite>()),
          bars(stage.add<kit::Sprite>()),
          words(stage.add<kit::Sprite>()) {}

    std::shared_ptr<kit::Sprite> shadows, figures, blows, bars, words;
};

class Fighter {
public:
    Fighter(const Field& field, const AtlasPtr& pictures, int number)
        : way_(number % 2 ? 1.F : -1.F), x_(40 + static_cast<float>(number % A_ROW) * 46), y_(130) {
        y_ += static_cast<float>(number / A_ROW) * 50;
        shadow_ = field.shadows->add<kit::Quad>(BAR, 6.F, kit::BLACK);
        shadow_->opacity = 0.4F;
        figure_ = field.figures->add<kit::Clip>(pictures->textures("3_0_"), 60.F);
        figure_->pivotX = figure_->width() / 2, figure_->pivotY = figure_->height();
        figure_->scaleX = SMALLER * way_, figure_->scaleY = SMALLER;
        figure_->setFrame(number % figure_->frames());
        lost_ = field.bars->add<kit::Quad>(BAR, 4.F, 0x602020);
        left_ = field.bars->add<kit::Quad>(BAR, 4.F, 0x30C030);
        name_ = field.words->add<kit::TextField>("士兵" + std::to_string(number), kit::TextFormat{.size = 10});
        wound_ = field.words->add<kit::TextField>("", kit::TextFormat{.size = 12, .colour = 0xFF3030});
        run(number);
    }

    void run(int frame) {
        x_ += way_;
        if (x_ < -20 || x_ > 980) x_ = 960 - x_;
        const float y = y_ + static_cast<float>(frame % 100) / 2;
        const auto put = [&](kit::DisplayObject& part, float above) { part.x = x_ - BAR / 2, part.y = y - above; };
        figure_->x = x_, figure_->y = y;
        put(*shadow_, 3), put(*lost_, 48), put(*left_, 48), put(*name_, 62), put(*wound_, 74);
    }
    void hurt(int points) {
        wound_->setText("-" + std::to_string(points));
        left_->setWidth(static_cast<float>(points % static_cast<int>(BAR)));
    }

private:
    float way_, x_, y_;
    std::shared_ptr<kit::Quad> shadow_, lost_, left_;
    std::shared_ptr<kit::Clip> figure_;
    std::shared_ptr<kit::TextField> name_, wound_;
};

// 200 running fighters of 20 kinds, 40 of them hurt in every frame.
class Battle {
public:
    explicit Battle(kit::Stage& stage) : field_(stage) {
        std::vector<AtlasPtr> kinds;
        for (int kind = 1; kind <= KINDS; ++kind)
            kinds.push_back(atlas(std::string(AssetsConstant::SOLDIER) + game::twice(kind)));
        for (int i = 0; i < FIGHTERS; ++i)
            fighters_.emplace_back(field_, kinds[static_cast<std::size_t>(i * 7 % KINDS)], i);
        const AtlasPtr blow = atlas(std::string(AssetsConstant::SKILL) + game::twice(806));
        for (int i = 0; i < BLOWS; ++i) {
            const auto flash = field_.blows->add<kit::Clip>(blow->textures(""), 30.F);
            flash->x = static_cast<float>(i * 31), flash->y = static_cast<float>(100 + i * 97 % 500);
            flash->setFrame(i % flash->frames());
        }
        const auto fire = stage.add(game::makeFire());
        fire->x = stage.stageWidth() / 2, fire->y = stage.stageHeight();
    }

    void pass() {
        ++frame_;
        for (std::size_t i = 0; i < fighters_.size(); ++i) fighters_[i].run(frame_ + static_cast<int>(i) * 13);
        for (int i = 0; i < WOUNDED; ++i) fighters_[static_cast<std::size_t>(i * 5)].hurt(frame_ * 7 + i);
        field_.figures->sort([](const auto& one, const auto& other) { return one.y < other.y; });
    }

private:
    Field field_;
    std::vector<Fighter> fighters_;
    int frame_ = 0;
};

}  // namespace

void measureBattle(const std::string&) {
    kit::ManualClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display({.title = "bench"}, scheduler);
    AssetsConstant::initAssetsScale();
    kit::registerFont(std::string(game::Global::FONT_NAME), CCloader::onDisk("/assets/fonts/SimHei.otf"),
                      CCloader::onDisk("/assets/fonts/SimHei-Bold.otf"));
    Battle battle(display.stage());
    const auto fight = [&] {
        clock.pass(16);
        battle.pass();
    };
    const auto show = [&] {
        fight();
        display.frame();
    };
    for (int i = 0; i < 60; ++i) show();  // every picture and letter has been seen

    kit::Renderer renderer;
    const auto prepare = [&] {
        fight();
        scheduler.advance();
        renderer.begin(display.window().width(), display.window().height(), kit::BLACK);
        display.stage().render(renderer, {});
    };
    const auto draw = [&] { renderer.end(); };
    row("battle_200_fighters", frameMs(cpuMs, prepare), "ms");
    row("battle_upload_and_driver", frameMs(cpuMs, draw, prepare), "ms");
    row("battle_frames", 1000 / frameMs(wallMs, show), "1/s");
}
