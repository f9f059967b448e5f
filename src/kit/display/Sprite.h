#pragma once

#include <optional>

#include "kit/display/DisplayObject.h"

namespace kit {

// A display object that holds others, drawn from the first to the last. It owns them.
class Sprite : public DisplayObject {
public:
    ~Sprite() override;

    template <class T>
    std::shared_ptr<T> add(std::shared_ptr<T> child) {
        insert(child, children_.size());
        return child;
    }
    // Makes a child in its place: `auto coin = add<Image>(texture);`
    template <class T, class... Arguments>
    std::shared_ptr<T> add(Arguments&&... arguments) {
        return add(std::make_shared<T>(std::forward<Arguments>(arguments)...));
    }
    void insert(std::shared_ptr<DisplayObject> child, std::size_t index);
    void remove(DisplayObject& child);  // freed at the end of the frame, so that it may remove itself in its handler
    void removeAll();

    std::size_t count() const { return children_.size(); }
    const std::vector<std::shared_ptr<DisplayObject>>& children() const { return children_; }
    std::optional<std::size_t> indexOf(const DisplayObject& child) const;
    DisplayObject* find(std::string_view name) const;  // among the children
    void moveTo(DisplayObject& child, std::size_t index);
    // What stands lower lies in front, unless `depth` says otherwise.
    void sort(const std::function<float(const DisplayObject&)>& depth = [](const auto& child) { return child.y; });

    std::optional<Rect> clip;  // own coordinates: what lies outside is neither drawn nor touched

    Rect bounds() const override;
    DisplayObject* hit(Point own) override;

protected:
    void draw(Painter& painter, const Brush& brush) override;

    // For containers that lay out what they hold: something joined, left or changed places.
    virtual void onChildrenChanged() {}

private:
    void joinStage(Stage* stage) override;

    std::vector<std::shared_ptr<DisplayObject>> children_;
};

}  // namespace kit
