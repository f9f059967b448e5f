#pragma once

#include "features/teams/HalvexTeamCommand.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The room of a team: who is in it, how hard the stage shall be, and other teams to go over to.
class HalvexLevelTeam : public SheetDialog {
public:
    static constexpr std::string_view ID = "HalvexLevelTeam";

    HalvexLevelTeam() : SheetDialog(ID, "map/team-room") {}

    void update(const Value& newStage) override;
    void onClose() override;  // he leaves the team

protected:
    void construct() override;

private:
    Value seats() const;
    void askForTeams();
    void changeTeam(const OpenTeam& team);
    void operateMember(int seat);
    void onModeSelectTrigger(int mode);
    void checkLater();
    void checkChangeLevelModeSuccess();
    void onFightButtonClick();
    void onNextLevelButtonClick();
    void onInviteButtonClick();

    std::shared_ptr<kit::ListOf<OpenTeam>> others_;
};

}  // namespace game
