#include <gtest/gtest.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <future>

#include "kit/base/Bytes.h"
#include "kit/platform/Files.h"
#include "shell/Publisher.h"
#include "shell/Update.h"

namespace shell {
namespace {

std::string record(std::string_view name, std::string_view data) {
    kit::ByteWriter bytes;
    bytes.write<std::uint16_t>(name.size());
    bytes.append(name);
    bytes.write<std::uint32_t>(data.size());
    bytes.append(data);
    return std::move(bytes).bytes();
}

class Update : public testing::Test {
protected:
    Update() { std::filesystem::remove_all(folder); }
    ~Update() override { std::filesystem::remove_all(folder); }

    std::string inUse() const {
        std::string all;
        for (const char* file : {"assets/a.ccax", "assets/deep/b.ccax", "qarnShell.data"})
            all += kit::readFile(folder + file).value_or("-") + " ";
        return all;
    }

    // Takes the new pack over in a process that is killed at its n-th step into the system. False: it ended before.
    bool killedAtStep(int n) const {
        const pid_t child = fork();
        if (child == 0) {
            if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(2);
            raise(SIGSTOP);
            _exit(takeOver(folder, fresh, "new") ? 0 : 1);
        }
        int status = 0;
        waitpid(child, &status, 0);
        for (int step = 0; step < n && WIFSTOPPED(status); ++step) {
            ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
            waitpid(child, &status, 0);
        }
        if (!WIFSTOPPED(status)) return false;
        kill(child, SIGKILL);
        waitpid(child, &status, 0);
        return true;
    }

    const std::string folder = testing::TempDir() + "update" + std::to_string(getpid()) + "/";
    const Pack old{{"a.ccax", "old"}, {"deep/b.ccax", "old"}};
    const Pack fresh{{"a.ccax", "new"}, {"deep/b.ccax", "new"}};
};

}  // namespace

TEST(Pack, ReadsItsFiles) {
    EXPECT_EQ(readPack(""), Pack{});
    EXPECT_EQ(readPack(record("empty", "") + record("ui/城.ccax", "x")), (Pack{{"empty", ""}, {"ui/城.ccax", "x"}}));
}

TEST(Pack, IsRefusedWhenCutShort) {
    const std::string whole = record("a", "12") + record("b", "34");
    for (std::size_t size = 1; size < whole.size(); ++size)
        EXPECT_EQ(readPack(whole.substr(0, size)).has_value(), size == whole.size() / 2) << size;
}

TEST(Pack, IsRefusedWhenANameLeavesTheFolder) {
    using namespace std::string_view_literals;
    for (std::string_view name :
         {""sv, "/etc/x"sv, "../x"sv, "a/../../x"sv, "a//b"sv, "./a"sv, "a/"sv, "..\\x"sv, "C:x"sv, "a\0b"sv, "\xff"sv})
        EXPECT_FALSE(readPack(record("good", "1") + record(name, "1"))) << name;
    EXPECT_TRUE(readPack(record("/ui/x", "1"), true)->contains("ui/x"));
    EXPECT_FALSE(readPack(record("//etc/x", "1"), true));
}

TEST(Pack, BringsExactlyWhatItsOwnerSignedForThisUpdate) {
    const Publisher owner, stranger;
    const Pack files{{"qarn.mod", "the module"}, {"a.ccax", "a picture"}};
    const Pack whole = owner.pack(files, "1.0.1", "1.0.2");
    const auto with = [](Pack pack, const std::string& name, const std::string& data) {
        pack[name] = data;
        return pack;
    };
    const auto without = [](Pack pack, const std::string& name) {
        pack.erase(name);
        return pack;
    };
    const struct {
        const char* what;
        Pack pack;
        bool isTrusted = false;
        const char *installed = "1.0.1", *announced = "1.0.2";
    } cases[] = {
        {"as it was signed", whole, true},
        {"for a version between", whole, true, "1.0.1b"},
        {"an old pack under a new number", whole, false, "1.0.1", "9.9.9"},
        {"a pack that lacks what an older version needs", whole, false, "1.0.0"},
        {"another module", with(whole, "qarn.mod", "a module")},
        {"another picture", with(whole, "a.ccax", "another")},
        {"one file more", with(whole, "b.ccax", "")},
        {"one file less", without(whole, "a.ccax")},
        {"no contents", without(whole, CONTENTS)},
        {"cut contents", with(whole, CONTENTS, "short")},
        {"nothing at all", {}},
        {"another owner", stranger.pack(files, "1.0.1", "1.0.2")},
    };
    for (const auto& [what, pack, isOurs, installed, announced] : cases)
        EXPECT_EQ(isTrusted(pack, owner.key(), installed, announced), isOurs) << what;
    EXPECT_FALSE(isTrusted(whole, "", "1.0.1", "1.0.2")) << "no key";
}

// Some containers forbid it.
bool mayTrace() {
    const pid_t child = fork();
    if (child == 0) _exit(ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) == 0 ? 0 : 1);
    int status = 0;
    waitpid(child, &status, 0);
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

TEST_F(Update, IsWholeOrNotThereWhereverItIsKilled) {
    if (!mayTrace()) GTEST_SKIP() << "this machine lets no process be stopped step by step";
    int killed = 0;
    int kept = 0;
    for (int step = 1;; step += 2) {  // each call stops twice: before it and after it
        if (inUse() != "old old old ") {
            ASSERT_TRUE(takeOver(folder, old, "old"));
        }
        if (!killedAtStep(step)) break;
        ++killed;
        ASSERT_TRUE(finishUpdate(folder));
        const std::string now = inUse();
        ASSERT_TRUE(now == "old old old " || now == "new new new ") << now << "after step " << step;
        kept += now == "old old old ";
    }
    EXPECT_EQ(inUse(), "new new new ");
    EXPECT_GT(kept, 0);
    EXPECT_GT(killed, kept);
}

TEST_F(Update, LetsASecondCopyOfTheGameWait) {
    std::future<bool> second;
    const auto startAnother = [&] {
        if (second.valid()) return;
        second = std::async(std::launch::async, [&] { return finishUpdate(folder); });
        second.wait_for(std::chrono::milliseconds(200));  // enough to clear away what lies half written
    };
    EXPECT_TRUE(takeOver(folder, fresh, "new", startAnother));
    EXPECT_TRUE(second.get());
    EXPECT_EQ(inUse(), "new new new ");
}

TEST_F(Update, ChangesNothingWhenAFileHasNoPlace) {
    ASSERT_TRUE(takeOver(folder, old, "old"));
    std::filesystem::create_directory_symlink(testing::TempDir(), folder + "assets/link");
    for (const char* name : {"link/x", "deep", "a.ccax/x"}) {
        EXPECT_FALSE(takeOver(folder, {{"a.ccax", "new"}, {name, "new"}}, "new")) << name;
        EXPECT_TRUE(finishUpdate(folder));
        EXPECT_EQ(inUse(), "old old old ") << name;
    }
}

TEST_F(Update, FollowsAPlayerWhoHasMovedTheFilesToAnotherDisk) {
    const std::string disk = "/dev/shm/update" + std::to_string(getpid());
    std::filesystem::create_directories(disk);
    std::filesystem::create_directories(folder);
    std::filesystem::create_directory_symlink(disk, folder + "assets");
    EXPECT_TRUE(takeOver(folder, fresh, "new"));
    EXPECT_EQ(inUse(), "new new new ");
    std::filesystem::remove_all(disk);
}

}  // namespace shell
