#pragma once

#include <functional>
#include <string>

#include "kit/display/Sprite.h"
#include "kit/platform/Window.h"

namespace launcher {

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
