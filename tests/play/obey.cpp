// Somebody who obeys every hand of the tutorial, and before each step may do one thing that nobody has asked him for. A
// hand that does him wrong is a fault:
//
//     tools/walk build/pictures/obey build/obey [DETOUR]
//
//     way out   "back", right where he was sent, or where he has something to do
//     again     it asks for what he has done
//     name      its words name another button than the one that it points at
//     hides     it lies over its own words, or over those of its button

#include <cstdio>
#include <regex>

#include "Newcomer.h"
#include "game/core/AppFacade.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/view/DialogLayer.h"
#include "game/view/Newer.h"
#include "game/view/NpcDialog.h"
#include "kit/controls/List.h"
#include "kit/controls/ScrollContainer.h"
#include "kit/display/TextField.h"

namespace {

using namespace game;

constexpr double LOOKS_ROUND = 4, HESITATES = 0.7;  // seconds

// The replies that tell of a deed. A battle may have to be repeated.
class Deeds : public Mediator {
public:
    Deeds() : Mediator("DEEDS") {
        on(Coding::NEWER_COMM, [this](const Notification& n) {
            if (!std::set{61, 63, 71, 74, 87, 88}.contains(n.body["coms"].integer())) ++count;
        });
    }
    int count = 0;
};

std::string wordsOf(const kit::TextField& field) {
    return std::regex_replace(field.text(), std::regex("<[^>]*>"), "");
}

bool holds(const std::string& text, const std::string& part) {
    return text.find(part) != std::string::npos;
}

using Texts = std::vector<const kit::TextField*>;

void addTexts(const kit::DisplayObject& object, Texts& texts) {
    if (!object.visible) return;
    const auto* text = dynamic_cast<const kit::TextField*>(&object);
    if (text && !text->text().empty()) texts.push_back(text);
    if (const auto* holder = dynamic_cast<const kit::Sprite*>(&object))
        for (const auto& child : holder->children()) addTexts(*child, texts);
}

// More than an eighth of what is written lies under the hand, whose shape counts from the fingertip.
bool hides(const newerTips& hand, const kit::TextField& text) {
    constexpr kit::Rect SHAPE[] = {{-8, -8, 20, 30}, {2, 16, 20, 24}, {-6, 34, 58, 30}, {18, 62, 36, 18}};
    const kit::Point finger = hand.toStage(hand.finger());
    const kit::Rect words = text.matrixTo(*hand.stage()).around(text.textBounds());
    float hidden = 0;
    for (const kit::Rect& part : SHAPE) {
        const kit::Rect both = words.intersected({finger.x + part.x, finger.y + part.y, part.width, part.height});
        if (!both.isEmpty()) hidden += both.width * both.height;
    }
    return 8 * hidden > words.width * words.height;
}

std::string place() {
    const auto dialog = frontDialog();
    return Global::CURRENT_SCENE + "/" + (dialog ? dialog->id : "");
}

class Obedient {
public:
    Obedient(Player& player, std::string_view detour) : player_(player), detour_(detour) { hearDeeds(); }
    void act();

    int steps = 0, detours = 0, faults = 0;

private:
    // What a hand says, and to what it points.
    struct Sight {
        const newerTips* hand;
        Texts words, labels;  // its own, and those of the control
        bool isWayOut;
        std::string step;
    };
    Sight look(const newerTips& hand) const;
    const newerTips* hand() const;
    void judge(const Sight& sight);
    void fault(const std::string& kind, const std::string& what);

    bool goAstray(const std::string& tar);  // true: he has done so
    bool lookAtOtherRow(const std::string& tar);
    bool lookAtTab();
    bool openAnother();
    bool joinAnotherTeam();
    bool lose(const std::string& tar);
    bool logOut();
    void lookRound();
    void hearDeeds() { AppFacade::getInstance().registerMediator(deeds_); }

    Player& player_;
    Newcomer newcomer_{player_};
    std::string_view detour_;
    std::shared_ptr<Deeds> deeds_ = std::make_shared<Deeds>();
    std::set<std::string> seen_, done_, told_;
    std::string followed_;  // the hand's step; what it asks for may take its time
    bool isSent_ = false;   // where he is, and has done nothing there yet
};

const newerTips* Obedient::hand() const {
    return dynamic_cast<const newerTips*>(player_.find([](const kit::DisplayObject& object) {
        const auto* one = dynamic_cast<const newerTips*>(&object);
        return one && one->reaches();
    }));
}

Obedient::Sight Obedient::look(const newerTips& hand) const {
    constexpr float LARGE = 140;  // a list or a field, in which the hand has room
    Sight sight{.hand = &hand, .step = std::to_string(hand.trigId()) + " " + hand.tarName()};
    addTexts(hand, sight.words);
    const kit::DisplayObject* control = hand.tar().empty() ? nullptr : player_.see(hand.tar());
    if (control && control->height() < LARGE) addTexts(*control, sight.labels);
    sight.isWayOut = !sight.words.empty() && wordsOf(*sight.words.front()) == "请返回";
    return sight;
}

void Obedient::fault(const std::string& kind, const std::string& what) {
    if (!told_.insert(kind + what).second) return;
    ++faults;
    std::printf("FAULT %s: %s\n", kind.c_str(), what.c_str());
    player_.picture("fault-" + kind);
}

void Obedient::judge(const Sight& sight) {
    std::string words, labels, at = place() + " " + sight.step;
    std::smatch lit;
    for (const auto* text : sight.labels) labels += wordsOf(*text);
    for (const auto* text : sight.words) words += text->text();
    at += ", " + words + " at " + labels;
    std::printf("SEES %s\n", at.c_str());
    if (sight.isWayOut && isSent_) fault("way-out", at);
    if (!sight.hand->tarName().empty() && done_.contains(sight.step)) fault("again", at);
    const bool isNamed = dynamic_cast<const kit::Button*>(player_.see(sight.hand->tar())) && !labels.empty() &&
                         std::regex_search(words, lit, std::regex("#ffff1a\">([^<]*)<"));
    if (isNamed && !holds(labels, lit[1]) && !holds(lit[1], labels)) fault("name", at);
    for (const Texts& texts : {sight.words, sight.labels})
        for (const auto* text : texts)
            if (text->text().size() > 1 && hides(*sight.hand, *text)) fault("hides", at);  // a count may be
}

void Obedient::act() {
    const std::string before = place();
    if (std::exchange(deeds_->count, 0) && !followed_.empty()) done_.insert(followed_);
    const bool isAsked = openDialogOf<NpcDialog>() || openDialogOf("RectDialog");
    const newerTips* shown = isAsked || Newcomer::fights() ? nullptr : hand();
    const std::optional<Sight> sight = shown ? std::optional(look(*shown)) : std::nullopt;
    const bool isLed = sight && !sight->isWayOut;
    const std::string step = sight ? sight->step : "";
    if (sight) judge(*sight);
    if (isLed && seen_.insert(step).second) {
        ++steps;
        if (goAstray(shown->tar())) {
            ++detours, isSent_ = false;
            followed_.clear();
            player_.waitForPalace();
            return newcomer_.forget();
        }
    }
    followed_ = isLed ? step : "";
    deeds_->count = 0;
    newcomer_.act();
    player_.wait(HESITATES);
    const bool leaves = step.ends_with("Close") || step.ends_with("_ok");
    if (place() != before)
        isSent_ = isAsked || (isLed && !leaves);
    else if (isLed)
        isSent_ = false;
}

// ---- what nobody has asked him for

bool Obedient::goAstray(const std::string& tar) {
    if (detour_ == "row") return lookAtOtherRow(tar);
    if (detour_ == "tab") return lookAtTab();
    if (detour_ == "screen") return openAnother();
    if (detour_ == "restart") return logOut();
    if (detour_ == "team") return tar == "beginFightBtn" && joinAnotherTeam();
    if (detour_ == "lost") return tar == "beginFightBtn" && lose(tar);
    if (detour_ != "dialog" || !frontDialog()) return false;
    newcomer_.goBack();
    player_.wait(LOOKS_ROUND);
    return true;
}

// In a screen in which he has something to do.
void Obedient::lookRound() {
    player_.wait(LOOKS_ROUND);
    if (const newerTips* shown = hand(); shown && look(*shown).isWayOut) fault("way-out", place() + ", looking round");
}

// Another row for a moment, then the first one again, and what the hand wanted he does by himself.
bool Obedient::lookAtOtherRow(const std::string& tar) {
    const auto dialog = frontDialog();
    if (!dialog || tar.empty()) return false;
    std::vector<const kit::DisplayObject*> rows;
    player_.find([&](const kit::DisplayObject& object) {
        if (rows.size() > 1 || !dialog->contains(object) || object.name == tar) return false;
        rows.clear();
        if (const auto* list = dynamic_cast<const kit::List*>(&object))
            for (int i = 0; i < list->size(); ++i)
                if (const auto* row = list->row(i)) rows.push_back(row);
        if (auto* box = dynamic_cast<kit::ScrollContainer*>(const_cast<kit::DisplayObject*>(&object)))
            for (const auto& child : box->contents().children()) rows.push_back(child.get());
        return false;
    });
    const auto other = rows.size() > 1 ? player_.reach(*rows[1]) : std::nullopt;
    const auto first = rows.size() > 1 ? player_.reach(*rows[0]) : std::nullopt;
    if (!other || !first) return newcomer_.tap("buyBtn");  // a house has one offer, and he takes it
    player_.tapAt(*other);
    lookRound();
    if (frontDialog() != dialog) return true;
    player_.tapAt(*first);
    player_.wait(HESITATES);
    newcomer_.tap(tar);
    return true;
}

bool Obedient::lookAtTab() {
    const auto dialog = frontDialog();
    for (const char* tab : {"tab0", "tab1"}) {
        const auto* button = player_.see(tab);
        const auto finger = dialog && button && dialog->contains(*button) ? player_.reach(*button) : std::nullopt;
        if (!finger) continue;
        player_.tapAt(*finger);
        lookRound();
        return true;
    }
    return false;
}

bool Obedient::openAnother() {
    constexpr std::string_view MENUS[] = {MenuType::COUNTRY_WAR, MenuType::SHOP,    MenuType::TASK, MenuType::PROP,
                                          MenuType::FRIENDS,     MenuType::COMMAND, MenuType::MAP,  MenuType::NOTICE};
    for (int back = 0; back < 4 && frontDialog(); ++back) newcomer_.goBack(), player_.wait(1.5);
    for (std::size_t i = 0; i < std::size(MENUS); ++i) {
        if (!newcomer_.tap(MENUS[(static_cast<std::size_t>(detours) + i) % std::size(MENUS)])) continue;
        player_.wait(LOOKS_ROUND);
        return true;
    }
    return false;
}

bool Obedient::joinAnotherTeam() {
    if (!newcomer_.tap("others0")) return false;
    player_.wait(LOOKS_ROUND);
    return true;
}

// Each battle once, and then he takes the advice.
bool Obedient::lose(const std::string& tar) {
    player_.order("hard=1");
    newcomer_.tap(tar);
    player_.waitFor("a battle", Newcomer::fights, 20);
    player_.waitFor(
        "its end", [] { return openDialogOf("TurnZovadIzizResult") != nullptr; }, 200);
    player_.order("hard=");
    player_.wait(1.5);
    newcomer_.tap("follow");
    return true;
}

bool Obedient::logOut() {
    sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
    player_.wait(3);
    newcomer_.comeIn();
    hearDeeds();
    done_.clear();  // a lesson begins anew
    return true;
}

}  // namespace

int main(int count, char** arguments) try {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const std::string detour = count > 2 ? arguments[2] : "none", purse = detour == "poor" ? "&poor=1" : "";
    Player player(count > 1 ? arguments[1] : "obey-pictures", {.order = "easy=1" + purse, .hasLessons = true});
    player.enterPalace();
    Obedient pupil(player, detour);
    while (player.plays() && UserInfoModel::isLearning()) {
        player.waitForPalace();
        pupil.act();
    }
    std::printf("%d steps, %d detours, %d faults\n", pupil.steps, pupil.detours, pupil.faults);
    return pupil.faults ? 1 : 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "obey: %s\n", fault.what());
    return 1;
}
