#pragma once

#include <thread>

#include "game/assets/CCAssets.h"
#include "game/assets/Package.h"
#include "game/battle/Arena.h"
#include "game/battle_scene/Battleground.h"
#include "kit/base/Amf3.h"
#include "kit/controls/Finger.h"

// A packaged game with the files of some battle, each figure with two pictures of all that it does.
struct BattlePackage : Package, Finger {
    static constexpr int FIRST = 100, SECOND = 200;  // ms that they stay

    void add(const std::vector<std::string>& files, const std::vector<std::string>& pictures) const {
        for (const std::string& file : files)
            file.ends_with(".gifa") ? write(file, actions()) : writeAtlas(file, pictures);
    }
    void load(const std::vector<std::string>& files) {
        bool isLoaded = false;
        game::CCAssets::instance().loadAssets(files, [&] { isLoaded = true; });
        while (!isLoaded) pass(20), std::this_thread::yield();
    }

private:
    static std::string actions() {
        using kit::Value;
        std::string bytes;
        for (int i = 0; i < 8; ++i)
            bytes += kit::amf3::write(Value::list({0, 3, 5, 0, 0, 0, Value::List{FIRST, SECOND}, 40, 90, 1}));
        return kit::packed(bytes);
    }
};
