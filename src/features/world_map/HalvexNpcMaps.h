#pragma once

#include <array>

#include "features/world_map/MapPlayers.h"
#include "features/world_map/PushNpcItem.h"
#include "game/view/Newer.h"
#include "game/view/SceneLayer.h"
#include "game/widgets/DraggedGround.h"

namespace game {

// The scroll of the campaigns. The player's figure walks to the one that he taps, and there its stages open.
class HalvexNpcMaps : public BaseUI, public RestingScene {
public:
    HalvexNpcMaps();

    void pause() override;
    void resume() override;

protected:
    void construct() override;

private:
    void addNodes();
    void addMe();
    void addClouds();
    void ask();
    void hideOtherPlayers();

    void updateView();
    void pointAtNewest(int campaign);
    void upDateTips();
    void showKingInfo();

    void onItemClick(int kind);
    void enterFromEdge(bool runsRight);
    bool isVisibleInScreen(const kit::DisplayObject& object) const;
    void arrive();
    void onTankMovingComplete(int kind);
    void screenAutoAdjustMiddle(float x);

    std::shared_ptr<DraggedGround> backLayer_;
    std::array<std::shared_ptr<PushNpcItem>, MapNodes::CAMPAIGNS + 1> nodes_;
    std::shared_ptr<kit::Sprite> flags_;
    std::shared_ptr<MapPlayers> players_;
    std::shared_ptr<MapPlayerView> mapTank_;
    std::shared_ptr<kit::Image> arrow_;
    std::shared_ptr<EdgeSign> sign_;
    std::shared_ptr<newerTips> tips_;
    int currentOpenedLevel_ = 0;  // the campaign where I stand, or go to; 0: none yet
    int lastMaxOpenNum_ = 0;
    bool isWalking_ = false;
};

}  // namespace game
