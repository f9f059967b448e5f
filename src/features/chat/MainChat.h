#pragma once

#include "features/chat/ChatModel.h"
#include "game/sheets/SheetDialog.h"
#include "kit/controls/ScrollContainer.h"

namespace game {

// The chat's window: what is said in the world and in the player's country, and his private talks.
class MainChat : public SheetDialog {
public:
    static constexpr std::string_view ID = "MainChat";
    static constexpr std::string_view OPENED = "CHAT_WINDOW_OPENED";

    MainChat() : SheetDialog(ID, "people/chat") {}

    void onOpen() override;
    void update(const Value&) override { refresh(); }
    void refresh();
    void refreshSoon();  // once, however many lines come in a frame

protected:
    void construct() override;

private:
    void showHistory();
    void showTalks();
    void send();

    ChatModel::Channel channel_ = ChatModel::WORLD;  // it opens where it was closed,
    std::string draft_;                              // with the words that were not sent
    bool isOld_ = false;
    std::shared_ptr<kit::ScrollContainer> lines_;
    std::shared_ptr<kit::ListOf<PrivateTalk>> talks_;
};

// The talk with one player. Its news name him: nickname, title, pic.
class PrivateTalkPanel : public SheetDialog {
public:
    static constexpr std::string_view ID = "PrivateTalkPanel";

    PrivateTalkPanel() : SheetDialog(ID, "people/private-talk") {}

    void update(const Value& player) override;
    void refresh();
    const std::string& username() const { return username_; }

    static void open(const std::string& nickname, const std::string& title, int pic);

protected:
    void construct() override;

private:
    void send();

    std::string username_, title_;
    int pic_ = 0;
    std::shared_ptr<kit::ScrollContainer> lines_;
};

// Forty faces. The chosen one's code goes to the field that it was opened for.
class FacePanel : public SheetDialog {
public:
    static constexpr std::string_view ID = "FacePanel";

    explicit FacePanel(std::function<void(const std::string& code)> chosen)
        : SheetDialog(ID, "people/faces"), chosen_(std::move(chosen)) {}

protected:
    void construct() override;

private:
    std::function<void(const std::string& code)> chosen_;
};

}  // namespace game
