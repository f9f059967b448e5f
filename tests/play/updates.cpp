// The launcher at work: updates that are taken over whole, and others that must change nothing.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>

#include "Player.h"
#include "game/core/CacheObject.h"
#include "kit/platform/Files.h"
#include "launcher/qarnShell.h"
#include "shell/ShellConfig.h"

namespace {

const std::string MODULE = shell::gameFolder() + "assets/qarn.mod";

void expect(bool isSo, const char* what) {
    if (!isSo) throw std::runtime_error(what);
}

bool playsUpdate() {
    return kit::readFile("/proc/self/maps").value_or("").find("memfd:module") != std::string::npos;
}

void playsPackagedGame(Player& player) {
    player.lookFor("loginBtn");
    expect(!playsUpdate(), "a module was run that is not the packaged one");
}

struct Start {
    const char* name;
    std::string order;
    void (*story)(Player&);
    shell::Enter enter = launcher::qarnShell::launch;
};

void silentServer(Player& player) {
    player.wait(0.5);
    player.picture("splash");
    player.lookFor("直接进入");
    player.picture("waiting");
    player.skip(10);
    playsPackagedGame(player);
}

void impatientPlayer(Player& player) {
    player.tap("直接进入");
    playsPackagedGame(player);
}

void newPackage(Player& player) {
    player.lookFor("更新");
    player.picture("new-package");
}

void forgedPack(Player& player) {
    playsPackagedGame(player);
    expect(!std::filesystem::exists(MODULE), "a forged module was kept");
}

void fullDisk(Player& player) {
    std::filesystem::create_directories(MODULE);  // nothing can be written in its place
    player.lookFor("确定");
    player.picture("full-disk");
    player.tap("确定");
    playsPackagedGame(player);
    std::filesystem::remove(MODULE);
}

void cutPack(Player& player) {
    player.lookFor("重试");
    player.picture("cut-pack");
    expect(!std::filesystem::exists(MODULE), "a cut pack was kept");
    player.order("pack=whole");
    player.tap("重试");
    player.lookFor("loginBtn");
    expect(playsUpdate(), "the packaged game plays after an update");
}

void nextStart(Player& player) {
    player.lookFor("loginBtn");
    expect(playsUpdate(), "the update is forgotten");
    player.wait(1);
    player.tap("loginBtn");
    player.tap("创建角色");
    player.lookFor("city");
    player.wait(1);
    player.picture("palace");
    expect(kit::writeFile(MODULE, kit::readFile(MODULE).value_or("") + "x"), "the module can't be changed");
}

// What is damaged is fetched anew, and where that can't be, the game plays as it was packaged.
void fetchedAnew(Player& player) {
    player.lookFor("loginBtn");
    expect(playsUpdate(), "a damaged update is not fetched anew");
    std::filesystem::remove(MODULE);
}

void lostModule(Player& player) {
    player.wait(0.5);
    player.skip(10);
    player.wait(0.5);
    player.skip(10);
    playsPackagedGame(player);
    expect(!std::filesystem::exists(shell::gameFolder() + "assets/images/login/login.ccax"),
           "the packaged game plays with the pictures of an update");
}

// A package without pictures: the game fetches them before it lets the player in.
void missingFiles(Player& player) {
    const std::string picture = shell::gameFolder() + "assets/images/login/login.ccax";
    std::filesystem::remove(picture);
    player.lookFor("loginBtn");
    player.wait(1);
    game::CacheObject::instance().assetsLoaded = false;
    player.tap("loginBtn");
    const auto isNew = [&] { return player.see("创建角色") != nullptr; };  // else the desktop has kept the account
    const auto isAsked = [&] { return player.see("确定") != nullptr; };
    player.waitFor("the captains", [&] { return isNew() || isAsked(); });
    if (isNew()) player.tap("创建角色");
    player.waitFor("the question", isAsked);
    player.picture("missing-files");
    player.order("pack=whole");
    player.tap("确定");
    player.waitForPalace();
    expect(std::filesystem::exists(picture), "the files did not arrive");
}

// Each start is a program of its own.
bool plays(const std::string& pictures, const Start& start) {
    const pid_t child = fork();
    if (child == 0) {
        try {
            Player player(pictures + "/" + start.name, {.order = start.order, .enter = start.enter});
            start.story(player);
            _exit(0);
        } catch (const std::exception& fault) {
            std::fprintf(stderr, "updates: %s: %s\n", start.name, fault.what());
            _exit(1);
        }
    }
    int status = 0;
    waitpid(child, &status, 0);
    return status == 0;
}

}  // namespace

int main(int count, char** arguments) {
    const std::string pictures = count > 1 ? arguments[1] : "update-pictures";
    const std::string publish = "newest=1.0.1&program=" + kit::programFolder() + "&pack=";
    const Start starts[] = {
        {"silent-server", "unheard=/version", silentServer},
        {"impatient-player", "", impatientPlayer},
        {"new-package", "unheard=&newest=1.0.1", newPackage},
        {"forged-pack", publish + "forged", forgedPack},
        {"full-disk", publish + "whole", fullDisk},
        {"cut-pack", publish + "cut", cutPack},
        {"next-start", publish + "whole", nextStart},
        {"changed-module", publish + "whole", fetchedAnew},
        {"lost-module", "unheard=/version", lostModule},
        {"found-again", "unheard=&" + publish + "whole", fetchedAnew},
        {"foreign-module", "newest=1.0.2&pack=foreign", playsPackagedGame},
        {"not-fetched-again", "pack=cut", playsPackagedGame},
        {"missing-files", "newest=1.0.0&pack=cut", missingFiles, game::qarn::play},
    };
    for (const Start& start : starts)
        if (!plays(pictures, start)) return 1;
}
