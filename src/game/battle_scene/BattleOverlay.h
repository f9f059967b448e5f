#pragma once

#include <functional>
#include <memory>

#include "game/battle/BattleContext.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/view/BaseUI.h"

namespace game {

namespace battleStart {

constexpr std::string_view TANK_DATA_UPDATA = "TANK_DATA_UPDATA";  // to the scene: a record waits
constexpr std::string_view LOADING_GIVEN_UP = "LOADING_GIVEN_UP";  // the player waits no longer for a missing file
inline std::unique_ptr<ZovadIzizData> waiting;                     // null: none

}  // namespace battleStart

// The way into a battle, for whoever has its record: its scene opens, loads what it shows, and fights.
//
//     if (auto setup = ZovadIzizDataModel::getHalvexData(reply)) startBattle(std::move(*setup));
inline void startBattle(ZovadIzizData setup) {
    battleStart::waiting = std::make_unique<ZovadIzizData>(std::move(setup));
    sendNotification(battleStart::TANK_DATA_UPDATA);
    sendNotification(notify::SCENES_COMMAND, MenuType::TANK);
}

// What lies over a battle of the lanes, as bars and buttons do. The battle belongs to the scene below, which makes the
// overlay with it and takes it away with it.
//
//     class StatusBar : public BattleOverlay {
//         using BattleOverlay::update;
//         void update(BattleContext& battle) override { for (const BattleEvent& event : battle.events()) … }
//     };
//     BattleOverlay::make = [] { return std::make_shared<StatusBar>(); };  // where its feature is entered
class BattleOverlay : public BaseUI {
public:
    using BaseUI::BaseUI;

    // After each step, from the first on. What it taps, it tells the battle: battle.assistSkill(2). A notification that
    // ends the battle may be sent from here.
    using BaseUI::update;
    virtual void update(BattleContext& battle) = 0;
    virtual bool holds() const { return false; }  // somebody speaks first: no step is taken

    static inline std::function<std::shared_ptr<BattleOverlay>()> make;  // empty: there is none
};

}  // namespace game
