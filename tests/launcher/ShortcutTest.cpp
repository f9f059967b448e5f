#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "kit/platform/Files.h"
#include "launcher/ShortcutExtension.h"

namespace launcher {

TEST(Shortcut, StartsTheGameAsThePlayerDoesAlsoFromAnotherFolder) {
    const std::string folder = testing::TempDir() + "shortcut" + std::to_string(getpid());
    const std::string file = folder + "/applications/yanling.desktop";
    const auto starts = [&](const std::string& command) {
        return kit::readFile(file).value_or("").find("\nExec=\"" + command + "\"\n") != std::string::npos;
    };
    setenv("GAME_STORAGE", folder.c_str(), 1);
    setenv("GAME_COMMAND", "/old place/play", 1);
    ShortcutExtension::createShortcut();
    EXPECT_TRUE(starts("/old place/play"));
    setenv("GAME_COMMAND", "/new/play", 1);
    ShortcutExtension::renewShortcut();
    EXPECT_TRUE(starts("/new/play"));

    setenv("GAME_COMMAND", "/usr/lib/yanling/launcher", 1);
    ShortcutExtension::renewShortcut();
    EXPECT_FALSE(std::filesystem::exists(file)) << "it hides the one of the package";
    setenv("GAME_COMMAND", "/new/play", 1);
    ShortcutExtension::renewShortcut();
    EXPECT_FALSE(std::filesystem::exists(file)) << "the player did not want it";
    unsetenv("GAME_COMMAND");
    unsetenv("GAME_STORAGE");
    std::filesystem::remove_all(folder);
}

}  // namespace launcher
