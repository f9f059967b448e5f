#include "features/battle/CNextTankAlert.h"

#include "game/battle_hud/HeadImage.h"
#include "game/battle_hud/PressLook.h"
#include "game/session/Say.h"
#include "game/sheets/SheetFile.h"

namespace game {

CNextTankAlert::CNextTankAlert(Battle battle) : SheetDialog(ID, "battle/next-tank"), battle_(std::move(battle)) {
    isModel = false;
}

void CNextTankAlert::construct() {
    constexpr float REST = 1.39F, PRESSED = 0.9F * REST;
    darkenScene();
    lay();
    sheet_.fill({{"price", "花费" + std::to_string(priceOf(battle_.level)) + "银子"}});
    makePressable(*sheet_.find("wakeTank"), {.onRelease = [this] { wakeTank(); }, .rest = REST, .pressed = PRESSED});
    makePressable(*sheet_.find("nextTank"), {.onRelease = [this] { nextTank(); }, .rest = REST, .pressed = PRESSED});
    sheet_.on("giveUp", [this] { battle_.lose(); });
}

void CNextTankAlert::wakeTank() {
    if (battle_.money < WAKE_PRICE) return say("zovadIziz_wakeTankCost");
    battle_.wake();
}

void CNextTankAlert::nextTank() {
    if (battle_.twos.empty()) return say("zovadIziz_nextTankTips");
    if (battle_.gold < priceOf(battle_.level) + battle_.spent) return say("zovadIziz_nextTankCost");
    choose(true);
}

void CNextTankAlert::choose(bool isChoosing) {
    constexpr int A_ROW = 3;
    constexpr float ACROSS = 240, DOWN = 160;
    isChoosing_ = isChoosing;
    sheet_.change({{"isChoosing", isChoosing}});
    const auto cards = sheet_.find("cards");
    cards->removeAll();
    for (std::size_t i = 0; isChoosing && i < battle_.twos.size(); ++i) {
        const auto card = cards->add<TankTwoCard>(battle_.twos[i], battle_.lead);
        card->x = ACROSS * (i % A_ROW), card->y = DOWN * (i / A_ROW);
    }
}

void CNextTankAlert::onClose() {
    isChoosing_ ? choose(false) : battle_.lose();
}

TankTwoCard::TankTwoCard(const CNextTankAlert::General& general, std::function<void(int gId)> choose) {
    constexpr float WIDE = 0.44F, HIGH = 0.25F;
    Sheet sheet(*this, SheetFile::items("battle/next-tank-card"));
    sheet.fill({{"head", "STATUSBAR:head_" + std::to_string(general.Type)},
                {"name", general.Name},
                {"level", std::to_string(general.level)}});
    const auto life = sheet.find("life")->add<HPImage>();
    life->scaleX = WIDE, life->scaleY = HIGH;
    life->setMask(general.currentHp, general.Hp);
    onTouch(this->life(),
            [gId = general.gId, choose = std::move(choose), isChosen = false](const kit::Touch& touch) mutable {
                if (touch.phase != kit::TouchPhase::Began || std::exchange(isChosen, true)) return;
                choose(gId);
            });
}

}  // namespace game
