/*
 * Draws a list of quads with OpenGL ES. All quads go into one buffer, then the batches are drawn
 * in their order, each with its own target, program, texture, sampler and clip. Layer 0 is the
 * window; another layer gets a texture for the length of one draw() when its first batch comes,
 * and later batches show that texture as their source, so a layer must be finished before it is
 * shown. create() has to run before draw(), and both, like the destructor, need the GL context to
 * be current. aimAt() sets the part and the direction on which the view and the clips depend.
 */
#include "kit/display/Gpu.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstddef>
#include <cstring>
#include <stdexcept>
#include <string>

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

// Bits that together make the index into the programs: 0 is plain, 3 is grey and glowing.
constexpr unsigned GREY = 1, GLOWING = 2;

// The glow adds up the opacity at 36 points, twelve directions 30 degrees apart on three rings.
// Dividing by 18 gives full light at strength 1 when half of them are covered. It is added only as
// far as the picture itself is transparent, so it lies behind it. GREY and GLOWING are constants
// that program() puts in front of this text.
constexpr const char* FRAGMENT = R"(
precision highp float;  // without a graphics card, less costs more
uniform highp sampler2D picture;
uniform vec4 glow;   // colour and strength
uniform vec2 reach;  // of the glow, on the picture
in vec2 at;
in vec4 shade;
out vec4 result;
void main() {
    vec4 colour = texture(picture, at);
    if (GLOWING) {
        float light = 0.0;
        for (int ring = 1; ring <= 3; ++ring)
            for (int spoke = 0; spoke < 12; ++spoke) {
                float angle = float(spoke) * 0.5236;
                light += texture(picture, at + vec2(cos(angle), sin(angle)) * reach * float(ring) / 3.0).a;
            }
        light = min(light / 18.0 * glow.a, 1.0);
        colour += vec4(glow.rgb * light, light) * (1.0 - colour.a);
    }
    colour *= shade;
    if (GREY) colour.rgb = vec3(dot(colour.rgb, vec3(0.3086, 0.6094, 0.082)));  // as bright as the eye sees each
    result = colour;
})";

unsigned shader(GLenum kind, const std::string& source) {
    const unsigned id = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(id, 1, &text, nullptr);
    // Whether it compiled isn't asked here: a shader that failed makes the linking fail, which
    // program() checks.
    glCompileShader(id);
    return id;
}

unsigned program(unsigned kind) {
    const auto constant = [kind](const char* name, unsigned bit) {
        return std::string("const bool ") + name + (kind & bit ? " = true;\n" : " = false;\n");
    };
    // The version must be the very first line of a shader, so it is put before the constants and
    // FRAGMENT has none.
    const std::string fragment = "#version 300 es\n" + constant("GREY", GREY) + constant("GLOWING", GLOWING) + FRAGMENT;
    const unsigned id = glCreateProgram(),
                   parts[] = {shader(GL_VERTEX_SHADER, VERTEX), shader(GL_FRAGMENT_SHADER, fragment)};
    for (const unsigned part : parts) glAttachShader(id, part);
    glLinkProgram(id);
    // GL only marks attached shaders for deletion; they go when the program does.
    for (const unsigned part : parts) glDeleteShader(part);
    int linked = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("显卡不支持本游戏所需的着色器");
    return id;
}

unsigned blankTexture(const Rect& part) {
    unsigned id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    // The storage has no defined content yet, so draw() clears it before the first quad.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, static_cast<int>(part.width), static_cast<int>(part.height));
    return id;
}

float share(Colour colour, int shift) {
    // For 0xFFCC00 a shift of 8 leaves 0xCC, which is 204 / 255 = 0.8.
    return static_cast<float>(colour >> shift & 0xFF) / 255;
}

void clear(Colour background, float opacity) {
    // Clearing obeys the scissor, and the clip of the last batch would otherwise limit it.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(share(background, 16), share(background, 8), share(background, 0), opacity);
    glClear(GL_COLOR_BUFFER_BIT);
}

}  // namespace

bool DrawList::operator==(const DrawList& other) const {
    return background == other.background && layers == other.layers && clips == other.clips &&
           batches == other.batches && quads.size() == other.quads.size() &&
           (quads.empty() || std::memcmp(quads.data(), other.quads.data(), quads.size() * sizeof(Quad)) == 0);
}

Gpu::~Gpu() {
    for (const unsigned id : programs_) glDeleteProgram(id);
    glDeleteVertexArrays(1, &vertexArray_);
    for (const unsigned id : {vertices_, indices_}) glDeleteBuffers(1, &id);
    glDeleteFramebuffers(1, &apart_);
    glDeleteSamplers(2, samplers_);
}

void Gpu::create() {
    for (unsigned kind = 0; kind < programs_.size(); ++kind) programs_[kind] = program(kind);
    glGenFramebuffers(1, &apart_);
    glGenVertexArrays(1, &vertexArray_);
    glBindVertexArray(vertexArray_);
    glGenBuffers(1, &vertices_);
    glGenBuffers(1, &indices_);
    // The new buffers are empty; with 0 here the first upload gives them storage.
    room_ = 0;
    // The vertex array remembers this binding, so it must be bound before. That is why upload()
    // binds only the vertex array and the buffer of vertices.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    using Vertex = DrawList::Vertex;
    const auto field = [](unsigned index, int size, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(index);
        // Bytes are scaled from 0..255 to 0..1, floats are passed as they are.
        glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    field(0, 2, GL_FLOAT, offsetof(Vertex, x));
    field(1, 2, GL_FLOAT, offsetof(Vertex, u));
    field(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
    createSamplers();
}

void Gpu::createSamplers() {
    glGenSamplers(2, samplers_);
    // The place in the array is the value of a look's smooth: 0 takes the nearest pixel, 1 blends.
    for (const int smooth : {0, 1}) {
        for (const GLenum end : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glSamplerParameteri(samplers_[smooth], end, smooth ? GL_LINEAR : GL_NEAREST);
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(samplers_[smooth], side, GL_CLAMP_TO_EDGE);
    }
}

// In large steps: a buffer of another size is memory that the system must find and clean anew.
void Gpu::makeRoom(std::size_t quads) {
    if (quads <= room_) return;
    // At least 1024 quads, then powers of two: 1500 make room for 2048. The room never shrinks.
    room_ = std::bit_ceil(std::max<std::size_t>(quads, 1024));
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(room_ * sizeof(DrawList::Quad)), nullptr, GL_STREAM_DRAW);
    std::vector<std::uint32_t> indices;
    indices.reserve(room_ * 6);
    // The corners lie left top, right top, left bottom, right bottom, so the first quad becomes
    // the triangles 0 1 2 and 1 3 2. The indices depend only on the room and are written only when
    // it grows.
    for (std::uint32_t at = 0; at < room_ * 4; at += 4)
        indices.insert(indices.end(), {at, at + 1, at + 2, at + 1, at + 3, at + 2});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
}

void Gpu::upload(const DrawList& list) {
    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    if (list.quads.empty()) return;
    makeRoom(list.quads.size());
    const std::size_t size = list.quads.size() * sizeof(DrawList::Quad);
    // Giving up the old content lets the driver hand out other memory instead of waiting until the
    // GPU has finished with the last picture.
    void* room = glMapBufferRange(GL_ARRAY_BUFFER, 0, static_cast<GLsizeiptr>(size),
                                  GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT);
    if (room) std::memcpy(room, list.quads.data(), size);
    glUnmapBuffer(GL_ARRAY_BUFFER);
}

void Gpu::aimAt(const DrawList::Layer& layer, unsigned texture) {
    part_ = layer.part;
    isWindow_ = texture == 0;
    glBindFramebuffer(GL_FRAMEBUFFER, isWindow_ ? 0 : apart_);
    if (!isWindow_) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glViewport(0, 0, static_cast<int>(part_.width), static_cast<int>(part_.height));
    // The view depends on the target, so forgetting the program makes the next useProgram() set it
    // again.
    program_ = 0;
}

void Gpu::useProgram(const DrawList::Look& look) {
    const unsigned program = programs_[(look.isGrey ? GREY : 0) | (look.source ? GLOWING : 0)];
    if (program == program_) return;
    program_ = program;
    glUseProgram(program);
    // The window counts upwards from its bottom, the stage downwards, so the window's picture is
    // turned over. A layer's texture isn't, and its top row lies at v = 0.
    const float up = isWindow_ ? -1.f : 1.f;
    // Maps the part to -1..1: with x = 0 and a width of 800, 400 becomes 400 * 2 / 800 - 1 = 0.
    const float wide = 2 / part_.width, high = 2 * up / part_.height;
    glUniform4f(glGetUniformLocation(program, "view"), wide, high, -1 - part_.x * wide, -up - part_.y * high);
}

void Gpu::useGlow(const DrawList::Layer& source) const {
    const Filter& filter = source.filter;
    const auto place = [&](const char* name) { return glGetUniformLocation(program_, name); };
    glUniform4f(place("glow"), share(filter.glow, 16), share(filter.glow, 8), share(filter.glow, 0),
                filter.glowStrength);
    // From stage units to pixels, then to a share of the texture: size 4 at scale 2 is 8 pixels,
    // or 0.04 of a layer 200 wide.
    const float reach = filter.glowSize * source.scale;
    glUniform2f(place("reach"), reach / source.part.width, reach / source.part.height);
}

void Gpu::use(const DrawList::Look& look, const Rect& clip, unsigned texture) const {
    look.blends ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, texture);
    glBindSampler(0, samplers_[look.smooth]);
    cut(clip);
}

void Gpu::cut(const Rect& clip) const {
    // The edges are rounded, not the width, so clips that meet at 10.4 both end and begin at 10,
    // without a gap.
    const float left = std::round(clip.x - part_.x), right = std::round(clip.right() - part_.x);
    const float top = std::round(clip.y - part_.y), bottom = std::round(clip.bottom() - part_.y);
    // The window's scissor is measured from below: a bottom edge at 100 in a height of 600 gives
    // 500.
    const float below = isWindow_ ? part_.height - bottom : top;
    glEnable(GL_SCISSOR_TEST);
    // GL refuses a negative size; 0 lets nothing through.
    glScissor(static_cast<int>(left), static_cast<int>(below), std::max(0, static_cast<int>(right - left)),
              std::max(0, static_cast<int>(bottom - top)));
}

void Gpu::draw(const DrawList& list) {
    upload(list);
    std::vector<unsigned> textures(list.layers.size());  // into which the layers are drawn, but for the window's
    // The list must have at least one layer, even when it has no quads.
    aimAt(list.layers.front(), 0);
    clear(list.background, 1);
    // Colours are already multiplied by their opacity, so they are added whole. With opacity 0
    // nothing below is dimmed and the colour is pure light.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    unsigned target = 0;
    for (std::size_t i = 0; i < list.batches.size(); ++i) {
        const auto& [look, first] = list.batches[i];
        const std::size_t end = i + 1 < list.batches.size() ? list.batches[i + 1].first : list.quads.size();
        if (look.target != target) {
            target = look.target;
            // Batches may come back to a layer later; it is made and cleared only the first time,
            // so what was drawn stays.
            const bool isNew = target > 0 && !textures[target];
            if (isNew) textures[target] = blankTexture(list.layers[target].part);
            aimAt(list.layers[target], textures[target]);
            if (isNew) clear(BLACK, 0);
        }
        // Must come before useGlow(), which sets uniforms of the current program. The glow is set
        // for each such batch, because two layers can share a program and differ in their filters.
        useProgram(look);
        if (look.source) useGlow(list.layers[look.source]);
        use(look, list.clips[look.clip], look.source ? textures[look.source] : look.texture);
        // Six indices of four bytes for each quad: a batch that starts at quad 10 begins at byte
        // 240.
        glDrawElements(GL_TRIANGLES, static_cast<int>((end - first) * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(first * 6 * sizeof(std::uint32_t)));
    }
    // Entry 0 stands for the window and is left out. Layers that no batch drew into are still 0,
    // which GL ignores.
    glDeleteTextures(static_cast<int>(textures.size()) - 1, textures.data() + 1);
}

}  // namespace kit
