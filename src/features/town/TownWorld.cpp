#include "features/town/TownWorld.h"

#include <algorithm>
#include <cmath>

#include "features/town/TownNpcs.h"
#include "game/core/Global.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

using Street = TownConstant;

constexpr int MARGIN = 200;  // people come and go at this distance from the ends
constexpr int CITY_LINE = 240, MAP_LINE = Street::TOWN_WIDTH - 200;
constexpr int EDGE = 20;  // how near a walk leads to the left end
constexpr int FADES_IN = Global::FPS, FADES_OUT = Global::FPS / 2, NEXT_PATROL = 2 * Global::FPS;  // frames
constexpr int STEP_APART = Global::FPS * 50 / 60;                                                  // of the patrol

double chance() {
    return std::uniform_real_distribution<>()(MathUtils::dice());
}

int sign() {
    return chance() > 0.5 ? 1 : -1;
}

int anEnd() {
    return chance() > 0.5 ? MARGIN : Street::TOWN_WIDTH - MARGIN;
}

TownSpot onGround(double x, double y) {
    return {static_cast<int>(std::lround(std::clamp<double>(x, EDGE, Street::TOWN_WIDTH))),
            static_cast<int>(std::lround(std::clamp<double>(y, Street::TOWN_TOP, Street::TOWN_BOTTOM)))};
}

int depth() {
    return static_cast<int>(Street::TOWN_TOP + (Street::TOWN_BOTTOM - Street::TOWN_TOP) * chance());
}

int distance(TownSpot one, TownSpot other) {
    return static_cast<int>(std::hypot(one.x - other.x, one.y - other.y));
}

// Where one stands who talks to him.
TownSpot beforeNpc(int id) {
    constexpr int BESIDE = 40, BELOW = 40;
    return {static_cast<int>(townNpc(id).x + (2 * chance() - 1) * BESIDE),
            static_cast<int>(Street::TOWN_TOP + chance() * BELOW)};
}

}  // namespace

// ---- one of them

void RoleVO::walk() {
    if (position.x != target.x) direction = position.x < target.x ? -1 : 1;
    state = STATUS_RUN;
    walking = true;
}

void RoleVO::goTo(TownSpot spot) {
    target = spot;
    click = true;
    walk();
}

void RoleVO::stand() {
    state = STATUS_STAND;
    walking = false;
}

bool RoleVO::frameScript() {
    if (!walking) return false;
    const int dx = target.x - position.x, dy = target.y - position.y;
    if (const int length = static_cast<int>(std::hypot(dx, dy)); length > 0) {
        const int step = std::min(length, speed);
        position = {position.x + dx * step / length, position.y + dy * step / length};
    }
    if (!click || position != target) return false;
    click = false;
    stand();
    return true;
}

float RoleVO::opacity() const {
    if (type != PATROL) return 1;
    if (leaves) return 1 - static_cast<float>(fading) / FADES_OUT;
    return std::clamp(static_cast<float>(fading - index * STEP_APART) / FADES_IN, 0.f, 1.f);
}

// ---- coming and going

int TownWorld::half() {
    return Global::SCENE_WIDTH / 2;
}

void TownWorld::enter(const Person& hero, const std::vector<Person>& assists) {
    players_.clear();
    targetNpc_ = talkNpc_ = talk_ = untilPatrol_ = 0;
    removesNext_ = true;
    untilChange_ = Street::ADD_OR_REMOVE_DELAY * Global::FPS;
    add(RoleVO::HERO, hero, lastPoint_);
    buildAssist(assists);
    buildPatrol();
    addFromCache(playersCache_, false);
}

void TownWorld::leave() {
    if (players_.empty()) return;
    lastPoint_ = hero().position;
    players_.clear();
}

void TownWorld::forget() {
    *this = {};
}

RoleVO* TownWorld::find(RoleVO::Type type, std::string_view id) {
    const auto found = std::ranges::find_if(
        players_, [&](const RoleVO& role) { return role.type == type && (id.empty() || role.id == id); });
    return found == players_.end() ? nullptr : &*found;
}

RoleVO& TownWorld::add(RoleVO::Type type, const Person& who, TownSpot position) {
    return players_.emplace_back(RoleVO{
        .type = type, .id = who.id, .name = who.name, .imgId = who.imgId, .position = position, .target = position});
}

void TownWorld::buildAssist(const std::vector<Person>& assists) {
    constexpr std::size_t MOST = 2;
    players_.remove_if([](const RoleVO& role) { return role.type == RoleVO::ASSIST; });
    const TownSpot by = hero().position;
    for (std::size_t i = 0; i < std::min(assists.size(), MOST); ++i)
        add(RoleVO::ASSIST, assists[i],
            onGround(by.x + Street::ASSIST_FOLLOW_X * (chance() + 0.5),
                     by.y + Street::ASSIST_FOLLOW_Y * (chance() + 0.5) * (i == 0 ? 1 : -1)));
}

// Five spears or three swords cross the town, one behind the other. The next ones come soon after them.
void TownWorld::buildPatrol() {
    constexpr int SPEARS = 13, SWORDS = 15, APART = 100;
    const int imgId = chance() > 0.5 ? SPEARS : SWORDS;
    const bool toTheLeft = chance() > 0.5;
    const int from = toTheLeft ? Street::TOWN_WIDTH - MARGIN : MARGIN, to = Street::TOWN_WIDTH - from;
    for (int i = 0; i < (imgId == SPEARS ? 5 : 3); ++i) {
        const int y = Street::TOWN_TOP + 100 - i;
        const TownSpot start = {from + (toTheLeft ? APART : -APART) * i, y};
        RoleVO& soldier = add(RoleVO::PATROL, {.id = "patrol" + std::to_string(i), .imgId = imgId}, start);
        soldier.speed = 4, soldier.index = i;
        soldier.goTo({to, y});
    }
}

// ---- the other players

void TownWorld::addOtherPlayers(std::vector<Person> others) {
    playersCache_ = std::move(others);
    if (!playersAdded_ && !players_.empty()) addFromCache(playersCache_, false);
}

void TownWorld::addFromCache(std::vector<Person> some, bool born) {
    constexpr std::size_t MOST = 4;
    if (some.empty()) return;
    MathUtils::randArr(some);
    some.resize(
        std::min({some.size(), MOST, static_cast<std::size_t>(static_cast<double>(some.size()) * chance()) + 3}));
    for (const Person& one : some) {
        if (one.name == hero().name || find(RoleVO::PLAYER, one.name)) continue;
        RoleVO& player = add(RoleVO::PLAYER, one, randomPosition(born));
        for (const Person& assist : one.assists) {
            player.assists.push_back(assist.id);
            add(RoleVO::PLAYERASSIST, assist, player.position);
        }
        leadAssists(player);
    }
    playersAdded_ = true;
}

// One sets off for an end of the street, then one comes in there, by turns.
void TownWorld::addOrRemove() {
    if (std::exchange(removesNext_, !removesNext_)) {
        if (RoleVO* leaving = find(RoleVO::PLAYER)) {
            leaving->leaves = true;
            leaving->goTo({anEnd(), leaving->target.y});
            leadAssists(*leaving);
        }
        return;
    }
    const auto isAway = [this](const Person& one) {
        return one.name != hero().name && !find(RoleVO::PLAYER, one.name);
    };
    std::vector<Person> away;
    std::ranges::copy_if(playersCache_, std::back_inserter(away), isAway);
    if (!away.empty()) addFromCache({MathUtils::randArr(away).front()}, true);
}

TownSpot TownWorld::randomPosition(bool born) {
    constexpr double VISITS = 0.2;  // how often it is one of those who trade
    if (born) return {anEnd(), depth()};
    if (chance() < VISITS) return beforeNpc(static_cast<int>(chance() * TOWN_NPCS) + 1);
    return {static_cast<int>(chance() * (Street::TOWN_WIDTH - 2 * MARGIN)) + MARGIN, depth()};
}

void TownWorld::wander(RoleVO& role) {
    const int now = static_cast<int>(frameCount_ * Global::MSPF);
    if (role.wanderingTime == 0) role.wanderingTime = static_cast<int>(now - 10'000 + chance() * 8'000 * sign());
    if (role.walking || now - role.wanderingTime <= 15'000 + 8'000 * chance()) return;
    role.wanderingTime = static_cast<int>(now + chance() * 4'000 * sign());
    role.goTo(randomPosition(false));
    leadAssists(role);
}

// They go where he goes, one on each side of him.
void TownWorld::leadAssists(const RoleVO& leader) {
    constexpr int BEHIND = 100, BESIDE = 60;
    for (const std::string& id : leader.assists) {
        RoleVO* assist = find(RoleVO::PLAYERASSIST, id);
        if (!assist) continue;
        const int beside = id == leader.assists.front() ? BESIDE : -BESIDE;
        assist->goTo({std::clamp(leader.target.x + BEHIND, MARGIN, Street::TOWN_WIDTH - MARGIN),
                      std::clamp(leader.target.y + beside, Street::TOWN_TOP, Street::TOWN_BOTTOM)});
    }
}

// ---- a frame

void TownWorld::frameScript(bool hidesOthers) {
    if (++frameCount_ % SLOWLY == 0) {
        talkCheck();
        if (hero().click || steered_) follow();
    }
    moveCamera();
    if (--untilChange_ <= 0) {
        untilChange_ = Street::ADD_OR_REMOVE_DELAY * Global::FPS;
        addOrRemove();
    }
    if (untilPatrol_ > 0 && --untilPatrol_ == 0) buildPatrol();
    for (RoleVO& role : players_)
        if (!role.isOther() || !hidesOthers) move(role);
    const bool isPatrolled =
        std::ranges::any_of(players_, [](const RoleVO& role) { return role.type == RoleVO::PATROL && !role.leaves; });
    if (untilPatrol_ == 0 && !isPatrolled) untilPatrol_ = NEXT_PATROL;
    removeGone(hidesOthers);
}

void TownWorld::removeGone(bool hidesOthers) {
    std::vector<std::string> left;  // behind, by those whom they went with
    players_.remove_if([&](const RoleVO& role) {
        if (!role.leaves) return false;
        const bool isGone = role.type == RoleVO::PATROL ? role.fading >= FADES_OUT
                                                        : hidesOthers || !role.walking;  // who is hidden doesn't walk
        if (isGone) left.insert(left.end(), role.assists.begin(), role.assists.end());
        return isGone;
    });
    players_.remove_if([&](const RoleVO& role) {
        return role.type == RoleVO::PLAYERASSIST && std::ranges::find(left, role.id) != left.end();
    });
}

void TownWorld::move(RoleVO& role) {
    ++role.fading;
    const bool arrives = role.frameScript();
    if (role.type == RoleVO::PLAYER && !role.leaves) wander(role);
    if (!arrives) return;
    if (role.type == RoleVO::PATROL) role.leaves = true, role.fading = 0;
    if (role.type == RoleVO::HERO) talk_ = std::exchange(targetNpc_, 0);
}

// It goes with him as soon as he is past the middle, as far as the street goes. On his way up or down he is slower than
// it, and it waits for him.
void TownWorld::moveCamera() {
    constexpr int INSIDE = 100;
    const RoleVO& walker = hero();
    if (!walker.walking) return;
    const int first = half(), last = Street::TOWN_WIDTH - half();
    const bool isFree = walker.position.x > center_ ? center_ < last : center_ > first;
    const int step = std::clamp(walker.target.x - walker.position.x, -walker.speed, walker.speed);
    if (!isFree) return;
    const int reach = half() - INSIDE - walker.speed;
    center_ = std::clamp(center_ + step, walker.position.x - reach, walker.position.x + reach);
    center_ = std::clamp(center_, first, last);
}

// ---- the hero and those who follow him

void TownWorld::moveTo(TownSpot target) {
    find(RoleVO::HERO)->goTo(target);
    follow();
}

void TownWorld::steer(double velocityX, double velocityY) {
    RoleVO& walker = *find(RoleVO::HERO);
    if (walker.click) return;  // he goes where he was sent
    const double length = std::hypot(velocityX, velocityY);
    steered_ = length > 0;
    if (steered_) {
        walker.target = onGround(walker.position.x + walker.speed * velocityX / length,
                                 walker.position.y + walker.speed * velocityY / length);
        walker.walk();
    } else if (walker.state == STATUS_RUN) {
        walker.stand();
        follow();
    }
}

// They catch up when he has left them behind, and stop when they are level with him.
void TownWorld::follow() {
    const RoleVO& leader = hero();
    const RoleVO* first = find(RoleVO::ASSIST);
    if (!first) return;
    const bool lagBehind = (first->position.x - leader.position.x) * leader.direction > Street::ASSIST_FOLLOW_X / 2;
    const auto share = [] { return std::min(1.0, chance() + 0.5); };
    int sent = 0;
    for (RoleVO& assist : players_) {
        if (assist.type != RoleVO::ASSIST) continue;
        const TownSpot to = {
            static_cast<int>(leader.target.x + leader.direction * Street::ASSIST_FOLLOW_X * share()),
            static_cast<int>(leader.target.y + Street::ASSIST_FOLLOW_Y * share() * (sent == 0 ? 1 : -1))};
        if (!lagBehind || distance(assist.position, to) < Street::ASSIST_FOLLOW_X) {
            assist.target = assist.position;
            assist.stand();
            continue;
        }
        ++sent;
        assist.goTo(onGround(to.x, to.y));
    }
}

void TownWorld::seekNpc(int id) {
    if (id < 1 || id > TOWN_NPCS) return;
    targetNpc_ = id;
    moveTo(beforeNpc(id));
}

void TownWorld::talkCheck() {
    constexpr int NEAR = 160;
    talkNpc_ = 0;
    if (hero().position.y - Street::TOWN_TOP >= NEAR) return;
    int nearest = NEAR;
    for (int id = 1; id <= TOWN_NPCS; ++id) {
        const int away = std::abs(hero().position.x - townNpc(id).x);
        if (away >= nearest) continue;
        nearest = away;
        talkNpc_ = id;
    }
}

void TownWorld::stopToTalk() {
    if (!talkNpc_) return;
    RoleVO& walker = *find(RoleVO::HERO);
    walker.target = walker.position;
    follow();
    walker.click = false;
    walker.stand();
    targetNpc_ = 0;
    talk_ = talkNpc_;
}

// ---- the ends of the street

TownWorld::Exit TownWorld::exit() const {
    const int x = hero().position.x;
    return x < CITY_LINE ? Exit::CITY : x > MAP_LINE ? Exit::MAP : Exit::NONE;
}

void TownWorld::passExit(Exit exit, bool isThrough) {
    constexpr int INSIDE_CITY = 400, INSIDE_MAP = Street::TOWN_WIDTH - 500;
    const int x = exit == Exit::CITY ? INSIDE_CITY : INSIDE_MAP;
    if (!isThrough) return moveTo({x, hero().position.y});
    leave();
    lastPoint_.x = x;
}

}  // namespace game
