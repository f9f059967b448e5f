#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "kit/controls/Control.h"

namespace kit {

// Dresses each control that joins the stage, or when it is told to, by its class and its style names. All the names
// that have a dresser for the class are used; only when none has, the default is. A control that comes back is dressed
// again only when its names have changed, so what a screen has set on it stays.
class ThemeEngine {
public:
    // "": the default. A subclass is another thing, and not dressed like its base.
    template <class T>
    void dress(std::string_view style, std::function<void(T&)> dresser) {
        add<T>(style, std::move(dresser), [](const Control& control) { return typeid(control) == typeid(T); });
    }
    template <class T>
    void dressWithSubclasses(std::string_view style, std::function<void(T&)> dresser) {
        add<T>(style, std::move(dresser),
               [](const Control& control) { return dynamic_cast<const T*>(&control) != nullptr; });
    }

    void watch(Stage& stage);  // the engine must live as long as the stage
    void apply(Control& control) const;

private:
    struct Row {
        std::string style;
        std::function<void(Control&)> dresser;
        bool (*isFor)(const Control&);
    };
    template <class T>
    void add(std::string_view style, std::function<void(T&)> dresser, bool (*isFor)(const Control&)) {
        const auto call = [dresser = std::move(dresser)](Control& control) { dresser(static_cast<T&>(control)); };
        rows_.push_back({std::string(style), call, isFor});
    }
    bool applyStyle(Control& control, std::string_view style) const;

    std::vector<Row> rows_;
};

}  // namespace kit
