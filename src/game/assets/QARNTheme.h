#pragma once

#include "game/assets/AssetsData.h"
#include "game/assets/ThemeNames.h"
#include "kit/controls/Button.h"
#include "kit/controls/ThemeEngine.h"
#include "kit/display/TextField.h"

namespace kit {
class Label;
class Scroller;
}  // namespace kit

namespace game {

// The game's look. From the moment it is made it dresses every control that joins the stage. The theme's atlas must be
// loaded before; the theme lives as long as the stage.
class QARNTheme {
public:
    explicit QARNTheme(kit::Stage& stage);
    ~QARNTheme();

    // Now, also off the stage: what is set afterwards stays. Nothing happens before there is a theme.
    static void dress(kit::Control& control);

    static constexpr int originalDPI = 326;  // for which the screens are laid out

private:
    void dressLabels();
    void dressButtons();
    void dressChecksAndGroups();
    void dressInputs();
    void dressValues();
    void dressScrollers();
    void dressLists();
    void dressPanels();

    kit::Button::Look buttonLook(const kit::Value& row) const;
    std::function<void(kit::Scroller&)> bars(bool alsoLying = true) const;
    kit::Skin headerGround() const;
    kit::Skin picture(std::string_view frame) const;
    kit::Skin sliced(std::string_view frame, const kit::Rect& grid) const;

    AtlasPtr atlas_;
    kit::ThemeEngine engine_;
};

// The format of one of the game's texts.
kit::TextFormat textFormat(float size, kit::Colour colour, kit::Align align = kit::Align::Left);

// Writes several lines smaller until they stay within that height, or can hardly be read.
void fitHeight(kit::Label& label, kit::TextFormat format, float height);

}  // namespace game
