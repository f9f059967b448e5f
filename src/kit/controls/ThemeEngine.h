#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "kit/controls/Control.h"

namespace kit {

class Stage;

// Dresses each control that joins the stage, or when it is told to, by its kind and its style names. All the names that
// have a dresser for the kind are used; only when none has, the kind's default is. A control that comes back is dressed
// again only when its names have changed, so what a screen has set on it stays.
class ThemeEngine {
public:
    template <class T>
    void dress(std::string_view style, std::function<void(T&)> dresser) {  // "": the default
        add(T::KIND, style, [dresser = std::move(dresser)](Control& control) { dresser(static_cast<T&>(control)); });
    }
    template <class T>
    void dressWithSubkinds(std::function<void(T&)> dresser) {
        dress<T>("", std::move(dresser));
        rows_.back().withSubkinds = true;
    }

    void watch(Stage& stage);  // the engine must live as long as the stage
    void apply(Control& control) const;

private:
    struct Row {
        std::string_view kind;
        std::string style;
        std::function<void(Control&)> dresser;
        bool withSubkinds = false;
    };
    void add(std::string_view kind, std::string_view style, std::function<void(Control&)> dresser);
    bool applyStyle(Control& control, std::string_view style) const;

    std::vector<Row> rows_;
};

}  // namespace kit
