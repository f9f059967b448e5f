#include "features/login/ServerList.h"

#include "features/login/AccountForms.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/rules/Language.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr const char* NAME = "ServerList";

// A group's row: lit while it is the one shown.
class GroupRow : public kit::RowOf<std::string> {
public:
    GroupRow(kit::TexturePtr normal, kit::TexturePtr chosen) : normal_(std::move(normal)), chosen_(std::move(chosen)) {
        ground_ = add<kit::Image>(normal_);
        label_ = UIFactory::label(this, {.y = 14, .width = ground_->width(), .theme = LABLE_BULE_CENTER});
    }
    void show(const std::string& label) override { label_->setText(label); }

protected:
    void onSelected() override { ground_->setTexture(selected() ? chosen_ : normal_); }

private:
    kit::TexturePtr normal_, chosen_;
    std::shared_ptr<kit::Image> ground_;
    std::shared_ptr<kit::Label> label_;
};

int numberIn(std::string_view id) {
    if (id.starts_with('s')) id.remove_prefix(1);  // "s1"
    return Value(id).integer();
}

}  // namespace

ServerItem::ServerItem(const kit::TexturePtr& normal, const kit::TexturePtr& chosen, kit::TexturePtr hot)
    : normal_(normal), chosen_(chosen), ground_(add<kit::Image>(normal)), mark_(add<kit::Image>(kit::TexturePtr())) {
    mark_->x = 20, mark_->y = 18;
    const auto badge = add<kit::Image>(std::move(hot));
    name_ = UIFactory::label(
        this, {.x = 60, .y = 16, .width = ground_->width() - 60 - badge->width(), .theme = LABEL_NAME_WHITE});
    name_->setShrinks(true);
    badge->x = ground_->width() - badge->width() - 6;
}

void ServerItem::setData(const std::string& server, kit::TexturePtr mark) {
    name = server;
    name_->setText(server);
    if (mark) mark_->setTexture(std::move(mark)), mark_->fitTexture();
    setSelected(false);
}

void ServerItem::setSelected(bool selected) {
    ground_->setTexture(selected ? chosen_ : normal_);
}

std::string ServerList::groupLabel(const std::vector<ServerInfo>& servers, std::size_t group) {
    const std::string& first = servers[group * GROUP].id;
    const std::string number = first.starts_with('s') ? first.substr(1) : first;
    return "s" + number + "——s" + std::to_string(numberIn(first) + GROUP - 1);
}

ServerList::ServerList() : LoginScreen({AssetsConstant::LOGIN, AssetsConstant::UI}) {}

void ServerList::construct() {
    addLandscape();
    const auto box = designBox();
    addBoard(*box, {36, 36, 888, 494}, Language::msg("login"));
    addLegend(*box);
    addItems(*box);

    groups_ = std::make_shared<kit::ListOf<std::string>>();
    groups_->useRow([this] { return std::make_shared<GroupRow>(picture("serverItem"), picture("serverItem_dwon")); });
    UIFactory::finishList(box.get(), groups_, {.x = 60, .y = 178, .width = 210, .height = 340});
    groups_->on(kit::Event::CHANGE, [this](const kit::Event&) { showGroup(groups_->selected()); });

    beginButton_ = UIFactory::button(
        box.get(),
        {.label = Language::msg("begin_game"), .x = 380, .y = 540, .theme = BUTTON_NAME_CREATE, .onTriggered = [this] {
             enter();
         }});
    backButton([this] {
        MusicPlayer::playEffect("btn");
        leave();
    });
    fit();
    showGroups();
    hear(SERVERLIST_XMLLOAD, [this](const Notification&) { showGroups(); });
}

void ServerList::addLegend(kit::Sprite& box) {
    float at = 420;
    for (const char* state : {"0", "1", "2"}) {
        UIFactory::image(&box, {.source = markOf(state), .x = at, .y = 122});
        UIFactory::label(&box, {.text = Language::msg(std::string("sever_state_") + state),
                                .x = at + 34,
                                .y = 118,
                                .theme = LABEL_NAME_WHITE});
        at += 130;
    }
    UIFactory::label(&box, {.text = Language::msg("sever_last_login"), .x = 60, .y = 118, .theme = LABEL_NAME_YELLOW});
}

void ServerList::addItems(kit::Sprite& box) {
    const auto place = [&](float x, float y) {
        const auto item =
            box.add<ServerItem>(picture("serverItemRenderer"), picture("serverItemRenderer_down"), picture("hot"));
        item->x = x, item->y = y;
        return item;
    };
    const auto last = place(188, 112);
    last->setData(Global::CURRENT_SERVER_NAME, markOf("0"));
    last->touchable = false;
    last->scaleX = last->scaleY = 0.68f;
    for (std::size_t i = 0; i < GROUP; ++i) {
        items_.push_back(place(300 + static_cast<float>(i % 2) * 300, 178 + static_cast<float>(i / 2) * 86));
        items_[i]->onTap(scope(), [this, i] { choose(i); });
    }
}

kit::TexturePtr ServerList::markOf(const std::string& state) const {
    constexpr const char* MARKS[] = {"green", "red", "blue"};
    const int index = Value(state).integer(-1);
    return index >= 0 && index < 3 ? picture(MARKS[index]) : nullptr;
}

void ServerList::showGroups() {
    servers_ = CacheObject::instance().serverlist.value_or(std::vector<ServerInfo>());
    std::vector<std::string> labels;
    for (std::size_t group = 0; group * GROUP < servers_.size(); ++group) labels.push_back(groupLabel(servers_, group));
    group_ = -1;
    groups_->setItems(std::move(labels));
    groups_->select(0);
    showGroup(0);
}

void ServerList::showGroup(int group) {
    if (group < 0 || group == group_) return;
    group_ = group;
    for (std::size_t i = 0; i < GROUP; ++i) {
        const std::size_t server = group * GROUP + i;
        items_[i]->visible = server < servers_.size();
        if (items_[i]->visible) items_[i]->setData(servers_[server].name, markOf(servers_[server].state));
    }
    choose(0);
}

void ServerList::choose(std::size_t item) {
    chosen_ = item;
    for (std::size_t i = 0; i < GROUP; ++i) items_[i]->setSelected(i == item);
    if (const ServerInfo* server = chosenServer()) beginButton_->setMeaning(server->id);  // a new list chooses anew
}

const ServerInfo* ServerList::chosenServer() const {
    const std::size_t index = std::max(group_, 0) * GROUP + chosen_;
    return index < servers_.size() ? &servers_[index] : nullptr;
}

void ServerList::leave() {
    if (openType_ == FROM_LOGIN) sendNotification(LoginLayerMediator::LOGINDIALOG_SHOW);
    if (openType_ == FROM_REGISTRATION) sendNotification(LoginLayerMediator::REGISTER_SHOW, 1);
    if (openType_ == FROM_TITLE) sendNotification(notify::LOGIN_SHOW, 0);
}

void ServerList::enter() {
    MusicPlayer::playEffect("btn");
    const ServerInfo* server = chosenServer();
    if (!server) return;
    CClog("enterServer", NAME, server->name);
    Global::chooseServer(server->ip, server->name, server->id);
    handOver();
}

void ServerList::handOver() {
    const Value server = {{"server", Global::CURRENT_SERVER_NAME},
                          {"ip", Global::CURRENT_SERVER},
                          {"serverid", Global::CURRENT_SERVER_ID}};
    CacheObject& cache = CacheObject::instance();
    if (const auto login = cache.userIdDic.find(Global::CURRENT_SERVER);
        openType_ == FROM_TITLE && login != cache.userIdDic.end()) {
        cache.username = login->second.username;
        cache.password = login->second.password;
        cache.save();
    }
    if (openType_ == FROM_REGISTRATION)
        sendNotification(Register::REGISTSERVER_UPDATE, server);
    else
        sendNotification(LoginDialog::SERVER_UPDATE, Global::CURRENT_SERVER_NAME);
    leave();
}

}  // namespace game
