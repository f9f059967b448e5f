#pragma once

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
    // because something hides or covers what was touched, or by one of the two calls below.
    //
    // What has just appeared, or become another thing, feels none that was on its way: the finger lies on what holds
    // it. But what the player's own tap has brought he may know, and touches at once, unless he taps at the same place:
    // who goes on tapping there means what he began with.
    void touch(int id, TouchPhase phase, Point position);
    float tapDistance = 40;  // a finger that goes further has not tapped
    void cancelTouches();    // the application went to the background

    void take(int finger, DisplayObject& by);  // for what scrolls: nobody else feels that finger any more
    void letGo(DisplayObject& object);         // it has become another thing: fingers on it have touched nothing
    void hasMoved(DisplayObject& object);      // the same, whoever has moved it: nobody knows yet where it stands
    void hasTurned(int finger);                // the wheel: the player looks at what comes under his pointer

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
    bool isShown(const DisplayObject& object) const;
    bool begin(Finger& finger);
    bool repeats(Finger& finger, const DisplayObject* feeling, bool isAlike) const;
    void hover(Finger& finger);
    void lift(Finger& finger);
    bool isThere(const Finger& finger);
    void tell(Finger& finger);
    void letGoOfLeavers();

    float width_, height_;
    static Finger* heard_;  // whose touch is being told just now
    int frame_ = 0;
    std::vector<std::shared_ptr<Finger>> fingers_;
    std::shared_ptr<DisplayObject> focused_;
    std::vector<std::shared_ptr<DisplayObject>> leaving_;
};

}  // namespace kit
