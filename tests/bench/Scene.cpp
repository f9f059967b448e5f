#include <SDL.h>

#include <cmath>
#include <stdexcept>
#include <vector>

#include "Bench.h"
#include "kit/display/Display.h"
#include "kit/display/Image.h"
#include "kit/display/Painter.h"

namespace {

constexpr int IMAGES = 10'000, FEWER = 2'000, GROUP = 100;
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

std::vector<Mover> movers(int count) {
    std::vector<Mover> all;
    for (int i = 0; i < count; ++i)
        all.push_back({static_cast<float>(i * 37 % WIDTH), static_cast<float>(i * 91 % HEIGHT),
                       static_cast<float>(i) * STEP, static_cast<kit::Colour>(0x808080 + i * 97)});
    return all;
}

class Tree {
public:
    Tree(kit::Sprite& root, int count) {
        const kit::TexturePtr texture = kit::Texture::fromColour(kit::WHITE, SIZE, SIZE);
        std::shared_ptr<kit::Sprite> group;
        for (const Mover& mover : movers(count)) {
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

// Takes what the tree hands down, and makes nothing of it.
class NoPainter : public kit::Painter {
public:
    void quad(const kit::Texture&, const kit::Rect&, const kit::Rect&, const kit::Brush&, bool) override {}
    void quad(const kit::Rect&, const kit::Brush&) override {}
    void quad(const kit::Texture&, const Corners&, const kit::Rect&, const kit::Brush&) override {}
    void pushClip(const kit::Rect&, const kit::Brush&) override {}
    void popClip() override {}
    bool outside(const kit::Rect&, const kit::Brush&) const override { return false; }
    void filtered(const kit::Filter&, const kit::Rect&, const kit::Brush&, const Draw&) override {}
};

// The least that can be done for the same picture.
class Array {
public:
    explicit Array(int count) : movers_(movers(count)) {}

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

    std::vector<Mover> movers_;
    std::vector<SDL_Vertex> vertices_;
};

// Gives the card as many quads as the tree does, and has it draw none.
double uploadMs() {
    constexpr kit::Rect ALL = {0, 0, WIDTH, HEIGHT};
    kit::Gpu gpu;
    const kit::DrawList list = {
        .layers = {{.part = ALL}}, .clips = {ALL}, .batches = {}, .quads = std::vector<kit::DrawList::Quad>(IMAGES)};
    return frameMs(cpuMs, [&] { gpu.draw(list); });
}

double sdlFrameMs(int images) {
    SDL_Window* window = SDL_CreateWindow("SDL", 0, 0, WIDTH, HEIGHT, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) throw std::runtime_error(SDL_GetError());
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, SIZE, SIZE);
    const std::vector<Uint32> white(static_cast<std::size_t>(SIZE * SIZE), 0xFFFFFFFF);
    SDL_UpdateTexture(texture, nullptr, white.data(), static_cast<int>(SIZE) * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    std::vector<int> indices;
    for (int at = 0; at < images * 4; at += 4)
        indices.insert(indices.end(), {at, at + 1, at + 2, at + 1, at + 3, at + 2});
    Array array(images);
    const double length = frameMs(wallMs, [&] {
        array.frame();
        SDL_RenderClear(renderer);
        SDL_RenderGeometry(renderer, texture, array.vertices().data(), images * 4, indices.data(), images * 6);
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
        Tree tree(display.stage(), IMAGES);
        kit::Renderer renderer;
        NoPainter noPainter;
        Array array(IMAGES);
        const auto batchMoved = [&] {
            tree.move();
            renderer.begin(WIDTH, HEIGHT, kit::BLACK);
            display.stage().render(renderer, {});
        };
        const auto draw = [&] { renderer.end(); };
        const auto drawMoved = [&] {
            tree.move();
            display.frame();
        };
        row("array_10000_quads", frameMs(cpuMs, [&] { array.frame(); }), "ms");
        row("tree_10000_images", frameMs(cpuMs, batchMoved), "ms");
        row("tree_moving", frameMs(cpuMs, [&] { tree.move(); }), "ms");
        row("tree_matrices", frameMs(cpuMs, [&] { display.stage().render(noPainter, {}); }), "ms");
        row("tree_upload", uploadMs(), "ms");
        row("tree_upload_and_driver", frameMs(cpuMs, draw, batchMoved), "ms");
        row("tree_unchanged_frame", frameMs(cpuMs, [&] { display.frame(); }), "ms");
        row("tree_frames", 1000 / frameMs(wallMs, drawMoved), "1/s");
        display.stage().removeAll();
        tree = Tree(display.stage(), FEWER);
        row("tree_2000_frames", 1000 / frameMs(wallMs, drawMoved), "1/s");
    }
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    row("sdl_geometry_frames", 1000 / sdlFrameMs(IMAGES), "1/s");
    row("sdl_geometry_2000_frames", 1000 / sdlFrameMs(FEWER), "1/s");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
