#include "kit/base/Substitute.h"

#include "kit/base/Utf8.h"

namespace kit {

// One after the other, so that a place inside an argument's text is filled by a later argument.
std::string filled(std::string text, const std::vector<Value>& arguments) {
    for (std::size_t i = 0; i < arguments.size(); ++i)
        text = replaced(std::move(text), "{" + std::to_string(i) + "}", arguments[i].asText());
    return text;
}

}  // namespace kit
