/*
 * Declares the workshop dialog that holds one kind of equipment, the recipe chosen from its paged
 * grid, and the stove. The server's answer comes in through EquipCommand.cpp, which reaches the
 * shop with tellDialog and calls showMade.
 */
#pragma once

#include "features/blacksmith/BlacksmithShopModel.h"
#include "game/crafting/BlacksmithShopEffect.h"
#include "game/crafting/Workshop.h"
#include "game/session/Replies.h"
#include "game/sheets/Sheet.h"

namespace game {

// The blacksmith makes equipment from silver and crystals.
class BlacksmithShop : public Workshop {
public:
    static constexpr std::string_view ID = "BlacksmithShop";

    BlacksmithShop();

    void update(const Value& news) override;
    void showMade(int type);  // in the stove

protected:
    void construct() override;

private:
    void open(int kind);
    void show();
    void showChosen();
    void make();

    // Starts at 1, the first of the kinds that BlacksmithShopModel::getData lists.
    int kind_ = 1;
    // Its rule is null until a recipe is assigned; opensAt, islock and isHidden read through rule
    // and must not be called before.
    BlacksmithShopItemVo chosen_;
    std::shared_ptr<kit::Sprite> page_;
    std::shared_ptr<kit::DisplayObject> title_;
    std::shared_ptr<BlacksmithShopEffect> stove_;
    Sheet sheet_;
    std::shared_ptr<PagedGrid<BlacksmithShopItemVo>> recipes_;
};

// What he has made.
class EquipCommand : public ReplyCommand {
public:
    static constexpr std::string_view EQUIP_COMMAND = "equip_command";

    EquipCommand();
};

}  // namespace game
