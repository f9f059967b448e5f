/*
 * Keeps the part of the chat that stays on the screen and routes incoming messages. ChatMediator
 * turns them into ChatItems, stores them in ChatModel and then tells the open windows; a world or
 * country line becomes running news only if MainChat is not there to take it. Chat owns the button
 * with its count and effect, and the Ticker, which moves once a frame. Its parts exist only after
 * construct, so the mediator reaches it through tell or checks constructed first. enterChatBar
 * gives the same Chat to the layer and the mediator.
 */
#include <deque>

#include "features/chat/MainChat.h"
#include "game/assets/UIFactory.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/rules/Language.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Registry.h"
#include "game/widgets/FaceText.h"
#include "kit/base/Utf8.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

// The news takes the lowest 50 of the scene; the button's usual place is 100 above the lower edge.
constexpr float BAND = 50, NEWS_Y = Global::SCENE_HEIGHT - BAND, BUTTON_Y = Global::SCENE_HEIGHT - 100;

// args becomes toBattle, which decides what a tap on the line does in the window: above 0 it joins
// that team, at 0 it can open a talk with the speaker.
ChatItem lineOf(const Value& body, ChatItem::Kind kind) {
    return {.userName = body["nickname"].text(),
            .talk = body["msg"].text(),
            .kind = kind,
            .userTitle = body["title"].text(),
            .userPic = body["pic"].integer(),
            .toBattle = body["args"].integer()};
}

}  // namespace

// News that run from right to left, one behind the other.
class Ticker : public kit::Sprite {
public:
    explicit Ticker(const kit::TexturePtr& band) {
        const auto ground = add<kit::SlicedImage>(band, kit::Rect{50, 5, 910, 35});
        ground->setWidth(Global::sceneWidth()), ground->setHeight(BAND);
        ground->opacity = 0.5f;
        band_ = ground;
        // Hidden until next starts a line; step hides it again when the last one has left.
        band_->visible = false;
        touchable = false;
    }

    void run(const std::string& source, ChatItem line) {  // source: 世界, 国家, or none
        constexpr std::size_t MOST = 10, LONGEST = 65, CUT = 45;
        // With a source the name reads [世界][name]. Without one it stays bare.
        if (!source.empty()) line.userName = "[" + source + "][" + line.userName + "]";
        line.talk = FaceText::asWritten(line.talk);
        // Counted in UTF-16 units, after asWritten has changed the text: 65 units stay whole, 66
        // are cut to 45 and get the dots.
        if (kit::utf16Length(line.talk) > LONGEST) line.talk = kit::utf16Prefix(line.talk, CUT) + "... ...";
        waiting_.push_back(std::move(line));
        // An eleventh waiting line pushes out the oldest, so the news does not fall far behind a
        // busy channel.
        if (waiting_.size() > MOST) waiting_.pop_front();
        // step calls next only while something runs, so the first line has to be started here.
        if (running_.empty()) next();
    }

    void clear() {
        // The rows are children of this sprite and would stay on the screen if only the deque
        // forgot them.
        for (const auto& item : running_) item->removeFromParent();
        running_.clear();
        waiting_.clear();
        band_->visible = false;
    }

    void step() {  // in each frame
        constexpr float PACE = 2.5f;
        for (const auto& item : running_) item->x -= PACE;
        if (!running_.empty() && running_.back()->x + running_.back()->width() <= Global::sceneWidth() + 20) next();
        // Lines move at one pace and in order, so only the front one needs to be tested for having
        // left.
        if (running_.empty() || running_.front()->x + running_.front()->width() > 0) return;
        running_.front()->removeFromParent();
        running_.pop_front();
        // next has already had its turn above, so if nothing runs now, nothing was waiting either.
        band_->visible = !running_.empty();
    }

private:
    // Each begins when the one before has come in.
    void next() {
        constexpr float WIDEST = 4000, Y = 8;
        if (waiting_.empty()) return;
        const auto item = add<kit::Sprite>();
        writeLine(*item, waiting_.front(), WIDEST);
        item->x = Global::sceneWidth() + 20, item->y = Y;
        waiting_.pop_front();
        running_.push_back(item);
        band_->visible = true;
    }

    std::shared_ptr<kit::DisplayObject> band_;
    std::deque<std::shared_ptr<kit::Sprite>> running_;
    std::deque<ChatItem> waiting_;  // the newest; who comes later than they can be read is in the history
};

// What of the chat is always on the screen: the button to its window, how many have written to the player, and the
// news.
class Chat : public BaseUI {
public:
    Chat() : BaseUI({AssetsConstant::CHAT, AssetsConstant::OPERATOR}) { waitsToBeTold = true; }

    void show(ChatModel::Channel channel, const ChatItem& line) {  // a new one
        // Bulletins and system lines carry a label in place of a name, so they get no channel in
        // front.
        const bool hasSource = line.kind != ChatItem::BULLETIN && line.kind != ChatItem::SYSTEM;
        news_->run(hasSource ? Language::msg(channel == ChatModel::WORLD ? "world_msg" : "country_msg") : "", line);
    }

    void callAttention() {  // until the window opens
        constexpr float PACE = 6;
        // One effect is enough, however many messages come before the window opens.
        if (effect_) return;
        effect_ = corner_->add<kit::Clip>(pictures("btn_effect_1"), PACE);
        effect_->touchable = false;
    }

    void refresh() { button_.fill({{"count", ChatModel::newNums}}); }

    void opened() {
        ChatModel::newNums = 0;
        if (effect_) effect_->removeFromParent();
        // Must be emptied, or callAttention would take the old effect for a running one and add no
        // other.
        effect_.reset();
        cleanRollMsg();
        refresh();
    }

    void cleanRollMsg() { news_->clear(); }

    void place(kit::Point button, float newsY) {
        corner_->x = button.x, corner_->y = button.y;
        // Lines on their way are dropped, not moved along. They were stored in ChatModel before
        // they came here.
        news_->clear();
        news_->y = newsY;
    }

    void setIconVisible(bool isVisible) { corner_->visible = isVisible; }

protected:
    void construct() override {
        news_ = add<Ticker>(picture("newsBg"));
        corner_ = UIFactory::sprite(this);
        button_ = Sheet(*corner_, SheetFile::items("people/chat-button"));
        button_.on("chat", [] { openDialog(MainChat::ID); });
        // place clears and moves the ticker and moves the corner, so both must exist by now.
        place({Global::sceneWidth() - 300, BUTTON_Y}, NEWS_Y);
        fit();
        refresh();
        // The ticker has no clock of its own. It moves 2.5 with each call, so its speed follows
        // the frame rate.
        EnterFrameCall::add(scope(), [this] { news_->step(); });
    }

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

    explicit ChatMediator(std::shared_ptr<Chat> chat) : Mediator(NAME), chat_(std::move(chat)) {
        hearLines();
        hearScreens();
    }

private:
    void hearLines() {
        using Proxy = ChatCommunicatorProxy;
        on(Proxy::NET_WORLDRECEIVE, [this](const Notification& n) {
            // Any other msgtype makes the line a CALL, which has its own colour but opens a talk
            // just as a player's line does.
            constexpr int PLAIN = 1;
            add(ChatModel::WORLD,
                lineOf(n.body, n.body["msgtype"].integer() == PLAIN ? ChatItem::PLAYER : ChatItem::CALL));
        });
        on(Proxy::NET_COUNTRYRECEIVE,
           [this](const Notification& n) { add(ChatModel::COUNTRY, lineOf(n.body, ChatItem::PLAYER)); });
        on(Proxy::NET_PERSONRECEIVE, [this](const Notification& n) {
            const ChatItem line = lineOf(n.body, ChatItem::PRIVATE);
            // A reference into a vector, which a further new talk could leave dangling. It is used
            // for the last time before any dialog is told to refresh.
            PrivateTalk& talk = ChatModel::talkWith(line.userName, line.userTitle, line.userPic);
            ChatModel::addTo(talk, line);
            const auto panel = openDialogOf<PrivateTalkPanel>();
            // The panel may be open on somebody else, and then the line is still unread.
            talk.isNew = !panel || panel->username() != line.userName;
            if (panel) ChatModel::newNums = 0;
            tellDialog<PrivateTalkPanel>(&PrivateTalkPanel::refresh);
            // Only a line that MainChat is not open to show raises the count.
            if (!tellDialog<MainChat>(&MainChat::refreshSoon)) ++ChatModel::newNums;
            chat_->tell([this] { chat_->callAttention(), chat_->refresh(); });
        });
        on(Proxy::SYSTEM_MSG_SEND, [this](const Notification& n) {
            // These messages have no history of their own and go to that of the world, under a
            // label from Language.
            const bool isBulletin = n.body["type"].text() == "BULLETIN";
            add(ChatModel::WORLD, {.userName = Language::msg(isBulletin ? "scroll_msg" : "system_msg"),
                                   .talk = n.body["msg"].text(),
                                   .kind = isBulletin ? ChatItem::BULLETIN : ChatItem::SYSTEM});
            chat_->tell([this] { chat_->callAttention(); });
        });
        on("SEND_WORD_MES", [this](const Notification& n) { call(n.body); });
    }

    void hearScreens() {
        // A deed that comes before Chat is constructed is dropped, not kept for later: place,
        // setIconVisible and opened all use parts that construct creates.
        const auto hear = [this](std::string_view notification, std::function<void()> deed) {
            on(notification, [this, deed = std::move(deed)](const Notification&) {
                if (chat_->constructed()) deed();
            });
        };
        // Static, because the lambdas below hold references to its entries and run after this
        // function has returned.
        static constexpr struct {
            std::string_view told;
            float fromRight, y, newsY;
        } PLACES[] = {{"CHANGE_CHAT_BTN_POINT", 110, 55, 45},
                      {"RETURN_CHAT_BTN_POINT", 300, BUTTON_Y, NEWS_Y},
                      {"CHANGE_CHAT_BTN_BESIDE", 200, BUTTON_Y, NEWS_Y}};
        for (const auto& at : PLACES)
            hear(at.told, [this, &at] { chat_->place({Global::sceneWidth() - at.fromRight, at.y}, at.newsY); });
        hear("ICON_VISIBLE_FALSE", [this] { chat_->setIconVisible(false); });
        hear("ICON_VISIBLE_TRUE", [this] { chat_->setIconVisible(true); });
        hear(MainChat::OPENED, [this] { chat_->opened(); });
        on("OPENCHATPANEL", [](const Notification&) { openDialog(MainChat::ID); });
        // The memory is cleared in any case, the view only if it exists. opened serves here for
        // what it resets: count, effect and running news.
        on(notify::FORGET_PLAYER, [this](const Notification&) {
            ChatModel::clear();
            if (chat_->constructed()) chat_->opened();
        });
    }

    // The line is stored first, so the window finds it when it redraws. The open window makes the
    // news needless; otherwise the deed captures copies and does not depend on this call's
    // parameters.
    void add(ChatModel::Channel channel, ChatItem line) {
        ChatModel::add(channel, line);
        if (tellDialog<MainChat>(&MainChat::refreshSoon)) return;
        chat_->tell([this, channel, line] { chat_->show(channel, line); });
    }

    // A team that looks for players, or a player who looks for help with a riddle.
    void call(const Value& body) {
        // Team -1 asks for help: it is kept as toBattle -1 and goes out as a plain line. Any other
        // number goes out as a team's call, while the player's own copy gets toBattle 0. The kind
        // OWN_CALL keeps that copy from opening a talk with himself.
        constexpr int HELP = -1, IS_PLAIN = 1, IS_TEAM = 2;
        const int team = body["teamId"].integer();
        ChatModel::add(ChatModel::WORLD, {.userName = body["title"].text(),
                                          .talk = body["msg"].text(),
                                          .kind = ChatItem::OWN_CALL,
                                          .toBattle = team == HELP ? HELP : 0});
        tellDialog<MainChat>(&MainChat::refresh);
        if (const auto proxy = AppFacade::getInstance().retrieveMediator<ChatCommunicatorProxy>())
            proxy->chatWord(body["msg"].text(), team == HELP ? IS_PLAIN : IS_TEAM, body["title"].text(), 0, team);
    }

    std::shared_ptr<Chat> chat_;
};

void enterChatBar(Registry& game) {
    const auto chat = std::make_shared<Chat>();
    game.layer(Game::CHAT, chat);
    game.mediator<ChatMediator>(chat);
}

}  // namespace game
