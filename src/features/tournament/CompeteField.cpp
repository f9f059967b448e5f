/*
 * Shows the tournament's field and plays what happens on it. Contest decides who is there, where
 * each one stands and who meets whom; CompeteField passes it the news, keeps one CompetePlayerView
 * for each player it holds, and hands the Walks it gets back to those views, which walk them leg
 * by leg. Until the tree stands, the players' places are copied to the views; afterwards only
 * walks move them. next_ carries the step that follows a draw or a result after a pause.
 */
#include "features/tournament/CompeteField.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/Say.h"
#include "game/sheets/SheetFile.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int READS = 3000;  // ms
constexpr float FEET = 104;  // below his place
constexpr float NAME_Y = -20;
constexpr float BEATEN = 0.6f;       // how strong he stays
constexpr int BEFORE_FIGHTS = 4000;  // ms

}  // namespace

// ---- one player

CompetePlayerView::CompetePlayerView(const Contest::Player& player, bool isSelf)
    : BaseView(player.pic, {AssetsConstant::FOOTCIRCLE}), name_(player.nickname), isSelf_(isSelf) {
    x = player.at.x, y = player.at.y;
    visible = player.isShown;
}

// The last two calls hand the figure the state, direction and pause that were stored while it did
// not exist yet.
void CompetePlayerView::construct() {
    constexpr float SMALLER = 0.75f, PACE = 4, LIGHT_TURNS = 8;
    if (isSelf_) {
        const auto light = kit::centred(add<kit::Clip>(pictures("foot_circle"), LIGHT_TURNS));
        light->y = FEET;
        light->scaleX = light->scaleY = 132 / light->width();
    }
    const auto shadow = kit::centred(UIFactory::image(this, {.source = UIAssets::getTexture("shadow"), .y = FEET}));
    shadow->setWidth(66), shadow->setHeight(22);
    body_ = UIFactory::sprite(this, 0, FEET + 4);
    body_->scaleX = body_->scaleY = SMALLER;
    animate_ = body_->add<RoleAnimate>(actions(), PACE);
    addName(name_, NAME_Y, isSelf_ ? 0xFFFF00 : kit::WHITE);
    change(state_, looksRight_);
    pauseFrames(isPaused_);
}

// State and direction are kept even before the figure exists. The picture faces left, so looking
// right mirrors it; the abs makes repeated calls agree, 0.75 becoming -0.75 and staying there.
void CompetePlayerView::change(int state, bool looksRight) {
    const bool isOther = state_ != state;
    state_ = state, looksRight_ = looksRight;
    if (!constructed()) return;
    body_->scaleX = std::abs(body_->scaleX) * (looksRight ? -1.f : 1.f);
    if (isOther || state != STATUS_STAND) animate_->changeState(state);
}

void CompetePlayerView::stand(bool looksRight) {
    change(STATUS_STAND, looksRight);
}

void CompetePlayerView::changeActionOnce() {
    change(state_ == STATUS_STAND ? STATUS_FIGHT : STATUS_STAND, looksRight_);
}

void CompetePlayerView::renameFunc(const std::string& text) {
    if (text.empty()) return;
    name_ = text;
    if (nameLabel) nameLabel->setText(text);
}

void CompetePlayerView::pauseFrames(bool pauses) {
    isPaused_ = pauses;
    if (animate_) pauses ? animate_->pause() : animate_->play();
}

void CompetePlayerView::go(const Contest::Walk& walk) {
    // Otherwise the old tween would go on moving him, and its onEnd would carry on with the old
    // walk.
    kit::stopTweens(*this);
    visible = true;
    opacity = walk.isBeaten ? BEATEN : 1;
    if (nameLabel) nameLabel->visible = isSelf_ || !walk.isBeaten;
    step(walk, 0);
}

// Over his head; while he fights, beside that of his opponent. Where others fight right above him it stands behind his
// back, and the names between two pairs are one below the other.
void CompetePlayerView::placeName(const Contest::Walk& walk, bool fights) {
    constexpr float TO_OPPONENT = 30, BEHIND = 48, CHEST = 36, BELT = 62;
    const bool isBehind = fights && walk.isCrowded;
    nameLabel->validate();
    const float half = nameLabel->field().textBounds().width / 2;
    // With a name 100 wide, half is 50: in an open fight its middle moves 20 towards his back, in
    // a crowded one 98. A name up to 60 wide stays centred in an open fight.
    const float aside = isBehind ? half + BEHIND : std::max(half - TO_OPPONENT, 0.F);
    // The limits are relative to him and keep both ends of the name inside the scene: at x = 60
    // with half = 50 the middle goes no further left than -10. They hold for the x he has now, so
    // step places the name anew when he arrives.
    const float middle =
        fights ? std::clamp(walk.looksRight ? -aside : aside, half - x, Global::sceneWidth() - half - x) : 0;
    nameLabel->x = middle - nameLabel->width() / 2;
    nameLabel->y = !isBehind ? NAME_Y : walk.looksRight ? CHEST : BELT;
}

// Walks one leg, then calls itself through onEnd for the next. With two legs, calls 0 and 1 walk,
// and call 2 puts him into the state and direction in which the walk ends. A walk without legs
// does that at once.
void CompetePlayerView::step(const Contest::Walk& walk, std::size_t leg) {
    const bool fights = leg == walk.way.size() && walk.ends == STATUS_FIGHT;
    if (nameLabel) placeName(walk, fights);
    if (leg == walk.way.size()) return change(walk.ends, walk.looksRight);
    const auto& [to, seconds] = walk.way[leg];
    change(STATUS_RUN, to.x > x);
    kit::animate(shared_from_this(), {.x = to.x, .y = to.y},
                 {.seconds = seconds, .onEnd = [this, walk, leg] { step(walk, leg + 1); }});
}

// ---- the field

CompeteField::CompeteField()
    : BaseUI({AssetsConstant::COMPETE, AssetsConstant::COMPETEBG}),
      contest_(UserInfoModel::strNickName, Global::SCENE_WIDTH) {}

void CompeteField::construct() {
    container_ = UIFactory::sprite(this);
    playerContainer_ = UIFactory::sprite(this);
    front_ = designBox();
    sheet_ = Sheet(*front_, SheetFile::items("contests/field"));
    sheet_.fill({});
    sheet_.on("back", [] { server().ask(NET_COMM_BATTLERACE_LEAVE); });
}

void CompeteField::setCloseBtnVisible(bool isVisible) {
    sheet_.change({{"mayLeave", isVisible}});
}

void CompeteField::showRest(const std::string& text) {
    sheet_.change({{"rest", text}});
}

int CompeteField::picOf(const std::string& nickname) const {
    const auto player = contest_.players().find(nickname);
    return player == contest_.players().end() ? 0 : player->second.pic;
}

void CompeteField::pauseFrames(bool pauses) {
    isPaused_ = pauses;
    if (!pauses) say();
    for (const auto& [name, view] : teamDic_) view->pauseFrames(pauses);
}

// A view for everybody who is there.
void CompeteField::showPlayers() {
    // The view leaves the display before its entry goes, as the container would go on showing it.
    std::erase_if(teamDic_, [this](const auto& one) {
        const bool isGone = !contest_.players().contains(one.first);
        if (isGone) one.second->removeFromParent();
        return isGone;
    });
    for (const auto& [name, player] : contest_.players()) {
        auto& view = teamDic_[name];
        if (!view) view = playerContainer_->add<CompetePlayerView>(player, name == UserInfoModel::strNickName);
        // Once the tree stands, a player's place is the goal of his walk; copying it here would
        // make him jump there.
        if (contest_.stands()) continue;
        view->visible = player.isShown;
        view->x = player.at.x, view->y = player.at.y;
    }
    sortPlayers();
}

void CompeteField::sortPlayers() {
    playerContainer_->sort();
}

void CompeteField::setFieldData(const Value& players) {
    contest_.gather(players);
    showPlayers();
}

void CompeteField::joinField(const Value& player) {
    contest_.join(player);
    showPlayers();
}

void CompeteField::clearField(const std::string& nickname) {
    contest_.leave(nickname);
    showPlayers();
}

// ---- the fights

void CompeteField::playStart() {
    constexpr float PACE = 8;
    const auto sign = kit::centred(front_->add<kit::Clip>(pictures("start_"), PACE));
    sign->x = 480, sign->y = Global::SCENE_HEIGHT / 2.F;
    kit::Scheduler::current().after(scope(), READS, [sign] { sign->removeFromParent(); });
}

// Chooses by the size of the draw. More than 16 names wait; 9 to 16 are treated as a first result,
// so fieldBattle makes the tree; 8 or fewer get their leaves after half a second and set out to
// fight. A player who was in the crowd but is not in the draw is told so and, if this scene is the
// current one, sent to PRE_SCENE.
void CompeteField::competeTeam(std::vector<std::string> names) {
    constexpr std::size_t FIRST_ROUND = 16, LATE = 8;
    constexpr int SOON = 500;  // ms
    playStart();
    const Contest::News news = contest_.draw(names);
    setCloseBtnVisible(contest_.isSelfOut());
    showPlayers();
    if (news == Contest::News::NOT_DRAWN) {
        game::say("competeModule_35");
        if (Global::CURRENT_SCENE == MenuType::COMPETE)
            sendNotification(notify::SCENES_COMMAND, std::string(Global::PRE_SCENE));
        return;
    }
    if (names.size() > FIRST_ROUND) return;  // they wait for the first result
    if (names.size() > LATE) return fieldBattle(names);
    next_ = kit::Scheduler::current().after(scope(), SOON, [this] {
        // The walks to the leaves are dropped here: only the nodes that toLeaves gives out are
        // needed, as meet leads them straight from the crowd to their fights.
        contest_.toLeaves();
        growTree();
        go(contest_.meet());
    });
}

void CompeteField::fieldBattle(const std::vector<std::string>& names) {
    // Has to be read before result, which makes the tree the first time.
    const bool isFirst = !contest_.stands();
    Contest::Walks walks;
    const Contest::News news = contest_.result(names, walks);
    if (isFirst) growTree();
    showPlayers();
    drawWays();
    // Ends the last round's fights and turns everybody with a node towards the middle; go then
    // sets those with a walk moving. The lookup by name holds because showPlayers has just matched
    // the views to the players.
    for (const auto& [name, view] : teamDic_)
        if (const int node = contest_.players().at(name).node; node >= 0) view->stand(contest_.tree()[node].left < 0);
    go(walks);
    setCloseBtnVisible(contest_.isSelfOut());
    report(news, names.size());
    // The longest walk that a result gives takes 3 seconds, so all have arrived after 4 and are
    // sorted by where they stand now.
    next_ = kit::Scheduler::current().after(scope(), BEFORE_FIGHTS, [this] {
        sortPlayers();
        go(contest_.meet());
    });
}

void CompeteField::drawWays() {
    // linesDrawn_ counts the won ways that have their line, so each call adds only the new ones.
    for (; linesDrawn_ < contest_.wonWays().size(); ++linesDrawn_) drawLine(contest_.wonWays()[linesDrawn_], "line2");
}

void CompeteField::onSingleComplete(const std::string& nickname) {
    go(contest_.onSingleComplete(nickname));
    drawWays();
}

// Behind a battle nobody hears it: then he does when he is back.
void CompeteField::report(Contest::News news, std::size_t positions) {
    // Only the latest message is kept: during a pause a second result replaces the first, while
    // NONE leaves it in place.
    if (news == Contest::News::BEATEN) unsaid_ = Language::msg("competeLbl9");
    if (news == Contest::News::WINS) unsaid_ = Language::msg("competeLbl11");
    if (news == Contest::News::STAYS) unsaid_ = Language::msg("competeLbl8", static_cast<int>(positions));
    if (!isPaused_) say();
}

void CompeteField::say() {
    if (!unsaid_.empty()) GlobalMessage::showMsg(std::exchange(unsaid_, {}), READS);
}

// He comes back into a tournament that has gone on.
void CompeteField::fieldInfo(const Value& players, bool isOut) {
    constexpr int A_MOMENT = 1000;  // ms
    UserInfoModel::war_status = 1;
    setCloseBtnVisible(isOut);
    // The names come in the order of the tree, with empty ones for free places. No names at all
    // means that fewer than two are left, and nothing is rebuilt.
    const std::vector<std::string> names = Contest::restored(players);
    if (names.empty()) return;
    Value alive = Value::list();
    for (const Value& player : players.items())
        if (const std::string& name = player["nickname"].text(); !name.empty() && std::ranges::count(names, name) > 0)
            alive.add(player);
    contest_.gather(alive);
    showPlayers();
    next_ = kit::Scheduler::current().after(scope(), A_MOMENT, [this, names] { competeTeam(names); });
}

void CompeteField::go(const Contest::Walks& walks) {
    for (const Contest::Walk& walk : walks)
        if (const auto view = teamDic_.find(walk.nickname); view != teamDic_.end()) view->second->go(walk);
}

void CompeteField::growTree() {
    const Bracket& tree = contest_.tree();
    if (tree.nodes().empty()) return;
    for (int node = 1; node < static_cast<int>(tree.nodes().size()); ++node) drawLine(node, "line1");
    const auto flag = container_->add<kit::Image>(picture("flag"));
    flag->x = tree[0].at.x - flag->width() / 2, flag->y = tree[0].at.y - flag->height() / 2;
}

// Along, then up or down to the next fight.
void CompeteField::drawLine(int node, std::string_view texture) {
    // In the left half, with the parent at (300, 200) and its upper child at height 160, the line
    // runs along y = 270 to x = 325, then slants back to (300, 310); a lower child turns off at x
    // = 275. The right half mirrors this, and level 4 turns without a slant. A node with top 0 is
    // level with its parent, so the first stroke is enough.
    constexpr float BELOW = 110, SLANT = 25;
    const Bracket& tree = contest_.tree();
    const Bracket::Node& from = tree[node];
    const kit::Point start = {from.at.x, from.at.y + BELOW}, parent = tree[from.parent].at;
    const float inwards = from.left < 0 ? 1.f : -1.f, slant = from.lv == 4 ? 0 : SLANT * static_cast<float>(-from.top);
    const kit::Point corner = {parent.x + inwards * slant, start.y}, end = {parent.x, parent.y + BELOW};
    stroke(start, corner, texture);
    if (from.top != 0) stroke(corner, end, texture);
}

void CompeteField::stroke(kit::Point from, kit::Point to, std::string_view texture) {
    const bool isRail = texture == "line1";
    const kit::Rect middle = isRail ? kit::Rect{4, 4, 1, 1} : kit::Rect{9, 9, 3, 3};
    const auto line = container_->add<kit::SlicedImage>(picture(texture), middle);
    const float thick = line->height(), scale = isRail ? 1 : 0.5f;
    // For a distance of 100, a thickness of 20 and a scale of 0.5 the width is 220, drawn as 110:
    // the way itself and half a drawn thickness beyond either end, so that strokes overlap at the
    // corners. The pivot makes the line turn about its starting point.
    line->setWidth(std::hypot(to.x - from.x, to.y - from.y) / scale + thick);
    line->scaleX = line->scaleY = scale;
    line->pivotX = line->pivotY = thick / 2;
    line->x = from.x, line->y = from.y;
    line->rotation = std::atan2(to.y - from.y, to.x - from.x);
}

}  // namespace game
