#pragma once

#include <map>

#include "features/tournament/Contest.h"
#include "game/sheets/Sheet.h"
#include "game/walking/BaseView.h"

namespace game {

// One who takes part, small on a large field.
class CompetePlayerView : public BaseView {
public:
    CompetePlayerView(const Contest::Player& player, bool isSelf);

    void go(const Contest::Walk& walk);  // in place of the walk that he is on
    void stand(bool looksRight);
    void changeActionOnce();  // who stands fights, and the other way round
    void renameFunc(const std::string& text);
    void pauseFrames(bool pauses);

protected:
    void construct() override;

private:
    void placeName(const Contest::Walk& walk, bool fights);
    void step(const Contest::Walk& walk, std::size_t leg);
    void change(int state, bool looksRight);

    std::string name_;
    bool isSelf_, looksRight_ = false, isPaused_ = false;
    int state_ = STATUS_STAND;
    std::shared_ptr<kit::Sprite> body_;
    std::shared_ptr<RoleAnimate> animate_;
};

// The ground on which all who signed up gather, and later the tree of their fights.
class CompeteField : public BaseUI {
public:
    CompeteField();

    void setFieldData(const Value& players);
    void joinField(const Value& player);
    void clearField(const std::string& nickname);
    void competeTeam(std::vector<std::string> names);
    void fieldBattle(const std::vector<std::string>& names);
    void onSingleComplete(const std::string& nickname);  // he wins without a fight
    void fieldInfo(const Value& players, bool isOut);    // how far it has come

    bool isOn() const { return contest_.hasBegun(); }
    bool isSelfOut() const { return contest_.isSelfOut(); }
    void showRest(const std::string& text);  // until it begins; empty: it has
    void setCloseBtnVisible(bool isVisible);
    void pauseFrames(bool pauses);
    int picOf(const std::string& nickname) const;

protected:
    void construct() override;

private:
    void showPlayers();
    void sortPlayers();  // who is lower stands in front
    void go(const Contest::Walks& walks);
    void growTree();
    void report(Contest::News news, std::size_t positions);
    void say();
    void drawWays();  // of those who have won since
    void drawLine(int node, std::string_view texture);
    void stroke(kit::Point from, kit::Point to, std::string_view texture);
    void playStart();

    Contest contest_;
    std::string unsaid_;
    bool isPaused_ = false;
    std::size_t linesDrawn_ = 0;
    std::shared_ptr<kit::Sprite> container_, playerContainer_, front_;
    Sheet sheet_;  // of what lies in front
    std::map<std::string, std::shared_ptr<CompetePlayerView>> teamDic_;
    kit::Timer next_;
};

}  // namespace game
