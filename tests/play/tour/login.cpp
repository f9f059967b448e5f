#include "Tour.h"
#include "game/assets/CCAssets.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"

namespace {

void escape(Player& player) {
    player.take({.kind = kit::WindowEvent::Kind::Back});
    player.lookFor("loginBtn");
}

// Twenty servers arrive while the list is on the screen.
void lookAtServers(Player& player) {
    player.tap("选择");
    player.wait(1);
    player.picture("one-server");
    std::vector<game::ServerInfo>& servers = *game::CacheObject::instance().serverlist;
    const std::vector<game::ServerInfo> before = servers;
    for (int id = 2; id <= 20; ++id) {
        game::ServerInfo another = servers.front();
        another.id = "s" + std::to_string(id);
        another.name = "雁岭" + std::to_string(id) + "服";
        another.state = std::to_string(id % 3);
        servers.push_back(another);
    }
    game::sendNotification("SERVERLIST_XMLLOAD");
    player.wait(0.5);
    player.picture("twenty-servers");
    servers = before;
    game::sendNotification("SERVERLIST_XMLLOAD");
    escape(player);
}

struct Refusal {
    const char *order, *told, *picture;
};

void meetRefusals(Player& player, std::initializer_list<Refusal> refusals, std::string_view button) {
    for (const Refusal& refusal : refusals) {
        player.order(refusal.order);
        player.tap(button);
        player.read(refusal.told);
        player.wait(0.3);
        player.picture(refusal.picture);
    }
}

void failToLogIn(Player& player) {
    meetRefusals(player,
                 {{"unheard=/entry/login", "您的网络不稳定，登录失败", "login-unanswered"},
                  {"unheard=&/entry/login=-1", "您的账号状态异常，无法登录", "login-blocked"},
                  {"/entry/login=-2", "服务器未开放", "login-closed"},
                  {"/entry/login=-3", "账号密码有误", "login-wrong-password"},
                  {"/entry/login=-9", "您的网络不稳定，登录失败", "login-unknown-fault"}},
                 "loginBtn");
    game::sendNotification("LOGINDIALOG_SHOW");  // for who has a name and a password
    player.wait(1);
    player.picture("login-form");
    player.tap("返回");
}

void failToRegister(Player& player) {
    game::sendNotification("REGISTER_SHOW", 0);
    player.wait(1);
    player.picture("registration");
    player.tap("username");
    player.type("ab");
    meetRefusals(player, {{"", "请按照格式正确填写用户名。", "registration-short-name"}}, "begin");
    player.tap("username");
    player.type("LiuXuande");
    meetRefusals(player,
                 {{"/role/reg=-1", "亲，该账号被抢注啦，请换一个吧", "registration-taken"},
                  {"/role/reg=-9", "您的网络不稳定，注册失败", "registration-unknown-fault"}},
                 "begin");
    player.tap("返回");
}

void createRole(Player& player) {
    player.lookFor("创建角色");
    player.wait(1);
    player.picture("captains");
    player.tap("head5");
    player.wait(1);
    player.tap("nickname");
    player.type("雁门 铁骑");
    meetRefusals(player, {{"", "君主名非法，请重新输入", "name-with-a-blank"}}, "创建角色");
    player.tap("nickname");
    player.type("雁门铁骑");
    meetRefusals(player,
                 {{"/entry/create=-6", "君主名已经被使用，请选择其他君主名。", "name-taken"},
                  {"/entry/create=-2", "君主名非法，请重新输入", "name-refused"},
                  {"/entry/create=-5", "创建角色失败", "creation-failed"}},
                 "创建角色");
    player.order("lost=/entry/create");  // the role is made, and nobody hears of it
    player.tap("创建角色");
}

// Back at the title, the account that has just played is on the list, until the player deletes it.
void deleteAccount(Player& player) {
    game::CCAssets::instance().clean(true);  // as after a long game
    game::sendNotification("GAME_COMMAND", {}, "RESET_GAME");
    player.lookFor("loginBtn");
    game::sendNotification("LOGINDIALOG_SHOW");
    player.tap("accountBtn");
    player.read("角色名:  雁门铁骑");
    player.picture("accounts");
    player.tap("删除");
    player.tap("accounts0");
    player.picture("accounts-to-delete");
    player.tap("确认删除");
    player.read("确定删除所选账号？");
    player.tap("确定");
    player.wait(0.5);
    player.picture("accounts-deleted");
    player.tap("返回");
    player.wait(0.5);
    player.tap("返回");
}

void comeIn(Player& player) {
    player.wait(0.1);
    player.picture("welcome");
    player.lookFor("loginBtn");
    player.wait(1);
    player.picture("title");
    lookAtServers(player);
    failToLogIn(player);
    failToRegister(player);
    player.tap("loginBtn");
    player.lookFor("创建角色");
    escape(player);
    player.tap("loginBtn");
    createRole(player);
    player.waitForPalace();
    deleteAccount(player);
    player.enterPalace();
    player.picture("palace");
}

}  // namespace

const Stage login("login", comeIn, Stage::Begins::WithTheGame);
