#include <gtest/gtest.h>

#include "game/rules/Language.h"

namespace game {
namespace {

struct Count {
    const char* what;
    int expected;
    bool (*holds)(std::string_view text);
};

bool has(std::string_view text, std::string_view part) {
    return text.find(part) != std::string_view::npos;
}

constexpr Count COUNTS[] = {
    {"one argument", 133, [](std::string_view text) { return has(text, "{0}"); }},
    {"two arguments", 33, [](std::string_view text) { return has(text, "{0}") && has(text, "{1}"); }},
    {"three arguments", 8, [](std::string_view text) { return has(text, "{1}") && has(text, "{2}"); }},
    {"four arguments", 0, [](std::string_view text) { return has(text, "{3}"); }},
    {"markup", 28, [](std::string_view text) { return has(text, "<font"); }},
    {"line breaks", 14, [](std::string_view text) { return has(text, "\n"); }},
    {"outer blanks", 19, [](std::string_view text) { return text.starts_with(' ') || text.ends_with(' '); }},
    {"nothing to say", 0, [](std::string_view text) { return text.empty(); }},
};

TEST(Messages, AreAllThereWithTheirPlaces) {
    EXPECT_EQ(Language::messages().size(), 1112);
    for (const auto& [what, expected, holds] : COUNTS) {
        int count = 0;
        for (const Language::Message& message : Language::messages()) count += holds(message.text);
        EXPECT_EQ(count, expected) << what;
    }
}

}  // namespace
}  // namespace game
