#include "kit/controls/ThemeEngine.h"

#include "kit/display/Stage.h"

namespace kit {

void ThemeEngine::watch(Stage& stage) {
    stage.onJoin = [this](DisplayObject& object) {
        if (auto* control = dynamic_cast<Control*>(&object)) apply(*control);
    };
}

void ThemeEngine::apply(Control& control) const {
    if (control.dressedAs_ == control.styles_) return;
    control.dressedAs_ = control.styles_;
    bool dressed = false;
    const std::vector<std::string> styles = control.styles_;  // a dresser may add one, which dresses at once
    for (const std::string& style : styles) dressed |= applyStyle(control, style);
    if (!dressed) applyStyle(control, "");
}

bool ThemeEngine::applyStyle(Control& control, std::string_view style) const {
    bool found = false;
    for (const Row& row : rows_) {
        if (row.style != style || !row.isFor(control)) continue;
        row.dresser(control);
        found = true;
    }
    return found;
}

}  // namespace kit
