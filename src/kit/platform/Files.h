#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kit {

std::optional<std::string> readFile(const std::string& path);

// The file is there whole or as it was before, also after a power cut. False: it was not written (disk full …).
[[nodiscard]] bool writeFile(const std::string& path, std::string_view bytes);

// Lets one program after the other do what must not happen twice at the same time. It waits for its turn.
class FileLock {
public:
    explicit FileLock(const std::string& path);
    ~FileLock();
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;

private:
    int file_;
};

// The private folder of the player's applications, with "/" at its end. A developer sets another by GAME_STORAGE.
std::string storageFolder();

// Where the program lies, with "/" at its end.
std::string programFolder();

}  // namespace kit
