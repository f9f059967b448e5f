#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "game/assets/AssetsConstant.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

namespace fs = std::filesystem;

// The value of a key at the head of a description, as it is written.
std::string valueOf(const std::string& description, const char* key) {
    std::smatch found;
    const std::regex line("(^|\\n)" + std::string(key) + " = \"?([^\"\\n ]+)");
    return std::regex_search(description, found, line) ? found[2].str() : "";
}

// Else a picture would stand on the screen larger or smaller than it was drawn for.
TEST(AssetsConstant, KnowsHowFinelyEachAtlasIsDrawn) {
    AssetsConstant::initAssetsScale();
    const fs::path all = "art/atlases";
    for (const auto& file : fs::recursive_directory_iterator(all)) {
        if (!file.is_regular_file()) continue;
        std::ifstream stream(file.path());
        const std::string text{std::istreambuf_iterator<char>(stream), {}},
            head = text.substr(0, text.find("[[frame]]"));
        if (!valueOf(head, "folder").empty()) continue;
        const std::string path = valueOf(head, "path"), scale = valueOf(head, "scale"),
                          usual = fs::relative(file.path(), all).replace_extension().string();
        const std::string atlas = "/assets/images/" + kit::replaced(path.empty() ? usual : path, "{n}", "1");
        EXPECT_FLOAT_EQ(AssetsConstant::scaleOf(CCpath(atlas)), scale.empty() ? 1 : std::stof(scale)) << atlas;
    }
}

}  // namespace
}  // namespace game
