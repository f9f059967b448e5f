#include "features/tournament/Compete.h"

#include <algorithm>

#include "features/tournament/Opening.h"
#include "features/tournament/VictoryPanel.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/BuildBuff.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/Challenge.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Dialog.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr int IN_TOURNAMENT = 6;  // war_status

constexpr struct {
    int id;
    std::string_view news;
} FORWARDED[] = {{NET_COMM_BATTLERACE_JOIN_NOTIFY, "COMPETE_BATTLERACE_JOIN_NOTIFY"},
                 {NET_COMM_BATTLERACE_LEAVE_NOTIFY, "COMPETE_BATTLERACE_LEAVE_NOTIFY"},
                 {NET_COMM_BATTLERACE_TEAM, "COMPETE_BATTLERACE_TEAM"},
                 {NET_COMM_BATTLERACE_WAR_END, "COMPETE_BATTLERACE_WAR_END"},
                 {NET_COMM_BATTLERACE_INFO, "COMPETE_BATTLERACE_INFO"},
                 {NET_COMM_BATTLERACE_RANK_NOTIFY, "COMPETE_BATTLERACE_RANK_NOTIFY"}};

void goHome() {
    sendNotification(notify::SCENES_COMMAND, MenuType::PALACE);
}

std::vector<std::string> namesIn(const Value& list) {
    std::vector<std::string> names;
    for (const Value& one : list["playerArr"].items())
        names.push_back(one.isObject() ? one["nickname"].text() : one.text());
    return names;
}

}  // namespace

Compete::Compete() : BaseUI() {
    std::vector<std::string> files;
    for (const std::string& atlas : SheetFile::atlases("contests/tournament")) files.push_back(CCpath(atlas));
    setAtlases(std::move(files));
    waitsToBeTold = true;
    hearServer();
}

void Compete::construct() {
    const auto ground = UIFactory::image(this, {.source = picture("competeBg")});
    ground->x = (static_cast<float>(Global::SCENE_WIDTH) - ground->width()) / 2;
    fit();
    if (UserInfoModel::war_status != IN_TOURNAMENT) return welcome();
    constexpr int READS = 3000;  // ms
    field();
    GlobalMessage::showMsg(Language::msg("competeLbl7"), READS);
    Comm::instance().ask(NET_COMM_BATTLERACE_INFO);
}

// What comes while its pictures load waits for them.
void Compete::hearServer() {
    const auto onNews = [this](std::string_view news, std::function<void(const Value&)> deed) {
        AppFacade::getInstance().hear(news, life(), [this, deed = std::move(deed)](const Notification& n) {
            tell([deed, body = n.body] { deed(body); });
        });
    };
    const auto onField = [this, onNews](std::string_view news, auto deed) {
        onNews(news, [this, deed](const Value& body) {
            if (field_) deed(*field_, body);
        });
    };
    onNews("COMPETE_BATTLERACE_AUTO", [this](const Value&) { autoJoin(); });
    onNews("COMPETE_BATTLERACE_JOIN", [this](const Value& reply) { setFieldData(reply["playerArr"]); });
    onNews("COMPETE_BATTLERACE_INFO", [this](const Value& reply) { restore(reply); });
    onNews("COMPETE_BATTLERACE_RANK_NOTIFY", [this](const Value& news) { fieldRanking(news["playerArr"]); });
    onNews("COMPETE_TURNWARREPORT", [this](const Value& plays) { turnWarReport(plays.boolean()); });
    onField("COMPETE_BATTLERACE_JOIN_NOTIFY", [](CompeteField& field, const Value& one) { field.joinField(one); });
    onField("COMPETE_BATTLERACE_LEAVE_NOTIFY",
            [](CompeteField& field, const Value& one) { field.clearField(one["nickname"].text()); });
    onField("COMPETE_BATTLERACE_WAR_END",
            [](CompeteField& field, const Value& list) { field.fieldBattle(namesIn(list)); });
    onField("COMPETE_BATTLERACE_TEAM", [this](CompeteField& field, const Value& list) {
        if (timeobj_) GameLoop::removeTimerObj(*timeobj_);
        field.showRest("");
        field.competeTeam(namesIn(list));
    });
}

// ---- before it begins

void Compete::welcome() {
    page_ = designBox();
    sheet_ = Sheet(*page_, SheetFile::items("contests/tournament"));
    const Opening opening = Opening::next(ServerClock::now(), ServerClock::zone());
    sheet_.change(Value::object({{"schedule", Language::msg("competeLbl1", opening.time)}}));
    sheet_.on("join", [this] { join(); });
    sheet_.on("back", [] {
        MusicPlayer::playEffect("btn");
        goHome();
    });
    countDown(opening.seconds);
}

void Compete::countDown(int seconds) {
    freeTimeNum_ = seconds;
    timeobj_ = std::make_shared<TimerObj>(TimerObj{.fun = scope().guard([this] { tick(); })});
    GameLoop::addTimerObj(timeobj_);
}

void Compete::tick() {
    if (freeTimeNum_ > 0) {
        const std::string rest = Language::msg("competeLbl2", TimeLength::getTimeFromInt(--freeTimeNum_, false));
        return field_ ? field_->showRest(rest) : sheet_.change(Value::object({{"rest", rest}}));
    }
    if (!field_) return goHome();
    field_->showRest("");
    GameLoop::removeTimerObj(*timeobj_);
}

void Compete::join() {
    MusicPlayer::playEffect("btn");
    if (Challenge::canFight()) Comm::instance().ask(NET_COMM_BATTLERACE_JOIN);
}

// ---- on the field

CompeteField& Compete::field() {
    if (!field_) {
        field_ = add<CompeteField>();
        sheet_ = {};
        if (page_) page_->removeFromParent();
        page_.reset();
    }
    return *field_;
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
    field().setFieldData(players);
    if (std::exchange(warAuto_, false)) field_->setCloseBtnVisible(false);
}

void Compete::restore(const Value& reply) {
    const std::vector<std::string> names = namesIn(reply);
    if (std::find(names.begin(), names.end(), UserInfoModel::strNickName) != names.end())
        return field().fieldInfo(reply["playerArr"], reply["isdead"].integer() == 1);
    UserInfoModel::war_status = 1;
    goHome();
}

void Compete::pause() {
    if (field_) field_->pauseFrames(true);
}

void Compete::resume() {
    if (field_) field_->pauseFrames(false);
}

// ---- the end

// While a fight of two others is shown, the ranking waits.
void Compete::turnWarReport(bool plays) {
    if (!field_) return;
    field_->setCloseBtnVisible(false);
    isWarReport_ = plays;
    if (!plays && !rankingArr_.isNull()) fieldRanking(std::exchange(rankingArr_, {}));
}

void Compete::fieldRanking(const Value& ranking) {
    constexpr int BEFORE_CHAMPION = 5000, CEREMONY = 7000, NO_CEREMONY = 1000;  // ms
    if (isWarReport_) return static_cast<void>(rankingArr_ = ranking);
    if (!field_) return;
    field_->setCloseBtnVisible(false);
    const std::vector<Value> best = RecordPanel::sorted(ranking);
    if (best.empty()) return;
    kit::Scheduler::current().after(scope(), BEFORE_CHAMPION, [this, best] {
        const bool isChampion = best.front()["ranknum"].integer() == 1;
        if (isChampion) crown(best.front());
        kit::Scheduler::current().after(scope(), isChampion ? CEREMONY : NO_CEREMONY,
                                        [best] { openDialog(std::make_shared<RecordPanel>(best)); });
    });
}

void Compete::crown(const Value& champion) {
    const std::string& name = champion["nickname"].text();
    add<VictoryPanel>(std::max(field_->picOf(name), 1), name);
}

// ---- the server

CompeteCommand::CompeteCommand() {
    on(NET_COMM_BATTLERACE_JOIN, [](const Value& reply) {
        constexpr int CLOSED = -74;
        const int result = reply["result"].integer();
        if (result == CLOSED) GlobalMessage::showMsg(Language::msg("competeLbl6"));
        if (result <= 0) return;
        if (Global::CURRENT_SCENE != MenuType::COMPETE) {
            sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE);
            sendNotification("COMPETE_BATTLERACE_AUTO");
        }
        sendNotification("COMPETE_BATTLERACE_JOIN", reply);
    });
    on(NET_COMM_BATTLERACE_LEAVE, [](const Value& reply) {
        if (reply["result"].integer() <= 0) return GlobalMessage::showMsg(Language::msg("competeLbl5"));
        if (Global::CURRENT_SCENE == MenuType::COMPETE) goHome();
    });
    for (const auto& [id, news] : FORWARDED) on(id, [news = news](const Value& body) { sendNotification(news, body); });
}

}  // namespace game
