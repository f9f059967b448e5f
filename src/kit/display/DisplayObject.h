#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "kit/base/Scope.h"
#include "kit/display/Event.h"
#include "kit/display/Geometry.h"

namespace kit {

class Filter;
class Painter;
class Sight;
class Sprite;
class Stage;
struct Brush;

enum class Blend : std::uint8_t { Normal, Add };

// Anything that can be seen. Its place, turn and size are plain fields: whoever draws reads them each frame.
class DisplayObject : public std::enable_shared_from_this<DisplayObject> {
public:
    float x = 0, y = 0;            // of the pivot, in the parent
    float pivotX = 0, pivotY = 0;  // what x and y, scale and rotation refer to; may lie outside the picture
    float scaleX = 1, scaleY = 1;  // negative: mirrored
    float rotation = 0;            // radians, clockwise
    float opacity = 1;             // 0: not drawn, but still touched
    Colour tint = WHITE;           // multiplies the colours of this object and everything in it
    bool visible = true;           // false: neither drawn nor touched
    bool touchable = true;         // false: touches fall through to what lies below
    Blend blend = Blend::Normal;
    std::string name;
    std::shared_ptr<Filter> filter;  // greyscale or glow; a glow costs a drawing pass of its own

    DisplayObject();
    DisplayObject(const DisplayObject&) = delete;
    DisplayObject& operator=(const DisplayObject&) = delete;
    virtual ~DisplayObject();

    // What it covers, in its own coordinates.
    virtual Rect bounds() const = 0;
    Rect boundsIn(const DisplayObject& space) const;

    // The size in the parent. Setting it stretches; a control measures itself anew instead.
    virtual float width() const;
    virtual float height() const;
    virtual void setWidth(float width);
    virtual void setHeight(float height);

    void centrePivot();  // it turns and grows around its middle: see centred()

    Sprite* parent() const { return parent_; }
    bool contains(const DisplayObject& object) const;  // itself, a child, a child's child …
    Stage* stage() const { return stage_; }
    void removeFromParent();

    Matrix matrix() const;                                      // from own to the parent's coordinates
    bool isFlat() const { return scaleX == 0 || scaleY == 0; }  // nothing is there of a dialog that is about to grow
    Matrix matrixTo(const DisplayObject& space) const;
    Point toStage(Point own) const;
    Point fromStage(Point onStage) const;

    // The topmost touchable object at a point of its own coordinates, itself or a child.
    virtual DisplayObject* hit(Point own);

    // Listeners run in the order of joining. One with an owner ends with it; the others end with this object, so they
    // may capture only what lives as long.
    using Listener = std::function<void(const Event&)>;
    void on(std::string_view event, Listener listener) { on(event, life(), std::move(listener)); }
    void on(std::string_view event, Life owner, Listener listener);
    void dispatch(std::string_view event, Value data = {}, bool bubbles = false);

    // Fingers on this object or on a child. Whoever listens says whose life it needs, since a finger may rest here
    // longer than a view stands: `sword->onTap(life(), [this] { draw(); })`.
    using TouchListener = std::function<void(const Touch&)>;
    void onTouch(Life owner, TouchListener listener);
    void onTap(Life owner, std::function<void()> tapped);

    Life life() const;

    // Drawn by the parent: `brush` carries the parent's place, colour and opacity.
    void render(Painter& painter, const Brush& parent);

protected:
    virtual void draw(Painter& painter, const Brush& brush) = 0;

    // For subclasses that build or dress themselves. The listeners of ADDED_TO_STAGE run right after.
    virtual void onAddedToStage() {}
    virtual void onRemovedFromStage() {}

private:
    friend Sight;
    friend Sprite;
    friend Stage;
    virtual void joinStage(Stage* stage);  // null: leaves it
    bool feels() const;                    // somebody listens to touches here
    void feel(const Touch& touch);
    struct Ears;

    Sprite* parent_ = nullptr;
    Stage* stage_ = nullptr;
    mutable std::shared_ptr<const void> alive_;  // made when the first one asks
    std::unique_ptr<Ears> ears_;                 // most objects listen to nothing
    int drawnIn_ = -1;                           // the last picture that showed it
    std::int64_t feelsFrom_ = 0;                 // ticks; until then it feels no finger that comes down
};

// What stands where its middle is: `const auto ring = centred(add<Image>(texture));`
template <class Object>
std::shared_ptr<Object> centred(std::shared_ptr<Object> object) {
    object->centrePivot();
    return object;
}

}  // namespace kit
