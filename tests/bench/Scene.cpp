#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <functional>
#include <stdexcept>
#include <vector>

#include "Bench.h"
#include "kit/display/Display.h"
#include "kit/display/Image.h"

namespace {

constexpr int IMAGES = 10'000, GROUP = 100, FRAMES = 60;
constexpr int WIDTH = 1280, HEIGHT = 720;
constexpr float SIZE = 16, STEP = 0.02f;

struct Mover {
    float x, y, rotation;
    kit::Colour tint;

    void move() {
        x = x < WIDTH ? x + 1 : 0;
        rotation += STEP;
    }
};

std::vector<Mover> movers() {
    std::vector<Mover> all;
    for (int i = 0; i < IMAGES; ++i)
        all.push_back({static_cast<float>(i * 37 % WIDTH), static_cast<float>(i * 91 % HEIGHT),
                       static_cast<float>(i) * STEP, static_cast<kit::Colour>(0x808080 + i * 97)});
    return all;
}

double median(std::vector<double> values) {
    const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

double cpuMs() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

double wallMs() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// The median length of a frame; `finish` is left out of it.
double frameMs(double (*clock)(), const std::function<void()>& frame, const std::function<void()>& finish = {}) {
    std::vector<double> lengths;
    for (int i = 0; i < FRAMES; ++i) {
        const double begin = clock();
        frame();
        lengths.push_back(clock() - begin);
        if (finish) finish();
    }
    return median(lengths);
}

class Tree {
public:
    explicit Tree(kit::Sprite& root) {
        const kit::TexturePtr texture = kit::Texture::fromColour(kit::WHITE, SIZE, SIZE);
        std::shared_ptr<kit::Sprite> group;
        for (const Mover& mover : movers()) {
            if (images_.size() % GROUP == 0) group = root.add<kit::Sprite>();
            const auto image = group->add<kit::Image>(texture);
            image->pivotX = image->pivotY = SIZE / 2;
            image->x = mover.x;
            image->y = mover.y;
            image->rotation = mover.rotation;
            image->tint = mover.tint;
            images_.push_back(image.get());
        }
    }

    void move() {
        for (kit::Image* image : images_) {
            image->x = image->x < WIDTH ? image->x + 1 : 0;
            image->rotation += STEP;
        }
    }

private:
    std::vector<kit::Image*> images_;
};

// The least that can be done for the same picture.
class Array {
public:
    void frame() {
        vertices_.clear();
        for (Mover& mover : movers_) {
            mover.move();
            add(mover);
        }
    }
    const std::vector<SDL_Vertex>& vertices() const { return vertices_; }

private:
    void add(const Mover& mover) {
        const float along = std::cos(mover.rotation) * SIZE / 2, across = std::sin(mover.rotation) * SIZE / 2;
        const SDL_Color colour{static_cast<Uint8>(mover.tint >> 16), static_cast<Uint8>(mover.tint >> 8),
                               static_cast<Uint8>(mover.tint), 255};
        const auto corner = [&](float right, float down) {
            vertices_.push_back({{mover.x + right * along - down * across, mover.y + right * across + down * along},
                                 colour,
                                 {(right + 1) / 2, (down + 1) / 2}});
        };
        corner(-1, -1);
        corner(1, -1);
        corner(-1, 1);
        corner(1, 1);
    }

    std::vector<Mover> movers_ = movers();
    std::vector<SDL_Vertex> vertices_;
};

double sdlFrameMs() {
    SDL_Window* window = SDL_CreateWindow("SDL", 0, 0, WIDTH, HEIGHT, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) throw std::runtime_error(SDL_GetError());
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, SIZE, SIZE);
    const std::vector<Uint32> white(static_cast<std::size_t>(SIZE * SIZE), 0xFFFFFFFF);
    SDL_UpdateTexture(texture, nullptr, white.data(), static_cast<int>(SIZE) * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    std::vector<int> indices;
    for (int at = 0; at < IMAGES * 4; at += 4)
        indices.insert(indices.end(), {at, at + 1, at + 2, at + 1, at + 3, at + 2});
    Array array;
    const double length = frameMs(wallMs, [&] {
        array.frame();
        SDL_RenderClear(renderer);
        SDL_RenderGeometry(renderer, texture, array.vertices().data(), IMAGES * 4, indices.data(), IMAGES * 6);
        SDL_RenderPresent(renderer);
    });
    SDL_DestroyTexture(texture);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    return length;
}

}  // namespace

void measureScene(const std::string&) {
    kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    {
        kit::Display display({.title = "bench", .width = WIDTH, .height = HEIGHT}, scheduler);
        Tree tree(display.stage());
        kit::Renderer renderer;
        Array array;
        const auto build = [&] {
            tree.move();
            renderer.begin(WIDTH, HEIGHT, kit::BLACK);
            display.stage().render(renderer, {});
        };
        row("tree_10000_images", frameMs(cpuMs, build, [&] { renderer.end(); }), "ms");
        row("array_10000_quads", frameMs(cpuMs, [&] { array.frame(); }), "ms");
        const auto draw = [&] {
            tree.move();
            display.frame();
        };
        row("tree_frames", 1000 / frameMs(wallMs, draw), "1/s");
    }
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    row("sdl_geometry_frames", 1000 / sdlFrameMs(), "1/s");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
