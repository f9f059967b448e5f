#pragma once

#include "kit/display/Sight.h"
#include "kit/display/Sprite.h"

namespace kit {

// The root of everything that can be seen. The window shows it as large as fits.
class Stage : public Sprite {
public:
    Stage(float width, float height);
    ~Stage() override;

    float stageWidth() const { return width_; }
    float stageHeight() const { return height_; }

    Colour colour = BLACK;
    bool keepsPicture = false;  // the window goes on showing the last one

    // Dresses whatever joins the tree, before the object's own listeners hear of it. The theme engine sits here.
    std::function<void(DisplayObject&)> onJoin;

    // Touches from the window, or from a test. A finger belongs to what it comes down on, and to the parents of that,
    // until it is lifted. It is told as cancelled, once, to everybody who loses it before: because he leaves the stage,
    // because something hides or covers what was touched, or by one of the calls below. What the player can't have seen
    // feels none, only what holds it: see Sight.
    void touch(int id, TouchPhase phase, Point position);
    float tapDistance = 40;  // a finger that goes further has not tapped
    void cancelTouches();    // the application went to the background

    void take(int finger, DisplayObject& by);   // for what scrolls: nobody else feels that finger any more
    void letGo(DisplayObject& object);          // it has become another thing: fingers on it have touched nothing
    void surprises(DisplayObject& object);      // it comes by itself, and feels no finger until he can have seen it
    void hasScrolled(DisplayObject& contents);  // the player, who looks at what comes under his finger

    // Of a finger: what happens now, the player does.
    bool isTelling() const { return isTelling_; }

    // Said by whatever pays, or does something else for good: the second tap of a double tap does not do it again.
    static void hasActed();

    // Which text input takes the keys. Null: none.
    void focus(std::shared_ptr<DisplayObject> object);  // FOCUS_OUT at the old one, FOCUS_IN at the new one
    const std::shared_ptr<DisplayObject>& focused() const { return focused_; }

    // What was taken off the tree lives until here.
    void endFrame();

private:
    friend DisplayObject;
    friend Sprite;

    struct Finger;
    Finger& finger(int id);
    bool begin(Finger& finger);
    static DisplayObject* listener(DisplayObject* at);
    bool isStillMeant(const Finger& finger, const DisplayObject* under, bool isDouble);
    void hover(Finger& finger);
    void lift(Finger& finger);
    bool isThere(const Finger& finger);
    bool reaches(Point place, const DisplayObject& object);
    void tell(Finger& finger);
    void letGoOfLeavers();

    float width_, height_;
    Sight sight_;
    std::vector<std::shared_ptr<Finger>> fingers_;
    bool isTelling_ = false;
    std::shared_ptr<DisplayObject> focused_;
    std::vector<std::shared_ptr<DisplayObject>> leaving_;
};

}  // namespace kit
