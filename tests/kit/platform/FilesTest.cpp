/*
 * Checks that writeFile replaces a file wholly or not at all: when writing fails, when the writer
 * is killed, and when two threads write at once. The trouble is real, made with a file size limit
 * and SIGKILL. Folder and file names carry the process id, so test programs running side by side
 * do not meet. The last test is about openInBrowser.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <future>

#include "kit/platform/Device.h"
#include "kit/platform/Files.h"

namespace kit {

TEST(Files, KeepTheOldContentWhenTheNewCannotBeWritten) {
    const std::string folder = testing::TempDir() + "files" + std::to_string(getpid()) + "/";
    const std::string path = folder + "deep/state";
    EXPECT_TRUE(writeFile(path, "first"));
    // Writing past the size limit raises SIGXFSZ, which by default ends the process. Once it is
    // ignored, the write fails with an error that writeFile can report.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit drops to 0. The hard one stays, because a process without privileges
    // could not raise it again afterwards.
    const rlimit none{.rlim_cur = 0, .rlim_max = before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);  // the disk is full
    EXPECT_FALSE(writeFile(path, "second"));
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_EQ(readFile(path), "first");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder + "deep"), {}), 1) << "something is left over";
    EXPECT_FALSE(readFile(folder));
    EXPECT_NE(readFile("/proc/self/maps").value_or(""), "") << "a file that tells no size";
    std::filesystem::remove_all(folder);
}

TEST(Files, NothingIsLeftForGoodOfAProgramThatEndedWhileItWrote) {
    const std::string folder = testing::TempDir() + "killed" + std::to_string(getpid()) + "/";
    for (int i = 0; i < 20; ++i) {
        const pid_t writer = fork();
        if (writer == 0)
            while (writeFile(folder + "state", std::string(1 << 20, 'a'))) continue;
        // Gives the writer time to be somewhere within its endless 1 MiB writes. Where the kill
        // strikes is chance, hence twenty rounds.
        usleep(5000);
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
    }
    EXPECT_TRUE(writeFile(folder + "state", "whole"));
    EXPECT_EQ(readFile(folder + "state"), "whole");
    // A killed writer cannot tidy up after itself, so whatever it left must be gone once a later
    // write has succeeded.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    std::filesystem::remove_all(folder);
}

TEST(Files, AreWholeWhenTwoProgramsWriteThemAtOnce) {
    const std::string path = testing::TempDir() + "shared" + std::to_string(getpid());
    // The two differ in letter and length, so a mixture, a cut file or a leftover tail matches
    // neither.
    const std::string longer(100'000, 'a'), shorter(60'000, 'b');
    const auto write = [&](const std::string& own) {
        int failures = 0;
        for (int i = 0; i < 30; ++i) {
            failures += !writeFile(path, own);
            for (int look = 0; look < 10; ++look) {
                const std::string found = readFile(path).value_or("");
                // A missing file reads as "" and counts as a failure too: after a thread's own
                // first write, the path must never be found empty, even while the other replaces
                // it.
                failures += found != longer && found != shorter;
            }
        }
        return failures;
    };
    auto other = std::async(std::launch::async, write, shorter);
    EXPECT_EQ(write(longer) + other.get(), 0);
    std::filesystem::remove(path);
}

TEST(Device, OpensNothingButWebAddresses) {
    for (const char* address : {"file:///etc/passwd", "javascript:1", "http://a b", "https://a\n--help", "-h", ""})
        EXPECT_FALSE(openInBrowser(address)) << address;
}

}  // namespace kit
