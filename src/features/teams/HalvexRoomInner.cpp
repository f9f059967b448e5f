/*
 * Shows a five-seat room and keeps it in step with the server's news. A button sends a request and
 * leaves the row of seats as it is; the news that comes back as [message, body] changes seats_,
 * which holds the order, and figures_, which holds a sprite by nickname. Then arrange() slides the
 * figures to their seats and showWords() fills the sheet anew. Who is selected is known here alone
 * until a kick or a move names him to the server.
 */
#include "features/teams/HalvexRoomInner.h"

#include "features/teams/HalvexTeamCommand.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Prompts.h"
#include "game/figures/GeneralView.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float FIRST = 105, APART = 190, FEET = 430;

// The seats stand at x = 105, 295, 485, 675 and 865.
float placeOfSeat(std::size_t seat) {
    return FIRST + APART * static_cast<float>(seat);
}

// The number is looked up under the level as it is, while both names go through stageOf(), which
// shifts low levels. A level in neither table gives "(0)".
std::string roomTitle(int level) {  // 黄巾之战1-(7)赵忠
    const Rule_npc* solo = Ini_Rules::ruleNpcTextDict().find(level);
    const Rule_round_npc* stage = Ini_Rules::ruleRoundNpcTextDic().find(level);
    const int general = solo ? solo->nGenLevel : stage ? stage->nGenLevel : 0;
    return campaignOfStage(level) + "-(" + std::to_string(general) + ")" + generalOfStage(level);
}

}  // namespace

void HalvexRoomInner::construct() {
    for (const std::string_view way : {"HalvexLevelSelect", "HalvexTeam", "HalvexSelectGeneral"}) closeDialog(way);
    lay();
    stage_ = sheet_.find("stage");
    sheet_.on("seats", [this](int seat) { select(seat); });
    sheet_.on("left", [this] { moveSelected(-1); });
    sheet_.on("right", [this] { moveSelected(1); });
    sheet_.on("kick", [this] { server().ask(NET_COMM_HALVEX_WAR_TEAM_KICK, {selected_}); });
    sheet_.on("exit", [this] { onClose(); });
    sheet_.on("call", [this] { callInChat(); });
    sheet_.on("invite", [] {
        openDialog("OnLinePlayerDialog");
        server().fetch(NET_COMM_ONLINE_FRIEND_USER_INFO);
    });
    sheet_.on("start", [] { server().ask(NET_COMM_HALVEX_WAR_TEAM_START); });
    showWords();
}

void HalvexRoomInner::update(const Value& news) {
    const Value& body = news[1];
    const std::string& name = body["nickname"].text();
    switch (news[0].integer()) {
        case NET_COMM_HALVEX_WAR_TEAM_CREATE:
            level_ = body["level"].integer();
            // Returns past the arrange(0.4) below: enter() has put the figures in place at once,
            // without a slide.
            return enter(UserInfoModel::strNickName,
                         Value::list({{{"nickname", UserInfoModel::strNickName}, {"pic", UserInfoModel::first_pic}}}));
        case NET_COMM_HALVEX_WAR_TEAM_INFO:
            level_ = body["level"].integer();
            return enter(body["team_nickname"].text(), body["arr"]);
        case NET_COMM_HALVEX_WAR_TEAM_JOIN_NOTIFY:
            // The seat comes first, because stand() looks the name up in seats_ and adds no figure
            // for one who has none.
            seats_.join(name);
            stand(body);
            break;
        case NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY:
            seats_.leave(name);
            // Has to go from the map as well as from the stage: arrange() would look for his seat,
            // get SIZE and send him to 105 + 190 * 5 = 1055.
            if (const auto gone = figures_.extract(name)) gone.mapped()->removeFromParent();
            if (selected_ == name) selected_.clear();
            break;
        case NET_COMM_HALVEX_WAR_TEAM_MOVE_NOTIFY:
            seats_.move(name, body["position"].integer());
            break;
    }
    arrange(0.4);
}

void HalvexRoomInner::enter(const std::string& captain, const Value& members) {
    std::vector<std::string> names;
    for (const Value& member : members.items()) names.push_back(member["nickname"].text());
    // Brings the captain to the first seat: B, C, A with captain A becomes A, C, B. If he isn't
    // among them, the order stays as sent.
    if (const auto first = std::ranges::find(names, captain); first != names.end()) std::swap(*first, names.front());
    seats_.fill(names);
    for (const auto& [name, figure] : figures_) figure->removeFromParent();
    figures_.clear();
    selected_.clear();
    for (const Value& member : members.items()) stand(member);
    arrange(0);
}

void HalvexRoomInner::stand(const Value& member) {
    const std::string& name = member["nickname"].text();
    const std::size_t seat = seats_.find(name);
    // More members came than there are seats, or he found none free.
    if (seat == SeatRow::SIZE) return;
    const auto figure = stage_->add<kit::Sprite>();
    figure->x = placeOfSeat(seat), figure->y = FEET;
    figure->touchable = false;
    figure->add<GeneralView>(std::clamp(member["pic"].integer(), 1, 26), 2);
    // As wide as the distance between two seats and centred on the figure, so that neighbours'
    // names don't run into each other.
    UIFactory::label(figure.get(), {.text = name,
                                    .x = -95,
                                    .y = 58,
                                    .width = 190,
                                    .textFormat = textFormat(24, PRIMARY_TEXT_COLOR, kit::Align::Centre)});
    figures_[name] = figure;
}

void HalvexRoomInner::arrange(double seconds) {
    for (const auto& [name, figure] : figures_)
        kit::animate(figure, {.x = placeOfSeat(seats_.find(name))}, {.seconds = seconds});
    showWords();
}

void HalvexRoomInner::showWords() {
    Value places = Value::list();
    for (std::size_t i = 0; i < SeatRow::SIZE; ++i) {
        // An empty seat has the name "", which is also what selected_ holds when nobody is chosen;
        // hence the test for empty() before "chosen".
        const std::string& name = seats_.names()[i];
        places.add({{"number", "HALVEXTEAM:rank0" + std::to_string(i + 1)},
                    {"isFree", name.empty()},
                    {"captain", i == 0 && !name.empty()},
                    {"chosen", !name.empty() && name == selected_}});
    }
    sheet_.fill({{"title", roomTitle(level_)},
                 {"seats", places},
                 {"isCaptain", seats_.names()[0] == UserInfoModel::strNickName},
                 {"isChosen", !selected_.empty()}});
}

void HalvexRoomInner::callInChat() {
    if (ChatCommunicatorProxy::mayCall() && TeamSession::teamid) HalvexTeamCommand::callInChat(roomTitle(level_));
}

void HalvexRoomInner::select(int seat) {
    const std::string& name = seats_.names()[static_cast<std::size_t>(seat)];
    // Only the captain chooses, and neither himself nor an empty seat. The index isn't checked
    // here, so it has to be 0 to 4.
    if (seats_.names()[0] != UserInfoModel::strNickName || seat == 0 || name.empty()) return;
    selected_ = selected_ == name ? "" : name;
    showWords();
}

void HalvexRoomInner::moveSelected(int by) {
    // To the left he may start from seats 2 to 4, since from 1 he would push out the captain; to
    // the right from 1 to 3, since 4 is the last. With nobody selected, find("") may hit a free
    // seat, so that is tested apart.
    const std::size_t seat = seats_.find(selected_), least = by < 0 ? 2 : 1,
                      most = by < 0 ? SeatRow::SIZE : SeatRow::SIZE - 1;
    if (!selected_.empty() && seat >= least && seat < most)
        server().ask(NET_COMM_HALVEX_WAR_TEAM_MOVE, {selected_, by});
    selected_.clear();
    showWords();
}

void HalvexRoomInner::onClose() {
    server().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
    SheetDialog::onClose();
}

}  // namespace game
