#include "features/arena/AthleticsMap.h"

#include <algorithm>

#include "game/core/MenuType.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/MathUtils.h"
#include "game/session/Challenge.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Registry.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int PORTRAITS = 26, MOST_SCORE = 15'000;
constexpr std::size_t ENEMIES = 2;  // among the six
constexpr float ABOVE = -200, DROPS = 0.3F;

PlayerData playerOf(const Value& told) {
    return {.nickname = told["nickname"].text(),
            .level = told["level"].integer(),
            .pic = std::clamp(told["pic"].integer(), 1, PORTRAITS),
            .attr = told["attr"].integer()};
}

}  // namespace

// ---- a card

AthleticsItem::AthleticsItem() : sheet_(*this, SheetFile::items("contests/rival")) {
    onTouch(life(), [this](const kit::Touch& touch) { feel(touch); });
}

void AthleticsItem::show(const PlayerData& player) {
    if (std::exchange(nickname, player.nickname) != player.nickname && stage()) stage()->letGo(*this);
    sheet_.fill({{"name", player.nickname},
                 {"face", "HALVEX_LEVELS:general_" + std::to_string(player.pic)},
                 {"level", std::to_string(player.level) + "级"},
                 {"strength", player.attr}});
}

void AthleticsItem::tire(bool isTired) {
    sheet_.change({{"isTired", isTired}});
}

void AthleticsItem::feel(const kit::Touch& touch) {
    const bool isTapped = tap_.ended(touch, *this);
    sheet_.change({{"held", tap_.isDown()}});
    if (isTapped) Challenge::attack(nickname);
}

// ---- all of them

void AthleticsMap::construct() {
    lay();
    const auto places = sheet_.find("cards");
    for (std::size_t i = 0; i < MAX_TABS; ++i) {
        cards_[i] = places->add<AthleticsItem>();
        cards_[i]->name = "card" + std::to_string(i);
        cards_[i]->x = static_cast<float>(i % 3) * 304;
        cards_[i]->visible = false;
    }
    sheet_.on("search", AthleticsCommand::search);
    begin();
}

// His sound tokens, which pay for the search, may still be on their way.
void AthleticsMap::begin() {
    hasBegun_ = UserInfoModel::isLoaded;
    if (!hasBegun_) return refresh();
    EnemyArrModel::found.empty() ? AthleticsCommand::search() : showPlayers(EnemyArrModel::found);
}

void AthleticsMap::update(const Value&) {
    if (hasBegun_)
        refresh();
    else
        begin();
}

void AthleticsMap::refresh() {
    const int items = PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU);
    sheet_.fill({{"left", "今日剩余挑战次数：" + std::to_string(Challenge::left())},
                 {"score", "<font color='name'>积分</font>:" + std::to_string(UserInfoModel::score) + "/" +
                               std::to_string(MOST_SCORE)},
                 {"items", "x" + MathUtils::numToDotString(items)}});
    for (const auto& card : cards_)
        if (card->visible) card->tire(Challenge::left() == 0);
}

void AthleticsMap::showPlayers(const std::vector<PlayerData>& players) {
    for (std::size_t i = 0; i < MAX_TABS; ++i) {
        AthleticsItem& card = *cards_[i];
        card.visible = i < players.size();
        if (!card.visible) continue;
        card.show(players[i]);
        card.y = ABOVE;
        kit::animate(cards_[i], {.y = static_cast<float>(i / 3) * 228}, {.seconds = DROPS});
    }
    refresh();
}

// ---- whom the server knows

AthleticsCommand::AthleticsCommand() {
    on(NET_COMM_USER_ENEMY_INFO, [](const Value& reply) { EnemyArrModel::initEnemys(reply["players"]); });
    on(NET_COMM_SEARCH_WAR_USER, [](const Value& reply) {
        PropDictMode::propReduce(ConstantGlobal::PROP_CHUANYINFU);
        GlobalMessage::showMsg("消耗一个传音符");
        EnemyArrModel::found = EnemyArrModel::opponents(reply["players"]);
        if (EnemyArrModel::found.empty()) GlobalMessage::showMsg("没有可挑战的人");
        tellDialog<AthleticsMap>([](AthleticsMap& arena) { arena.showPlayers(EnemyArrModel::found); });
    });
}

void AthleticsCommand::search() {
    if (PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) < 1) return GlobalMessage::showMsg("没有足够的传音符");
    server().ask(NET_COMM_USER_ENEMY_INFO);
    server().ask(NET_COMM_SEARCH_WAR_USER);
}

void EnemyArrModel::initEnemys(const Value& players) {
    arrEnemys.clear();
    for (const Value& player : players.items()) pushEnemy(playerOf(player));
}

void EnemyArrModel::pushEnemy(const PlayerData& player) {
    if (std::ranges::find(arrEnemys, player.nickname, &PlayerData::nickname) == arrEnemys.end())
        arrEnemys.push_back(player);
}

std::vector<PlayerData> EnemyArrModel::opponents(const Value& players) {
    std::ranges::shuffle(arrEnemys, MathUtils::dice());
    std::vector<PlayerData> all(arrEnemys.begin(),
                                arrEnemys.begin() + static_cast<std::ptrdiff_t>(std::min(arrEnemys.size(), ENEMIES)));
    for (const Value& told : players.items()) {
        const PlayerData player = playerOf(told);
        if (std::ranges::find(all, player.nickname, &PlayerData::nickname) == all.end()) all.push_back(player);
    }
    return all;
}

void enterArena(Registry& game) {
    game.command<AthleticsCommand>(AthleticsCommand::ATHLETICS_COMMAND);
    game.dialog<AthleticsMap>({.menu = MenuType::ATHLETICS, .isKept = true, .tellsTasks = true});
    game.onReset(EnemyArrModel::clear);
}

}  // namespace game
