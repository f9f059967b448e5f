#include <thread>

#include "Bench.h"
#include "game/assets/CCAssets.h"
#include "kit/display/Display.h"
#include "kit/display/Image.h"
#include "kit/display/Surface.h"

using namespace game;

namespace {

// A screen that needs some atlases and shows a picture of each.
class Visit {
public:
    Visit(kit::Display& display, CCAssets::Paths atlases) : display_(display), atlases_(std::move(atlases)) {}

    // From the player's tap until the cover is gone and everything stands on the screen.
    double ms() {
        constexpr std::chrono::milliseconds FRAME(33);
        auto frame = std::chrono::steady_clock::now();
        const Stopwatch time;
        CCAssets& assets = CCAssets::instance();
        bool isCovered = false;
        assets.showLoading = [&](std::string_view) { isCovered = true; };
        assets.hideLoading = [&] { isCovered = false; };
        assets.loadAssets(
            atlases_, [this] { build(); }, "SCENE");
        while (isCovered) {
            display_.frame();
            std::this_thread::sleep_until(frame += FRAME);
        }
        display_.frame();
        const double length = time.ms();
        display_.stage().removeAll();
        assets.disposeAssets(atlases_);
        return length;
    }
    double megabytesPerSecond() {
        const double seconds = ms() / 1000;
        return megabytes_ / seconds;
    }

private:
    void build() {
        megabytes_ = 0;
        for (const std::string& path : atlases_) {
            const AtlasPtr atlas = CCAssets::instance().getAtlas(path);
            const auto picture = display_.stage().add<kit::Image>(atlas->texture(atlas->names().at(0)));
            const kit::Surface& surface = *picture->texture()->surface();
            megabytes_ += surface.width() * surface.height() * 4 / 1e6;
        }
    }

    kit::Display& display_;
    CCAssets::Paths atlases_;
    double megabytes_ = 0;
};

}  // namespace

void measureAssets(const std::string&) {
    const kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display({.title = "bench"}, scheduler);
    display.frame();
    Visit city(display, {CCpath(AssetsConstant::INSIDE), CCpath(AssetsConstant::CITY_INSIDE),
                         CCpath(AssetsConstant::CITY_ANIME)});
    row("city_pictures", city.megabytesPerSecond(), "MB/s");
    row("city_again", city.ms(), "ms");

    CCAssets::Paths figures;
    for (int general = 1; general <= 18; ++general)
        figures.push_back(CCpath(std::string(AssetsConstant::GENERALS) + twice(general)));
    Visit battle(display, figures);
    row("battle_pictures", battle.megabytesPerSecond(), "MB/s");
    CCAssets::instance().clean(true);  // while there is a window to free them in
}
