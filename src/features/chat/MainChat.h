#pragma once

#include "features/chat/ChatModel.h"
#include "game/sheets/SheetDialog.h"
#include "kit/controls/ScrollContainer.h"
#include "kit/controls/TextInput.h"

namespace game {

// Somebody's name, and beside it his words, broken at that width. Tells where the letters end below; faces stand out.
float writeLine(kit::Sprite& row, const ChatItem& line, float width);

// What was said, above a field to answer in.
class TalkDialog : public SheetDialog {
public:
    void update(const Value&) override { refresh(); }
    virtual void refresh() = 0;

protected:
    using SheetDialog::SheetDialog;

    void layTalk(float height);  // of the lines
    void follow();               // to the newest line, unless he reads older ones
    std::shared_ptr<kit::TextInput> field() const { return sheet_.find<kit::TextInput>("words"); }
    virtual std::string& draft() = 0;                  // what the player is about to write
    virtual bool speak(const std::string& words) = 0;  // false: nobody has heard it

    std::shared_ptr<kit::ScrollContainer> lines_;
    bool isAtNewest_ = true;

private:
    void send();
};

// The chat's window: what is said in the world and in the player's country, and his private talks.
class MainChat : public TalkDialog {
public:
    static constexpr std::string_view ID = "MainChat";
    static constexpr std::string_view OPENED = "CHAT_WINDOW_OPENED";

    MainChat() : TalkDialog(ID, "people/chat") {}

    void onOpen() override;
    void refresh() override;
    void refreshSoon();  // once, however many lines come in a frame

protected:
    void construct() override;
    std::string& draft() override { return draft_; }
    bool speak(const std::string& words) override;

private:
    void showHistory();

    ChatModel::Channel channel_ = ChatModel::WORLD;  // it opens where it was closed,
    std::string draft_;                              // with the words that were not sent
    bool isOld_ = false;
    std::shared_ptr<kit::ListOf<PrivateTalk>> talks_;
};

// The talk with one player. Its news name him: nickname, title, pic.
class PrivateTalkPanel : public TalkDialog {
public:
    static constexpr std::string_view ID = "PrivateTalkPanel";

    PrivateTalkPanel() : TalkDialog(ID, "people/private-talk") {}

    void update(const Value& player) override;
    void refresh() override;
    const std::string& username() const { return username_; }

    static void open(const std::string& nickname, const std::string& title, int pic);

protected:
    void construct() override;
    std::string& draft() override { return talk().draft; }
    bool speak(const std::string& words) override;

private:
    PrivateTalk& talk() const { return ChatModel::talkWith(username_, title_, pic_); }

    std::string username_, title_;
    int pic_ = 0;
};

}  // namespace game
