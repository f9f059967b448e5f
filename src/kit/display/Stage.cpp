#include "kit/display/Stage.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

constexpr int DOUBLE_TAP = 300;   // ms between the ends of two taps
constexpr float SAME_PLACE = 12;  // how far a finger strays that aims at nothing new
constexpr int A_GLANCE = 400;     // ms until a player has seen what is new, and could hold his finger back
constexpr int FINDS_AGAIN = 300;  // ms until he has seen where a thing now stands
constexpr int GOES_ON = 500;      // ms between taps of one who has not looked up

float distance(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

}  // namespace

struct Stage::Finger {
    using Way = std::vector<std::weak_ptr<DisplayObject>>;

    Touch touch;
    bool down = false, taken = false;
    std::shared_ptr<Way> way = std::make_shared<Way>();  // who feels it: the innermost object, then its parents
    std::weak_ptr<DisplayObject> felt;                   // who heard first that it came down …
    std::weak_ptr<DisplayObject> met;                    // … also when he has become another thing …
    std::string feltName;                                // … or is gone
    bool hasFelt = false;
    int taps = 0;
    bool hasActed = false;
    std::int64_t pressed = 0, tapped = -DOUBLE_TAP;
    Point tappedAt = {};

    bool tapsAgain(float near, int soon = DOUBLE_TAP) const {
        return taps > 0 && touch.time - tapped < soon && distance(tappedAt, touch.position) < near;
    }
    // The touch before, so that the player knows of it.
    bool hasBrought(const DisplayObject& object) const {
        return object.isForeseen_ && object.newSince_ >= pressed && object.newSince_ <= tapped + A_GLANCE;
    }
    void feel(DisplayObject* feeling) {
        felt = met = feeling ? feeling->weak_from_this() : std::weak_ptr<DisplayObject>();
        feltName = feeling ? feeling->name : "";
        hasFelt = feeling != nullptr;
        hasActed = false;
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

Stage::Finger* Stage::heard_ = nullptr;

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

bool Stage::isShown(const DisplayObject& object) const {
    const DisplayObject* at = &object;
    while (at->visible && at->parent()) at = at->parent();
    return at == this;
}

bool Stage::begin(Finger& own) {
    DisplayObject* under = hit(own.touch.position);
    DisplayObject* feeling = under;
    while (feeling && !feeling->feels()) feeling = feeling->parent();
    const bool isAlike = feeling && !feeling->name.empty() && feeling->name == own.feltName;  // the next way back
    if (repeats(own, feeling, isAlike)) return false;
    const bool knowsPlace = isAlike || distance(own.tappedAt, own.touch.position) >= tapDistance;
    for (DisplayObject* at = under; at; at = at->parent()) {
        const bool isNew = own.touch.time < at->newSince_ + A_GLANCE;
        if (isNew && !(knowsPlace && own.hasBrought(*at))) under = at->parent();
    }
    own.feel(feeling);
    own.lieOn(under);
    own.taken = false;
    own.pressed = own.touch.time;
    own.touch.previous = own.touch.began = own.touch.position;
    return true;
}

// Who goes on tapping at one place means what he began with, whatever lies there now.
bool Stage::repeats(Finger& own, const DisplayObject* feeling, bool isAlike) const {
    if (own.tapsAgain(SAME_PLACE) && (own.hasActed || own.felt.lock().get() != feeling)) return true;
    const std::shared_ptr<DisplayObject> before = own.met.lock();
    const bool isCovered = feeling && feeling != before.get() && feeling->newSince_ >= own.pressed;
    const bool hasGone = own.hasFelt && (!before || !isShown(*before) || isCovered);
    if (!hasGone || isAlike || !own.tapsAgain(tapDistance, GOES_ON)) return false;
    own.tapped = own.touch.time;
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
void Stage::tell(Finger& own) {
    Finger* const before = std::exchange(heard_, &own);
    const auto way = own.way;
    Touch told = own.touch;
    told.target = way->empty() ? nullptr : way->front().lock();
    for (std::size_t i = 0; i < way->size() && !told.stopped; ++i)
        if (const auto one = (*way)[i].lock()) one->feel(told);
    if (!told.stopped) feel(told);
    heard_ = before;
}

void Stage::hasActed() {
    if (heard_) heard_->hasActed = true;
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
    object.becomeNew(heard_ != nullptr);
    for (const auto& one : std::vector(fingers_)) {
        if (const auto felt = one->felt.lock(); felt && object.contains(*felt)) one->feltName.clear();
        one->leave([&](const DisplayObject& felt) { return object.contains(felt); });
    }
}

void Stage::hasTurned(int id) {
    Finger& own = finger(id);
    own.feel(nullptr);
    own.taps = 0;
    own.pressed = own.tapped = Scheduler::current().clock().ticks();
    own.tappedAt = {-2 * tapDistance, -2 * tapDistance};  // no place that he would tap again
}

void Stage::hasMoved(DisplayObject& object) {
    letGo(object);
    object.isForeseen_ = false;
    object.newSince_ -= A_GLANCE - FINDS_AGAIN;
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
