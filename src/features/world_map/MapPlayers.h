#pragma once

#include "features/world_map/MapPlaces.h"
#include "game/walking/BaseView.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {

struct PlayerData;

// A player on the world map, mine or another. He hangs below his place, which is above his head.
class MapPlayerView : public BaseView {
public:
    MapPlayerView(const std::string& nickname, int imgId, bool isMine = false);

    const std::string nickname;
    void changeView(int action);
    void setRunDirect(bool isRunRight);

protected:
    void construct() override;

private:
    bool isMine_;
    int state_ = STATUS_STAND;
    bool runsRight_ = false;
    std::shared_ptr<RoleAnimate> animate_;
};

// The other players of the world map: they stand beside the campaigns, now and then some walk to another one, and one
// at a time leaves and is replaced.
class MapPlayers : public kit::Sprite {
public:
    MapPlayers() { touchable = false; }

    void come();  // the first ones, when enough of them wait and nobody is here
    void show();  // they may be seen: the map is open
    void hide();  // who is on his way has arrived

    std::size_t number() const { return walkers_.size(); }

private:
    struct Walker {
        std::shared_ptr<MapPlayerView> view;
        int rank = 0;
        MapPlaces::Place place;
        kit::Tween way = kit::Tween();
    };
    bool enter(const PlayerData& player);
    void replace();
    void leave(std::size_t index);

    void startTimers();
    void awaitWalks();
    void someWalk();
    void walk(std::size_t index);
    void arrive(MapPlayerView& view);
    void sortByDepth();

    std::vector<Walker> walkers_;
    MapPlaces places_;
    kit::Timer walks_, departs_;
};

}  // namespace game
