#pragma once

#include <deque>

#include "features/chat/ChatModel.h"
#include "game/sheets/Sheet.h"
#include "game/view/BaseUI.h"
#include "kit/display/Clip.h"

namespace game {

// News that run from right to left, one behind the other.
class Ticker : public kit::Sprite {
public:
    explicit Ticker(const kit::TexturePtr& band);

    void run(const std::string& source, ChatItem line);  // source: 世界, 国家, or none
    void clear();
    void step();  // in each frame

private:
    void next();

    std::shared_ptr<kit::DisplayObject> band_;
    std::deque<std::shared_ptr<kit::Sprite>> running_;
    std::deque<ChatItem> waiting_;  // the newest; who comes later than they can be read is in the history
};

// What of the chat is always on the screen: the button to its window, how many have written to the player, and the
// news.
class Chat : public BaseUI {
public:
    Chat() : BaseUI({AssetsConstant::CHAT, AssetsConstant::OPERATOR}) { waitsToBeTold = true; }

    void show(ChatModel::Channel channel, const ChatItem& line);  // a new one
    void callAttention();                                         // until the window opens
    void refresh();
    void opened();
    void cleanRollMsg() { news_->clear(); }
    void place(kit::Point button, float newsY);
    void setIconVisible(bool isVisible) { corner_->visible = isVisible; }

protected:
    void construct() override;

private:
    std::shared_ptr<Ticker> news_;
    std::shared_ptr<kit::Sprite> corner_;
    Sheet button_;
    std::shared_ptr<kit::Clip> effect_;
};

// Takes what the connection brings, and what other screens have to say, whatever is open.
class ChatMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "CHAT_MEDIATOR";

    explicit ChatMediator(std::shared_ptr<Chat> chat);

    // What the player says. They tell whether it went out.
    static bool say(ChatModel::Channel channel, const std::string& words);
    static bool whisper(const std::string& username, const std::string& words);

private:
    void hearLines();
    void hearScreens();
    void add(ChatModel::Channel channel, ChatItem line);
    void call(const Value& body);

    std::shared_ptr<Chat> chat_;
};

}  // namespace game
