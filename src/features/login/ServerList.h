#pragma once

#include <vector>

#include "features/login/LoginLayer.h"
#include "game/core/CacheObject.h"
#include "kit/controls/List.h"

namespace kit {
class Button;
class Image;
class Label;
}  // namespace kit

namespace game {

// One server to choose: its name, and how busy it is.
class ServerItem : public kit::Sprite {
public:
    ServerItem(const kit::TexturePtr& normal, const kit::TexturePtr& chosen, kit::TexturePtr hot);

    void setData(const std::string& name, kit::TexturePtr mark);
    void setSelected(bool selected);

private:
    kit::TexturePtr normal_, chosen_;
    std::shared_ptr<kit::Image> ground_, mark_;
    std::shared_ptr<kit::Label> name_;
};

// The servers in groups of eight.
class ServerList : public LoginScreen {
public:
    ServerList();
    void shown(const Value& opener) override { openType_ = opener.integer(); }

    static constexpr int FROM_LOGIN = 1, FROM_REGISTRATION = 2, FROM_TITLE = 3;   // who opens it
    static constexpr std::string_view SERVERLIST_XMLLOAD = "SERVERLIST_XMLLOAD";  // a new list has come

    static constexpr std::size_t GROUP = 8;
    static std::string groupLabel(const std::vector<ServerInfo>& servers, std::size_t group);

protected:
    void construct() override;

private:
    void addLegend(kit::Sprite& box);
    void addItems(kit::Sprite& box);
    void showGroups();
    void showGroup(int group);
    void choose(std::size_t item);
    const ServerInfo* chosenServer() const;
    kit::TexturePtr markOf(const std::string& state) const;
    void leave();  // back to the screen that opened the list
    void enter();
    void handOver();

    int openType_ = 0;
    int group_ = 0;
    std::size_t chosen_ = 0;
    std::vector<ServerInfo> servers_;
    std::shared_ptr<kit::ListOf<std::string>> groups_;
    std::vector<std::shared_ptr<ServerItem>> items_;
    std::shared_ptr<kit::Button> beginButton_;
};

}  // namespace game
