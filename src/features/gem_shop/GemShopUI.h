#pragma once

#include "features/gem_shop/GemShopEffect.h"
#include "game/crafting/MergeShelf.h"
#include "game/crafting/Workshop.h"
#include "game/session/Replies.h"

namespace game {

// The gem shop: gems are drawn for ingots here, one or ten, and one gem takes in another.
class GemShopUI : public Workshop {
public:
    static constexpr std::string_view ID = "GemShopUI";

    GemShopUI();

    void show(const std::vector<int>& drawn);  // types

protected:
    void construct() override;

private:
    void buy(const struct GemDraw& draw);
    void showPrices();
    void showShelf(bool isOpen);

    std::shared_ptr<kit::Sprite> draws_, gems_;
    Sheet sheet_;
    std::optional<MergeShelf> shelf_;
    std::shared_ptr<GemShopEffect> effect_;
};

// The server's answers about gems: drawn, and merged.
class GemShopCommand : public ReplyCommand {
public:
    static constexpr std::string_view GemShop_COMMAND = "GemShop_COMMAND";

    GemShopCommand();
};

}  // namespace game
