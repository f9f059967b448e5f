#include <algorithm>

#include "features/tournament/CompeteField.h"
#include "features/tournament/VictoryPanel.h"
#include "game/assets/UIFactory.h"
#include "game/core/CClog.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/TurnBattle.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/Challenge.h"
#include "game/session/Say.h"
#include "game/sheets/Sheet.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Dialog.h"
#include "game/view/MessageLayer.h"
#include "game/view/Registry.h"
#include "game/view/SceneLayer.h"

namespace game {
namespace {

constexpr int IN_TOURNAMENT = 6;  // war_status

// Not out of a battle that is shown over it.
void goHome() {
    if (Global::CURRENT_SCENE == MenuType::COMPETE) sendNotification(notify::SCENES_COMMAND, MenuType::PALACE);
}

std::vector<std::string> namesIn(const Value& list) {
    std::vector<std::string> names;
    for (const Value& one : list["playerArr"].items())
        names.push_back(one.isObject() ? one["nickname"].text() : one.text());
    return names;
}

bool isAmong(const std::vector<std::string>& names) {
    return std::ranges::count(names, UserInfoModel::strNickName) > 0;
}

void log(std::string what, const Value& list) {
    int number = 0;
    for (const Value& one : list["playerArr"].items()) {
        what += std::to_string(number++) + ":" + (one.isObject() ? one["nickname"].text() : one.text());
        if (one.has("isdead")) what += ":" + one["isdead"].asText();
        what += ",";
    }
    CClog("Compete", "Compete", "{0}", what);
}

// The palace leads him to the tournament afterwards.
bool isBusy() {
    return Global::GAME_STATUS != GameStatus::GAME || Global::in_halvex || Global::in_turnBased;
}

}  // namespace

// Hears the server, also when the scene is not there.
class CompeteCommand : public Command {
public:
    static constexpr std::string_view COMPETE_COMMAND = "COMPETE_COMMAND";

    CompeteCommand() {
        on(NET_COMM_BATTLERACE_JOIN, [](const Value& reply) {
            constexpr int CLOSED = -74;
            const int result = reply["result"].integer();
            if (result == CLOSED) say("competeLbl6");
            if (result <= 0) return;
            if (Global::CURRENT_SCENE != MenuType::COMPETE) {
                if (isBusy()) {
                    UserInfoModel::war_status = IN_TOURNAMENT;
                    return;
                }
                sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE);
                sendNotification("COMPETE_BATTLERACE_AUTO");
            }
            sendNotification("COMPETE_BATTLERACE_JOIN", reply);
        });
        on(NET_COMM_BATTLERACE_WAR_END, [](const Value& list) {
            if (isAmong(namesIn(list)))
                sendNotification(TurnBattle::COMPETE_START);  // also while the field still loads
        });
    }
};

// The tournament: the page on which one signs up, the field, and the champion. It goes on behind the player's fights.
class Compete : public BaseUI, public RestingScene {
public:
    Compete();

    void pause() override;
    void resume() override;
    void destroy() override;

protected:
    void construct() override;

private:
    void hearServer();
    void hearMessage(int message, const Value& body);
    void welcome();
    void countDown(int seconds);
    void endCountDown();
    void tick();
    void showRest();
    void join();

    void makeField();  // in place of the page
    void onField(std::function<void(CompeteField&)> deed);
    void autoJoin();
    void setFieldData(const Value& players);
    void comeBack();
    void restore(const Value& reply);
    void catchUp();
    void turnWarReport(bool plays);
    void fieldRanking(const Value& ranking);
    void showRanking();
    void crown(const Value& champion);

    std::shared_ptr<kit::Sprite> page_;
    Sheet sheet_;
    std::shared_ptr<CompeteField> field_;
    std::shared_ptr<TimerObj> timeobj_;
    int freeTimeNum_ = 0;
    bool warAuto_ = false, isWarReport_ = false;
    bool isAway_ = false, hasMissed_ = false, isOver_ = false;
    std::vector<Value> rankingArr_;  // that waits for the end of a fight
};

Compete::Compete() : BaseUI() {
    setAtlases(SheetFile::atlases("contests/tournament"));
    waitsToBeTold = true;
    hearServer();
}

void Compete::construct() {
    const auto ground = UIFactory::image(this, {.source = picture("competeBg")});
    ground->x = (Global::sceneWidth() - ground->width()) / 2;
    fit();
    if (UserInfoModel::war_status != IN_TOURNAMENT) return welcome();
    comeBack();
}

// What comes while its pictures load waits for them.
void Compete::hearServer() {
    const auto onNews = [this](std::string_view news, std::function<void(const Notification&)> deed) {
        AppFacade::getInstance().hear(news, life(), [this, deed = std::move(deed)](const Notification& one) {
            tell([deed, one] { deed(one); });
        });
    };
    onNews("COMPETE_BATTLERACE_AUTO", [this](const Notification&) { autoJoin(); });
    onNews("COMPETE_BATTLERACE_JOIN", [this](const Notification& reply) {
        log("比武加入:", reply.body);
        setFieldData(reply.body["playerArr"]);
    });
    onNews("COMPETE_TURNWARREPORT", [this](const Notification& plays) { turnWarReport(plays.body.boolean()); });
    onNews("COMPETEVISIBLE", [this](const Notification&) {  // he has logged in again
        hasMissed_ = UserInfoModel::war_status == IN_TOURNAMENT || (field_ && field_->isOn());
        catchUp();
    });
    onNews(CompeteCommand::COMPETE_COMMAND,
           [this](const Notification& news) { hearMessage(std::atoi(news.type.c_str()), news.body); });
}

void Compete::hearMessage(int message, const Value& body) {
    switch (message) {
        case NET_COMM_BATTLERACE_INFO:
            return restore(body);
        case NET_COMM_BATTLERACE_RANK_NOTIFY:
            return fieldRanking(body["playerArr"]);
        case NET_COMM_BATTLERACE_LEAVE:
            if (body["result"].integer() <= 0) return say("competeLbl5");
            isOver_ = true;
            return goHome();
        case NET_COMM_BATTLERACE_JOIN_NOTIFY:
            CClog("Compete", "Compete", "比武加入:{0}", body["nickname"].text());
            return onField([body](CompeteField& field) { field.joinField(body); });
        case NET_COMM_BATTLERACE_LEAVE_NOTIFY:
            return onField([body](CompeteField& field) { field.clearField(body["nickname"].text()); });
        case NET_COMM_BATTLERACE_TEAM:
            log("比武开始:", body);
            endCountDown();
            return onField([body](CompeteField& field) { field.competeTeam(namesIn(body)); });
        case NET_COMM_BATTLERACE_WAR_END:
            log("比武下一轮:", body);
            endCountDown();  // the beginning may have been lost with a connection
            return onField([body](CompeteField& field) { field.fieldBattle(namesIn(body)); });
    }
}

// ---- before it begins

void Compete::welcome() {
    page_ = designBox();
    sheet_ = Sheet(*page_, SheetFile::items("contests/tournament"));
    const Opening opening = Opening::next(ServerClock::now(), ServerClock::zone());
    sheet_.change({{"schedule", Language::msg("competeLbl1", opening.time)}});
    sheet_.on("join", [this] { join(); });
    sheet_.on("back", [] { goHome(); });
    countDown(opening.seconds);
}

void Compete::countDown(int seconds) {
    freeTimeNum_ = seconds;
    timeobj_ = std::make_shared<TimerObj>(TimerObj{.fun = scope().guard([this] { tick(); })});
    GameLoop::addTimerObj(timeobj_);
    showRest();
}

void Compete::endCountDown() {
    if (timeobj_) GameLoop::removeTimerObj(*timeobj_);
    onField([](CompeteField& field) { field.showRest(""); });
}

void Compete::showRest() {
    const std::string rest = Language::msg("competeLbl2", TimeLength::getTimeFromInt(freeTimeNum_, false));
    if (!field_) return sheet_.change({{"rest", rest}});
    onField([rest](CompeteField& field) { field.showRest(rest); });
}

void Compete::tick() {
    if (freeTimeNum_ > 0) {
        --freeTimeNum_;
        return showRest();
    }
    if (!field_) return goHome();
    endCountDown();
}

void Compete::join() {
    if (Challenge::canFight()) server().ask(NET_COMM_BATTLERACE_JOIN);
}

// ---- on the field

// As soon as it stands: behind a battle it is not built.
void Compete::onField(std::function<void(CompeteField&)> deed) {
    if (field_) field_->tell([field = field_.get(), deed = std::move(deed)] { deed(*field); });
}

void Compete::makeField() {
    if (field_) return;
    sendNotification(MessageLayer::KEEP_PICTURE);  // until the players stand there
    field_ = add<CompeteField>();
    sheet_ = {};
    if (page_) page_->removeFromParent();
    page_.reset();
}

// The server has signed him up while he was elsewhere.
void Compete::autoJoin() {
    constexpr int SOON = 10;  // seconds
    if (field_) return;
    warAuto_ = true;
    countDown(SOON);
}

void Compete::setFieldData(const Value& players) {
    if (field_) return;
    makeField();
    onField([players, mayLeave = !std::exchange(warAuto_, false)](CompeteField& field) {
        field.setFieldData(players);
        field.setCloseBtnVisible(mayLeave);
    });
    showRest();
}

// Into a tournament that has gone on without him.
void Compete::comeBack() {
    constexpr int READS = 3000;  // ms
    if (field_) {
        field_->removeFromParent();
        field_->destroy();
        field_.reset();
    }
    makeField();
    GlobalMessage::showMsg(Language::msg("competeLbl7"), READS);
    server().ask(NET_COMM_BATTLERACE_INFO);
}

void Compete::restore(const Value& reply) {
    const bool isIn = isAmong(namesIn(reply));
    log(isIn ? "比武初始化:" : "离开比武:", reply);
    if (isIn) {
        makeField();
        endCountDown();
        return onField(
            [reply](CompeteField& field) { field.fieldInfo(reply["playerArr"], reply["isdead"].integer() == 1); });
    }
    UserInfoModel::war_status = 1;
    isOver_ = true;
    goHome();
}

// ---- behind a battle

void Compete::pause() {
    isAway_ = true;
    if (field_) field_->pauseFrames(true);
}

void Compete::resume() {
    isAway_ = false;
    UserInfoModel::war_status = 1;
    if (field_) field_->pauseFrames(false);
    catchUp();
    showRanking();
}

// Of what happened without a connection only the server knows.
void Compete::catchUp() {
    if (isAway_ || !hasMissed_) return;
    hasMissed_ = false;
    if (field_ && !isOver_) comeBack();
}

// A battle has ended elsewhere than here. The palace calls him back while he still takes part.
void Compete::destroy() {
    const bool takesPart = field_ && field_->isOn() && !field_->isSelfOut() && !isOver_;
    if (isAway_ && takesPart) UserInfoModel::war_status = IN_TOURNAMENT;
    BaseUI::destroy();
}

// ---- the end

void Compete::turnWarReport(bool plays) {
    if (!field_) return;
    isWarReport_ = plays;
    onField([plays](CompeteField& field) { field.setCloseBtnVisible(!plays && field.isSelfOut()); });
    showRanking();
}

void Compete::fieldRanking(const Value& ranking) {
    rankingArr_ = RecordPanel::sorted(ranking);
    showRanking();
}

// Not before the fight that is on the screen has ended.
void Compete::showRanking() {
    constexpr int BEFORE_CHAMPION = 5000, CEREMONY = 7000, NO_CEREMONY = 1000;  // ms
    if (isWarReport_ || isAway_ || !field_ || rankingArr_.empty()) return;
    isOver_ = true;
    onField([](CompeteField& field) { field.setCloseBtnVisible(false); });
    kit::Scheduler::current().after(scope(), BEFORE_CHAMPION, [this, best = std::exchange(rankingArr_, {})] {
        const bool isChampion = best.front()["ranknum"].integer() == 1;
        if (isChampion) crown(best.front());
        kit::Scheduler::current().after(scope(), isChampion ? CEREMONY : NO_CEREMONY,
                                        [best] { openDialog(std::make_shared<RecordPanel>(best)); });
    });
}

void Compete::crown(const Value& champion) {
    const std::string& name = champion["nickname"].text();
    add<VictoryPanel>(std::max(field_->picOf(name), 1), name)->name = "champion";
}

void enterTournament(Registry& game) {
    game.command<CompeteCommand>(CompeteCommand::COMPETE_COMMAND);
    game.scene<Compete>({.key = MenuType::COMPETE,
                         .bar = SceneRow::Bar::Hidden,
                         .whenLeft = SceneRow::Left::IsForgotten,
                         .waitsFor = MenuType::TURN,
                         .song = "town",
                         .chatButton = "CHANGE_CHAT_BTN_POINT"});
}

}  // namespace game
