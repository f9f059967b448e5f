#include "features/battle/CNextTankAlert.h"

#include "game/battle_hud/HeadImage.h"
#include "game/battle_hud/PressLook.h"
#include "game/session/Say.h"
#include "game/sheets/SheetFile.h"

namespace game {

constexpr int WAKE_PRICE = 8;  // ingots

CNextTankAlert::CNextTankAlert(BattleContext& battle) : SheetDialog(ID, "battle/next-tank"), battle_(battle) {
    isModel = false;
}

void CNextTankAlert::construct() {
    constexpr float REST = 1.39F, PRESSED = 0.9F * REST;
    darkenScene();
    lay();
    sheet_.fill({{"price", "花费" + std::to_string(price()) + "银子"}});
    makePressable(*sheet_.find("wakeTank"), {.onRelease = [this] { wakeTank(); }, .rest = REST, .pressed = PRESSED});
    makePressable(*sheet_.find("nextTank"), {.onRelease = [this] { nextTank(); }, .rest = REST, .pressed = PRESSED});
    sheet_.on("giveUp", [this] { giveUp(); });
}

int CNextTankAlert::price() const {
    return 100 * battle_.units().lead().level;
}

void CNextTankAlert::wakeTank() {
    if (battle_.field().setup.playMoney < WAKE_PRICE) return say("zovadIziz_wakeTankCost");
    battle_.wakeTank(WAKE_PRICE);
    closeDialog(ID);
}

void CNextTankAlert::nextTank() {
    if (battle_.units().playGenArr.size() == 1) return say("zovadIziz_nextTankTips");
    if (battle_.field().setup.playerGlod < price() + battle_.bombTotalMoney()) return say("zovadIziz_nextTankCost");
    choose(true);
}

void CNextTankAlert::choose(bool isChoosing) {
    constexpr int A_ROW = 3;
    constexpr float ACROSS = 240, DOWN = 160;
    isChoosing_ = isChoosing;
    sheet_.change({{"isChoosing", isChoosing}});
    const auto cards = sheet_.find("cards");
    cards->removeAll();
    const std::vector<EntityTankTwo*>& generals = battle_.units().playGenArr;
    for (std::size_t i = 1; isChoosing && i < generals.size(); ++i) {
        const auto card = cards->add<TankTwoCard>(*generals[i], [this, gId = generals[i]->gId] {
            battle_.leadBy(gId, price());
            closeDialog(ID);
        });
        card->x = ACROSS * ((i - 1) % A_ROW), card->y = DOWN * ((i - 1) / A_ROW);
    }
}

void CNextTankAlert::giveUp() {
    battle_.concede();
    closeDialog(ID);
}

void CNextTankAlert::onClose() {
    isChoosing_ ? choose(false) : giveUp();
}

TankTwoCard::TankTwoCard(const EntityTankTwo& general, std::function<void()> choose) {
    constexpr float WIDE = 0.44F, HIGH = 0.25F;
    Sheet sheet(*this, SheetFile::items("battle/next-tank-card"));
    sheet.fill({{"head", "STATUSBAR:head_" + std::to_string(general.mode)},
                {"name", general.name},
                {"level", std::to_string(general.level)}});
    const auto life = sheet.find("life")->add<HPImage>();
    life->scaleX = WIDE, life->scaleY = HIGH;
    life->setMask(general.HP, general.HpMax);
    onTouch(this->life(), [choose = std::move(choose), isChosen = false](const kit::Touch& touch) mutable {
        if (touch.phase == kit::TouchPhase::Began && !std::exchange(isChosen, true)) choose();
    });
}

}  // namespace game
