#include <algorithm>
#include <array>
#include <cmath>

#include "features/world_map/CaptueCommand.h"
#include "features/world_map/HalvexNpcMapCommand.h"
#include "features/world_map/MapPlayers.h"
#include "game/assets/UIFactory.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/Sheet.h"
#include "game/sheets/SheetFile.h"
#include "game/sheets/SheetScene.h"
#include "game/view/Dialog.h"
#include "game/view/Newer.h"
#include "game/view/Registry.h"
#include "game/view/SceneLayer.h"
#include "game/widgets/DraggedGround.h"

namespace game {
namespace {

constexpr float BACK_LAYER_WIDTH = 2798, SECOND_HALF = 1398;
constexpr float CAMERA_SPEED = 800, WALKING_SPEED = 360;  // a second
constexpr float ARROW_X = 120, ARROW_Y = -20;

int headOfCaptain() {
    const GeneralPtr captain = GeneralArrModel::getGeneralById(UserInfoModel::genCaptain);
    const Rule_general_text* rule = captain ? Ini_Rules::ruleGeneralDict().find(captain->nType) : nullptr;
    return rule && onMap(rule->nHeadPic) == rule->nHeadPic ? rule->nHeadPic : UserInfoModel::first_pic;
}

}  // namespace

// ---- one of its places

// A place of the world map to tap: its castle, which lights up when it is open, and its name on a plate.
class PushNpcItem : public kit::Sprite {
public:
    PushNpcItem(int node, const std::string& caption, std::function<void()> tapped)
        : sheet_(*this, SheetFile::items("map/campaign-place")), castle_(sheet_.find<kit::DisplayObject>("castle")) {
        sheet_.fill({{"castle", "HALVEX_NPCMAPS:glow_" + std::to_string(node)}, {"name", "HALVEX_NPCMAPS:" + caption}});
        sheet_.find("team")->add<kit::Clip>(SheetFile::frames("HALVEX_NPCMAPS:team_0_"), 3.F);
        onTap(life(), [this, tapped = std::move(tapped)] {
            if (sheet_.words()["isOpen"].boolean()) tapped();
        });
    }

    void setIsLocked(bool isLocked) { sheet_.change({{"isOpen", !isLocked}}); }
    // The star of a campaign that was won today; before that, the silver that its task brings. 0: none is promised.
    void currentPassed(bool isPassed, int prize) {
        sheet_.change({{"isPassed", isPassed}, {"prize", isPassed || prize <= 0 ? "" : std::to_string(prize)}});
    }
    void showTeams(bool areThere) { sheet_.change({{"hasTeams", areThere}}); }   // who wait for others
    void setNewest(bool isNewest) { castle_->name = isNewest ? "newest" : ""; }  // lessons point there
    void markAsLevels() { sheet_.change({{"hasLevels", true}}); }  // the capital, where the solo levels are fought

private:
    Sheet sheet_;
    std::shared_ptr<kit::DisplayObject> castle_;
};

// ---- the scroll

// The scroll of the campaigns. The player's figure walks to the one that he taps, and there its stages open.
class HalvexNpcMaps : public BaseUI, public RestingScene {
public:
    HalvexNpcMaps()
        : BaseUI({AssetsConstant::HALVEX_NPCMAPS, AssetsConstant::HALVEX_NPCMAPS_BG, AssetsConstant::HEAD}) {
        waitsToBeTold = true;
    }
    void pause() override;
    void resume() override { ask(); }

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

void HalvexNpcMaps::construct() {
    backLayer_ = add<DraggedGround>();
    UIFactory::image(backLayer_.get(), {.source = picture("joint")});
    UIFactory::image(backLayer_.get(), {.source = picture("joint1"), .x = SECOND_HALF});
    backLayer_->setSize(BACK_LAYER_WIDTH, Global::SCENE_HEIGHT);
    backLayer_->x = 0;
    backLayer_->pace = 1.2f;
    backLayer_->flies = true;
    addNodes();
    flags_ = UIFactory::sprite(backLayer_.get());
    flags_->touchable = false;
    players_ = backLayer_->add<MapPlayers>();
    addMe();
    addClouds();
    hear(HalvexNpcMapCommand::HALVEXNPCMAP_DATA, [this](const Notification&) { updateView(); });
    hear(CaptueCommand::HALVEXNPC_CPATUREINFOES, [this](const Notification&) { showKingInfo(); });
    hear(HalvexNpcMapCommand::HALVEXNPCMAP_PLAYERINFOES, [this](const Notification&) { players_->come(); });
    hear("MAP_HIDE_OTHERPLAYERS", [this](const Notification&) {
        if (stage()) hideOtherPlayers();
    });
    showKingInfo();
    fit();
    ask();
}

void HalvexNpcMaps::addNodes() {
    const auto add = [this](int node, const std::string& name, const std::string& caption, std::function<void()> tap) {
        const auto place = backLayer_->add<PushNpcItem>(node, caption, std::move(tap));
        place->x = MapNodes::place(node).x, place->y = MapNodes::place(node).y;
        place->name = name;
        nodes_[static_cast<std::size_t>(node)] = place;
    };
    add(MapNodes::CAPITAL, "capital", "captail_level_0_" + std::to_string(UserInfoModel::country),
        [] { openDialog("HalvexOnLineOnHook"); });
    nodes_[MapNodes::CAPITAL]->setIsLocked(false);
    nodes_[MapNodes::CAPITAL]->markAsLevels();
    for (int i = 1; i <= MapNodes::CAMPAIGNS; ++i)
        add(i, "campaign" + std::to_string(i), "level_" + std::to_string(i), [this, i] { onItemClick(i); });
}

void HalvexNpcMaps::addMe() {
    const int head = headOfCaptain();
    mapTank_ = std::make_shared<MapPlayerView>(UserInfoModel::strNickName, head, true);
    const kit::Point start = MapNodes::standing(1);
    mapTank_->x = start.x, mapTank_->y = start.y;
    backLayer_->add(mapTank_);
    sign_ =
        add<EdgeSign>(picture("100_" + std::to_string(onMap(head))), [this] { screenAutoAdjustMiddle(mapTank_->x); });
    kit::Scheduler::current().everyFrame(scope(), [this] { sign_->lookFor(backLayer_->x + mapTank_->x); });
}

// They cross the map, and begin again together when the last one has left it.
void HalvexNpcMaps::addClouds() {
    constexpr int LAST_ONE_CROSSES = 135'000;  // ms
    const int high = std::max(100, drawn(0, 549)), other = high < 300 ? high + 100 : high - 150;
    const auto sky = UIFactory::sprite(backLayer_.get());
    sky->touchable = false;
    const auto drift = [sky = sky.get(), words = Value{{"high", high}, {"other", other}}] {
        sky->removeAll();
        sky->add<SheetScene>("map/clouds", words);
    };
    drift();
    kit::Scheduler::current().every(scope(), LAST_ONE_CROSSES, drift);
}

void HalvexNpcMaps::ask() {
    server().fetch(NET_COMM_HALVEX_MAP_INFO, {1});
    server().fetch(NET_COMM_USER_WAR_INFO);
    hideOtherPlayers();
}

// Or not, as the settings say.
void HalvexNpcMaps::hideOtherPlayers() {
    if (CacheObject::instance().hideOtherPlayer) return players_->hide();
    players_->show();
    if (players_->number() == 0)
        sendNotification(HalvexNpcMapCommand::HALVEXNPCMAP_COMMAND, {},
                         HalvexNpcMapCommand::HALVEXMAP_PLAYERREQUEST_COMMAND);
}

// Whoever is on his way has arrived when the map is opened again.
void HalvexNpcMaps::pause() {
    players_->hide();
    if (isWalking_) arrive();
}

// ---- what is open

void HalvexNpcMaps::updateView() {
    const int open = campaignsOpen(UserInfoModel::passRoundNpcType);
    const auto& passed = HalvexNpcMapCommand::passByArr;
    if (passed.empty()) return;
    for (const auto& [campaign, news] : passed) {
        if (campaign < 1 || campaign > open) continue;
        PushNpcItem& node = *nodes_[static_cast<std::size_t>(campaign)];
        node.setIsLocked(false);
        const Rule_npc_task* task = open > 1 ? taskOfCampaign(campaign) : nullptr;
        node.currentPassed(news.isPassed, task ? task->nGold : 0);
        node.showTeams(news.hasTeams);
    }
    if (open > lastMaxOpenNum_) pointAtNewest(open);
    upDateTips();
}

void HalvexNpcMaps::pointAtNewest(int campaign) {
    const kit::Point node = MapNodes::place(campaign);
    if (!arrow_) {
        arrow_ = UIFactory::image(backLayer_.get(), {.source = picture("sword")});
        arrow_->pivotX = arrow_->width() / 2;
        arrow_->touchable = false;
    }
    for (std::size_t i = 0; i < nodes_.size(); ++i)
        if (nodes_[i]) nodes_[i]->setNewest(static_cast<int>(i) == campaign);
    arrow_->x = node.x + ARROW_X, arrow_->y = node.y + ARROW_Y;
    kit::stopTweens(*arrow_);
    kit::animate(arrow_, {.y = arrow_->y - 20}, {.seconds = 0.4, .repeats = -1, .yoyo = true});
    screenAutoAdjustMiddle(arrow_->x);
    if (lastMaxOpenNum_ == 0) {
        currentOpenedLevel_ = campaign;
        mapTank_->x = MapNodes::standing(campaign).x, mapTank_->y = MapNodes::standing(campaign).y;
    }
    lastMaxOpenNum_ = campaign;
}

void HalvexNpcMaps::upDateTips() {
    if (tips_) tips_->removeFromParent();
    tips_.reset();
    const bool isLedElsewhere = UserInfoModel::isLearning() && NewerArrModel::isLearnt(0);
    if (lastMaxOpenNum_ != 1 || isLedElsewhere) return;
    tips_ = std::make_shared<newerTips>(
        Value{{"intro", Language::msg("HalvexMap_newerTips")}, {"dir", 1}, {"tipsVisible", 1}});
    tips_->x = MapNodes::middle(1).x - 50, tips_->y = MapNodes::middle(1).y - 50;
    backLayer_->add(tips_);
}

void HalvexNpcMaps::showKingInfo() {
    constexpr float WAVES = 2;  // pictures a second
    flags_->removeAll();
    for (const auto& [campaign, holder] : CaptueCommand::captueDic) {
        const bool isMine = holder.nickName == UserInfoModel::strNickName;
        const auto flag = flags_->add<kit::Clip>(pictures(isMine ? "capture_01_" : "colony_02_"), WAVES);
        const kit::Point place = MapNodes::flag(campaign);
        flag->x = place.x, flag->y = place.y;
    }
}

void HalvexNpcMaps::screenAutoAdjustMiddle(float x) {
    const float target = Global::sceneWidth() / 2 - x;
    backLayer_->travelTo({target, 0}, std::abs(target) / CAMERA_SPEED);
}

// ---- the way to a campaign

void HalvexNpcMaps::onItemClick(int kind) {
    if (isWalking_) return;
    if (kind == currentOpenedLevel_) return onTankMovingComplete(kind);
    const kit::Point target = MapNodes::standing(kind);
    const auto from = nodes_[static_cast<std::size_t>(std::exchange(currentOpenedLevel_, kind))];
    isWalking_ = true;
    mapTank_->setRunDirect(target.x > mapTank_->x);
    mapTank_->changeView(STATUS_RUN);
    if (!isVisibleInScreen(*mapTank_) && !isVisibleInScreen(*from)) enterFromEdge(target.x > mapTank_->x);
    kit::animate(mapTank_, {.x = target.x, .y = target.y},
                 {.seconds = std::hypot(target.x - mapTank_->x, target.y - mapTank_->y) / WALKING_SPEED,
                  .onEnd = [this, kind] { onTankMovingComplete(kind); }});
}

bool HalvexNpcMaps::isVisibleInScreen(const kit::DisplayObject& object) const {
    const float onScreen = backLayer_->x + object.x;
    return onScreen - object.width() < Global::sceneWidth() && onScreen + object.width() > 0;
}

void HalvexNpcMaps::enterFromEdge(bool runsRight) {
    constexpr float OUTSIDE = 100;
    const float width = Global::sceneWidth();
    mapTank_->x = (runsRight ? -OUTSIDE : width + OUTSIDE) - backLayer_->x;
    mapTank_->y = Global::SCENE_HEIGHT / 2.F;
}

void HalvexNpcMaps::arrive() {
    const kit::Point place = MapNodes::standing(currentOpenedLevel_);
    isWalking_ = false;
    kit::stopTweens(*mapTank_);
    mapTank_->x = place.x, mapTank_->y = place.y;
    mapTank_->changeView(STATUS_STAND);
}

void HalvexNpcMaps::onTankMovingComplete(int kind) {
    arrive();
    openDialog("HalvexLevelSelect", kind);
    server().fetch(NET_COMM_HALVEX_HURDLE_INFO, {2, kind});
}

void enterWorldMap(Registry& game) {
    game.command<CaptueCommand>(CaptueCommand::CAPTUE_COMMAND);
    game.command<HalvexNpcMapCommand>(HalvexNpcMapCommand::HALVEXNPCMAP_COMMAND);
    game.scene<HalvexNpcMaps>({.key = MenuType::MAP, .song = "map", .chatButton = "CHANGE_CHAT_BTN_BESIDE"});
    game.onReset(HalvexNpcMapCommand::forget);
}

}  // namespace game
