#include "launcher/AlertButton.h"

#include "launcher/Pictures.h"

namespace launcher {

AlertButton::AlertButton(const std::string& label) : Button(label) {
    setSize({WIDTH, HEIGHT});
    Look& look = restyle();
    look.skins.normal = picture("button");
    look.skins.pressed = picture("button_down");
    look.formats.normal = kit::TextFormat{.size = 30, .colour = 0xF6E7BE};
}

}  // namespace launcher
