#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "kit/platform/Files.h"
#include "shell/Publisher.h"
#include "shell/ShellCacheObject.h"

namespace shell {
namespace {

class State : public testing::Test {
protected:
    State() { std::filesystem::remove_all(folder); }
    ~State() override { std::filesystem::remove_all(folder); }

    const std::string folder = testing::TempDir() + "shell" + std::to_string(getpid()) + "/";
    const Publisher owner;
    ShellCacheObject state;
};

}  // namespace

TEST_F(State, RemembersAPackUntilANewerPackageComes) {
    ASSERT_TRUE(meetPackage(folder, state, "1.0.0"));
    ASSERT_EQ(installPack(folder, state, owner.pack({{"a", "new"}}, "1.0.0", "1.0.2"), "1.0.2", owner.key()),
              Taken::Whole);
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
    const Pack impossible = owner.pack({{"a", "new"}, {"a/b", "x"}}, "1.0.0", "1.0.2");
    EXPECT_EQ(installPack(folder, state, {{"a", "new"}}, "1.0.2", owner.key()), Taken::Refused);
    EXPECT_EQ(installPack(folder, state, impossible, "1.0.2", owner.key()), Taken::NotWritten);
    EXPECT_FALSE(std::filesystem::exists(folder + "update")) << "what a full disk took stays on it";
    EXPECT_EQ(state.version, "1.0.0");
    EXPECT_EQ(ShellPersistence::load(folder).version, "1.0.0");
}

TEST_F(State, BeginsAnewWhenTheFileIsDamaged) {
    ASSERT_TRUE(kit::writeFile(folder + "qarnShell.data", "\x0a\xff\xff"));
    EXPECT_EQ(ShellPersistence::load(folder).version, "");
    ASSERT_TRUE(ShellPersistence::save(folder, {.version = "1.0.2"}));
    ShellPersistence::clear(folder);
    EXPECT_EQ(ShellPersistence::load(folder).version, "");
}

}  // namespace shell
