#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <vector>

#include "Tour.h"
#include "game/model/FriendsModel.h"

namespace {

constexpr double UNTIL_HE_ACTS = 120;  // seconds; the other game may still load
constexpr const char *CALL = "有人同去打洛阳吗", *ANSWER = "我带三百弓兵来", *AGREED = "一言为定",
                     *HEADLINE = "洛阳城下见", *LETTER = "三更造饭，四更出发。";

// Another client, on a device of its own, who plays his part at the same server.
class Friend {
public:
    Friend() {
        const std::string device = std::string(std::getenv("GAME_STORAGE")) + "friend/",
                          program = std::filesystem::read_symlink("/proc/self/exe");
        std::filesystem::create_directories(device);
        std::vector<std::string> command = {"env", "-u", "GAME_KEYRING", "-u", "UPDATED"};  // no keyring, no update
        for (const char* place : {"GAME_STORAGE=", "XDG_DATA_HOME=", "XDG_RUNTIME_DIR="})
            command.push_back(place + device);
        command.insert(command.end(), {program, "build/pictures/two_players/friend", "two_players_friend"});
        std::vector<char*> arguments;
        for (std::string& word : command) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        if (posix_spawnp(&process_, "env", nullptr, nullptr, arguments.data(), environ) != 0)
            throw std::runtime_error("the other player can't start");
    }
    void hasPlayedHisPart() {
        int status = 0;
        waitpid(process_, &status, 0);
        if (status != 0) throw std::runtime_error("the other player gave up");
    }

private:
    pid_t process_ = 0;
};

void write(Player& player, const char* words) {
    player.tap("words");
    player.type(words);
    player.tap("send");
}

void playTheFriend(Player& player) {
    player.tap("确定");  // nobody will remember his role
    player.enterPalace();
    player.tap("chat");
    write(player, CALL);
    player.tap("私聊");
    player.lookFor("talk", UNTIL_HE_ACTS);
    player.picture("answer");
    player.tap("talk");
    player.read(ANSWER);
    write(player, AGREED);
    player.wait(0.5);
    player.picture("agreed");
    player.tap("close");
    player.tap("close");
    player.lookFor("mailinfo", UNTIL_HE_ACTS);
    player.picture("letter-has-come");
    player.tap("mailinfo");
    player.read(HEADLINE);
    player.tap("letters0");
    player.wait(0.7);
    player.picture("letter");
}

}  // namespace

const Stage theFriend("two_players_friend", playTheFriend, Stage::Begins::WithTheGame);

// Two who have never met: one calls in the world, the other answers him alone, becomes his friend and writes a letter.
const Stage twoPlayers("two_players", [](Player& player) {
    Friend other;
    player.tap("chat");
    player.read(CALL, UNTIL_HE_ACTS);
    player.wait(0.5);
    player.picture("call");
    player.tapAt(player.read(CALL));
    player.lookFor("write");
    write(player, ANSWER);
    player.read(AGREED, UNTIL_HE_ACTS);
    player.picture("agreed");
    player.tap("加为好友");
    player.waitFor("a friend", [] { return !game::FriendsModel::friends.all.empty(); });
    player.tap("发送邮件");
    player.tap("headline");
    player.type(HEADLINE);
    player.tap("words");
    player.type(LETTER);
    player.picture("letter");
    player.tap("发送");
    player.read("邮件发送成功");
    player.tap("返回");
    player.lookFor("open");
    player.picture("friends");
    other.hasPlayedHisPart();
});
