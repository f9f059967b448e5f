#include "kit/display/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <stdexcept>

#include "kit/display/Filter.h"

namespace kit {
namespace {

constexpr const char* VERTEX = R"(#version 300 es
uniform vec4 view;  // scale and shift from the stage to the target
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
out vec2 at;
out vec4 shade;
void main() {
    gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
    at = uv;
    shade = colour;
})";

constexpr const char* PLAIN = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
in vec2 at;
in vec4 shade;
out vec4 result;
void main() { result = texture(picture, at) * shade; })";

constexpr const char* FILTERED = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
uniform mat4 factors;
uniform vec4 added;
uniform vec4 glow;   // colour and strength
uniform vec2 reach;  // of the glow, on the picture
in vec2 at;
in vec4 shade;
out vec4 result;
void main() {
    vec4 pixel = texture(picture, at);
    vec4 colour = clamp(factors * vec4(pixel.rgb / max(pixel.a, 0.004), pixel.a) + added * step(0.004, pixel.a), 0.0, 1.0);
    colour.rgb *= colour.a;
    if (glow.a > 0.0) {
        float light = 0.0;
        for (int ring = 1; ring <= 3; ++ring)
            for (int spoke = 0; spoke < 12; ++spoke) {
                float angle = float(spoke) * 0.5236;
                light += texture(picture, at + vec2(cos(angle), sin(angle)) * reach * float(ring) / 3.0).a;
            }
        light = min(light / 18.0 * glow.a, 1.0);
        colour += vec4(glow.rgb * light, light) * (1.0 - colour.a);
    }
    result = colour * shade;
})";

unsigned shader(GLenum kind, const char* source) {
    const unsigned id = glCreateShader(kind);
    glShaderSource(id, 1, &source, nullptr);
    glCompileShader(id);
    return id;
}

unsigned program(const char* fragment) {
    const unsigned id = glCreateProgram(),
                   parts[] = {shader(GL_VERTEX_SHADER, VERTEX), shader(GL_FRAGMENT_SHADER, fragment)};
    for (const unsigned part : parts) glAttachShader(id, part);
    glLinkProgram(id);
    for (const unsigned part : parts) glDeleteShader(part);
    int linked = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("显卡不支持本游戏所需的着色器");
    return id;
}

Renderer::Corners corners(const Rect& r, const Matrix& matrix) {
    return {matrix * Point{r.x, r.y}, matrix * Point{r.right(), r.y}, matrix * Point{r.x, r.bottom()},
            matrix * Point{r.right(), r.bottom()}};
}

std::uint32_t shade(const Brush& brush) {
    const float opacity = std::clamp(brush.opacity, 0.f, 1.f);
    const auto part = [&](int shift) {
        return static_cast<std::uint32_t>(static_cast<float>(brush.tint >> shift & 0xFF) * opacity + 0.5f);
    };
    const std::uint32_t cover = brush.blend == Blend::Add ? 0 : static_cast<std::uint32_t>(opacity * 255 + 0.5f);
    return part(16) | part(8) << 8 | part(0) << 16 | cover << 24;
}

}  // namespace

Renderer::Renderer() {
    create();
}

Renderer::~Renderer() {
    for (const unsigned id : {program_, filterProgram_}) glDeleteProgram(id);
    glDeleteVertexArrays(1, &vertexArray_);
    for (const unsigned id : {vertexBuffer_, indexBuffer_}) glDeleteBuffers(1, &id);
    glDeleteSamplers(2, samplers_);
}

void Renderer::create() {
    program_ = program(PLAIN);
    filterProgram_ = program(FILTERED);
    glGenVertexArrays(1, &vertexArray_);
    glBindVertexArray(vertexArray_);
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    const auto field = [](unsigned index, int size, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    field(0, 2, GL_FLOAT, offsetof(Vertex, x));
    field(1, 2, GL_FLOAT, offsetof(Vertex, u));
    field(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
    glGenSamplers(2, samplers_);
    for (const int smooth : {0, 1}) {
        for (const GLenum end : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glSamplerParameteri(samplers_[smooth], end, smooth ? GL_LINEAR : GL_NEAREST);
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(samplers_[smooth], side, GL_CLAMP_TO_EDGE);
    }
    white_ = std::make_shared<Surface>(1, 1, Surface::Format::Colour, std::string(4, '\xFF'));
    indexed_ = 0;
}

void Renderer::contextLost() {
    Surface::contextLost();
    create();
}

void Renderer::begin(int width, int height, Colour background) {
    target_ = {.part = {0, 0, static_cast<float>(width), static_cast<float>(height)}};
    bind(target_);
    const auto part = [&](int shift) { return static_cast<float>(background >> shift & 0xFF) / 255; };
    glDisable(GL_SCISSOR_TEST);
    glClearColor(part(16), part(8), part(0), 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Renderer::end() {
    flush();
}

std::string Renderer::pixels(int width, int height) const {
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    std::string upsideDown(row * static_cast<std::size_t>(height), '\0'), all;
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    for (std::size_t at = upsideDown.size(); at > 0; at -= row) all.append(upsideDown, at - row, row);
    return all;
}

void Renderer::bind(const Target& target) const {
    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    glViewport(0, 0, static_cast<int>(target.part.width), static_cast<int>(target.part.height));
}

void Renderer::cut(const std::optional<Rect>& clip) const {
    if (!clip) return glDisable(GL_SCISSOR_TEST);
    const Rect seen = clip->intersected(target_.part);
    const float left = std::round(seen.x - target_.part.x), right = std::round(seen.right() - target_.part.x);
    const float top = std::round(seen.y - target_.part.y), bottom = std::round(seen.bottom() - target_.part.y);
    const float below = target_.isWindow ? target_.part.height - bottom : top;
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<int>(left), static_cast<int>(below), std::max(0, static_cast<int>(right - left)),
              std::max(0, static_cast<int>(bottom - top)));
}

Renderer::Batch& Renderer::batch(unsigned texture, bool smooth, bool blends) {
    if (!batches_.empty()) {
        Batch& last = batches_.back();
        if (last.texture == texture && last.smooth == smooth && last.blends == blends && last.clip == clip())
            return last;
    }
    return batches_.emplace_back(texture, smooth, blends, clip(), vertices_.size() / 4);
}

void Renderer::add(const Corners& at, const Rect& uv, const Brush& brush) {
    const std::uint32_t colour = shade(brush);
    vertices_.insert(vertices_.end(), {{at[0].x, at[0].y, uv.x, uv.y, colour},
                                       {at[1].x, at[1].y, uv.right(), uv.y, colour},
                                       {at[2].x, at[2].y, uv.x, uv.bottom(), colour},
                                       {at[3].x, at[3].y, uv.right(), uv.bottom(), colour}});
}

bool Renderer::isSeen(const Corners& at) const {
    const auto [left, right] = std::minmax({at[0].x, at[1].x, at[2].x, at[3].x});
    const auto [top, bottom] = std::minmax({at[0].y, at[1].y, at[2].y, at[3].y});
    const Rect& view = clips_.empty() ? target_.part : clips_.back();
    return right > view.x && bottom > view.y && left < view.right() && top < view.bottom();
}

// What lies under a picture that fills the view and lets nothing through need not be drawn.
void Renderer::cover(const Corners& at) {
    const Rect& all = target_.part;
    const bool isUpright = at[0].x == at[2].x && at[0].y == at[1].y;
    const bool fills = at[0].x <= all.x && at[0].y <= all.y && at[3].x >= all.right() && at[3].y >= all.bottom();
    if (!isUpright || !fills || !clips_.empty()) return;
    vertices_.clear();
    batches_.clear();
}

void Renderer::quad(const Texture& texture, const Rect& place, const Rect& uv, const Brush& brush, bool smooth) {
    const Corners at = corners(place, brush.matrix);
    if (!texture.surface() || !isSeen(at)) return;
    if (brush.blend == Blend::None) cover(at);
    batch(texture.surface()->id(), smooth, brush.blend != Blend::None);
    add(at, uv, brush);
}

void Renderer::quad(const Rect& place, const Brush& brush) {
    const Corners at = corners(place, brush.matrix);
    if (!isSeen(at)) return;
    if (brush.blend == Blend::None || (brush.blend == Blend::Normal && brush.opacity >= 1)) cover(at);
    batch(white_->id(), true, brush.blend != Blend::None);
    add(at, {0, 0, 1, 1}, brush);
}

void Renderer::quad(const Texture& texture, const Corners& own, const Rect& uv, const Brush& brush) {
    Corners at;
    std::transform(own.begin(), own.end(), at.begin(), [&](Point p) { return brush.matrix * p; });
    if (!isSeen(at)) return;
    batch(texture.surface()->id(), true, brush.blend != Blend::None);
    add(at, uv, brush);
}

void Renderer::pushClip(const Rect& own, const Brush& brush) {
    const Rect wanted = brush.matrix.around(own);
    clips_.push_back(wanted.intersected(clips_.empty() ? target_.part : clips_.back()));
}

void Renderer::popClip() {
    clips_.pop_back();
}

bool Renderer::outside(const Rect& own, const Brush& brush) const {
    return !isSeen(corners(own, brush.matrix));
}

void Renderer::flush() {
    if (vertices_.empty()) return;
    const std::size_t quads = vertices_.size() / 4;
    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices_.size() * sizeof(Vertex)), vertices_.data(),
                 GL_STREAM_DRAW);
    if (quads > indexed_) {
        std::vector<std::uint32_t> indices;
        indexed_ = quads * 2;
        for (std::uint32_t at = 0; at < indexed_ * 4; at += 4)
            indices.insert(indices.end(), {at, at + 1, at + 2, at + 1, at + 3, at + 2});
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 4), indices.data(),
                     GL_STATIC_DRAW);
    }
    glUseProgram(program_);
    const float up = target_.isWindow ? -1.f : 1.f;  // a window's first row is the lowest
    const float wide = 2 / target_.part.width, high = 2 * up / target_.part.height;
    glUniform4f(glGetUniformLocation(program_, "view"), wide, high, -1 - target_.part.x * wide,
                -up - target_.part.y * high);
    for (std::size_t i = 0; i < batches_.size(); ++i) {
        const Batch& one = batches_[i];
        const std::size_t end = i + 1 < batches_.size() ? batches_[i + 1].first : quads;
        cut(one.clip);
        one.blends ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
        glBindTexture(GL_TEXTURE_2D, one.texture);
        glBindSampler(0, samplers_[one.smooth]);
        glDrawElements(GL_TRIANGLES, static_cast<int>((end - one.first) * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(one.first * 6 * sizeof(std::uint32_t)));
    }
    vertices_.clear();
    batches_.clear();
}

void Renderer::drawInto(unsigned texture, const Rect& part, const Draw& draw, const Brush& brush) {
    flush();
    Target apart{.part = part, .isWindow = false};
    glGenFramebuffers(1, &apart.framebuffer);
    bind(apart);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    const Target before = std::exchange(target_, apart);
    const std::vector<Rect> clips = std::exchange(clips_, {});
    draw(*this, brush);
    flush();
    glDeleteFramebuffers(1, &apart.framebuffer);
    target_ = before;
    clips_ = clips;
    bind(target_);
}

TexturePtr Renderer::painted(const Rect& own, const Brush& brush, const Draw& draw) {
    constexpr float LARGEST = 4096;
    const float wanted = std::hypot(brush.matrix.a, brush.matrix.b);
    const float scale = std::min(wanted > 0 ? wanted : 1, LARGEST / std::max(own.width, own.height));
    const Rect part{own.x * scale, own.y * scale, std::ceil(own.width * scale), std::ceil(own.height * scale)};
    const auto surface =
        std::make_shared<Surface>(static_cast<int>(part.width), static_cast<int>(part.height), Surface::Format::Colour,
                                  std::string(), [] { return std::string(); });
    drawInto(surface->id(), part, draw, {.matrix = {scale, 0, 0, scale, 0, 0}});
    return std::make_shared<Texture>(surface, Texture::Region{{0, 0, part.width, part.height}, {}}, scale);
}

void Renderer::filtered(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) {
    const float reach = filter.glowSize;
    Rect box = brush.matrix.around({own.x - reach, own.y - reach, own.width + 2 * reach, own.height + 2 * reach});
    const float left = std::floor(box.x), top = std::floor(box.y);
    box = Rect{left, top, std::ceil(box.right()) - left, std::ceil(box.bottom()) - top}.intersected(target_.part);
    if (box.isEmpty()) return;

    // The picture by itself, in a texture of its own …
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, static_cast<int>(box.width), static_cast<int>(box.height));
    drawInto(texture, box, draw, {.matrix = brush.matrix, .tint = brush.tint});  // a glow keeps its own colour

    // … and that texture, changed, where it belongs.
    const auto place = [&](const char* name) { return glGetUniformLocation(filterProgram_, name); };
    glUseProgram(filterProgram_);
    std::array<float, 16> factors;
    for (std::size_t row = 0; row < 4; ++row)
        for (std::size_t column = 0; column < 4; ++column) factors[column * 4 + row] = filter.colours[row * 5 + column];
    glUniformMatrix4fv(place("factors"), 1, false, factors.data());
    glUniform4f(place("added"), filter.colours[4] / 255, filter.colours[9] / 255, filter.colours[14] / 255,
                filter.colours[19] / 255);
    const auto part = [&](int shift) { return static_cast<float>(filter.glow >> shift & 0xFF) / 255; };
    glUniform4f(place("glow"), part(16), part(8), part(0), reach > 0 ? filter.glowStrength : 0);
    const float scale = std::hypot(brush.matrix.a, brush.matrix.b);
    glUniform2f(place("reach"), reach * scale / box.width, reach * scale / box.height);
    std::swap(program_, filterProgram_);
    batch(texture, true, true);
    add(corners(box, {}), {0, 0, 1, 1}, {.opacity = brush.opacity, .blend = brush.blend});
    flush();
    std::swap(program_, filterProgram_);
    glDeleteTextures(1, &texture);
}

}  // namespace kit
