#pragma once

#include <functional>
#include <string>

#include "kit/controls/Button.h"
#include "kit/platform/Window.h"

namespace launcher {

class AlertButton : public kit::Button {
public:
    static constexpr float WIDTH = 150, HEIGHT = 60;

    explicit AlertButton(const std::string& label);
};

// The launcher's one question to the player. Another one takes its place.
struct ShellAlert {
    static inline std::string okLabel = "确定", cancelLabel = "取消";  // of the next one; as here again when it closes

    // Without a cancel handler there is one button.
    static void show(kit::Sprite& container, const std::string& message, const std::string& title = {},
                     std::function<void()> okHandler = {}, std::function<void()> cancelHandler = {});

    // Escape asks whether to leave, and with Enter it answers that. Any other question stays until a button is tapped.
    static void onKey(const kit::WindowEvent& event, kit::Sprite& container, std::function<void()> leave);
};

}  // namespace launcher
