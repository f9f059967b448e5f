#include "kit/controls/LayoutGroup.h"

namespace kit {

std::vector<DisplayObject*> LayoutGroup::laidOut() const {
    std::vector<DisplayObject*> all;
    for (const auto& child : children())
        if (child.get() != background()) all.push_back(child.get());
    return all;
}

Arrangement LayoutGroup::arrangement(const Given& given) const {
    std::vector<Size> sizes;
    for (const DisplayObject* child : laidOut()) sizes.push_back({child->width(), child->height()});
    return arranged(layout_, sizes, within_.value_or(given));
}

Size LayoutGroup::measured(const Given& given) {
    if (layout_.kind == Layout::Kind::Free) return Control::measured(given);
    return arrangement(given).size.atLeast(backgroundSize());
}

void LayoutGroup::arrange(Size size) {
    if (layout_.kind == Layout::Kind::Free) return;
    const std::vector<DisplayObject*> objects = laidOut();
    const std::vector<Rect> places = arrangement({size.width, size.height}).places;
    for (std::size_t i = 0; i < objects.size(); ++i) {
        objects[i]->x = places[i].x + objects[i]->pivotX * objects[i]->scaleX;
        objects[i]->y = places[i].y + objects[i]->pivotY * objects[i]->scaleY;
    }
}

}  // namespace kit
