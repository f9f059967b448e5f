#pragma once

#include "kit/base/Scheduler.h"
#include "kit/controls/Control.h"
#include "kit/controls/ScrollAxis.h"

namespace kit {

// What scrolls: a view on contents that may be larger. It sends SCROLL while they move and SCROLL_COMPLETE when they
// have come to rest. Subclasses say what the contents are.
class Scroller : public Control {
public:
    enum class Bars : std::uint8_t { None, Floating, Fixed };  // floating ones show while it moves

    struct Look {
        bool horizontal = true, vertical = true;  // whether it scrolls that way when the contents are larger
        bool draggable = true;                    // by a finger; code may always scroll it
        bool paged = false;                       // comes to rest at whole pages
        Bars bars = Bars::Floating;
        Skin horizontalThumb = {}, verticalThumb = {};
        Paddings barPadding = {};
        Paddings padding = {};  // around the view
    };

    const Look& look() const { return look_; }
    Look& restyle() { return invalidate(), look_; }

    Point position() const;
    Point furthest() const;  // the largest position
    void scrollTo(Point position, double seconds = 0);
    void scrollToPage(int across, int down, double seconds = 0);
    int horizontalPage() const;
    void stopScrolling();

    void wheel(float steps);                        // of a mouse, up is positive
    static Scroller* under(DisplayObject& object);  // the nearest one that holds it

protected:
    Scroller();

    // Lays the contents out for a view of this size and says how large they are.
    virtual Size layContents(const Given& view) = 0;
    virtual void onScroll() {}

    void rewind();  // to the beginning, at once

    Sprite& canvas() { return *canvas_; }
    Size viewSize() const { return view_; }

    Size measured(const Given& given) override;
    void arrange(Size size) override;
    void onRemovedFromStage() override;

private:
    void touched(const Touch& touch);
    void drag(const Touch& touch);
    void letGo(const Touch& touch);
    void take(const Touch& touch);
    void run();
    void moved();
    void followed();
    void placeBars();
    void placeBar(Part& thumb, const Skin& skin, const ScrollAxis& axis, bool upright);
    void showBars(bool show);

    Look look_;
    std::shared_ptr<Sprite> window_, canvas_;
    Part horizontalThumb_, verticalThumb_;
    ScrollAxis across_, down_;
    Size view_;
    Timer motion_;
    std::optional<int> finger_;
    bool dragging_ = false;
};

}  // namespace kit
