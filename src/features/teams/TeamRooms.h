#pragma once

#include <array>
#include <map>

#include "features/teams/HalvexTeamCommand.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// Where a team gathers. Whoever closes the room leaves the team.
class TeamRoom : public SheetDialog {
public:
    void onClose() override;

protected:
    using SheetDialog::SheetDialog;
    static void kick(const std::string& name);
    static void inviteFriends();
};

// The room of a team: who is in it, how hard the stage shall be, and other teams to go over to.
class HalvexLevelTeam : public TeamRoom {
public:
    static constexpr std::string_view ID = "HalvexLevelTeam";

    HalvexLevelTeam() : TeamRoom(ID, "map/team-room") {}

    void update(const Value& newStage) override;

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

// Five places side by side, the captain's first. Whoever sits there is known by his name; an empty one has none.
class SeatRow {
public:
    static constexpr std::size_t SIZE = 5;
    using Names = std::array<std::string, SIZE>;

    void fill(const std::vector<std::string>& names);
    void join(const std::string& name);          // the first free place; when all are taken, nothing
    void leave(const std::string& name);         // those behind him move up, but nobody onto the captain's place
    void move(const std::string& name, int by);  // changes places with his neighbour, if he has one

    const Names& names() const { return names_; }
    std::size_t find(const std::string& name) const;  // SIZE: he isn't here

private:
    Names names_;
};

// A room for five, who stand there as figures. The captain moves them about or sends them away. It hears all news of
// the room as [message, body]; no screen leads here yet.
class HalvexRoomInner : public TeamRoom {
public:
    static constexpr std::string_view ID = "HalvexRoomInner";

    HalvexRoomInner() : TeamRoom(ID, "map/five-seat-room") {}

    void update(const Value& news) override;
    const SeatRow& seats() const { return seats_; }

protected:
    void construct() override;

private:
    void enter(const std::string& captain, const Value& members);
    void stand(const Value& member);
    void arrange(double seconds);
    void showWords();
    void select(int seat);
    void moveSelected(int by);

    SeatRow seats_;
    std::map<std::string, std::shared_ptr<kit::Sprite>> figures_;  // by nickname
    std::shared_ptr<kit::Sprite> stage_;
    std::string selected_;
    int level_ = 0;
};

}  // namespace game
