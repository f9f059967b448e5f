#include "kit/display/Stage.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

constexpr int DOUBLE_TAP = 300;   // ms between the ends of two taps
constexpr float SAME_PLACE = 12;  // how far a finger strays that aims at nothing new

float distance(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

}  // namespace

struct Stage::Finger {
    Touch touch;
    bool down = false;
    int taps = 0;
    std::int64_t tapped = -DOUBLE_TAP;
    Point tappedAt = {};
    std::weak_ptr<DisplayObject> felt;  // what the touch came down on

    bool tapsAgain(float near) const {
        return taps > 0 && touch.time - tapped <= DOUBLE_TAP && distance(tappedAt, touch.position) < near;
    }
};

Point Touch::at(const DisplayObject& space) const {
    return space.fromStage(position);
}

Point Touch::movement(const DisplayObject& space) const {
    const Point now = space.fromStage(position), before = space.fromStage(previous);
    return {now.x - before.x, now.y - before.y};
}

bool Touch::isOn(const DisplayObject& object) const {
    return object.stage() && const_cast<DisplayObject&>(object).hit(object.fromStage(position));
}

Stage::Stage(float width, float height) : width_(width), height_(height) {
    stage_ = this;
}

Stage::~Stage() {
    removeAll();  // views hear that they leave while the stage still stands
    leaving_.clear();
    stage_ = nullptr;
}

void Stage::resize(float width, float height) {
    width_ = width, height_ = height;
    dispatch(Event::RESIZE);
}

Stage::Finger& Stage::finger(int id) {
    const auto found =
        std::find_if(fingers_.begin(), fingers_.end(), [&](const auto& one) { return one->touch.id == id; });
    if (found != fingers_.end()) return **found;
    fingers_.push_back(std::make_shared<Finger>());
    fingers_.back()->touch.id = id;
    return *fingers_.back();
}

void Stage::touch(int id, TouchPhase phase, Point position) {
    Finger& own = finger(id);
    Touch& touch = own.touch;
    touch.phase = phase;
    touch.stopped = false;
    touch.taps = 0;
    touch.time = Scheduler::current().clock().ticks();
    touch.previous = std::exchange(touch.position, position);

    if (phase == TouchPhase::Hover && !own.down) return hover(touch);
    if (phase == TouchPhase::Began) {
        DisplayObject* under = hit(position);
        DisplayObject* feeling = under ? under->feels() : nullptr;
        // The second tap of a double tap is not meant for what the first one has brought under the finger.
        if (own.tapsAgain(SAME_PLACE) && own.felt.lock().get() != feeling) return;
        own.felt = feeling ? feeling->weak_from_this() : std::weak_ptr<DisplayObject>();
        touch.target = under ? under->weak_from_this().lock() : nullptr;
        touch.previous = touch.began = position;
        own.down = true;
    }
    if (!own.down) return;
    if (phase == TouchPhase::Ended) countTaps(own, tapDistance);
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) own.down = false;

    const Touch told = touch;  // a handler may begin the next one
    if (told.target)
        told.target->deliver(told);
    else
        deliver(told);
    if (!own.down) own.touch.target.reset();
}

void Stage::countTaps(Finger& own, float tapDistance) {
    Touch& touch = own.touch;
    if (distance(touch.began, touch.position) >= tapDistance) {
        own.taps = 0;
        return;
    }
    touch.taps = own.taps = own.tapsAgain(tapDistance) ? own.taps + 1 : 1;
    own.tapped = touch.time;
    own.tappedAt = touch.position;
}

void Stage::hover(Touch& touch) {
    DisplayObject* under = hit(touch.position);
    const std::shared_ptr<DisplayObject> now = under ? under->weak_from_this().lock() : nullptr;
    const std::shared_ptr<DisplayObject> before = std::exchange(touch.target, now);
    if (before && before != now && before->stage()) before->deliver(touch);  // it sees that the mouse has left
    touch.stopped = false;
    if (now) now->deliver(touch);
}

void Stage::cancelTouches() {
    for (const auto& one : std::vector(fingers_))
        if (one->down) touch(one->touch.id, TouchPhase::Cancelled, one->touch.position);
}

void Stage::focus(std::shared_ptr<DisplayObject> object) {
    if (object == focused_) return;
    const std::shared_ptr<DisplayObject> before = std::exchange(focused_, std::move(object));
    if (before) before->dispatch(Event::FOCUS_OUT);
    if (const auto now = focused_) now->dispatch(Event::FOCUS_IN);
}

void Stage::keepUntilEndOfFrame(std::shared_ptr<DisplayObject> object) {
    leaving_.push_back(std::move(object));
}

void Stage::endFrame() {
    const std::vector<std::shared_ptr<DisplayObject>> gone = std::exchange(leaving_, {});
}

}  // namespace kit
