#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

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
    EXPECT_EQ(Language::messages().size(), 1117);
    for (const auto& [what, expected, holds] : COUNTS) {
        int count = 0;
        for (const Language::Message& message : Language::messages()) count += holds(message.text);
        EXPECT_EQ(count, expected) << what;
    }
}

std::vector<std::string> keysIn(const std::string& code) {
    constexpr std::string_view CALL = "Language::msg(\"";
    std::vector<std::string> keys;
    for (std::size_t at = 0; (at = code.find(CALL, at)) != code.npos;) {
        at += CALL.size();
        const std::size_t end = code.find('"', at);
        const bool isWhole = code.substr(end + 1, 2) != " +";  // else a family, such as "infantry_" and a number
        if (isWhole) keys.push_back(code.substr(at, end - at));
    }
    return keys;
}

// A key that nobody has written shows the player an empty line.
TEST(Messages, KnowEveryKeyThatTheCodeAsksFor) {
    std::size_t asked = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src/game")) {
        if (!file.is_regular_file()) continue;
        std::ifstream text(file.path());
        const std::vector<std::string> keys = keysIn({std::istreambuf_iterator<char>(text), {}});
        for (const std::string& key : keys) EXPECT_NE(Language::msg(key), "") << key << " in " << file.path();
        asked += keys.size();
    }
    EXPECT_GT(asked, 0);
}

}  // namespace
}  // namespace game
