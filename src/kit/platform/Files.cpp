#include "kit/platform/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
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

// Gives the file its name: two who write at once don't meet.
bool writeNew(std::string& path, std::string_view bytes) {
    const int file = mkostemp(path.data(), O_CLOEXEC);
    if (file < 0) return false;
    const bool written = writeAll(file, bytes) && fsync(file) == 0;
    return close(file) == 0 && written;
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
    std::string fresh = path + ".XXXXXX";
    if (writeNew(fresh, bytes)) {
        std::filesystem::rename(fresh, path, error);
        if (!error) return true;
    }
    std::filesystem::remove(fresh, error);
    return false;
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
