#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "game/view/BaseUI.h"

namespace game {

inline constexpr std::string_view BTN_CLICK = "BTN_CLICK";  // the player tapped a target; body: its name

// The tutorial's tips that wait for their screens. A tip has the fields trigId, intro, tar, dir, tipsX, tipsY, tarName,
// parent and tipsVisible.
class NewerArrModel {
public:
    using Tips = std::map<int, Value>;  // by trigger id

    static void addNewer(std::string_view father, int trigId, const Value& tip);
    static void deleteNewer(std::string_view father, int trigId);
    static Tips getNewerData(std::string_view father);  // a copy: whoever hears of a tip may delete it
    static void onCloseNewer() { newerDic.clear(); }

    // Tells the tutorial of a tap, when it runs and a tip of that screen waits for it.
    static void report(std::string_view father, std::string_view tarName);

private:
    static inline std::map<std::string, Tips, std::less<>> newerDic;
};

// A hand that points at something, with a text beside it.
class newerTips : public BaseUI {
public:
    explicit newerTips(const Value& tip);

protected:
    void construct() override;

private:
    void place(kit::DisplayObject& hand, kit::DisplayObject& text) const;

    Value tip_;
};

// The tips that a screen shows. Its controls and containers are found by their names.
//
//     NewerTips tips_{*this, "WineBarUI"};
//     … at the end of construct(): tips_.showPending();    in destroy(): tips_.clear();
class NewerTips {
public:
    NewerTips(kit::Sprite& screen, std::string_view father) : screen_(screen), father_(father) {}

    void showPending();
    void Newer(const Value& tip);
    void removeNewer(int trigId);
    void clear();

private:
    kit::Sprite& screen_;
    std::string father_;
    std::map<int, std::shared_ptr<newerTips>> shown_;
};

}  // namespace game
