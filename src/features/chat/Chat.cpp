#include "features/chat/Chat.h"

#include <algorithm>

#include "features/chat/MainChat.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/CommonFunctions.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/LangChat.h"
#include "game/rules/Language.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/Say.h"
#include "game/view/MusicPlayer.h"
#include "game/widgets/FaceText.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr float BAND = 50;

std::string ownTitle() {
    return Ini_Rules::ruleTitleVec()[static_cast<std::size_t>(UserInfoModel::getCurrentTitle())].strTitle;
}

// Lets him speak over the chat's connection. He hears when nobody could.
bool isHeard(const std::function<bool(ChatCommunicatorProxy&)>& speak) {
    const auto proxy = AppFacade::getInstance().retrieveMediator<ChatCommunicatorProxy>();
    if (proxy && speak(*proxy)) return true;
    game::say("chat_message_00");
    return false;
}

ChatItem lineOf(const Value& body, ChatItem::Kind kind) {
    return {.userName = body["nickname"].text(),
            .talk = body["msg"].text(),
            .kind = kind,
            .userTitle = body["title"].text(),
            .userPic = body["pic"].integer(),
            .toBattle = body["args"].integer()};
}

}  // namespace

// ---- the news

Ticker::Ticker(const kit::TexturePtr& band) {
    const auto ground = add<kit::SlicedImage>(band, kit::Rect{50, 5, 910, 35});
    ground->setWidth(Global::sceneWidth()), ground->setHeight(BAND);
    ground->opacity = 0.5f;
    band_ = ground;
    band_->visible = false;
    touchable = false;
}

void Ticker::run(const std::string& source, const ChatItem& line) {
    constexpr std::size_t MOST = 10;
    waiting_.push_back({source, line});
    if (waiting_.size() > MOST) waiting_.pop_front();
    if (running_.empty()) next();
}

// Each begins when the one before has come in.
void Ticker::next() {
    if (waiting_.empty()) return;
    const News news = std::move(waiting_.front());
    waiting_.pop_front();
    begin(news);
}

void Ticker::begin(const News& news) {
    const auto& [source, line] = news;
    constexpr std::size_t LONGEST = 65, CUT = 45;
    constexpr float WIDEST = 4000, GAP = 5, Y = 8;
    const std::string prefix = source.empty() ? line.userName + ":" : "[" + source + "][" + line.userName + "]:";
    const std::string whole = FaceText::asWritten(line.talk);
    const std::string talk = kit::utf16Length(whole) > LONGEST ? kit::utf16Prefix(whole, CUT) + "... ..." : whole;
    const auto item = add<kit::Sprite>();
    const auto written = [&](const std::string& text) {
        const auto part = item->add<FaceText>(
            XQtextField::Options{.text = text, .width = WIDEST, .colour = line.colour(), .bold = true});
        part->y = Y;
        return part;
    };
    const auto name = written(prefix);
    written(talk)->x = name->written().right() + GAP;
    item->x = Global::sceneWidth() + 20;
    running_.push_back(item);
    band_->visible = true;
}

void Ticker::clear() {
    for (const auto& item : running_) item->removeFromParent();
    running_.clear();
    waiting_.clear();
    band_->visible = false;
}

void Ticker::step() {
    constexpr float PACE = 2.5f;
    for (const auto& item : running_) item->x -= PACE;
    if (!running_.empty() && running_.back()->x + running_.back()->width() <= Global::sceneWidth() + 20) next();
    if (running_.empty() || running_.front()->x + running_.front()->width() > 0) return;
    running_.front()->removeFromParent();
    running_.pop_front();
    band_->visible = !running_.empty();
}

// ---- the button

void Chat::construct() {
    news_ = add<Ticker>(picture("newsBg"));
    corner_ = UIFactory::sprite(this);
    const auto open = UIFactory::button(
        corner_.get(), {.skins = {.normal = picture("channel"), .pressed = picture("channel_down")}, .onTriggered = [] {
                            MusicPlayer::playEffect("btn");
                            openDialog(MainChat::ID);
                        }});
    open->name = "chat";
    badge_ = UIFactory::sprite(corner_.get(), 8, 8);
    badge_->touchable = false;
    UIFactory::image(badge_.get(), {.source = picture("num_bg")});
    number_ = UIFactory::label(badge_.get(),
                               {.y = 1, .width = 40, .textFormat = textFormat(26, 0x00232E, kit::Align::Centre)});
    place({Global::sceneWidth() - 300, Global::SCENE_HEIGHT - 100}, Global::SCENE_HEIGHT - BAND);
    fit();
    refresh();
    EnterFrameCall::add(scope(), [this] { news_->step(); });
}

void Chat::place(kit::Point button, float newsY) {
    corner_->x = button.x, corner_->y = button.y;
    news_->clear();
    news_->y = newsY;
}

void Chat::setIconVisible(bool isVisible) {
    corner_->visible = isVisible;
}

void Chat::refresh() {
    badge_->visible = ChatModel::newNums > 0;
    number_->setText(std::to_string(ChatModel::newNums));
}

void Chat::callAttention() {
    constexpr float PACE = 6;
    if (effect_) return;
    effect_ = corner_->add<kit::Clip>(pictures("btn_effect_1"), PACE);
    effect_->touchable = false;
}

void Chat::show(ChatModel::Channel channel, const ChatItem& line) {
    const bool hasSource = line.kind != ChatItem::BULLETIN && line.kind != ChatItem::SYSTEM;
    news_->run(hasSource ? Language::msg(channel == ChatModel::WORLD ? "world_msg" : "country_msg") : "", line);
}

void Chat::opened() {
    ChatModel::newNums = 0;
    if (effect_) effect_->removeFromParent();
    effect_.reset();
    cleanRollMsg();
    refresh();
}

void Chat::cleanRollMsg() {
    news_->clear();
}

// ---- what is said

ChatMediator::ChatMediator(std::shared_ptr<Chat> chat) : Mediator(NAME), chat_(std::move(chat)) {
    hearLines();
    hearScreens();
}

void ChatMediator::add(ChatModel::Channel channel, ChatItem line) {
    ChatModel::add(channel, line);
    if (const auto window = openDialogOf<MainChat>()) return window->tell([it = window.get()] { it->refreshSoon(); });
    chat_->tell([this, channel, line] { chat_->show(channel, line); });
}

void ChatMediator::hearLines() {
    using Proxy = ChatCommunicatorProxy;
    on(Proxy::NET_WORLDRECEIVE, [this](const Notification& n) {
        constexpr int PLAIN = 1;
        add(ChatModel::WORLD, lineOf(n.body, n.body["msgtype"].integer() == PLAIN ? ChatItem::PLAYER : ChatItem::CALL));
    });
    on(Proxy::NET_COUNTRYRECEIVE,
       [this](const Notification& n) { add(ChatModel::COUNTRY, lineOf(n.body, ChatItem::PLAYER)); });
    on(Proxy::NET_PERSONRECEIVE, [this](const Notification& n) {
        const ChatItem line = lineOf(n.body, ChatItem::PRIVATE);
        PrivateTalk& talk = ChatModel::talkWith(line.userName, line.userTitle, line.userPic);
        ChatModel::addTo(talk, line);
        const auto panel = openDialogOf<PrivateTalkPanel>();
        const bool isRead = panel && panel->username() == line.userName;
        talk.isNew = !isRead;
        if (panel) ChatModel::newNums = 0;
        const auto window = openDialogOf<MainChat>();
        if (!window) ++ChatModel::newNums;
        if (panel) panel->tell([it = panel.get()] { it->refresh(); });
        if (window) window->tell([it = window.get()] { it->refreshSoon(); });
        chat_->tell([this] { chat_->callAttention(), chat_->refresh(); });
    });
    on(Proxy::SYSTEM_MSG_SEND, [this](const Notification& n) {
        const bool isBulletin = n.body["type"].text() == "BULLETIN";
        add(ChatModel::WORLD, {.userName = Language::msg(isBulletin ? "scroll_msg" : "system_msg"),
                               .talk = n.body["msg"].text(),
                               .kind = isBulletin ? ChatItem::BULLETIN : ChatItem::SYSTEM});
        chat_->tell([this] { chat_->callAttention(); });
    });
    on("SEND_WORD_MES", [this](const Notification& n) { call(n.body); });
}

// A team that looks for players, or a player who looks for help with a riddle.
void ChatMediator::call(const Value& body) {
    constexpr int HELP = -1, IS_PLAIN = 1, IS_TEAM = 2;
    const int team = body["teamId"].integer();
    ChatModel::add(ChatModel::WORLD, {.userName = body["title"].text(),
                                      .talk = body["msg"].text(),
                                      .kind = ChatItem::OWN_CALL,
                                      .toBattle = team == HELP ? HELP : 0});
    if (const auto window = openDialogOf<MainChat>()) window->tell([it = window.get()] { it->refresh(); });
    if (const auto proxy = AppFacade::getInstance().retrieveMediator<ChatCommunicatorProxy>())
        proxy->chatWord(body["msg"].text(), team == HELP ? IS_PLAIN : IS_TEAM, body["title"].text(), 0, team);
}

void ChatMediator::hearScreens() {
    const auto hear = [this](std::string_view notification, std::function<void(const Value&)> deed) {
        on(notification, [this, deed = std::move(deed)](const Notification& n) {
            if (chat_->constructed()) deed(n.body);
        });
    };
    const float bottom = Global::SCENE_HEIGHT - BAND, buttonY = Global::SCENE_HEIGHT - 100;
    hear("CHANGE_CHAT_BTN_POINT", [this](const Value&) { chat_->place({Global::sceneWidth() - 110, 55}, 45); });
    hear("RETURN_CHAT_BTN_POINT", [this, bottom, buttonY](const Value&) {
        chat_->place({Global::sceneWidth() - 300, buttonY}, bottom);
    });
    hear("CHANGE_CHAT_BTN_BESIDE", [this, bottom, buttonY](const Value&) {
        chat_->place({Global::sceneWidth() - 200, buttonY}, bottom);
    });
    hear("ICON_VISIBLE_FALSE", [this](const Value&) { chat_->setIconVisible(false); });
    hear("ICON_VISIBLE_TRUE", [this](const Value&) { chat_->setIconVisible(true); });
    hear(MainChat::OPENED, [this](const Value&) { chat_->opened(); });
    on("OPENCHATPANEL", [](const Notification&) { openDialog(MainChat::ID); });
    on(notify::FORGET_PLAYER, [this](const Notification&) {
        ChatModel::clear();
        if (chat_->constructed()) chat_->opened();
    });
}

bool ChatMediator::say(ChatModel::Channel channel, const std::string& words) {
    if (words.empty()) return game::say("mainChat_tips_1"), false;
    if (PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) == 0)
        return GlobalMessage::showMsg(LangChat::sentence("netWorldMissProp")), true;
    const std::string talk = CommonFunctions::filter(words);
    const auto speak = [&](ChatCommunicatorProxy& proxy) {
        return channel == ChatModel::WORLD ? proxy.chatWord(talk, 1, ownTitle(), UserInfoModel::headPic)
                                           : proxy.chatCountry(talk, ownTitle(), UserInfoModel::headPic);
    };
    if (!isHeard(speak)) return false;
    ChatModel::add(channel, {.userName = UserInfoModel::strNickName, .talk = talk, .kind = ChatItem::OWN});
    return true;
}

bool ChatMediator::whisper(const std::string& username, const std::string& words) {
    if (words.empty()) return game::say("mainChat_tips_1"), false;
    const std::string talk = CommonFunctions::filter(words);
    const auto speak = [&](ChatCommunicatorProxy& proxy) {
        return proxy.chatPerson(username, talk, ownTitle(), UserInfoModel::headPic);
    };
    if (!isHeard(speak)) return false;
    ChatModel::addTo(ChatModel::talkWith(username),
                     {.userName = Language::msg("self"), .talk = talk, .kind = ChatItem::OWN});
    return true;
}

}  // namespace game
