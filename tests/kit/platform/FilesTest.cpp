#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "kit/platform/Device.h"
#include "kit/platform/Files.h"

namespace kit {

TEST(Files, KeepTheOldContentWhenTheNewCannotBeWritten) {
    const std::string folder = testing::TempDir() + "files" + std::to_string(getpid()) + "/";
    const std::string path = folder + "deep/state";
    EXPECT_TRUE(writeFile(path, "first"));
    std::filesystem::create_directories(path + ".new");  // stands in the way
    EXPECT_FALSE(writeFile(path, "second"));
    EXPECT_EQ(readFile(path), "first");
    EXPECT_FALSE(readFile(folder));
    EXPECT_NE(readFile("/proc/self/maps").value_or(""), "") << "a file that tells no size";
    std::filesystem::remove_all(folder);
}

TEST(Device, OpensNothingButWebAddresses) {
    for (const char* address : {"file:///etc/passwd", "javascript:1", "http://a b", "https://a\n--help", "-h", ""})
        EXPECT_FALSE(openInBrowser(address)) << address;
}

}  // namespace kit
