/*
 * Moves and draws a swarm of small pictures whose ranges come from an XML description. From the
 * moment the object is on the stage a timer calls advance(), which ages and moves the particles,
 * drops the old ones and bears new ones. draw() changes nothing: it works out size, turn, colour
 * and opacity from the share of its life that a particle has behind it.
 */
#include "kit/display/Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "kit/display/Painter.h"

namespace kit {
namespace {

constexpr float DEGREE = std::numbers::pi_v<float> / 180;

// Mixes each of the three colour bytes by itself, with part from 0 to 1: halfway from 0x00 to 0xFF
// gives 127.
Colour between(Colour one, Colour other, float part) {
    Colour result = 0;
    for (const int shift : {0, 8, 16}) {
        const auto from = static_cast<float>(one >> shift & 0xFF), to = static_cast<float>(other >> shift & 0xFF);
        result |= static_cast<Colour>(from + (to - from) * part) << shift;
    }
    return result;
}

}  // namespace

float Particles::Range::draw() const {
    // All ranges share this generator. Its fixed seed gives the same sequence in every run of the
    // program.
    static std::minstd_rand generator(7);
    // Evenly spread to both sides: value 10 with spread 3 gives 7 to 13.
    return value + spread * std::uniform_real_distribution<float>(-1, 1)(generator);
}

Particles::Change Particles::readChange(const Xml& element) {
    return {{element.real("begin"), element.real("beginSpread")}, {element.real("end"), element.real("endSpread")}};
}

Particles::Particles(TexturePtr texture, const Xml& description) : texture_(std::move(texture)) {
    const auto part = [&](const char* name) { return description.child(name); };
    // Text that is no number counts as 0, and then no particle is ever born.
    most_ = static_cast<std::size_t>(std::clamp(std::atoi(part("most").text().c_str()), 0, 10'000));
    life_ = {part("life").real("seconds", 1), part("life").real("spread")};
    x_ = {part("place").real("x"), part("place").real("spreadX")};
    y_ = {part("place").real("y"), part("place").real("spreadY")};
    angle_ = {part("angle").real("degrees"), part("angle").real("spread")};
    speed_ = {part("speed").real("value"), part("speed").real("spread")};
    gravity_ = {part("gravity").real("x"), part("gravity").real("y")};
    size_ = readChange(part("size"));
    turn_ = readChange(part("turn"));
    const Xml colour = part("colour");
    colour_ = readColour(colour.attribute("begin"));
    colourEnd_ = readColour(colour.attribute("end"));
    opacityBegin_ = colour.real("beginOpacity", 1);
    opacityEnd_ = colour.real("endOpacity");
    if (part("blend").text() == "add") blend = Blend::Add;
}

void Particles::onAddedToStage() {
    timer_ = Scheduler::current().animate(life(), [this](double seconds) {
        advance(static_cast<float>(seconds));
        return true;
    });
}

Particles::Particle Particles::born() const {
    const float angle = angle_.draw() * DEGREE, speed = speed_.draw();
    return {.at = {x_.draw(), y_.draw()},
            .speed = {std::cos(angle) * speed, std::sin(angle) * speed},
            .age = 0,
            .life = std::max(life_.draw(), 0.05f),
            .size = size_.begin.draw(),
            .sizeEnd = size_.end.draw(),
            .turn = turn_.begin.draw() * DEGREE,
            .turnEnd = turn_.end.draw() * DEGREE};
}

void Particles::advance(float seconds) {
    for (Particle& one : particles_) {
        one.age += seconds;
        // Speed changes first and the new speed moves the particle: from rest, a gravity of 100
        // over 0.1 seconds gives speed 10 and a step of 1.
        one.speed = {one.speed.x + gravity_.x * seconds, one.speed.y + gravity_.y * seconds};
        one.at = {one.at.x + one.speed.x * seconds, one.at.y + one.speed.y * seconds};
    }
    // Done before the births, so that places become free in the same step, and so that draw()
    // finds every age below its life.
    std::erase_if(particles_, [](const Particle& one) { return one.age >= one.life; });
    // Births are spaced so that about most_ particles live at once: a life of 2 seconds and 100
    // particles make one every 0.02 seconds.
    const float each = life_.value / static_cast<float>(std::max<std::size_t>(most_, 1));
    // The remainder is carried on: 0.05 seconds bear two and leave 0.01. Births that find no room
    // are used up as well, so they do not come in a burst later.
    for (due_ += seconds; due_ >= each; due_ -= each)
        if (particles_.size() < most_) particles_.push_back(born());
}

void Particles::draw(Painter& painter, const Brush& brush) {
    if (!texture_) return;
    for (const Particle& one : particles_) {
        const float part = one.age / one.life, half = (one.size + (one.sizeEnd - one.size) * part) / 2;
        const float turn = one.turn + (one.turnEnd - one.turn) * part;
        // The half side, turned. At 90 degrees and half 5, across is 0 and along is 5, so the
        // corner (-1, -1) lands at (5, -5) from the middle.
        const float across = std::cos(turn) * half, along = std::sin(turn) * half;
        Brush own = brush;
        own.opacity *= opacityBegin_ + (opacityEnd_ - opacityBegin_) * part;
        own.tint = mixed(brush.tint, between(colour_, colourEnd_, part));
        const auto corner = [&](float x, float y) {
            return Point{one.at.x + x * across - y * along, one.at.y + x * along + y * across};
        };
        painter.quad(*texture_, {corner(-1, -1), corner(1, -1), corner(-1, 1), corner(1, 1)}, texture_->uv(), own);
    }
}

}  // namespace kit
