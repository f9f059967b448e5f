#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/display/TextField.h"

namespace kit {

// Text in runs of one format each.
struct MarkedText {
    struct Run {
        std::u32string text;
        TextFormat format;
        std::string href = {};
    };
    std::vector<Run> runs;
};

MarkedText readMarkup(std::string_view html, const TextFormat& format);

}  // namespace kit
