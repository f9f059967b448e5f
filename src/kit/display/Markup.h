#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/display/TextField.h"

namespace kit {

// A piece of text in one format.
struct TextRun {
    std::u32string text;
    TextFormat format;
    std::string href = {};
};

std::vector<TextRun> readMarkup(std::string_view html, const TextFormat& format);

}  // namespace kit
