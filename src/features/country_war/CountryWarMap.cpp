#include <algorithm>
#include <cmath>
#include <map>

#include "features/country_war/CountryBuildIcon.h"
#include "features/country_war/CountryHero.h"
#include "features/country_war/CountryRoads.h"
#include "features/country_war/CountryWalk.h"
#include "features/country_war/CountryWarCommand.h"
#include "features/country_war/WarDialogs.h"
#include "game/assets/UIFactory.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Allowance.h"
#include "game/session/Challenge.h"
#include "game/session/Say.h"
#include "game/view/Registry.h"
#include "game/widgets/DraggedGround.h"

namespace game {
namespace {

using War = CountryWarPointModel;

constexpr float SCALE = 1.2f;
// The rules open by themselves on the first visits, and until the lesson about them is learnt.
constexpr int FIRST_VISITS = 5, LESSON = 22;

int& visits() {
    return CacheObject::instance().userCountryNum[UserInfoModel::account()];
}

bool governsHere() {
    const CityPtr city = War::find(War::myPoint);
    return city && city->play_capture_bl && city->play_name == UserInfoModel::strNickName;
}

kit::Point placeOf(int city) {
    const CityPtr found = War::find(city);
    return found ? kit::Point{static_cast<float>(found->rule->x), static_cast<float>(found->rule->y)} : kit::Point();
}

}  // namespace

// The map of the three countries. The player walks from city to city, takes one and holds it for a day.
class CountryWarMap : public BaseUI {
public:
    CountryWarMap() : BaseUI({AssetsConstant::COUNTRY_WAR_MAP, AssetsConstant::COUNTRY_WAR_EFF, AssetsConstant::HEAD}) {
        waitsToBeTold = true;
    }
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

void CountryWarMap::construct() {
    addMap();
    addIcons();
    UIFactory::button(this, {.label = "国战帮助",
                             .x = 8,
                             .y = 92,
                             .width = 150,
                             .height = 60,
                             .theme = BUTTON_NAME_ORANGE,
                             .onTriggered = [this] { openHelp(); }});
    sign_ = add<EdgeSign>(picture("100_" + std::to_string(UserInfoModel::first_pic)), [this] { moveCamera(); });
    kit::Scheduler::current().everyFrame(scope(), [this] {
        if (myHero_) sign_->lookFor(MapContainer_->x + myHero_->x * SCALE);
    });
    fit();
    governs_ = governsHere();
    hearOfWar();
    upBuildIcon();
    server().sendCommand(NET_COMM_MAP_JOIN);
    const bool isNewHere = visits() < FIRST_VISITS;
    if (isNewHere) {
        ++visits();
        CacheObject::instance().save();
    }
    if (isNewHere || !NewerArrModel::isLearnt(LESSON)) openHelp();
}

void CountryWarMap::addMap() {
    MapContainer_ = add<DraggedGround>();
    const auto ground = UIFactory::image(MapContainer_.get(), {.source = picture("map")});
    ground->scaleX = ground->scaleY = SCALE;
    const float width = ground->width(), height = ground->height();
    MapContainer_->setSize(width, height);
    MapContainer_->y = std::floor((Global::SCENE_HEIGHT - height) / 2);
    layer_ = UIFactory::sprite(MapContainer_.get());
    layer_->scaleX = layer_->scaleY = SCALE;
    roads_ = layer_->add<CountryRoads>(picture("road"), picture("road_lit"));
}

void CountryWarMap::addIcons() {
    icons_ = UIFactory::sprite(layer_.get());
    for (const auto& [index, city] : War::cities())
        buildIconDic_[index] = icons_->add<CountryBuildIcon>(city, [this, city = city] { onClickBuild(city); });
    icons_->sort();
}

void CountryWarMap::hearOfWar() {
    using Command = CountryWarCommand;
    hear(Command::COUNTRY_WAR_UPDATA, [this](const Notification& news) {
        if (news.type == Command::CAPTURE_NPC || news.type == Command::JUMP_ONE)
            return onStep(news.type == Command::CAPTURE_NPC);
        if (news.type == Command::CAPTURE_REFUSED) return walk_.refused();
        if (news.type == Command::CAPTURE_NPC_INFO) governs_ = governsHere();
        upBuildIcon();
        if (news.type == Command::NET_CAPTURE_NPC_NOTIFY) planAnew();
    });
    hear(notify::CAME_BACK, [this](const Notification&) {
        stop();
        server().sendCommand(NET_COMM_MAP_JOIN);
    });
    hear("COUNTRY_WAR_SHINING", [this](const Notification&) { openBuildIconShiningForNewMen(); });
}

void CountryWarMap::openHelp() {
    const auto help = std::make_shared<CountryHelpDialog>();
    help->on(kit::Event::REMOVED_FROM_STAGE, scope(), [this](const kit::Event&) {
        if (myHero_ && visits() < FIRST_VISITS) myHero_->onRun();
    });
    openDialog(help);
}

void CountryWarMap::destroy() {
    const bool wasThere = constructed();
    BaseUI::destroy();
    if (!wasThere) return;
    closeDialog(CountryCityInfoDialog::ID);
    server().sendCommand(NET_COMM_MAP_LEAVE);
}

// ---- what is to be seen

void CountryWarMap::upBuildIcon() {
    walk_.stand(War::myPoint);
    const WarFront front = warFront(walk_.here(), UserInfoModel::country);
    for (const auto& [index, icon] : buildIconDic_) {
        icon->upData(front.cities.contains(index));
        icon->visibleShining();
    }
    roads_->light(walk_.isWalking() ? roadsOf(walk_.wayAhead()) : front.roads);
    upMyhero();
}

void CountryWarMap::upMyhero() {
    if (!War::find(War::myPoint) || walk_.isWalking()) return;
    const bool isNew = !myHero_;
    if (isNew) {
        myHero_ = std::make_shared<CountryHero>();
        myHero_->autoShowEff = visits() >= FIRST_VISITS;
        layer_->add(myHero_);
    }
    const kit::Point place = placeOf(walk_.here());
    kit::stopTweens(*myHero_);
    myHero_->x = place.x, myHero_->y = place.y;
    myHero_->stand_by();
    if (isNew) moveCamera();
}

void CountryWarMap::moveCamera() {
    constexpr float LOW = 60;
    if (!myHero_) return;
    MapContainer_->x = (Global::sceneWidth() / 2 - myHero_->x - LOW) * SCALE;
    MapContainer_->y = (Global::SCENE_HEIGHT / 2.F - myHero_->y - LOW) * SCALE;
    MapContainer_->keepInside();
}

// ---- the walk

void CountryWarMap::onClickBuild(const CityPtr& city) {
    if (!city->isCapital() && !walk_.isWalking())
        openDialog(std::make_shared<CountryCityInfoDialog>(
            city, scope().guard([this, index = city->index] { readPathfinding(index); })));
    if (!isWarTime()) sendNotification(notify::MENU_COMMAND, MenuType::PALACE);
}

void CountryWarMap::readPathfinding(int index) {
    const CityPtr city = War::find(index);
    if (index == War::myPoint) return server().sendCommand(NET_COMM_CAPTURE_NPC, index);
    if (city->play_country != UserInfoModel::country) {
        if (!Allowance::hasFight("HalvexMap_maxwarnum_Countrywar")) return;
        if (!Challenge::canFight()) return;
    } else if (city->play_capture_bl) {
        return say("captue_city_no_theOther_country");
    }
    const CityPtr here = War::find(walk_.here());
    if (!governs_ || !here || War::pathfinding(here->index, index, UserInfoModel::country).empty()) return goTo(index);
    GlobalAlert::ask({.message = Language::msg("captue_city_leave", here->rule->name),
                      .okHandler = scope().guard([this, index] { goTo(index); }),
                      .cancelHandler = [] {}});
}

void CountryWarMap::goTo(int city) {
    const std::vector<int> way = War::pathfinding(walk_.from(), city, UserInfoModel::country);
    if (way.empty()) return findNoWay();
    if (const auto step = walk_.begin(way)) return moveHero(*step);
    roads_->light(roadsOf(walk_.wayAhead()));
}

// A step that the server was asked for is the last.
void CountryWarMap::findNoWay() {
    say("captue_city_no_road");
    if (!walk_.isWalking()) return;
    if (myHero_) kit::stopTweens(*myHero_);
    walk_.begin({walk_.from()});
    sendNotification(CountryWarCommand::COUNTRYWAR_COMMAND, {{"result", 1}}, std::to_string(NET_COMM_MAP_JOIN));
}

void CountryWarMap::stop() {
    walk_.stop();
    if (myHero_) kit::stopTweens(*myHero_);
}

void CountryWarMap::moveHero(const CountryWalk::Step& step) {
    constexpr double SECONDS = 0.3;
    const kit::Point target = placeOf(step.city);
    myHero_->move(target.x);
    roads_->light(roadsOf(walk_.wayAhead()));
    if (step.givesUp) server().sendCommand(NET_COMM_RELEASE_CAPTURE_NPC);
    governs_ = false;
    kit::stopTweens(*myHero_);
    kit::animate(myHero_, {.x = target.x, .y = target.y},
                 {.seconds = SECONDS,
                  .onStep = [this] { moveCamera(); },
                  .onEnd =
                      [this, city = step.city] {
                          walk_.ask();
                          server().sendCommand(NET_COMM_CAPTURE_NPC, city);
                      }});
}

// The list of all holds comes later, or never.
void CountryWarMap::onStep(bool isTaken) {
    governs_ = isTaken;
    if (const auto step = walk_.accepted(isTaken)) return moveHero(*step);
    if (myHero_) myHero_->fighting();
    if (isTaken) server().sendCommand(NET_COMM_CAPTURE_NPC_INFO);
}

// Somebody else has moved: perhaps he stands in the way now.
void CountryWarMap::planAnew() {
    if (const auto goal = walk_.goal()) goTo(*goal);
}

// ---- the hint for newcomers: cities that they can take

void CountryWarMap::openBuildIconShiningForNewMen() {
    constexpr int AGAIN = 300;  // ms
    constexpr std::size_t MOST = 3;
    if (!War::find(War::myPoint) || !myHero_) {
        kit::Scheduler::current().after(scope(), AGAIN, [this] { openBuildIconShiningForNewMen(); });
        return;
    }
    std::vector<int> free, held, seen;
    for (const auto& [index, city] : War::cities()) {
        const bool isOurs = city->play_capture_bl && city->play_country == UserInfoModel::country;
        if (index == War::myPoint || city->isCapital() || isOurs ||
            War::pathfinding(War::myPoint, index, UserInfoModel::country).empty())
            continue;
        (city->play_capture_bl ? held : free).push_back(index);
        const kit::Point place = placeOf(index);
        const kit::Point onScreen{MapContainer_->x + place.x * SCALE, MapContainer_->y + place.y * SCALE};
        const bool isSeen =
            onScreen.x > 0 && onScreen.x < Global::sceneWidth() && onScreen.y > 0 && onScreen.y < Global::SCENE_HEIGHT;
        if (isSeen && !city->play_capture_bl) seen.push_back(index);
    }
    MathUtils::randArr(seen).resize(std::min(seen.size(), MOST));
    for (const int city : seen) buildIconDic_[city]->showShining();
    if (const auto& others = free.empty() ? held : free; seen.empty() && !others.empty())
        shine(*std::ranges::min_element(others, {}, [](int city) {
            const kit::Point here = placeOf(War::myPoint), there = placeOf(city);
            return std::hypot(there.x - here.x, there.y - here.y);
        }));
}

void CountryWarMap::shine(int city) {
    constexpr float SPEED = 800;
    const kit::Point place = placeOf(city);
    const kit::Point target{Global::sceneWidth() / 2 - place.x * SCALE, Global::SCENE_HEIGHT / 2.F - place.y * SCALE};
    buildIconDic_[city]->showShining();
    MapContainer_->travelTo(target, std::hypot(target.x - MapContainer_->x, target.y - MapContainer_->y) / SPEED);
}

void enterCountryWar(Registry& game) {
    game.command<CountryWarCommand>(CountryWarCommand::COUNTRYWAR_COMMAND);
    game.scene<CountryWarMap>({.key = MenuType::COUNTRY_WAR,
                               .whenLeft = SceneRow::Left::IsForgotten,
                               .waitsFor = MenuType::TURN,
                               .chatButton = "CHANGE_CHAT_BTN_BESIDE",
                               .mayEnter = isWarTime});
}

}  // namespace game
