#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "kit/display/Texture.h"

namespace kit {

class DisplayObject;

// How a background, an icon or a thumb is made. Copies share one recipe; each control makes its own picture from it.
class Skin {
public:
    using Recipe = std::function<std::shared_ptr<DisplayObject>()>;

    Skin() = default;                            // nothing; so is a picture that the atlas lacks
    Skin(TexturePtr picture);                    // stretched as a whole
    Skin(TexturePtr picture, const Rect& grid);  // only its middle stretches
    Skin(std::shared_ptr<DisplayObject> object);
    explicit Skin(Recipe recipe);
    static Skin tiled(TexturePtr picture);
    static Skin colour(Colour colour, float opacity = 1);

    explicit operator bool() const { return recipe_ != nullptr; }
    std::shared_ptr<DisplayObject> make() const;
    bool operator==(const Skin&) const = default;

private:
    std::shared_ptr<const Recipe> recipe_;
};

enum class ButtonState : std::uint8_t { Normal, Pressed, Hover, Disabled };

// What a button has for each of its states. A state without a value of its own takes the normal one; while the button
// is selected, `selected` comes before that.
template <class T>
struct PerState {
    std::optional<T> normal = {}, pressed = {}, hover = {}, disabled = {};
    std::optional<T> selected = {};
    std::optional<T> selectedNormal = {}, selectedPressed = {}, selectedHover = {}, selectedDisabled = {};

    void members(auto& visit) {
        visit("normal", normal), visit("pressed", pressed), visit("hover", hover), visit("disabled", disabled);
        visit("selected", selected), visit("selectedNormal", selectedNormal), visit("selectedPressed", selectedPressed);
        visit("selectedHover", selectedHover), visit("selectedDisabled", selectedDisabled);
    }
    const T* at(ButtonState state, bool isSelected) const {
        using Member = std::optional<T> PerState::*;
        static constexpr Member PLAIN[] = {&PerState::normal, &PerState::pressed, &PerState::hover,
                                           &PerState::disabled};
        static constexpr Member CHOSEN[] = {&PerState::selectedNormal, &PerState::selectedPressed,
                                            &PerState::selectedHover, &PerState::selectedDisabled};
        const std::optional<T>& own = this->*(isSelected ? CHOSEN : PLAIN)[static_cast<int>(state)];
        if (own) return &*own;
        if (isSelected && selected) return &*selected;
        return normal ? &*normal : nullptr;
    }
};

}  // namespace kit
