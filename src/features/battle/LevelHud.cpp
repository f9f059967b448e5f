#include "features/battle/LevelHud.h"

#include <algorithm>

#include "features/battle/HalvexLevelSelectCommand.h"
#include "features/battle/LevelRiddle.h"
#include "features/battle/ZovadIzizResultPanel.h"
#include "game/battle_hud/GuideLayer.h"
#include "game/battle_hud/PressLook.h"
#include "game/battle_hud/StatusBar.h"
#include "game/core/Notifications.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"
#include "game/sheets/SheetFile.h"

namespace game {
namespace {

// One who could lead, with the life that he has left.
class TankTwoCard : public kit::Sprite {
public:
    TankTwoCard(const EntityTankTwo& general, std::function<void()> choose) {
        constexpr float WIDE = 0.44F, HIGH = 0.25F;
        Sheet sheet(*this, SheetFile::items("battle/next-tank-card"));
        sheet.fill({{"head", "STATUSBAR:head_" + std::to_string(general.mode)},
                    {"name", general.name},
                    {"level", std::to_string(general.level)}});
        const auto bar = sheet.find("life")->add<HPImage>();
        bar->scaleX = WIDE, bar->scaleY = HIGH;
        bar->setMask(general.HP, general.HpMax);
        onTouch(life(), [choose = std::move(choose), isChosen = false](const kit::Touch& touch) mutable {
            if (touch.phase == kit::TouchPhase::Began && !std::exchange(isChosen, true)) choose();
        });
    }
};

// The leader has fallen. For ingots he comes back, for silver another general leads; else the battle is lost.
class CNextTankAlert : public SheetDialog {
public:
    static constexpr std::string_view ID = "CNextTankAlert";

    explicit CNextTankAlert(BattleContext& battle) : SheetDialog(ID, "battle/next-tank"), battle_(battle) {
        isModel = false;
    }
    void onClose() override { isChoosing_ ? choose(false) : giveUp(); }  // from the choice it is one step back
    bool leave() override { return false; }

protected:
    void construct() override {
        constexpr float REST = 1.39F, PRESSED = 0.9F * REST;
        darkenScene();
        lay();
        sheet_.fill({{"price", "花费" + std::to_string(price()) + "银子"}});
        makePressable(*sheet_.find("wakeTank"),
                      {.onRelease = [this] { wakeTank(); }, .rest = REST, .pressed = PRESSED});
        makePressable(*sheet_.find("nextTank"),
                      {.onRelease = [this] { nextTank(); }, .rest = REST, .pressed = PRESSED});
        sheet_.on("giveUp", [this] { giveUp(); });
    }

private:
    int price() const { return 100 * battle_.units().lead().level; }  // silver, to lead in his place

    void wakeTank() {
        constexpr int INGOTS = 8;
        if (battle_.field().setup.playMoney < INGOTS) return say("zovadIziz_wakeTankCost");
        battle_.wakeTank(INGOTS);
        closeDialog(ID);
    }

    void nextTank() {
        if (battle_.units().playGenArr.size() == 1) return say("zovadIziz_nextTankTips");
        const int spent = battle_.bombTotalMoney();
        if (battle_.field().setup.playerGlod < price() + spent) return say("zovadIziz_nextTankCost");
        choose(true);
    }

    void choose(bool isChoosing) {
        constexpr int A_ROW = 3;
        constexpr float ACROSS = 240, DOWN = 160;
        isChoosing_ = isChoosing;
        sheet_.change({{"isChoosing", isChoosing}});
        const auto cards = sheet_.find("cards");
        cards->removeAll();
        const std::vector<EntityTankTwo*>& generals = battle_.units().playGenArr;
        for (std::size_t i = 1; isChoosing && i < generals.size(); ++i) {
            const auto lead = [this, gId = generals[i]->gId] {
                battle_.leadBy(gId, price());
                closeDialog(ID);
            };
            const auto card = cards->add<TankTwoCard>(*generals[i], lead);
            card->x = ACROSS * ((i - 1) % A_ROW), card->y = DOWN * ((i - 1) / A_ROW);
        }
    }

    void giveUp() {
        battle_.concede();
        closeDialog(ID);
    }

    BattleContext& battle_;
    bool isChoosing_ = false;
};

}  // namespace

void LevelHud::construct() {
    BattleHud::construct();
    hear(CREATE_NEXT_TANK_ALERT, [this](const Notification&) {
        if (battle()) openDialog(std::make_shared<CNextTankAlert>(*battle()));
    });
    hear(notify::CAME_BACK, [this](const Notification&) {
        const bool hasResult = openDialogOf(ZovadIzizResultPanel::ID) || LevelRiddle::isOffered() ||
                               server().awaits(NET_COMM_HALVEX_WAR_END);
        if (battle() && battle()->isReported() && !hasResult) HalvexLevelSelectCommand::reportIsLost();
    });
}

void LevelHud::update(BattleContext& battle) {
    BattleHud::update(battle);
    if (constructed()) teachArrows(battle);
    if (std::ranges::count(battle.events(), BattleEvent::REPORT, &BattleEvent::kind) > 0)
        HalvexLevelSelectCommand::report(battle, scope());
}

// Whoever has won no level yet may not know what a tap does.
void LevelHud::teachArrows(const BattleContext& battle) {
    if (UserInfoModel::passNpcType > 0 || hasShot_) return;
    if (!fingers_) fingers_ = add<ArrowFingers>();
    hasShot_ = battle.arrow().left < BattleGlobal::ARROWNUM_TOUCH;
    fingers_->visible = !hasShot_ && battle.field().status == BattleGlobal::STATUS_GAME;
    if (fingers_->visible) fingers_->show(battle);
}

bool LevelHud::holds() const {
    return openDialogOf(CNextTankAlert::ID) != nullptr;
}

void LevelHud::destroy() {
    closeDialog(CNextTankAlert::ID);
    BattleHud::destroy();
}

}  // namespace game
