#pragma once

#include <string>
#include <string_view>

#include "kit/base/Substitute.h"

namespace launcher {

// Tells the log service what the launcher does. Nobody waits for it, and nothing is kept on the device.
struct LogToServer {
    template <class... Arguments>
    static void log(std::string_view clazz, std::string_view fun, std::string_view message,
                    const Arguments&... arguments) {
        upload(clazz, fun, kit::substitute(message, arguments...));
    }

    static inline std::string device;  // which one speaks

private:
    static void upload(std::string_view clazz, std::string_view fun, std::string_view message);
};

}  // namespace launcher
