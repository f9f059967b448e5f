// Part of every program that tests: whatever it saves, however it is written, stays out of the tester's own folders.
#include <cstdlib>
#include <filesystem>
#include <string>

namespace {

const struct OwnFolder {
    std::string path = std::filesystem::temp_directory_path() / "testsXXXXXX";

    OwnFolder() {
        if (std::getenv("GAME_STORAGE")) return;  // a walk has chosen one
        if (!mkdtemp(path.data())) std::abort();
        setenv("XDG_DATA_HOME", path.c_str(), 1);
    }
    ~OwnFolder() {
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
} OWN_FOLDER;

}  // namespace
