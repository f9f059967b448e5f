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
    using Way = std::vector<std::weak_ptr<DisplayObject>>;

    Touch touch;
    bool down = false, taken = false;
    std::shared_ptr<Way> way = std::make_shared<Way>();  // who feels it: the innermost object, then its parents
    std::weak_ptr<DisplayObject> felt;                   // who heard first that it came down
    int taps = 0;
    std::int64_t tapped = -DOUBLE_TAP;
    Point tappedAt = {};

    bool tapsAgain(float near) const {
        return taps > 0 && touch.time - tapped <= DOUBLE_TAP && distance(tappedAt, touch.position) < near;
    }
    void lieOn(DisplayObject* innermost) {
        way = std::make_shared<Way>();
        for (DisplayObject* at = innermost; at && at->parent(); at = at->parent()) way->push_back(at->weak_from_this());
    }
    // For some of those who feel it the touch is over; they hear no more of it.
    void leave(const std::function<bool(const DisplayObject&)>& whom) {
        if (const auto first = felt.lock(); first && whom(*first)) felt.reset();
        Touch over = touch;
        over.phase = down ? TouchPhase::Cancelled : TouchPhase::Hover;
        over.taps = 0;
        over.stopped = false;
        for (const auto all = way; auto& place : *all) {
            const auto one = place.lock();
            if (!one || !whom(*one)) continue;
            place.reset();
            one->feel(over);
        }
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

Stage::Finger& Stage::finger(int id) {
    const auto found =
        std::find_if(fingers_.begin(), fingers_.end(), [&](const auto& one) { return one->touch.id == id; });
    if (found != fingers_.end()) return **found;
    fingers_.push_back(std::make_shared<Finger>());
    fingers_.back()->touch.id = id;
    return *fingers_.back();
}

void Stage::touch(int id, TouchPhase phase, Point position) {
    letGoOfLeavers();
    Finger& own = finger(id);
    Touch& touch = own.touch;
    touch.phase = phase;
    touch.stopped = false;
    touch.taps = 0;
    touch.time = Scheduler::current().clock().ticks();
    touch.previous = std::exchange(touch.position, position);

    if (phase == TouchPhase::Hover && !own.down) return hover(own);
    if (phase == TouchPhase::Began) own.down = begin(own);
    if (!own.down) return;
    if (phase == TouchPhase::Ended) lift(own);
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) own.down = false;
    tell(own);
}

bool Stage::begin(Finger& own) {
    DisplayObject* under = hit(own.touch.position);
    DisplayObject* feeling = under;
    while (feeling && !feeling->feels()) feeling = feeling->parent();
    // The second tap of a double tap is not meant for what the first one has brought under the finger.
    if (own.tapsAgain(SAME_PLACE) && own.felt.lock().get() != feeling) return false;
    own.felt = feeling ? feeling->weak_from_this() : std::weak_ptr<DisplayObject>();
    for (DisplayObject* at = under; at; at = at->parent())
        if (own.touch.time < at->newUntil_) under = at->parent();
    own.lieOn(under);
    own.taken = false;
    own.touch.previous = own.touch.began = own.touch.position;
    return true;
}

void Stage::lift(Finger& own) {
    Touch& touch = own.touch;
    const bool isTap = !own.taken && distance(touch.began, touch.position) < tapDistance;
    if (!isThere(own)) touch.phase = TouchPhase::Cancelled;
    own.taps = !isTap ? 0 : own.tapsAgain(tapDistance) ? own.taps + 1 : 1;
    own.tapped = touch.time;
    own.tappedAt = touch.position;
    if (touch.phase != TouchPhase::Cancelled) touch.taps = own.taps;
}

// Whether what was touched can still be reached: where the finger is or, when it has strayed a little, where it began.
bool Stage::isThere(const Finger& own) {
    const auto felt = own.felt.lock();
    if (own.taken || !felt) return own.taken;
    const Touch& touch = own.touch;
    const auto canReach = [&](Point place) {
        const DisplayObject* top = hit(place);
        return top && felt->contains(*top);
    };
    if (touch.isOn(*felt)) return canReach(touch.position);
    return distance(touch.began, touch.position) >= tapDistance || canReach(touch.began);
}

void Stage::hover(Finger& own) {
    tell(own);  // whoever it was on before sees that the mouse has left
    own.lieOn(hit(own.touch.position));
    tell(own);
}

// A handler may begin the finger's next touch meanwhile.
void Stage::tell(const Finger& own) {
    const auto way = own.way;
    Touch told = own.touch;
    told.target = way->empty() ? nullptr : way->front().lock();
    for (std::size_t i = 0; i < way->size() && !told.stopped; ++i)
        if (const auto one = (*way)[i].lock()) one->feel(told);
    if (!told.stopped) feel(told);
}

void Stage::cancelTouches() {
    for (const auto& one : std::vector(fingers_))
        if (one->down) touch(one->touch.id, TouchPhase::Cancelled, one->touch.position);
}

void Stage::take(int id, DisplayObject& by) {
    Finger& own = finger(id);
    own.taken = true;
    own.leave([&](const DisplayObject& one) { return &one != &by; });
}

void Stage::letGo(DisplayObject& object) {
    object.becomeNew();
    for (const auto& one : std::vector(fingers_))
        one->leave([&](const DisplayObject& felt) { return object.contains(felt); });
}

void Stage::letGoOfLeavers() {
    for (const auto& one : std::vector(fingers_))
        one->leave([this](const DisplayObject& felt) { return felt.stage() != this; });
}

void Stage::focus(std::shared_ptr<DisplayObject> object) {
    if (object == focused_) return;
    const std::shared_ptr<DisplayObject> before = std::exchange(focused_, std::move(object));
    if (before) before->dispatch(Event::FOCUS_OUT);
    if (const auto now = focused_) now->dispatch(Event::FOCUS_IN);
}

void Stage::endFrame() {
    ++frame_;
    letGoOfLeavers();
    const std::vector<std::shared_ptr<DisplayObject>> gone = std::exchange(leaving_, {});
}

}  // namespace kit
