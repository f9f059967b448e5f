#pragma once

#include <map>

#include "features/country_war/CountryBuildIcon.h"
#include "features/country_war/CountryHero.h"
#include "features/country_war/CountryRoads.h"
#include "features/country_war/CountryWalk.h"
#include "game/widgets/DraggedGround.h"

namespace game {

// The map of the three countries. The player walks from city to city, takes one and holds it for a day.
class CountryWarMap : public BaseUI {
public:
    CountryWarMap();

    void destroy() override;

protected:
    void construct() override;

private:
    void addMap();
    void addIcons();
    void hearOfWar();
    void openHelp();

    void upBuildIcon();
    void upMyhero();
    void moveCamera();

    void onClickBuild(const CityPtr& city);
    void readPathfinding(int city);
    void goTo(int city);
    void findNoWay();
    void stop();
    void moveHero(const CountryWalk::Step& step);
    void onStep(bool isTaken);
    void planAnew();

    void openBuildIconShiningForNewMen();
    void shine(int city);

    std::shared_ptr<DraggedGround> MapContainer_;
    std::shared_ptr<kit::Sprite> layer_, icons_;  // in the map's own units
    std::shared_ptr<CountryRoads> roads_;
    std::map<int, std::shared_ptr<CountryBuildIcon>> buildIconDic_;
    std::shared_ptr<CountryHero> myHero_;
    std::shared_ptr<EdgeSign> sign_;
    CountryWalk walk_;
    bool governs_ = false;  // the city where I stand
};

}  // namespace game
