#pragma once

#include "game/rules/Items.h"
#include "game/session/Replies.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// Sells items for ingots.
class Shop : public SheetDialog {
public:
    static constexpr std::string_view ID = "Shop";

    Shop() : SheetDialog(ID, "town/shop") {}

    // The text that tells why so many of an item are not sold to the player now; empty when they are.
    static std::string whyNot(const Rule_prop& item, int count);

protected:
    void construct() override;

private:
    void chooseHere();
    void choose(const Rule_prop* item);
    void count(int number);
    void buy();

    std::shared_ptr<PagedGrid<const Rule_prop*>> goods_;
    const Rule_prop* chosen_ = nullptr;
    int count_ = 1;
};

class ShopCommand : public ReplyCommand {
public:
    static constexpr std::string_view SHOP_COMMAND = "SHOP_COMMAND";

    ShopCommand();
};

}  // namespace game
