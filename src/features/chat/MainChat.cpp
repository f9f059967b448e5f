/*
 * Draws the chat windows and sends what the player writes. MainChat and PrivateTalkPanel share
 * TalkDialog, which sets up the field, the scrolled lines and the choice of faces. Words go from
 * send through the window's speak to spoken, which filters them and hands them to the proxy; what
 * went out is added to ChatModel, and refresh redraws the lines from there. isAtNewest_ decides
 * whether a redraw also scrolls to the end.
 */
#include "features/chat/MainChat.h"

#include <optional>
#include <utility>

#include "game/assets/UIFactory.h"
#include "game/core/CommonFunctions.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/FriendsModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/LangChat.h"
#include "game/rules/Language.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/Say.h"
#include "game/sheets/Portrait.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/FaceText.h"

namespace game {
namespace {

constexpr float WIDEST = 640;  // of the words

void answerTap(const ChatItem& line) {
    // The two cases exclude each other: a talk needs toBattle 0, a team a number above it. A call
    // for help, at -1, does neither.
    if (line.opensTalk()) return PrivateTalkPanel::open(line.userName, line.userTitle, line.userPic);
    if (line.toBattle > 0) server().ask(NET_COMM_HALVEX_WAR_TEAM_JOIN, {line.toBattle});
}

std::string ownTitle() {
    // The current title serves as an index, so it must lie within the list of title rules.
    return Ini_Rules::ruleTitleVec()[static_cast<std::size_t>(UserInfoModel::getCurrentTitle())].strTitle;
}

// Lets the player speak over the chat's connection, and gives what others read of it. Nothing went out where there is
// none; he has heard why.
std::optional<std::string> spoken(const std::string& words, const auto& speak) {
    if (words.empty()) return say("mainChat_tips_1"), std::nullopt;
    std::string talk = CommonFunctions::filter(words);
    const auto proxy = AppFacade::getInstance().retrieveMediator<ChatCommunicatorProxy>();
    // speak is tried only where there is a proxy, and both failures give the same message.
    if (!proxy || !speak(*proxy, talk)) return say("chat_message_00"), std::nullopt;
    return talk;
}

// Forty faces. The chosen one's code goes to the field that it was opened for.
class FacePanel : public SheetDialog {
public:
    static constexpr std::string_view ID = "FacePanel";

    explicit FacePanel(std::function<void(const std::string& code)> chosen)
        : SheetDialog(ID, "people/faces"), chosen_(std::move(chosen)) {}

protected:
    void construct() override {
        lay();
        Value faces = Value::list();
        for (int face = 0; face < IconProvider::FACES; ++face)
            faces.add({{"picture", "CHAT:" + FaceText::frame(face)},
                       {"name", IconProvider::getMessage(IconProvider::keyOf(face))}});
        sheet_.fill({{"faces", faces}});
        sheet_.on("face", [this](int face) {
            // Closing may end this panel and the lambda's owner with it, so the callback is copied
            // first and called last.
            const auto chosen = chosen_;
            onClose();
            chosen(FaceText::code(face));
        });
    }

private:
    std::function<void(const std::string& code)> chosen_;
};

}  // namespace

// Gives the lower edge of the words, from which showHistory takes the height of its row. The
// ticker and the private panel measure the row themselves.
float writeLine(kit::Sprite& row, const ChatItem& line, float width) {
    constexpr float GAP = 5;
    const auto written = [&](std::string text) {
        return XQtextField::Options{.text = std::move(text), .width = width, .colour = line.colour(), .bold = true};
    };
    const auto name = row.add<XQtextField>(written(line.userName + ":"));  // of anything but faces
    const auto talk = row.add<FaceText>(written(line.talk));
    // The name has to be laid out first, since the words begin 5 beyond its right edge.
    talk->x = name->textBounds().right() + GAP;
    return talk->written().bottom();
}

void TalkDialog::layTalk(float height) {
    lay();
    lines_ = UIFactory::scrollContainer(sheet_.find("lines").get(), {.width = 880, .height = height});
    lines_->restyle().horizontal = false;
    lines_->on(kit::Event::SCROLL, [this](const kit::Event&) {
        constexpr float A_LINE = 40;
        // Within 40 of the end still counts as being at the newest line, so a small shift does not
        // stop the following. Whoever has scrolled further up keeps his place when lines arrive.
        isAtNewest_ = lines_->position().y + A_LINE > lines_->furthest().y;
    });
    // Each change is kept at once, so unsent words can be put back into the field when the window
    // is built or turns to another player.
    field()->on(kit::Event::CHANGE, [this](const kit::Event&) { draft() = field()->text(); });
    field()->on(kit::Event::ENTER, [this](const kit::Event&) { send(); });
    sheet_.on("send", [this] { send(); });
    sheet_.on("face", [this] {
        // Guarded by this dialog's scope, because the callback uses this while the face panel is a
        // dialog of its own.
        openDialog(std::make_shared<FacePanel>(scope().guard([this](const std::string& code) {
            field()->setText(field()->text() + code);
            field()->focus();  // he writes on, or sends it
        })));
    });
}

void TalkDialog::follow() {
    // The delay of 0 puts the scroll after the current work, when the new rows are in. furthest is
    // read only then, as it depends on them.
    if (isAtNewest_)
        kit::Scheduler::current().after(lines_->life(), 0, [this] { lines_->scrollTo(lines_->furthest()); });
}

void TalkDialog::send() {
    // If nothing went out, the words stay in the field for another try.
    if (!speak(field()->text())) return;
    // Set before refresh, whose call to follow reads it: after speaking, the player is taken to
    // his own line wherever he had scrolled.
    isAtNewest_ = true;
    field()->setText("");
    refresh();
}

// ---- the window

void MainChat::construct() {
    constexpr std::size_t LONGEST = 20;
    layTalk(462);
    field()->setLongest(LONGEST);
    field()->setText(draft_);
    sheet_.on("tabs", [this](int tab) {
        // The tab's number is cast directly, so the tabs must stand in the enum's order: world 0,
        // country 1, person 2.
        channel_ = static_cast<ChatModel::Channel>(tab);
        isAtNewest_ = true;
        refresh();
    });
    const Sheet::Words<PrivateTalk> row = [](const PrivateTalk& talk) {
        return Value{{"head", portrait(talk.pic)},
                     {"text", Language::msg("mainChat_lbl_1", talk.username)},
                     {"colour", talk.isNew ? "name" : "text"},
                     {"isNew", talk.isNew}};
    };
    const Sheet::Taps<PrivateTalk> taps = {
        {"talk", [](const PrivateTalk& talk) { PrivateTalkPanel::open(talk.username, talk.title, talk.pic); }},
        {"forget", [this](const PrivateTalk& talk) { ChatModel::forget(talk.username), refresh(); }}};
    talks_ = sheet_.list<PrivateTalk>("talks", row, taps);
    talks_->restyle().bars = kit::Scroller::Bars::Fixed;
    refresh();
}

void MainChat::onOpen() {
    // The chat bar answers this by resetting its count, effect and news.
    sendNotification(OPENED);
    // Before construct there is nothing to fill, and construct ends with a refresh of its own.
    if (constructed()) refresh();
}

void MainChat::refreshSoon() {
    // exchange gives false only to the first call, so many lines arriving together cost one
    // redraw. refresh takes the mark off again.
    if (!std::exchange(isOld_, true)) kit::Scheduler::current().after(scope(), 0, [this] { refresh(); });
}

void MainChat::refresh() {
    isOld_ = false;
    const int talks = static_cast<int>(ChatModel::talks.size());
    sheet_.change({{"tab", static_cast<int>(channel_)},
                   {"writes", channel_ != ChatModel::PERSON},
                   {"count", talks ? std::to_string(talks) : std::string()}});
    // Emptied on the person tab too, or the last history would stay there along with the talks.
    lines_->contents().removeAll();
    if (channel_ != ChatModel::PERSON) return showHistory();
    // The name decides whether two talks are the same, just as talkWith keeps one talk for each
    // name.
    talks_->renewItems(ChatModel::talks,
                       [](const PrivateTalk& one, const PrivateTalk& other) { return one.username == other.username; });
}

void MainChat::showHistory() {
    constexpr float LINE = 860, BELOW = 10, NEXT = 7;
    float y = 10;
    for (const ChatItem& line : ChatModel::histories[channel_]) {
        const auto row = lines_->contents().add<kit::Sprite>();
        const float height = writeLine(*row, line, WIDEST);
        const auto rule = UIFactory::image(
            row.get(), {.source = SheetFile::picture("CHAT:chatline"), .y = height + BELOW, .width = LINE});
        rule->opacity = 0.45f;
        if (line.opensTalk() || line.toBattle > 0) {
            UIFactory::image(
                row.get(),
                {.source = SheetFile::picture("THEME:list-accessory-drill-down-icon"), .x = LINE - 6, .y = 2});
            // A transparent area over the whole row, so a tap between the letters counts as well.
            // It is added last, to lie on top.
            const auto area = UIFactory::quad(row.get(), {.width = LINE, .height = height + BELOW});
            area->opacity = 0;
            // The line is captured by value, because the history may drop it from the front while
            // its row is still on the screen.
            area->onTap(scope(), [line] { answerTap(line); });
        }
        row->y = y;
        y += height + BELOW + NEXT;
    }
    follow();
}

bool MainChat::speak(const std::string& words) {
    // Empty words pass by this test, so spoken can answer them with its own message. The true
    // makes send clear the field here too.
    if (!words.empty() && PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) == 0)
        return GlobalMessage::showMsg(LangChat::sentence("netWorldMissProp")), true;
    const auto talk = spoken(words, [this](ChatCommunicatorProxy& proxy, const std::string& said) {
        return channel_ == ChatModel::WORLD ? proxy.chatWord(said, 1, ownTitle(), UserInfoModel::headPic)
                                            : proxy.chatCountry(said, ownTitle(), UserInfoModel::headPic);
    });
    // What is stored is the filtered text that spoken gives back, not what was typed.
    if (talk) ChatModel::add(channel_, {.userName = UserInfoModel::strNickName, .talk = *talk, .kind = ChatItem::OWN});
    return talk.has_value();
}

// ---- one player

void PrivateTalkPanel::open(const std::string& nickname, const std::string& title, int pic) {
    // These are the three keys that update reads; it takes the nickname as the sign that a player
    // is meant.
    openDialog(ID, {{"nickname", nickname}, {"title", title}, {"pic", pic}});
}

void PrivateTalkPanel::construct() {
    constexpr std::size_t LONGEST = 1000;  // the connection takes no line of any length
    layTalk(444);
    field()->setLongest(LONGEST);
    sheet_.on("befriend", [this] {
        if (FriendsModel::isFriends(username_)) return say("friends_message_11");
        server().ask(NET_COMM_ADD_FRIEND_USER, {username_});
        // The friends are fetched again so that isStranger can be worked out anew. The answer may
        // come after the panel has closed, hence the guard.
        server().fetch(NET_COMM_FRIEND_USER_INFO, {1, 30}, scope().guard([this](const Value&) { refresh(); }));
    });
    sheet_.on("write", [this] { openDialog("Letter", {{"recipient", username_}}); });
}

void PrivateTalkPanel::update(const Value& player) {
    // A value without a nickname keeps the player and only redraws.
    if (player.has("nickname")) {
        username_ = player["nickname"].text(), title_ = player["title"].text(), pic_ = player["pic"].integer();
        isAtNewest_ = true;
        // A copy, since the handler of CHANGE writes to draft() while this text is being set.
        field()->setText(std::string(draft()));
    }
    refresh();
}

// The other's words stand on paper, the player's own on lacquer.
void PrivateTalkPanel::refresh() {
    constexpr float RIGHT = 872, WORDS = 560, EDGE = 16, NEXT = 12;
    // Being drawn here counts as being read. MainChat is refreshed at the end so that its list of
    // talks loses the mark as well.
    talk().isNew = false;
    sheet_.change({{"head", portrait(pic_)},
                   {"name", "[" + title_ + "]" + username_},
                   {"isStranger", !FriendsModel::isFriends(username_)}});
    lines_->contents().removeAll();
    float y = 7;
    for (const ChatItem& line : talk().lines) {
        const bool isOwn = line.kind == ChatItem::OWN;
        const auto words = std::make_shared<kit::Sprite>();
        writeLine(*words, line, WORDS);
        // Measured first, because the ground takes its size from the words. Words that reach to
        // 200 get a ground of 200 + 2 * 16 = 232, and the player's own then begins at 872 - 232 =
        // 640, flush with the right side.
        const kit::Rect size = words->bounds();
        const auto row = lines_->contents().add<kit::Sprite>();
        const auto ground = row->add<kit::SlicedImage>(SheetFile::picture(isOwn ? "UI:messageBg" : "CHAT:talkPaper"),
                                                       isOwn ? kit::Rect{14, 14, 32, 32} : kit::Rect{44, 12, 40, 20});
        ground->setWidth(size.right() + 2 * EDGE), ground->setHeight(size.bottom() + (isOwn ? EDGE : 1.5f * EDGE));
        // Added after the ground, so the words lie on top of it.
        row->add(words);
        words->x = EDGE, words->y = EDGE / 2;
        row->x = isOwn ? RIGHT - ground->width() : 0;
        row->y = y;
        y += ground->height() + NEXT;
    }
    follow();
    tellDialog<MainChat>(&MainChat::refresh);
}

bool PrivateTalkPanel::speak(const std::string& words) {
    const auto talk = spoken(words, [&](ChatCommunicatorProxy& proxy, const std::string& said) {
        return proxy.chatPerson(username_, said, ownTitle(), UserInfoModel::headPic);
    });
    if (talk)
        ChatModel::addTo(ChatModel::talkWith(username_),
                         {.userName = Language::msg("self"), .talk = *talk, .kind = ChatItem::OWN});
    return talk.has_value();
}

}  // namespace game
