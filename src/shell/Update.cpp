#include "shell/Update.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "kit/platform/Files.h"

namespace shell {
namespace {

namespace fs = std::filesystem;

// The new files wait here. Once the new state lies beside them the update counts, and only renames are left to do.
constexpr const char* STAGED = "update/assets/";
constexpr const char* LOCK = "update.lock";  // held by the copy of the game that works there
const std::string STAGED_STATE = std::string("update/") + STATE_FILE;

// Whether a file can take this place: no link or file stands where a folder must be, and no folder in its place. But
// the player may have moved all of it to another disk, and left a link.
bool hasRoom(const fs::path& assets, const fs::path& name) {
    std::error_code error;
    fs::path place = fs::is_symlink(assets, error) ? fs::canonical(assets, error) : assets;
    for (const fs::path& part : name) {
        const fs::file_type type = fs::symlink_status(place, error).type();
        if (type != fs::file_type::directory && type != fs::file_type::not_found) return false;
        place /= part;
    }
    return fs::symlink_status(place, error).type() != fs::file_type::directory;
}

bool move(const fs::path& from, const fs::path& to) {
    std::error_code error;
    fs::create_directories(to.parent_path(), error);
    fs::rename(from, to, error);
    if (error != std::errc::cross_device_link) return !error;
    const std::optional<std::string> bytes = kit::readFile(from);
    return bytes && kit::writeFile(to, *bytes) && fs::remove(from, error);
}

bool moveFiles(const fs::path& from, const fs::path& to) {
    std::error_code error;
    if (!fs::exists(from, error)) return !error;
    std::vector<fs::path> files;
    for (fs::recursive_directory_iterator entry(from, error), end; !error && entry != end; entry.increment(error))
        if (entry->is_regular_file(error)) files.push_back(entry->path());
    return !error && std::ranges::all_of(
                         files, [&](const fs::path& file) { return move(file, to / file.lexically_relative(from)); });
}

// Ends what was begun: what lies there whole comes into use, anything less is cleared away.
bool finish(const std::string& folder) {
    std::error_code error;
    if (fs::exists(folder + STAGED_STATE, error)) {
        if (!moveFiles(folder + STAGED, folder + "assets")) return false;
        if (!move(folder + STAGED_STATE, folder + STATE_FILE)) return false;
    }
    fs::remove_all(folder + "update", error);
    return !error;
}

}  // namespace

bool takeOver(const std::string& folder, const Pack& pack, std::string_view state, const OnFile& onFile) {
    const kit::FileLock turn(folder + LOCK);
    if (!finish(folder)) return false;
    const auto stage = [&](const auto& file) {
        const auto& [name, data] = file;
        if (!hasRoom(folder + "assets", name) || !kit::writeFile(folder + STAGED + name, data)) return false;
        if (onFile) onFile();
        return true;
    };
    const bool staged = std::ranges::all_of(pack, stage) && kit::writeFile(folder + STAGED_STATE, state);
    return finish(folder) && staged;
}

bool finishUpdate(const std::string& folder) {
    const kit::FileLock turn(folder + LOCK);
    return finish(folder);
}

}  // namespace shell
