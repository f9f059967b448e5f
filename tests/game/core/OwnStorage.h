#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "game/core/Persistence.h"

namespace game {

// A player's data folder and secrets that belong to one test.
struct OwnStorage {
    const std::string folder = testing::TempDir() + "storage" + std::to_string(getpid());

    OwnStorage() {
        setenv("GAME_STORAGE", folder.c_str(), 1);
        Persistence::useSecrets(kit::Secrets::inMemory());
        CacheObject::init({.assetsLoaded = true});
    }
    ~OwnStorage() {
        Persistence::finish();
        unsetenv("GAME_STORAGE");
        std::filesystem::remove_all(folder);
    }
};

}  // namespace game
