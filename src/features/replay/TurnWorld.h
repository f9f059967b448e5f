#pragma once

#include "features/replay/TurnBattles.h"
#include "game/battle_hud/TurnStatusBar.h"
#include "game/battle_scene/HalvexAssetsData.h"
#include "game/battle_scene/UnitsView.h"
#include "game/replay/TurnReplay.h"
#include "game/view/BaseUI.h"
#include "kit/controls/Button.h"

namespace game {

class TurnLoot;

// A battle of the server as it is seen: the ground, both armies, and the bar over them.
class TurnWorld : public BaseUI {
public:
    explicit TurnWorld(std::shared_ptr<ToldBattle> battle);

    void step();                            // a thirtieth of a second
    void show(double part, double frames);  // of the way to the next step; since the last call
    void addArmy(const TurnUnit& general);  // whom the player calls in; no button does yet
    const TurnReplay& replay() const { return *replay_; }

protected:
    void construct() override;

private:
    void take();
    void march();
    void loadSkills(const std::vector<TurnAction>& actions);
    void loadFigures(const std::vector<TurnFight>& fights, std::function<void()> enter);
    void load(Battleground::Files wanted, std::function<void()> then);
    void addBar();
    const EntitySoldier* lead() const;
    void callOut(int skill);  // it can be used now
    void heal();
    void hear(const BattleEvent& event);
    void fallen(const EntityFormationSoldier& general);
    void offerWayOut();

    std::shared_ptr<ToldBattle> battle_;
    int scene_, own_ = -1;
    std::unique_ptr<TurnReplay> replay_;
    std::shared_ptr<Battleground> ground_;
    std::unique_ptr<UnitsView> view_;
    std::shared_ptr<TurnStatusBar> bar_;
    std::shared_ptr<kit::Sprite> wait_;
    std::shared_ptr<kit::Button> wayOut_;
    std::shared_ptr<TurnLoot> loot_;
    std::size_t fight_ = 0;        // whose armies the bar shows
    std::vector<TurnUnit> leads_;  // the player's, of whom the first leads
    bool marches_ = false;         // an army comes in
    int loading_ = 0;              // players whose pictures are on their way
    HalvexAssetsData assets_;      // what they and their skills brought along
};

}  // namespace game
