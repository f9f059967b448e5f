#include "features/login/LoginLayer.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

std::string markOf(const std::string& state) {
    constexpr const char* MARKS[] = {"LOGIN:green", "LOGIN:red", "LOGIN:blue"};
    const int index = Value(state).integer(-1);
    return index >= 0 && index < 3 ? MARKS[index] : "";
}

// The servers in groups of eight.
class ServerList : public LoginScreen {
public:
    ServerList() : LoginScreen("login/servers") {}
    void shown(const Value& opener) override { openType_ = opener.integer(); }

protected:
    void construct() override;

private:
    void showGroups();
    void choose(std::size_t server);
    void enter();
    void leave();  // back to the screen that opened the list

    int openType_ = 0;
    std::size_t chosen_ = 0;
    std::vector<ServerInfo> servers_;
    std::shared_ptr<kit::ListOf<std::string>> groups_;
};

void ServerList::construct() {
    lay();
    groups_ = sheet_.list<std::string>("groups", [](const std::string& group) { return Value{{"group", group}}; });
    groups_->onChoose([this](const std::string&) { choose(groups_->selected() * SERVER_GROUP); });
    sheet_.on("servers", [this](int place) { choose(groups_->selected() * SERVER_GROUP + place); });
    sheet_.on("begin", [this] { enter(); });
    sheet_.on("back", [this] {
        MusicPlayer::playEffect("btn");
        leave();
    });
    const Value last = {{"name", Global::CURRENT_SERVER_NAME}, {"mark", markOf("0")}};
    sheet_.change({{"last", Value::list({last})}});
    showGroups();
    hear(LoginLayerMediator::SERVERLIST_XMLLOAD, [this](const Notification&) { showGroups(); });
}

void ServerList::showGroups() {
    servers_ = CacheObject::instance().serverlist.value_or(std::vector<ServerInfo>());
    std::vector<std::string> groups;
    for (std::size_t i = 0; i * SERVER_GROUP < servers_.size(); ++i) groups.push_back(serverGroup(servers_, i));
    groups_->setItems(std::move(groups));
    groups_->select(0);
}

void ServerList::choose(std::size_t server) {
    chosen_ = server;
    Value shown = Value::list();
    const std::size_t first = server / SERVER_GROUP * SERVER_GROUP;
    for (std::size_t i = first; i < std::min(first + SERVER_GROUP, servers_.size()); ++i)
        shown.add({{"name", servers_[i].name}, {"mark", markOf(servers_[i].state)}, {"isChosen", i == server}});
    sheet_.change({{"servers", shown}, {"means", servers_[server].id}});
}

void ServerList::leave() {
    if (openType_ == FROM_LOGIN) sendNotification(LoginLayerMediator::LOGINDIALOG_SHOW);
    if (openType_ == FROM_REGISTRATION) sendNotification(LoginLayerMediator::REGISTER_SHOW, 1);
    if (openType_ == FROM_TITLE) sendNotification(notify::LOGIN_SHOW, 0);
}

void ServerList::enter() {
    if (servers_.empty()) return;
    const ServerInfo& server = servers_[chosen_];
    CClog("enterServer", "ServerList", server.name);
    Global::chooseServer(server.ip, server.name, server.id);
    CacheObject& cache = CacheObject::instance();
    if (const auto login = cache.userIdDic.find(server.ip); openType_ == FROM_TITLE && login != cache.userIdDic.end()) {
        cache.username = login->second.username;
        cache.password = login->second.password;
        cache.save();
    }
    if (openType_ == FROM_REGISTRATION)
        sendNotification(LoginLayerMediator::REGISTSERVER_UPDATE,
                         {{"server", server.name}, {"ip", server.ip}, {"serverid", server.id}});
    else
        sendNotification(LoginLayerMediator::SERVER_UPDATE, server.name);
    leave();
}

}  // namespace

std::string serverGroup(const std::vector<ServerInfo>& servers, std::size_t group) {
    std::string first = servers[group * SERVER_GROUP].id;
    if (first.starts_with('s')) first.erase(0, 1);  // "s1"
    return "s" + first + "——s" + std::to_string(Value(first).integer() + SERVER_GROUP - 1);
}

std::shared_ptr<LoginScreen> serverList() {
    return std::make_shared<ServerList>();
}

}  // namespace game
