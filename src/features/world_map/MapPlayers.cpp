#include "features/world_map/MapPlayers.h"

#include <algorithm>
#include <cmath>

#include "features/world_map/HalvexNpcMapCommand.h"
#include "game/assets/UIAssets.h"
#include "game/core/CacheObject.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "kit/controls/Label.h"

namespace game {
namespace {

constexpr float RATE = 4, FEET = 140;
constexpr float OTHERS = 0.8f;                                                                  // as large as I am
constexpr int MAP_PLAYERMOVING_TIME_INTERVAL = 5'000, MAP_PLAYERREMOVE_TIME_INTERVAL = 35'000;  // ms
constexpr double MAP_PLAYEMOVING_SPEED = 180;                                                   // a second
constexpr int MAP_PLAYER_MOVING_RULES = 6;  // lower ranks begin at the first campaigns
constexpr int MARCHES = 4;  // still lower ones go from one campaign to the next, and leave behind the last

int rankOf(int level) {
    const auto& titles = Ini_Rules::ruleTitleVec();
    const int last = static_cast<int>(titles.size()) - 1;
    return level > last ? last : titles[static_cast<std::size_t>(std::max(level, 0))].nLevel;
}

}  // namespace

// ---- one of them

MapPlayerView::MapPlayerView(const std::string& nickname, int imgId, bool isMine)
    : BaseView(imgId, {AssetsConstant::HALVEX_NPCMAPS}), nickname(nickname), isMine_(isMine) {}

void MapPlayerView::construct() {
    const auto ground = kit::centred(add<kit::Image>(isMine_ ? picture("my_ring") : UIAssets::getTexture("shadow")));
    ground->y = FEET - 5;
    animate_ = add<RoleAnimate>(actions(), RATE);
    animate_->y = FEET;
    animate_->changeState(state_);
    if (!isMine_) ground->scaleX = ground->scaleY = animate_->scaleY = OTHERS;
    setRunDirect(runsRight_);

    constexpr float NAME = 24, BELOW = FEET + 2, HIGHEST = 86;  // above it lies the player's bar
    const float overHead = FEET - animate_->height() - NAME;
    addName(nickname, overHead, isMine_ ? 0xFFFF00 : kit::WHITE);
    const auto place = [this, overHead] { nameLabel->y = y + overHead < HIGHEST ? BELOW : overHead; };
    place();
    kit::Scheduler::current().everyFrame(scope(), place);
}

void MapPlayerView::changeView(int action) {
    if (std::exchange(state_, action) != action && animate_) animate_->changeState(action);
}

void MapPlayerView::setRunDirect(bool isRunRight) {
    runsRight_ = isRunRight;
    if (animate_) animate_->scaleX = isRunRight ? -animate_->scaleY : animate_->scaleY;
}

// ---- all of them

void MapPlayers::come() {
    auto& waiting = HalvexNpcMapCommand::playersInfoesSource;
    constexpr auto MOST = static_cast<std::ptrdiff_t>(HalvexNpcMapCommand::MAP_PLAYER_MAX);
    if (!walkers_.empty() || waiting.size() < HalvexNpcMapCommand::MAP_PLAYER_MAX) return;
    const std::vector<PlayerData> first(waiting.begin(), waiting.begin() + MOST);
    waiting.erase(waiting.begin(), waiting.begin() + MOST);
    for (const PlayerData& player : first) enter(player);
    startTimers();
}

void MapPlayers::show() {
    visible = true;
    if (!walkers_.empty()) startTimers();
}

void MapPlayers::hide() {
    visible = false;
    walks_.stop(), departs_.stop();
    for (Walker& walker : walkers_) walker.way.finish();
}

void MapPlayers::startTimers() {
    walks_.stop(), departs_.stop();
    awaitWalks();
    departs_ = kit::Scheduler::current().every(life(), MAP_PLAYERREMOVE_TIME_INTERVAL, [this] {
        if (!walkers_.empty()) leave(static_cast<std::size_t>(drawn(0, static_cast<int>(walkers_.size()) - 1)));
    });
}

// Some set off when everybody has stood for a while.
void MapPlayers::awaitWalks() {
    const bool isBusy =
        std::any_of(walkers_.begin(), walkers_.end(), [](const Walker& one) { return one.way.running(); });
    if (!visible || isBusy || walks_.running()) return;
    walks_ = kit::Scheduler::current().after(life(), MAP_PLAYERMOVING_TIME_INTERVAL, [this] {
        walks_ = {};
        someWalk();
        awaitWalks();
    });
}

// False: he is me, he is here already, or everything is full.
bool MapPlayers::enter(const PlayerData& player) {
    const auto isHere = [&](const Walker& one) { return one.view->nickname == player.nickname; };
    if (player.nickname == UserInfoModel::strNickName || std::any_of(walkers_.begin(), walkers_.end(), isHere))
        return false;
    const int rank = rankOf(player.level);
    std::vector<int> nodes;
    for (int node = 1; node <= (rank < MAP_PLAYER_MOVING_RULES ? 7 : 11); ++node)
        if (!places_.isFull(node)) nodes.push_back(node);
    if (nodes.empty()) return false;
    const auto place = *places_.take(nodes[static_cast<std::size_t>(drawn(0, static_cast<int>(nodes.size()) - 1))]);
    const auto view = std::make_shared<MapPlayerView>(player.nickname, player.pic);
    const kit::Point point = MapPlaces::point(place);
    view->x = point.x, view->y = point.y;
    view->changeView(drawn(0, 1) ? STATUS_FIGHT : STATUS_STAND);
    add(view);
    walkers_.push_back({view, rank, place});
    sortByDepth();
    return true;
}

// Also those for whom nobody was left to come before.
void MapPlayers::replace() {
    auto& waiting = HalvexNpcMapCommand::playersInfoesSource;
    if (CacheObject::instance().hideOtherPlayer) return;
    if (waiting.size() < HalvexNpcMapCommand::MAP_PLAYER_MAX)
        sendNotification(HalvexNpcMapCommand::HALVEXNPCMAP_COMMAND, {},
                         HalvexNpcMapCommand::HALVEXMAP_PLAYERREQUEST_COMMAND);
    while (walkers_.size() < HalvexNpcMapCommand::MAP_PLAYER_MAX && !waiting.empty()) {
        const PlayerData next = waiting.back();
        waiting.pop_back();
        enter(next);
    }
}

void MapPlayers::leave(std::size_t index) {
    places_.leave(walkers_[index].place);
    walkers_[index].view->removeFromParent();
    walkers_.erase(walkers_.begin() + static_cast<std::ptrdiff_t>(index));
    replace();
    awaitWalks();
}

void MapPlayers::someWalk() {
    for (int left = drawn(2, 6); left > 0 && !walkers_.empty(); --left)
        walk(static_cast<std::size_t>(drawn(0, static_cast<int>(walkers_.size()) - 1)));
}

void MapPlayers::walk(std::size_t index) {
    Walker& walker = walkers_[index];
    const int here = walker.place.node;
    if (walker.rank < MARCHES && here == MapNodes::CAMPAIGNS) return leave(index);
    int target = here + 1;
    if (walker.rank >= MARCHES) {
        target = drawn(1, MapNodes::CAMPAIGNS - 1);
        if (target >= here) ++target;
    }
    const auto place = places_.take(target);
    if (!place) return;
    places_.leave(std::exchange(walker.place, *place));
    MapPlayerView& view = *walker.view;
    const kit::Point point = MapPlaces::point(*place);
    view.setRunDirect(point.x > view.x);
    view.changeView(STATUS_RUN);
    walker.way = kit::animate(walker.view, {.x = point.x, .y = point.y},
                              {.seconds = std::hypot(point.x - view.x, point.y - view.y) / MAP_PLAYEMOVING_SPEED,
                               .onEnd = [this, &view] { arrive(view); }});
}

void MapPlayers::arrive(MapPlayerView& view) {
    view.setRunDirect(false);
    view.changeView(drawn(0, 1) ? STATUS_FIGHT : STATUS_STAND);
    sortByDepth();
    awaitWalks();
}

void MapPlayers::sortByDepth() {
    sort();
}

}  // namespace game
