#pragma once

#include "game/model/FriendsModel.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// People on four tabs, and what can be done with the one that is open.
class Friends : public SheetDialog {
public:
    static constexpr std::string_view ID = "Friends";

    Friends() : SheetDialog(ID, "people/friends") {}

    void refresh();                                            // the lists have changed
    void open(const FriendsVo& player, bool isFound = false);  // found by a search

protected:
    void construct() override;

private:
    enum Tab { FRIENDS, NEARBY, BLOCKED, SEARCH };

    const PeopleList& list() const;
    int lastPage() const;
    void showList();
    void showPlayer();
    void choose(Tab tab);
    void turn(int pages);
    void search();
    void hearOfPlayer();
    void recognise();

    Tab tab_ = FRIENDS;
    int page_ = 0;
    std::optional<FriendsVo> player_;
    bool isFound_ = false;
    std::shared_ptr<kit::Image> figure_;
    int figureOf_ = 0;  // a picture's number; 0: nobody knows what he looks like
};

}  // namespace game
