#include <gtest/gtest.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "kit/base/Bytes.h"
#include "kit/base/Digest.h"
#include "kit/platform/Files.h"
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

TEST(Pack, BringsOnlyCodeThatItsOwnerSigned) {
    const std::string key = kit::fromHex("03a107bff3ce10be1d70dd18e74bc09967e4d6309ba50d5f1ddc8664125531b8");
    const std::string signature = kit::fromHex(
        "3c96b77d9518031c67447e7ae55658a5c0f24326f8cf9c9c94a6a30544fa1ff6"
        "c3824ebc9dc07a636a2038db532baafede6886c2a8064964b23fc722d8e72b07");
    const auto pack = [](std::string module, std::string proof) {
        return Pack{{"qarn.mod", module}, {"qarn.mod.sig", proof}};
    };
    EXPECT_TRUE(isTrusted({{"a.ccax", "a picture"}}, key, "1.0.1"));
    EXPECT_TRUE(isTrusted(pack("the module", signature + "1.0.2"), key, "1.0.1"));
    EXPECT_FALSE(isTrusted(pack("the module", signature + "1.0.2"), key, "1.0.3")) << "an older module";
    EXPECT_FALSE(isTrusted(pack("the module", signature + "1.0.9"), key, "1.0.1")) << "another version";
    EXPECT_FALSE(isTrusted(pack("a module", signature + "1.0.2"), key, "1.0.1")) << "another module";
    EXPECT_FALSE(isTrusted(pack("the module", signature + "1.0.2"), "", "1.0.1")) << "no key";
    EXPECT_FALSE(isTrusted({{"qarn.mod", "the module"}}, key, "1.0.1")) << "no signature";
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

TEST_F(Update, ChangesNothingWhenAFileHasNoPlace) {
    ASSERT_TRUE(takeOver(folder, old, "old"));
    std::filesystem::create_directory_symlink(testing::TempDir(), folder + "assets/link");
    for (const char* name : {"link/x", "deep", "a.ccax/x"}) {
        EXPECT_FALSE(takeOver(folder, {{"a.ccax", "new"}, {name, "new"}}, "new")) << name;
        EXPECT_TRUE(finishUpdate(folder));
        EXPECT_EQ(inUse(), "old old old ") << name;
    }
}

}  // namespace shell
