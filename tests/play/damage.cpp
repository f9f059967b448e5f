// What a player meets when his own machine fails him: a clear word or a second try, and nothing lost.

#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "Player.h"
#include "game/assets/AssetsConstant.h"
#include "game/assets/CCAssets.h"
#include "game/assets/CCloader.h"
#include "game/battle/Arena.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Persistence.h"
#include "game/model/UserInfoModel.h"
#include "game/session/GameCommand.h"
#include "kit/platform/Files.h"

namespace {

namespace fs = std::filesystem;

// The packaged files, of which one can be spoilt.
class Package {
public:
    Package() {
        const fs::path from = fs::canonical(kit::programFolder() + "assets"), to = folder_ + "/assets";
        fs::create_directories(to);
        for (const fs::directory_entry& one : fs::recursive_directory_iterator(from)) {
            const fs::path place = to / one.path().lexically_relative(from);
            if (one.is_directory())
                fs::create_directory(place);
            else
                fs::create_symlink(one, place);
        }
        game::CCloader::packageFolder = folder_;
    }

    void cut(const std::string& path) {
        whole_ = fs::read_symlink(folder_ + path);
        fs::copy_file(whole_, folder_ + path + ".half");
        fs::resize_file(folder_ + path + ".half", fs::file_size(whole_) / 2);
        fs::rename(folder_ + path + ".half", folder_ + path);
    }
    void mend(const std::string& path) {
        fs::remove(folder_ + path);
        fs::create_symlink(whole_, folder_ + path);
    }

private:
    std::string folder_ = kit::storageFolder() + "package";
    fs::path whole_;
};

// No file can grow any more, whoever the user is.
class FullDisk {
public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit none{.rlim_cur = 0, .rlim_max = before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }

private:
    rlimit before_ = {};
};

void tryAgain(Player& player, Package& package, const std::string& damaged, const char* otherwise = "退出") {
    player.lookFor("重试");
    player.lookFor(otherwise);
    player.wait(0.5);
    player.picture("damaged-" + std::filesystem::path(damaged).stem().string());
    package.mend(damaged);
    player.tap("重试");
}

// He doesn't see whom he could choose, and plays all the same.
void makeRoleWithADamagedPicture(Player& player, Package& package) {
    package.cut(game::CCpath(game::AssetsConstant::CREATEROLE));
    player.tap("loginBtn");
    player.tap("创建角色");
    player.waitForPalace();
}

void enterCityWithADamagedPicture(Player& player, Package& package) {
    const std::string picture = game::CCpath(game::AssetsConstant::CITY_INSIDE);
    package.cut(picture);
    player.tap("city");
    player.tap("取消");
    player.waitForPalace();
    player.tap("city");
    tryAgain(player, package, picture, "取消");
    player.lookFor("wineBar");
    player.picture("mended-picture");
}

// Without a soldier's files there is no battle, and once they are sound there is one.
void fightWithADamagedFigure(Player& player, Package& package) {
    using game::Global, game::MenuType;
    const auto start = [] { game::startBattle(game::arenaBattle(1, 1)); };
    const std::string figure = "/assets/images/soldier/1/";
    for (const char* file : {"act.gifa", "1.ccax"}) {
        package.cut(figure + file);
        start();
        player.tap("取消");
        player.waitFor("the map", [] { return !Global::in_halvex && Global::CURRENT_SCENE == MenuType::MAP; });
        player.wait(0.5);
        player.picture(std::string("no-battle-") + file);
        package.mend(figure + file);
    }
    start();
    player.waitFor("a battle", [&] {
        return player.find([](const auto& seen) { return dynamic_cast<const game::BattleOverlay*>(&seen); });
    });
    game::leaveBattle();
}

// The server has fought it. Who does without its pictures still reads what it has brought.
void seeABattleWithDamagedFigures(Player& player, Package& package) {
    const std::string army = R"([{"type":294,"armtype":1,"armnum":16,"life":100}])",
                      begin = R"({"kind":4,"atkNickname":"独孤求败","defNickname":")" +
                              game::UserInfoModel::strNickName + R"(","atkGenArr":)" + army + R"(,"defGenArr":)" +
                              army + "}";
    const std::string figure = "/assets/images/soldier/1/1.ccax", cover = game::CCpath(game::AssetsConstant::TURN);
    for (const std::string& file : {figure, cover}) {
        game::CCAssets::instance().clean(true);
        package.cut(file);
        player.push(234, begin);
        player.push(233, R"({"result":2})");
        player.tap("取消");
        player.lookFor("返回");
        player.wait(1);
        player.picture("result-without-a-battle");
        package.mend(file);
        player.tap("返回");
        player.waitFor("the palace", [] { return game::Global::CURRENT_SCENE == game::MenuType::PALACE; });
        player.wait(1);
    }
}

double storedVolume() {
    const auto state = game::Persistence::load();
    if (!state) throw std::runtime_error("the stored state is lost");
    return state->bgmVol;
}

void closeWindow(Player& player) {
    std::raise(SIGTERM);  // reaches the window as its close button does
    player.wait(0.2);
}

}  // namespace

int main(int count, char** arguments) try {
    Package package;
    const std::string theme = game::CCpath(game::AssetsConstant::THEME);
    package.cut(theme);
    Player player(count > 1 ? arguments[1] : "damage-pictures");
    tryAgain(player, package, theme);
    makeRoleWithADamagedPicture(player, package);
    enterCityWithADamagedPicture(player, package);
    fightWithADamagedFigure(player, package);
    seeABattleWithDamagedFigures(player, package);

    game::CacheObject::instance().bgmVol = 0.5;
    {
        const FullDisk disk;
        closeWindow(player);
    }
    if (storedVolume() != 1) throw std::runtime_error("the full disk took something");
    closeWindow(player);
    if (storedVolume() != 0.5) throw std::runtime_error("nothing was stored when the window closed");
} catch (const std::exception& fault) {
    std::fprintf(stderr, "damage: %s\n", fault.what());
    return 1;
}
