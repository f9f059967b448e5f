#include "kit/platform/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

namespace kit {
namespace {

bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

bool isAt(const std::string& path, int file) {
    using Facts = struct stat;
    Facts named{}, opened{};
    return stat(path.c_str(), &named) == 0 && fstat(file, &opened) == 0 && named.st_ino == opened.st_ino;
}

// Whoever writes one of the same name waits. What a program left that was ended meanwhile is written over.
int openAlone(const std::string& path) {
    while (true) {
        const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0600);
        if (file < 0) return file;
        while (flock(file, LOCK_EX) != 0 && errno == EINTR) {
        }
        if (isAt(path, file)) return file;
        close(file);  // the one before has finished it
    }
}

std::string environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

}  // namespace

std::optional<std::string> readFile(const std::string& path) {
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error)) return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::string bytes(std::filesystem::file_size(path, error), '\0');
    if (error || !file) return std::nullopt;
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (file.bad()) return std::nullopt;
    // It may be of another size: a newer one has taken its name just now, and those of the system tell none.
    bytes.resize(static_cast<std::size_t>(file.gcount()));
    file.clear();
    bytes.append(std::istreambuf_iterator<char>(file), {});
    return bytes;
}

bool writeFile(const std::string& path, std::string_view bytes) {
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    const std::string fresh = path + ".new";
    const int file = openAlone(fresh);
    if (file < 0) return false;
    const bool isWhole = ftruncate(file, 0) == 0 && writeAll(file, bytes) && fsync(file) == 0;
    const bool isDone = isWhole && std::rename(fresh.c_str(), path.c_str()) == 0;
    if (!isDone) unlink(fresh.c_str());
    close(file);
    return isDone;
}

FileLock::FileLock(const std::string& path) {
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    file_ = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    while (file_ >= 0 && flock(file_, LOCK_EX) != 0 && errno == EINTR) {
    }
}

FileLock::~FileLock() {
    if (file_ >= 0) close(file_);
}

std::string storageFolder() {
    if (const std::string set = environment("GAME_STORAGE"); !set.empty()) return set + "/";
    if (const std::string data = environment("XDG_DATA_HOME"); !data.empty()) return data + "/";
    return environment("HOME") + "/.local/share/";
}

std::string programFolder() {
    std::error_code error;
    return std::filesystem::read_symlink("/proc/self/exe", error).parent_path().string() + "/";
}

}  // namespace kit
