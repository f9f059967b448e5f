#include "features/replay/TurnResults.h"

#include <algorithm>

#include "game/battle_hud/Prisoners.h"
#include "game/core/BattleGlobal.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Newer.h"

namespace game {
namespace {

using Player = UserInfoModel;

constexpr int EQUIP_PRICE = 1;  // ingots

// The server may say neither; then there is nothing to see but the way back.
std::string sheetOf(int result) {
    return result == ResultPanelBase::WON    ? "battle/result-prizes"
           : result == ResultPanelBase::LOST ? "battle/result-lost"
                                             : "battle/result-unknown";
}

// The lesson that waits for this battle goes on, and the next one may be due.
void tellTutorial() {
    constexpr int LAST_TAUGHT = 10024;
    if (!Player::isLearning() || Player::passRoundNpcType > LAST_TAUGHT) return;
    sendNotification(Coding::NEWER_COMM, {{"coms", NET_COMM_HALVEX_WAR_TEAM_RESULT}});
    sendNotification("NEWER_CHECK");
}

Value wordsOf(const std::vector<TurnGoods>& items) {
    Value goods = Value::list();
    for (const auto& [type, count] : items)
        goods.add({{"picture", prizePicture(type)},
                   {"name", prizeName(type)},
                   {"count", type == 0 ? std::to_string(count) : "1"}});
    return goods;
}

}  // namespace

TurnResult::TurnResult(std::string_view id, std::string sheet, std::shared_ptr<const ToldBattle> battle)
    : ResultPanelBase(id, std::move(sheet), battle->spoils.gains), battle_(std::move(battle)) {}

RewardBox& TurnResult::addBox(const RewardBox::Options& options) {
    constexpr float FIRST_X = 500, PITCH = 180;
    const auto box = boxes_.emplace_back(sheet_.find("boxes")->add<RewardBox>(options));
    const std::size_t number = boxes_.size() - 1;
    box->name = "box" + std::to_string(number);
    box->x = FIRST_X + PITCH * static_cast<float>(number);
    return *box;
}

void TurnResult::goBack(bool isLedAway) {
    const auto won = std::make_shared<std::string>();
    for (const auto& box : boxes_) box->takeAlong(won);
    TurnBattles::leave(battle_, isLedAway);
}

// ---- of a team

TurnZovadIzizResult::TurnZovadIzizResult(std::shared_ptr<const ToldBattle> battle)
    : TurnResult(ID, sheetOf(battle->spoils.gains.result), battle), stage_(battle->report.stage) {
    if (isWon()) Player::passRoundNpcType = std::max(Player::passRoundNpcType, stage_);
}

void TurnZovadIzizResult::construct() {
    ResultPanelBase::construct();
    const int result = battle_->spoils.gains.result;
    if (result == WON || result == LOST) MusicPlayer::playEffect(isWon() ? "win" : "lose");
    if (result == LOST) return advise(BattleAdvice::ofStages(Player::passRoundNpcType));
    if (!isWon()) return;
    addBoxes();
    countUp();
}

void TurnZovadIzizResult::addBoxes() {
    const auto add = [this](RewardBox::Kind kind, int price = 0) -> RewardBox& {
        return addBox({.kind = kind, .enemy = enemyOf(stage_), .dropped = battle_->remains.itemType, .price = price});
    };
    add(RewardBox::GOLD_BOX).offer(NET_COMM_HALVEX_WAR_OPEN_BOX, {stage_});
    RewardBox& equip = add(RewardBox::EQUIP_BOX, EQUIP_PRICE);
    equip.onOpen([this, &equip] { openEquip(equip); });
    RewardBox& general = add(RewardBox::GEN_BOX);
    general.onOpen([this, &general] { openGeneral(general); });
}

void TurnZovadIzizResult::openEquip(RewardBox& box) {
    const auto refuse = [] {
        GlobalAlert::ask({.message = Language::msg("zovadIziz_equip_noMoney"), .cancelHandler = [] {}});
    };
    payWith({.each = EQUIP_PRICE, .asks = ItemPrice::AS_SET, .refuse = refuse},
            scope().guard([this, it = &box](int ingots) {
                it->open();
                CClog(LogTag::SERVER, "ResultPanelBase", "玩家打开装备箱子");
                server().ask(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {stage_}, scope().guard([it](const Value& reply) {
                    const int type = reply["ptype"].integer();
                    if (reply["result"].integer() == 1 && type >= 0)
                        it->changePropImg(type, std::max(reply["pnum"].integer(), 1));
                }));
                Player::money -= ingots;
            }));
}

void TurnZovadIzizResult::openGeneral(RewardBox& box) {
    box.open();
    if (battle_->remains.isgen == 0) return GlobalMessage::showMsg("俘虏失败");
    openDialog(std::make_shared<Prisoners>(stage_, scope().guard([it = &box](int gtype) { it->changeGenImg(gtype); })));
}

void TurnZovadIzizResult::goBack(bool isLedAway) {
    BattleGlobal::showGenCard = true;
    if (!isLedAway) tellTutorial();
    TurnResult::goBack(isLedAway);
    if (isLedAway) sendNotification(LED_AWAY);
}

// ---- of the arena

AthleticsResultPanel::AthleticsResultPanel(std::shared_ptr<const ToldBattle> battle)
    : TurnResult(ID, "battle/result-arena", std::move(battle)) {}

void AthleticsResultPanel::construct() {
    constexpr int ASKS[] = {NET_COMM_PLAYER_WAR_WIN_CRYSTAL_ENCOURAGE, NET_COMM_PLAYER_WAR_WIN_STONE_ENCOURAGE,
                            NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE};
    constexpr double ROOM = 4, ROW = 7;  // more things are smaller, and then stand in a second row
    ResultPanelBase::construct();
    const std::vector<TurnGoods>& items = battle_->spoils.itemArr;
    const bool hasPrizes = isWon() && battle_->isLive;
    sheet_.fill({{"isWon", isWon()},
                 {"isScore", hasPrizes},
                 {"size", ROOM / std::clamp(static_cast<double>(items.size()), ROOM, ROW)},
                 {"goods", hasPrizes ? Value() : wordsOf(items)}});
    countUp();
    for (std::size_t i = 0; hasPrizes && i < std::min(items.size(), std::size(ASKS)); ++i)
        addBox({.kind = RewardBox::ATHLETICS_BOX, .prize = items[i].ptype}).offer(ASKS[i]);
}

}  // namespace game
