#pragma once

#include "features/teams/HalvexTeamCommand.h"
#include "game/net/CommunicatorConstant.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The captain calls friends who are online, one after the other.
class OnLinePlayerDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "OnLinePlayerDialog";

    OnLinePlayerDialog() : SheetDialog(ID, "map/online-friends") {}
    void update(const Value&) override;

protected:
    void construct() override;

private:
    std::shared_ptr<kit::ListOf<TeamFriend>> friends_;
};

// Some rows of a longer list, turned by two buttons.
class TeamPages : public SheetDialog {
protected:
    TeamPages(std::string_view id, std::string sheet, int rows, const std::vector<OpenTeam>& teams, int message)
        : SheetDialog(id, std::move(sheet)), rows_(rows), teams_(teams), message_(message) {}

    void construct() override;
    virtual Value words(const OpenTeam& team) const = 0;
    void showPage();
    const OpenTeam& teamAt(int row) const { return teams_[static_cast<std::size_t>(page_ * rows_ + row)]; }

private:
    const int rows_;
    const std::vector<OpenTeam>& teams_;
    const int message_;  // brings them
    int page_ = 0;
};

// Teams that have called the player.
class TownTeamDialog : public TeamPages {
public:
    static constexpr std::string_view ID = "TownTeamDialog";

    TownTeamDialog()
        : TeamPages(ID, "map/invitations", 5, HalvexTeamCommand::invitations, NET_COMM_INVITED_TEAM_INFO) {}
    void update(const Value&) override { showPage(); }
    void onClose() override;

protected:
    void construct() override;
    Value words(const OpenTeam& team) const override;
};

// The open teams of a campaign, whose number it is told when it opens.
class HalvexTeam : public TeamPages {
public:
    static constexpr std::string_view ID = "HalvexTeam";

    HalvexTeam()
        : TeamPages(ID, "map/open-teams", 8, HalvexTeamCommand::campaignTeams, NET_COMM_HALVEX_WAR_LEVEL_TEAM_BIG) {}
    void update(const Value& campaign) override;
    void refresh();

protected:
    void construct() override;
    Value words(const OpenTeam& team) const override;

private:
    void join(const OpenTeam& team);

    int currentKind_ = 1, chosen_ = -1;
};

// For which stage of a campaign a new team is made: a tap makes it.
class HalvexSelectGeneral : public SheetDialog {
public:
    static constexpr std::string_view ID = "HalvexSelectGeneral";

    HalvexSelectGeneral() : SheetDialog(ID, "map/stage-picker") {}
    void update(const Value& campaign) override;
    void onClose() override;  // the teams are asked for anew

protected:
    void construct() override;

private:
    void choose(int index);
    void show();

    int nKind_ = 1, lastClicked_ = -1;
};

}  // namespace game
