#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "game/rules/Language.h"

namespace game {
namespace {

// Each text says something, and counts its places from {0} without a gap.
TEST(Messages, SpeakAndCountTheirPlaces) {
    for (const auto& [key, text] : Language::messages()) {
        const auto has = [&text = text](const char* place) { return text.find(place) != text.npos; };
        EXPECT_FALSE(text.empty()) << key;
        EXPECT_TRUE(has("{0}") || !has("{1}")) << key;
        EXPECT_TRUE(has("{1}") || !has("{2}")) << key;
        EXPECT_FALSE(has("{3}")) << key;
    }
}

std::string contentOf(const std::filesystem::path& file) {
    std::ifstream content(file);
    return {std::istreambuf_iterator<char>(content), {}};
}

// The words that players have known for years. Only what is untrue or misspelt changes, here as well.
TEST(Messages, KeepTheWordsThatPlayersKnow) {
    const std::string known = contentOf("tests/game/rules/quoted.tsv");
    for (const auto& [key, text] : readTable<Language::Message>("quoted.tsv", known))
        EXPECT_EQ(Language::text(key), text) << key;
}

// The calls and fields that name a text.
constexpr std::string_view NAMED_BY[] = {"Language::msg(\"",         ".said = \"", ".failed = \"", ".question = \"",
                                         ".questionWithoutAny = \"", ".poor = \""};

std::vector<std::string> keysIn(const std::string& code) {
    std::vector<std::string> keys;
    for (const std::string_view call : NAMED_BY)
        for (std::size_t at = 0; (at = code.find(call, at)) != code.npos;) {
            at += call.size();
            const std::size_t end = code.find('"', at);
            const bool isWhole = code.substr(end + 1, 2) != " +";  // else a family, such as "infantry_" and a number
            if (isWhole) keys.push_back(code.substr(at, end - at));
        }
    return keys;
}

// A key that nobody has written shows the player an empty line.
TEST(Messages, KnowEveryKeyThatTheCodeAsksFor) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        if (!file.is_regular_file()) continue;
        for (const std::string& key : keysIn(contentOf(file.path())))
            EXPECT_NE(Language::msg(key), "") << key << " in " << file.path();
    }
}

}  // namespace
}  // namespace game
