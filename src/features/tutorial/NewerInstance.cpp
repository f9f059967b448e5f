#include "features/tutorial/NewerInstance.h"

#include <algorithm>
#include <charconv>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/session/TeamSession.h"
#include "game/view/DialogLayer.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MaskMediator.h"
#include "game/view/MessageLayer.h"
#include "game/view/Newer.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr std::string_view MENU = "click_menu", BUTTON = "click_btn", TIP = "click_tip", DEED = "click_fun",
                           REPLY = "net_received";
constexpr int BATTLE = 88;  // the reply that ends one

bool isIn(std::string_view scene) {
    return Global::CURRENT_SCENE == scene;
}

// What leaves a screen: what it says, or its name. The screen that stays tells the tutorial of the tap.
constexpr struct {
    const char *button, *words = "请返回", *tarName = "";
} WAYS_OUT[] = {{"返回"},
                {"close"},
                {"攻城掠地", "请点击((攻城掠地))"},
                {"closeBut"},
                {"changePos", "请返回", "command_buzhen_ok"}};

// Where the advisor leads who agrees.
const std::map<std::string, std::function<void(int)>, std::less<>> WAYS = {
    {"gotoMap",
     [](int campaign) {
         if (isIn(MenuType::COMPETE)) return;
         sendNotification(notify::MENU_COMMAND, MenuType::MAP);
         if (campaign) openDialog("HalvexLevelSelect", campaign);
     }},
    {"gotoPalace",
     [](int) {
         if (TeamSession::hasRoom()) TeamSession::leaveRoom();
         sendNotification(DialogMediator::DEL_ALL_DIALOG);
         if (!isIn(MenuType::PALACE)) chooseMenu(MenuType::PALACE);
     }},
    {"gotoCity",
     [](int building) {
         if (TeamSession::hasRoom()) TeamSession::leaveRoom();
         closeDialog("HalvexLevelSelect");
         if (isIn(MenuType::COMPETE)) return;
         chooseMenu(MenuType::CITY);
         enterBuilding(building);
     }},
    {"gotoCommand",
     [](int) {
         if (TeamSession::hasRoom()) TeamSession::leaveRoom();
         sendNotification(DialogMediator::DEL_ALL_DIALOG);
         if (!isIn(MenuType::COMMAND)) return chooseMenu(MenuType::COMMAND);
         openDialog("EmbattleDialog");  // the scene is empty without it
         NewerArrModel::reportMenu(MenuType::COMMAND);
     }},
    {"gotoCountryWar", [](int) { chooseMenu(MenuType::COUNTRY_WAR); }},
    {"gotoCountryWarShine", [](int) { sendNotification("COUNTRY_WAR_SHINING", {}, "COUNTRY_WAR_SHINING"); }},
    {"gotoAthletics",
     [](int) {
         if (TeamSession::hasRoom()) TeamSession::leaveRoom();
         if (!isIn(MenuType::COMMAND)) chooseMenu(MenuType::ATHLETICS);
     }},
};

bool isThere(std::string_view menu) {
    return menu == MenuType::COMMAND ? openDialogOf("EmbattleDialog") != nullptr : isIn(menu);
}

// Whose hand starts the battle that everybody wins.
const LessonStep* easyBattle() {
    static const LessonStep& taught = *std::ranges::find(Lesson::all().at(0).steps, "gotoWar", &LessonStep::tarName);
    static const LessonStep stage = [] {
        LessonStep first = *taught.door;
        first.tip.set("tarName", "halvexlv");  // of whichever campaign he opens
        first.tip.set("intro", "打一仗，挣些银子");
        return first;
    }();
    static const LessonStep battle = [] {
        LessonStep begins = taught;
        begins.door = &stage;
        return begins;
    }();
    return &battle;
}

int numberIn(std::string_view text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// "88,1": the reply, and what it must say. Of some replies another field counts than the result.
bool matches(std::string_view wanted, const Value& reply, bool isOnlyOne) {
    constexpr int CAMPAIGN = 61, BUILDING = 4, CAPTURE = 200;
    const std::vector<std::string_view> parts = kit::split(wanted, ",");
    const int id = numberIn(parts.front()), value = parts.size() > 1 ? numberIn(parts[1]) : 0;
    if (reply["coms"].integer() != id) return false;
    if (!isOnlyOne) return id != CAPTURE || reply["result"].integer() == value;
    if (id == CAMPAIGN) return parts.size() < 2 || reply["kind"].integer() == value;
    if (id == BUILDING) return reply["build_type"].integer() == value;
    if (id == BATTLE) return Lesson::isWon(value);
    return true;
}

}  // namespace

NewerInstance::NewerInstance(const Lesson& lesson, std::function<void()> finished)
    : lesson_(lesson), finished_(std::move(finished)) {}

// Who left while a victory was shown doesn't fight that battle again.
void NewerInstance::start() {
    for (Place at = 0; at < lesson_.steps.size(); ++at)
        if (lesson_.steps[at].battle && Lesson::isWon(lesson_.steps[at].battle)) workMark_ = at + 1;
    process();
}

void NewerInstance::lead(bool leads) {
    if (std::exchange(leads_, leads) == leads || !isWaiting_) return;
    scope_.end();
    leads ? process() : clean();
}

void NewerInstance::process() {
    if (workMark_ == lesson_.steps.size()) return finished_();
    isWaiting_ = true;
    lost_ = 0;
    if (!leads_) return;
    if (!step().mask.empty())
        sendNotification(MaskMediator::ADD_MASK,
                         Value::thing(std::make_shared<newerMask>(newerRectangle(step().mask), lesson_.trigId)));
    if (!step().message.empty()) GlobalMessage::showMsg(step().message, step().messageTime);
    const Place at = workMark_;
    if (step().time > 0)
        kit::Scheduler::current().after(scope_, step().time, [this, at] {
            if (workMark_ == at) showWords();
        });
    else
        showWords();
    if (workMark_ == at) await();
}

void NewerInstance::showWords() {
    const Place at = workMark_;
    pointAt(&step());
    if (workMark_ == at && !step().talk.empty()) talk();
    if (workMark_ == at && !step().rect.empty())
        GlobalNpcAlert::newerRect(step().tip, step().rect, scope_.guard([this, at] { onNext(at); }));
}

void NewerInstance::talk() {
    constexpr int LEADING = 5;
    const Place at = workMark_;
    if (!step().tarName.empty() && isIn(step().tarName)) return onNext(at);
    const bool alwaysLeads = step().talkfun == "gotoCountryWarShine";  // there is nowhere else to go
    GlobalNpcAlert::show(
        {.message = step().talk,
         .npcId = step().npcId,
         .oklbl = step().talkfun.empty() ? std::string() : step().talkBtn,
         .okHandler = scope_.guard([this, at] { answer(at); }),
         .cancelHandler = scope_.guard([this, at, alwaysLeads] { alwaysLeads ? answer(at) : onNext(at); }),
         .leading = LEADING,
         .newerId = Speech::LESSONS + lesson_.trigLv});
}

// The next step waits already when he gets there, since the way may be all that it asks for.
void NewerInstance::answer(Place at) {
    const auto way = WAYS.find(step().talkfun);
    const int target = step().talkTarName;
    onNext(at);
    if (way != WAYS.end()) way->second(target);
}

void NewerInstance::await() {
    const Place at = workMark_;
    if (awaits(DEED)) return answer(at);
    if (awaits(MENU) && isThere(step().tarName)) onNext(at);
}

bool NewerInstance::awaits(std::string_view condition) const {
    return isWaiting_ && workMark_ < lesson_.steps.size() && step().nextCond == condition;
}

// ---- where the player goes his own way

void NewerInstance::pointAt(const LessonStep* hand) {
    const LessonStep* before = std::exchange(hand_, hand);
    if (before && before->isInMenu())
        sendNotification("OPERATOR_NEWERTIPSREMOVE", {}, before->tarName);
    else if (before && !before->father.empty())
        NewerArrModel::deleteNewer(before->father, before->tip["trigId"].integer());
    if (hand && hand->isInMenu())
        sendNotification("OPERATOR_NEWERTIPS", hand->menuTips, hand->tarName);
    else if (hand && !hand->father.empty())
        NewerArrModel::addNewer(hand->father, hand->tip["trigId"].integer(), hand->tip);
}

// What he has done in another way, or what has become needless.
bool NewerInstance::isFulfilled() const {
    if (step().isInMenu()) return isThere(step().tarName);
    if (step().battle) return Lesson::isWon(step().battle);
    if (step().untilLeft) return !openDialogOf(step().father);
    const LessonStep* next = workMark_ + 1 < lesson_.steps.size() ? &lesson_.steps[workMark_ + 1] : nullptr;
    return next && next->father != step().father && openDialogOf(next->father);
}

// The hand goes back to the first door on the way that he can open.
void NewerInstance::lookAfterPlayer() {
    // Looks: what a screen shows over its own controls may take its time, and so may he, where he has something to do.
    constexpr int PATIENCE = 3, SHOW = 16, VISIT = 20;
    if (!isWaiting_ || !step().talk.empty() || Global::isInBattle() || openDialogOf("NpcDialog") ||
        openDialogOf("RectDialog"))
        return;
    if (lesson_.isPast()) {
        onClose();
        return finished_();
    }
    const auto dialog = frontDialog();
    if (MessageLayer::isCovering || (dialog && !dialog->constructed())) return;
    if (hand_ == &wayOut_ && newerTips::inReach() > 1) pointAt(&step());  // the screen has a hand of its own
    if (newerTips::inReach()) {
        lost_ = 0;
        isSent = false;
        return;
    }
    if (++lost_ < (dialog && newerTips::isCoveredIn(*dialog) ? SHOW : PATIENCE)) return;
    const Place at = workMark_;
    if (!isPoor() && isFulfilled()) return onNext(at);
    for (const LessonStep* door = isPoor() ? easyBattle() : &step(); door; door = door->door) {
        pointAt(door);
        if (at != workMark_ || newerTips::inReach()) return;
    }
    const bool isAtWork = isSent || (!isPoor() && dialog && dialog->id == step().father);
    if (isAtWork && lost_ < VISIT) return pointAt(&step());
    pointOut();
}

// No lesson leads to where he is.
void NewerInstance::pointOut() {
    wayOut_ = {.menuTips = "请返回", .tarName = std::string(MenuType::BACK), .nextCond = std::string(MENU)};
    const auto dialog = frontDialog();
    if (!dialog) pointAt(&wayOut_);
    if (newerTips::inReach()) return;
    pointAt(nullptr);
    for (const auto& [button, words, tarName] : WAYS_OUT) {
        wayOut_ = {.father = dialog ? dialog->id : std::string(SCENE_TIPS.father),
                   .tip = {{"trigId", lesson_.trigId},
                           {"intro", words},
                           {"tar", button},
                           {"tarName", tarName},
                           {"tipsVisible", 1}},
                   .tarName = tarName};
        pointAt(&wayOut_);
        if (newerTips::inReach()) return;
    }
}

void NewerInstance::onMenuClick(std::string_view type) {
    if (awaits(MENU) && step().tarName == type) onNext(workMark_);
}

void NewerInstance::onBtnClick(std::string_view name, bool isPast) {
    if ((awaits(BUTTON) || awaits(TIP) || (isPast && awaits(REPLY))) && step().tarName == name)
        return onNext(workMark_);
    if (hand_ && hand_ != &step() && hand_->tarName == name) pointAt(nullptr);  // that door is open
}

// He is led to battles until he has the silver. What no battle brings he knows by having tried. And in a shop that he
// looks at by himself he may want what he likes.
void NewerInstance::onTooDear(int silver) {
    const auto dialog = frontDialog();
    if (!isWaiting_ || !dialog) return;
    const std::string& screen = hand_ && hand_ != &wayOut_ ? hand_->father : step().father;
    if (screen != dialog->id && screen != SHRINE_TIPS.father) return;
    if (silver == 0) return onNext(workMark_);
    price_ = silver;
    isSent = false;
    pointAt(nullptr);
}

bool NewerInstance::isPoor() const {
    return UserInfoModel::gold < price_;
}

void NewerInstance::onCommReceived(const Value& reply) {
    isSent = false;
    if (!awaits(REPLY)) return;
    const std::vector<std::string_view> wanted = kit::split(step().net, "|");
    for (const std::string_view one : wanted)
        if (matches(one, reply, wanted.size() == 1)) return onNext(workMark_);
}

void NewerInstance::onNext(Place from) {
    if (from != workMark_ || workMark_ == lesson_.steps.size()) return;
    const int delay = step().nextDelay;
    isSent = !step().untilLeft && !step().battle;
    price_ = 0;
    clean();
    ++workMark_;
    isWaiting_ = false;
    if (delay > 0)
        kit::Scheduler::current().after(scope_, delay, [this] { process(); });
    else
        process();
}

void NewerInstance::clean() {
    if (!step().mask.empty()) sendNotification(MaskMediator::DEL_MASK, lesson_.trigId);
    pointAt(nullptr);
}

void NewerInstance::onClose() {
    scope_.end();
    if (workMark_ < lesson_.steps.size()) clean();
    workMark_ = lesson_.steps.size();
}

}  // namespace game
