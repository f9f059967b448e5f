#pragma once

#include "game/core/AppFacade.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The best of the server in four ways, and the card of the one who is chosen.
class Rank : public SheetDialog {
public:
    static constexpr std::string_view ID = "Rank";

    Rank() : SheetDialog(ID, "people/rank") {}

    void showList(int tab, const Value::List& rows);
    void showCard(const Value& card);

protected:
    void construct() override;

private:
    void choose(int tab);
    void showWords();
    void fight();

    int tab_ = 0;
    int ownTab_ = -1;    // whose place and value the player reads of himself: they come with a card
    std::string asked_;  // whose card was asked for last
    Value card_;
    std::shared_ptr<kit::ListOf<Value>> rows_;
};

class RankCommand : public Command {
public:
    static constexpr std::string_view RANK_COMMAND = "RANK_COMMAND";

    RankCommand();
};

}  // namespace game
