#include "kit/display/Stage.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

constexpr int DOUBLE_TAP = 300;  // ms from one tap to the next
constexpr int GOES_ON = 500;     // … of somebody who has not looked up

int allDeeds = 0;  // said by hasActed: who does them knows no finger

float distance(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

}  // namespace

struct Stage::Finger {
    using Way = std::vector<std::weak_ptr<DisplayObject>>;

    Touch touch;
    bool down = false, taken = false;
    std::shared_ptr<Way> way = std::make_shared<Way>();  // who feels it: the innermost object, then its parents

    std::weak_ptr<DisplayObject> aim;  // the first of them who listens …
    std::string aimName;               // … also when he is gone
    bool isLost = false;               // he is, or has become another thing, since the finger came down
    int taps = 0;                      // one quickly after the other; 0: it was none
    int deeds = 0;                     // that he has done there in one go
    std::int64_t tapped = 0;           // … or when he saw what it did: a slow machine takes its time to show that
    bool isAnswered = true;            // he has

    bool tapsAgain(float near, int soon) const {
        return taps > 0 && touch.time - tapped < soon && distance(touch.began, touch.position) < near;
    }
    // He has done it, has seen what it does, and has done it again.
    bool wantsMoreOf(const DisplayObject& object) const {
        const bool goesOn = Scheduler::current().clock().ticks() - tapped < GOES_ON;
        return deeds > 1 && goesOn && aim.lock().get() == &object;
    }
    void tap() {
        tapped = touch.time;
        isAnswered = false;
    }
    void see(std::int64_t now) {
        if (!std::exchange(isAnswered, true)) tapped = now;
    }
    void aimAt(DisplayObject& object, bool goesOn) {
        if (!goesOn || aim.lock().get() != &object) deeds = 0;
        aim = object.weak_from_this();
        aimName = object.name;
        isLost = false;
    }
    void lieOn(DisplayObject* innermost) {
        way = std::make_shared<Way>();
        for (DisplayObject* at = innermost; at && at->parent(); at = at->parent()) way->push_back(at->weak_from_this());
    }
    // For some of those who feel it the touch is over; they hear no more of it.
    void leave(const std::function<bool(const DisplayObject&)>& whom) {
        if (const auto first = aim.lock(); first && whom(*first)) isLost = true;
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
    sight_.expects(true);
    if (phase == TouchPhase::Ended) lift(own);
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) own.down = false;
    tell(own);
}

DisplayObject* Stage::listener(DisplayObject* at) {
    while (at && !at->feels()) at = at->parent();
    return at;
}

bool Stage::begin(Finger& own) {
    DisplayObject *const under = hit(own.touch.position), *const known = sight_.known(under);
    DisplayObject* const aim = listener(known);
    const bool isQuick = own.tapsAgain(tapDistance, DOUBLE_TAP), goesOn = own.tapsAgain(tapDistance, GOES_ON);
    own.taps = isQuick ? own.taps + 1 : 1;
    if (goesOn && (listener(under) != aim || !isStillMeant(own, aim, own.taps == 2))) {
        own.tap();
        return false;
    }
    own.touch.previous = own.touch.began = own.touch.position;
    own.taken = false;
    own.lieOn(known);
    if (aim) return own.aimAt(*aim, goesOn), true;
    own.taps = 0;
    sight_.expects(false);
    return false;
}

// Whoever goes on tapping at one place means what he began with: not what he can't have seen yet, nor what lay behind
// it, but perhaps the next one of that name, such as the way back. A double tap does a deed once; the third tap says
// that he wants more.
bool Stage::isStillMeant(const Finger& own, const DisplayObject* under, bool isDouble) {
    if (isDouble && (own.deeds == 1 || own.isLost)) return false;
    const std::shared_ptr<DisplayObject> aim = own.aim.lock();
    if (aim && (under == aim.get() || reaches(own.touch.began, *aim))) return true;
    return !isDouble && under && !under->name.empty() && under->name == own.aimName;
}

void Stage::lift(Finger& own) {
    Touch& touch = own.touch;
    if (own.taken || distance(touch.began, touch.position) >= tapDistance) own.taps = 0;
    if (!isThere(own)) touch.phase = TouchPhase::Cancelled;
    if (touch.phase != TouchPhase::Cancelled) touch.taps = own.taps;
    own.tap();
}

// Whether what was touched can still be reached: where the finger is or, when it has strayed a little, where it began.
bool Stage::isThere(const Finger& own) {
    const std::shared_ptr<DisplayObject> aim = own.aim.lock();
    if (own.taken || own.isLost || !aim) return own.taken;
    const Touch& touch = own.touch;
    if (touch.isOn(*aim)) return reaches(touch.position, *aim);
    return distance(touch.began, touch.position) >= tapDistance || reaches(touch.began, *aim);
}

bool Stage::reaches(Point place, const DisplayObject& object) {
    const DisplayObject* top = hit(place);
    return top && object.contains(*top);
}

void Stage::hover(Finger& own) {
    tell(own);  // whoever it was on before sees that the mouse has left
    own.lieOn(hit(own.touch.position));
    tell(own);
}

// A handler may begin the finger's next touch meanwhile.
void Stage::tell(Finger& own) {
    const bool wasTelling = std::exchange(isTelling_, true);
    const int deedsBefore = allDeeds;
    const auto way = own.way;
    Touch told = own.touch;
    told.target = way->empty() ? nullptr : way->front().lock();
    for (std::size_t i = 0; i < way->size() && !told.stopped; ++i)
        if (const auto one = (*way)[i].lock()) one->feel(told);
    if (!told.stopped) feel(told);
    if (allDeeds != deedsBefore) ++own.deeds;
    isTelling_ = wasTelling;
}

void Stage::hasActed() {
    ++allDeeds;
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
    if (std::ranges::any_of(fingers_, [&](const auto& one) { return one->wantsMoreOf(object); })) return;
    if (!isTelling_) sight_.changes(object);
    for (const auto& one : std::vector(fingers_))
        one->leave([&](const DisplayObject& felt) { return object.contains(felt); });
}

void Stage::surprises(DisplayObject& object) {
    sight_.surprises(object);
}

void Stage::hasScrolled(DisplayObject& contents) {
    sight_.follows(contents);
    for (const auto& one : fingers_)  // what he has tapped there has moved on, and he means the next one
        if (const auto aim = one->aim.lock(); aim && contents.contains(*aim) && one->deeds == 0) one->taps = 0;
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
    if (!keepsPicture) sight_.shows();
    for (const auto& one : fingers_) one->see(Scheduler::current().clock().ticks());
    letGoOfLeavers();
    const std::vector<std::shared_ptr<DisplayObject>> gone = std::exchange(leaving_, {});
}

}  // namespace kit
