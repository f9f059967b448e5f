// Part of every program that tests, and ready before anything else of it: whatever that saves, and however it is written,
// stays out of the tester's own folders and his keyring.
#include <cstdlib>
#include <filesystem>
#include <string>

namespace {

struct OwnFolder {
    std::string path = std::filesystem::temp_directory_path() / "testsXXXXXX";

    OwnFolder() {
        if (std::getenv("OWN_FOLDER")) return;  // tools/walk has made one
        if (!mkdtemp(path.data())) std::abort();
        unsetenv("GAME_STORAGE");
        setenv("XDG_DATA_HOME", path.c_str(), 1);
        setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
    }
    ~OwnFolder() {
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
};

[[gnu::init_priority(101)]] const OwnFolder OWN_FOLDER;

}  // namespace
