/*
 * Moves fields of display objects, or a plain number, from one value to another over time.
 * `animate` builds a state and hands the scheduler a function that advances it; each step turns
 * the time into a part of the pass, eases it and writes the values. States with a target also
 * enter a table by object, through which a starting tween takes fields from older ones and
 * `stopTweens` finds them. Ending is a matter of the flag `over`, which callbacks may set in the
 * middle of a step, so it is checked again after them.
 */
#include "kit/display/Tween.h"

#include <cmath>
#include <numbers>
#include <unordered_map>
#include <vector>

#include "kit/base/Scheduler.h"
#include "kit/display/DisplayObject.h"

namespace kit {
namespace {

constexpr double PI = std::numbers::pi;

// Every family by its way in; the other two are made of it.
double in(Ease family, double t) {
    switch (family) {
        case Ease::QuadIn:
            return t * t;
        case Ease::CubicIn:
            return t * t * t;
        case Ease::QuintIn:
            return t * t * t * t * t;
        case Ease::SineIn:
            return 1 - std::cos(t * PI / 2);
        case Ease::BackIn:
            return t * t * (2.70158 * t - 1.70158);
        case Ease::ElasticIn:
            // At 0 the formula would give about -0.0005 instead of 0, so both ends are returned as
            // they are.
            return t <= 0 || t >= 1 ? t : -std::pow(2, 10 * (t - 1)) * std::sin((t - 1.075) * 2 * PI / 0.3);
        case Ease::BounceIn: {
            // The bounce is computed as a way out and mirrored. For t = 0.5, u falls into the
            // second hop and becomes -0.045, which gives 1 - (0.0156 + 0.75) = 0.234.
            double u = 1 - t;
            constexpr double STRENGTH = 7.5625, HOP = 2.75;
            if (u < 1 / HOP) return 1 - STRENGTH * u * u;
            if (u < 2 / HOP) return u -= 1.5 / HOP, 1 - (STRENGTH * u * u + 0.75);
            if (u < 2.5 / HOP) return u -= 2.25 / HOP, 1 - (STRENGTH * u * u + 0.9375);
            return u -= 2.625 / HOP, 1 - (STRENGTH * u * u + 0.984375);
        }
        default:
            return t;
    }
}

struct Field {
    std::optional<float> Goal::*goal;
    float (*get)(const DisplayObject&);
    void (*set)(DisplayObject&, float);
};

template <float DisplayObject::*M>
constexpr Field plain(std::optional<float> Goal::*goal) {
    // The member is a template argument, so the lambdas capture nothing and fit into plain
    // function pointers.
    return {goal, [](const DisplayObject& object) { return object.*M; },
            [](DisplayObject& object, float value) { object.*M = value; }};
}

// Moves point to these entries, and two tweens move the same field when their pointers are equal.
// Each field may therefore stand here only once.
const Field FIELDS[] = {
    plain<&DisplayObject::x>(&Goal::x),
    plain<&DisplayObject::y>(&Goal::y),
    plain<&DisplayObject::scaleX>(&Goal::scaleX),
    plain<&DisplayObject::scaleY>(&Goal::scaleY),
    plain<&DisplayObject::rotation>(&Goal::rotation),
    plain<&DisplayObject::opacity>(&Goal::opacity),
    {&Goal::width, [](const DisplayObject& object) { return object.width(); },
     [](DisplayObject& object, float value) { object.setWidth(value); }},
    {&Goal::height, [](const DisplayObject& object) { return object.height(); },
     [](DisplayObject& object, float value) { object.setHeight(value); }},
};

struct Move {
    const Field* field;
    float from, to;
};

// The running tweens of each object, in the order in which they were made.
using Running = std::unordered_map<const DisplayObject*, std::vector<Tween::State*>>;
Running& tweens() {
    // Never freed, so that states which are destroyed while the program exits still find the
    // table.
    static auto* all = new Running;
    return *all;
}

}  // namespace

double eased(Ease ease, double part) {
    if (ease == Ease::Linear) return part;
    // Relies on the order of `Ease`: Linear, then triples of in, out, both. CubicInOut is 6, so
    // its way is 5 % 3 = 2 and its family 6 - 2 = 4, CubicIn.
    const int way = (static_cast<int>(ease) - 1) % 3;  // in, out, both
    const auto family = static_cast<Ease>(static_cast<int>(ease) - way);
    if (way == 0) return in(family, part);
    if (way == 1) return 1 - in(family, 1 - part);
    // Two half-sized curves that meet at 0.5: QuadInOut at 0.75 is 1 - 0.25 / 2 = 0.875.
    return part < 0.5 ? in(family, part * 2) / 2 : 1 - in(family, 2 - part * 2) / 2;
}

struct Tween::State {
    TweenOptions options;
    std::function<void(double part)> apply;
    double time = 0;
    bool started = false, over = false;

    std::weak_ptr<DisplayObject> target;
    // Only a key for the table, not to be dereferenced: the object may be gone before the state,
    // and the destructor still needs its address. Null for a tween of a plain number, which is not
    // in the table.
    const DisplayObject* key = nullptr;
    std::vector<Move> moves;

    State(TweenOptions given, const std::shared_ptr<DisplayObject>& object)
        : options(std::move(given)), time(-options.delay), target(object), key(object.get()) {
        if (key) tweens()[key].push_back(this);
    }
    State(const State&) = delete;
    State& operator=(const State&) = delete;
    ~State() {
        if (!key) return;
        std::vector<State*>& all = tweens()[key];
        std::erase(all, this);
        if (all.empty()) tweens().erase(key);
    }

    void start() {
        started = true;
        if (const auto object = target.lock()) {
            takeOver();
            // Read now and not in `animate`, so a delayed tween sets out from where earlier ones
            // have left the object.
            for (Move& move : moves) move.from = move.field->get(*object);
        }
        if (options.onStart) options.onStart();
    }

    // The fields that this one moves now belong to it alone.
    void takeOver() {
        for (State* older : tweens()[key]) {
            // The list is in order of making, so what follows is younger and keeps its fields,
            // even if it is still waiting.
            if (older == this) break;
            std::erase_if(older->moves, [&](const Move& theirs) {
                for (const Move& own : moves)
                    if (own.field == theirs.field) return true;
                return false;
            });
            if (older->moves.empty()) older->over = true;
        }
    }

    void show(double part) {
        const double place = eased(options.ease, part);
        if (apply) apply(place);
        if (const auto object = target.lock())
            for (const Move& move : moves)
                move.field->set(*object, move.from + (move.to - move.from) * static_cast<float>(place));
        if (options.onStep) options.onStep();
    }

    void end() {
        // Set before the callbacks run, so that they already see this tween as not running.
        over = true;
        // With yoyo an odd number of repeats ends on a backward pass, at the start value. For -1
        // the remainder is -1, so finishing an endless tween leads to the goal.
        show(options.yoyo && options.repeats % 2 == 1 ? 0 : 1);
        if (options.onEnd) options.onEnd();
    }

    bool advance(double seconds) {
        if (over) return false;
        // Time starts at minus the delay, so what a step has left over counts for the first pass:
        // a delay of 0.1 and a step of 0.15 begin at 0.05.
        time += seconds;
        if (time < 0) return true;
        if (!started) start();
        // `onStart` may have stopped it.
        if (over) return false;
        // Keeps the divisions below from dividing by zero when `seconds` is 0.
        const double length = std::max(options.seconds, 1e-6);
        if (options.repeats >= 0 && time >= length * (options.repeats + 1)) {
            end();
            return false;
        }
        // With 0.5 seconds, one repeat and yoyo, a time of 0.6 gives 1.2: one full pass and a part
        // of 0.2, shown backwards as 0.8.
        const double passes = std::floor(time / length), part = time / length - passes;
        show(options.yoyo && std::fmod(passes, 2) == 1 ? 1 - part : part);
        return !over;
    }
};

void Tween::stop() {
    if (const auto state = state_.lock()) state->over = true;
}

void Tween::finish() {
    const auto state = state_.lock();
    if (!state || state->over) return;
    // A tween still in its delay has no start values yet, and one that ends on a backward pass
    // would otherwise put its fields to 0.
    if (!state->started) state->start();
    state->end();
}

bool Tween::running() const {
    const auto state = state_.lock();
    return state && !state->over;
}

namespace {

Tween run(const Life& owner, const std::shared_ptr<Tween::State>& state) {
    // The scheduled function shares ownership of the state while the handle holds it weakly, so
    // dropping the handle does not end the tween.
    Scheduler::current().animate(owner, [state](double seconds) { return state->advance(seconds); });
    return Tween(state);
}

}  // namespace

Tween animate(const std::shared_ptr<DisplayObject>& target, const Goal& goal, TweenOptions options) {
    const auto state = std::make_shared<Tween::State>(std::move(options), target);
    // The 0 is a placeholder for the start value until `start` reads it. The target must not be
    // null, as its life becomes the owner.
    for (const Field& field : FIELDS)
        if (const std::optional<float>& to = goal.*field.goal) state->moves.push_back({&field, 0, *to});
    return run(target->life(), state);
}

Tween animate(Life owner, double from, double to, std::function<void(double)> set, TweenOptions options) {
    const auto state = std::make_shared<Tween::State>(std::move(options), nullptr);
    state->apply = [from, to, set = std::move(set)](double part) { set(from + (to - from) * part); };
    return run(owner, state);
}

void stopTweens(const DisplayObject& target) {
    const auto found = tweens().find(&target);
    if (found == tweens().end()) return;
    // Marks them and leaves the list alone; a state takes itself out when it is destroyed. `onEnd`
    // does not run.
    for (Tween::State* state : found->second) state->over = true;
}

}  // namespace kit
