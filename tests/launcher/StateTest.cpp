#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "kit/platform/Files.h"
#include "launcher/ShellCacheObject.h"

namespace launcher {
namespace {

using namespace std::string_literals;

class State : public testing::Test {
protected:
    State() { std::filesystem::remove_all(folder); }
    ~State() override { std::filesystem::remove_all(folder); }

    const std::string folder = testing::TempDir() + "shell" + std::to_string(getpid()) + "/";
    const std::string pack = "\0\1a\0\0\0\3new"s;
    ShellCacheObject state;
};

}  // namespace

TEST_F(State, RemembersAPackUntilANewerPackageComes) {
    ASSERT_TRUE(meetPackage(folder, state, "1.0.0"));
    ASSERT_TRUE(installPack(folder, state, pack, "1.0.2", ""));
    state = ShellPersistence::load(folder);
    EXPECT_EQ(state.version, "1.0.2");
    ASSERT_TRUE(meetPackage(folder, state, "1.0.0"));
    EXPECT_TRUE(state.loadedAssets.contains("/assets/a"));
    EXPECT_EQ(kit::readFile(folder + "assets/a"), "new");

    ASSERT_TRUE(meetPackage(folder, state, "1.0.3"));
    state = ShellPersistence::load(folder);
    EXPECT_EQ(state.version, "1.0.3");
    EXPECT_TRUE(state.loadedAssets.empty());
    EXPECT_FALSE(kit::readFile(folder + "assets/a"));
}

TEST_F(State, AsksAgainForAPackageThatWasNotInstalled) {
    state.version = "1.0.5";
    state.totalUpdate = true;
    ASSERT_TRUE(meetPackage(folder, state, "1.0.0"));
    EXPECT_EQ(state.version, "1.0.0");
    EXPECT_TRUE(state.totalUpdate);
}

TEST_F(State, StaysAsItWasWhenAPackIsRefused) {
    ASSERT_TRUE(meetPackage(folder, state, "1.0.0"));
    EXPECT_FALSE(installPack(folder, state, pack.substr(0, 8), "1.0.2", ""));
    EXPECT_FALSE(installPack(folder, state, "\0\10qarn.mod\0\0\0\1x"s, "1.0.2", ""));
    EXPECT_EQ(state.version, "1.0.0");
    EXPECT_EQ(ShellPersistence::load(folder).version, "1.0.0");
}

TEST_F(State, BeginsAnewWhenTheFileIsDamaged) {
    ASSERT_TRUE(kit::writeFile(folder + "qarnShell.data", "\x0a\xff\xff"));
    EXPECT_EQ(ShellPersistence::load(folder).version, "");
}

}  // namespace launcher
