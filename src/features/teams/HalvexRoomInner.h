#pragma once

#include <map>

#include "features/teams/SeatRow.h"
#include "game/sheets/SheetDialog.h"

namespace game {

class GeneralView;

// A room for five, who stand there as figures. The captain moves them about or sends them away. It hears all news of
// the room as [message, body]; no screen leads here yet.
class HalvexRoomInner : public SheetDialog {
public:
    static constexpr std::string_view ID = "HalvexRoomInner";

    HalvexRoomInner() : SheetDialog(ID, "map/five-seat-room") {}

    void update(const Value& news) override;
    void onClose() override;  // he leaves the team
    const SeatRow& seats() const { return seats_; }

protected:
    void construct() override;

private:
    void enter(const std::string& captain, const Value& members);
    void stand(const Value& member);
    void arrange(double seconds);
    void showWords();
    void callInChat();
    void select(int seat);
    void moveSelected(int by);

    SeatRow seats_;
    std::map<std::string, std::shared_ptr<kit::Sprite>> figures_;  // by nickname
    std::shared_ptr<kit::Sprite> stage_;
    std::string selected_;
    int level_ = 0;
};

}  // namespace game
