#pragma once

#include <vector>

#include "features/city/BuildingIcon.h"
#include "game/core/AppFacade.h"
#include "game/view/Newer.h"
#include "game/widgets/DraggedGround.h"

namespace game {

// The player's city: a picture to drag around, with thirteen buildings to open.
class CityInside : public BaseUI {
public:
    CityInside();

    void update(const Value&) override;             // levels and bonuses
    void onCityInsideVisible(const Value& isOpen);  // by the buildings' names, as the tutorial opens them
    void destroy() override;

    // One tip is shown, that of the highest trigger. The tutorial hears of the others as if their targets were tapped.
    void addNewerTips(const Value& tip);
    void removeNewerTips(int trigId);

    static std::string nameOf(int type);

protected:
    void construct() override;

private:
    struct Building {
        std::string name;
        std::shared_ptr<BuildingIcon> icon;
        std::shared_ptr<BuildingBar> bar;
        std::shared_ptr<BuildingBadge> badge;
    };
    void hearGame();
    void addBuildings();
    void addLoops();
    void addWayOut();
    void startTutorial();
    void lockForTutorial();

    std::shared_ptr<DraggedGround> container_;
    std::vector<Building> buildings_;
    std::shared_ptr<newerTips> tips_;
};

}  // namespace game
