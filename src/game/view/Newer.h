#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/view/BaseUI.h"

// What the tutorial and the screens say to each other.
namespace game {

inline constexpr std::string_view BTN_CLICK = "BTN_CLICK";    // the player tapped a target; body: its name
inline constexpr std::string_view IS_PAST = "past";           // its type, when the target has gone for good instead
inline constexpr std::string_view MENU_CLICK = "MENU_CLICK";  // he chose from the menu; body: the key
inline constexpr std::string_view TOO_DEAR = "TOO_DEAR";      // he can't pay; body: the silver, if it is that
inline constexpr std::string_view LED_AWAY = "LED_AWAY";      // somebody else has sent him where he will be

// A screen that is no dialog: its name in the tutorial's script, and what it hears of its tips.
struct NewerScreen {
    std::string_view father, NEWERTIPS, NEWERTIPSREMOVE;
};
inline constexpr NewerScreen CITY_TIPS = {"com.drovask.qarn.mvc.views.SceneMediator", "SCENE_NEWERTIPS",
                                          "SCENE_NEWERTIPSREMOVE"};
inline constexpr NewerScreen SHRINE_TIPS = {"com.drovask.qarn.mvc.views.scene.SacrificeRoomMediator",
                                            "SACRIFICEROOM_NEWERTIPS", "SACRIFICEROOM_NEWERTIPSREMOVE"};
inline constexpr NewerScreen SCENE_TIPS = {"com.drovask.qarn.mvc.views.SceneLayer", "SCENELAYER_NEWERTIPS",
                                           "SCENELAYER_NEWERTIPSREMOVE"};  // every other scene

// The foremost control of that name, or a button that says it, as long as it can be seen.
kit::DisplayObject* findControl(const kit::Sprite& screen, std::string_view name);

// A rectangle of the 960 × 640 in the middle of the scene, as the script writes it: "x.y.w.h".
kit::Rect newerRectangle(const std::string& text);
// Where those 960 × 640 begin in a view that fits the scene.
kit::Point newerOrigin();

// As if the player had tapped them himself: a button of the menu, and one of the city's buildings.
void chooseMenu(std::string_view key);
void enterBuilding(int type);
std::string_view buildingTarget(int type);  // as the lessons name it

// The tips that are to be seen now, by the screen that they belong to: a dialog's id, or the full name of a mediator. A
// tip has the fields trigId, intro, tar, dir, tipsX, tipsY, tarName, parent and tipsVisible.
class NewerArrModel {
public:
    using Tips = std::map<int, Value>;  // by trigger id

    // The screen shows it at once, or as soon as it is open.
    static void addNewer(std::string_view father, int trigId, const Value& tip);
    static void deleteNewer(std::string_view father, int trigId);
    static Tips getNewerData(std::string_view father);  // a copy: whoever hears of a tip may delete it
    static void onCloseNewer() { newerDic.clear(); }

    static bool isLearnt(int trigId);  // or the tutorial is over

    // Tell the tutorial, when it runs, of a tap on what a lesson may ask for, and of a choice. They count also while
    // the hand points elsewhere.
    static void report(std::string_view tarName);
    static void reportMenu(std::string_view key);

private:
    static inline std::map<std::string, Tips, std::less<>> newerDic;
};

// A hand that points at something, with a text beside it: in the direction `dir`, or, at a control, where it covers the
// least.
class newerTips : public BaseUI {
public:
    explicit newerTips(const Value& tip, const kit::DisplayObject* control = nullptr);
    ~newerTips() override { std::erase(all, this); }

    bool reaches() const;             // the player can follow it: he sees it, and nothing lies over what it points at
    static std::ptrdiff_t inReach();  // how many do

    static bool isCoveredIn(const kit::Sprite& screen);  // there is one, but something else in that screen lies over it

    int trigId() const { return tip_["trigId"].integer(); }
    const std::string& tarName() const { return tip_["tarName"].text(); }
    const std::string& tar() const { return tip_["tar"].text(); }
    kit::Point finger() const { return finger_; }  // where it points, once it is built

protected:
    void construct() override;

private:
    void place(kit::DisplayObject& hand, kit::DisplayObject& text) const;
    void follow();  // the control, wherever it goes
    void pointInto(const kit::Rect& control, kit::Point part);
    void placeWords(const kit::Rect& control);
    struct Busy {
        kit::Rect place;
        float worth = 1;  // how much it matters that it is seen
    };
    std::vector<Busy> busyPlaces() const;

    static inline std::vector<const newerTips*> all;

    Value tip_;
    std::weak_ptr<const kit::DisplayObject> control_;
    std::shared_ptr<kit::Sprite> words_ = std::make_shared<kit::Sprite>();
    kit::Rect pointsAt_;  // where the control stood last
    kit::Point finger_;
};

// Shows a screen's tips while it is open, at the controls whose names they give. Every dialog has one as `tips_`, so it
// only reports what was tapped. Where a target is not there all the time, it says so, and calls when that changes. A
// tip that comes when its target has gone for good counts as tapped.
//
//     tips_.isThere = [this](std::string_view tarName) { return tarName != "updata" || hasOffers(); };
//     void WineBarUI::showOffers() { …; tips_.showPending(); }
//     void WineBarUI::buy() { tips_.report("wineBarBuyBtn"); … }
class NewerHost {
public:
    NewerHost(BaseUI& screen, std::string_view father);

    std::vector<std::string> fathers;  // under which the tutorial knows the screen
    std::function<bool(std::string_view tarName)> isThere, isPast;
    std::function<std::string(std::string_view tarName)> controlOf;  // where it is not always the one of the script

    void showPending();
    void Newer(const Value& tip);
    void removeNewer(int trigId);
    void report(std::string_view tarName) const { NewerArrModel::report(tarName); }

private:
    NewerArrModel::Tips pending() const;

    BaseUI& screen_;
    std::map<int, std::shared_ptr<newerTips>> shown_;
};

}  // namespace game
