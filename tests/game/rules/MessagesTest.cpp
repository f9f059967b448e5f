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

}  // namespace
}  // namespace game
