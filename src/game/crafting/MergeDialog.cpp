/*
 * Lets the player pick a partner for one thing, shows outcome and price, and sends the merge to
 * the server. The dialog remembers ids and looks the things up afresh at each step, because either
 * may vanish from the model meanwhile. A tap in MergeChoice sets used_ and redraws; merge() hands
 * payWith() a price and a request. Merging::hear() books the answer and sends "kept" and "used"
 * back to update(), which starts the stove.
 */
#include "game/crafting/MergeDialog.h"

#include "game/core/CClog.h"
#include "game/core/StringUtil.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetFile.h"
#include "game/view/MusicPlayer.h"
#include "kit/controls/Label.h"

namespace game {
namespace {

constexpr int STONE = ConstantGlobal::PROP_MS;

// 环首刀 武力+61
std::string nameOf(const Merging& kind, const MergeItem& item) {
    // A piece's card carries its stat under "fact", while a gem's card has it in place of the
    // name.
    return ItemCard::ofType(item.type)["name"].text() + " " + kind.card(item)[kind.hasSlot ? "fact" : "name"].text();
}

kit::TexturePtr pictureOf(int type) {
    return SheetFile::picture(ItemCard::ofType(type)["picture"].text());
}

// What it is, beside what it will be.
Value factsOf(const Merging& kind, const MergeItem& item, int grown) {
    Value facts = Value::list();
    const StatKind* stat = statKind(item.kind);
    if (!stat) return facts;
    const auto fact = [&](std::string_view name, const std::string& now, const std::string& next, bool grows) {
        facts.add({{"what", Language::msg(name)}, {"now", now}, {"next", next}, {"grows", grows}});
    };
    if (kind.hasSlot) fact("equipStyle", Language::msg(stat->slot), Language::msg(stat->slot), false);
    // A grown value of 0 means that no partner is chosen, so the side for what it will be stays
    // empty.
    fact(stat->caption, std::to_string(item.value), grown ? std::to_string(grown) : "", true);
    return facts;
}

// Green when the player has it, else red.
std::string priced(const std::string& price, bool isHeld, int size) {
    return StringUtil::substitute("<font color='{0}' size='{1}'>{2}</font>", isHeld ? "gain" : "missing", size, price);
}

// Magic stones, beside silver. Who would lose the better one of both, or gems with it, is asked.
std::optional<ItemPrice> priceOf(const Merging& kind, const MergeItem& kept, const MergeItem& used) {
    // Nothing comes back when silver is short, after the player has been told; a lack of stones is
    // left to whoever takes the price.
    const MergeCost cost = mergeCost(kept, used);
    CClog(LogTag::DEBUG, kind.dialog, "玩家持有魔石数量={0}炼化所需魔石数量={1}", PropDictMode::count(STONE),
          cost.stones);
    if (cost.silver > UserInfoModel::gold) return say("equipIntensify_gold_lack"), std::nullopt;
    ItemPrice price = {.item = STONE,
                       .count = cost.stones,
                       .each = 1,
                       .asks = ItemPrice::AS_SET,
                       .question = "intensify_tips_01",
                       .title = "HalvexTeam_tips_0",
                       .poor = "equipIntensify_money_lack"};
    // The extras count here as well: 110+0 against 100+5 is asked about, an equal sum is not. Gems
    // go first, so a thing with both reasons is asked about for its gems.
    const bool isBetter = MathUtils::sum(used.value, used.extra) > MathUtils::sum(kept.value, kept.extra);
    if (used.hasGems)
        price.loses = Language::msg("merge_gems", nameOf(kind, used));
    else if (isBetter)
        price.loses = Language::msg("merge_better", nameOf(kind, used), nameOf(kind, kept));
    return price;
}

// What can be taken in: a tap chooses it.
class MergeChoice : public SheetDialog {
public:
    using Chosen = std::function<void(const MergeItem& item)>;

    MergeChoice(const Merging& kind, int kept, Chosen chosen)
        : SheetDialog(kind.choice, "workshops/merge-choice"), kind_(kind), kept_(kept), chosen_(std::move(chosen)) {}

    void update(const Value&) override {
        const auto kept = kind_.find(kept_);
        if (!kept) return onClose();
        things_->setItems(kind_.partnersOf(*kept));
    }

protected:
    void construct() override {
        lay();
        sheet_.fill({{"hint", Language::msg(kind_.hint)}});
        things_ = sheet_.grid<MergeItem>("things", kind_.card);
        things_->onTap([this](const MergeItem& item) {
            tips_.report("IntensifySelectEquip_selected");
            // Copied out first, since closing may destroy this dialog and chosen_ with it.
            const Chosen chosen = chosen_;
            onClose();
            chosen(item);
        });
        update({});
    }

private:
    const Merging& kind_;
    const int kept_;
    Chosen chosen_;
    std::shared_ptr<PagedGrid<MergeItem>> things_;
};

}  // namespace

MergeDialog::MergeDialog(const Merging& kind) : SheetDialog(kind.dialog, "workshops/merge"), kind_(kind) {}

void MergeDialog::construct() {
    lay();
    stove_ = sheet_.find("stove")->add<BlacksmithShopEffect>();
    sheet_.on("slot", [this] { openChoice(); });
    sheet_.on("merge", [this] { merge(); });
}

void MergeDialog::update(const Value& news) {
    if (news.has(kind_.id)) {
        kept_ = news[kind_.id].integer();
        used_ = 0;
    }
    // The stove starts before refresh(), which sets used_ to 0 once the used thing is gone; the
    // other way round the ids would no longer match and a stone would be drawn in its place.
    if (news.has("kept") && news["kept"].integer() == kept_)
        showStove(news["used"].integer() == used_ ? usedType_ : STONE);
    refresh();
}

void MergeDialog::refresh() {
    const auto kept = kind_.find(kept_);
    if (!kept) return onClose();
    const auto used = kind_.find(used_);
    if (!used) used_ = 0;
    Value words = kind_.card(*kept);
    // A gem's card names it by its stat, so the plain item name goes back in here.
    if (!kind_.hasSlot) words.set("name", ItemCard::ofType(kept->type)["name"]);
    words.set("title", kind_.title);
    words.set("top", kind_.hasSlot ? 156 : 180);
    words.set("now", "+" + std::to_string(kept->level));
    words.set("next", used ? "+" + std::to_string(kept->level + 1) : "");
    // A value of 61 with a gain of 5 is passed on as 66.
    words.set("facts", factsOf(kind_, *kept, used ? kept->value + kind_.gain(*kept, *used) : 0));
    words.set("ready", used.has_value());
    words.set("usedPicture", used ? ItemCard::ofType(used->type)["picture"] : Value());
    if (used) {  // the last price stays until there is another one
        const MergeCost cost = mergeCost(*kept, *used);
        words.set("silver", priced(std::to_string(cost.silver), cost.silver <= UserInfoModel::gold, 30) + " " +
                                Language::msg("gold"));
        words.set("stones", priced("X" + std::to_string(cost.stones), cost.stones <= PropDictMode::count(STONE), 26));
    }
    sheet_.change(words);
    // The width is known only once the new name is set and laid out, hence the second change: a
    // width of 120 puts the levels at 130.
    const auto name = sheet_.find<kit::Label>("name");
    name->validate();
    sheet_.change({{"levelX", name->field().textBounds().width + 10}});  // the levels follow the names
}

void MergeDialog::openChoice() {
    const auto kept = kind_.find(kept_);
    if (!kept || kind_.partnersOf(*kept).empty()) return say("intensify_noEquipToSelected");
    // The guard ties the callback to the scope of this dialog, which it writes to.
    openDialog(std::make_shared<MergeChoice>(kind_, kept_, scope().guard([this](const MergeItem& item) {
        used_ = item.id, usedType_ = item.type;
        refresh();
    })));
    tips_.report("IntensifyInfo_selected");
}

void MergeDialog::merge() {
    if (!kind_.find(kept_) || !kind_.find(used_)) return say("equipIntensify_unselected");
    // The price is a function over ids, so a later call works from the values that hold by then.
    const auto price = [&kind = kind_, keptId = kept_, usedId = used_]() -> std::optional<ItemPrice> {
        const auto kept = kind.find(keptId), used = kind.find(usedId);
        return kept && used ? priceOf(kind, *kept, *used) : std::nullopt;  // gone while the player was asked
    };
    // The dialog itself is not captured, so the request does not depend on its still being open.
    // The list holds both ids, the ingots and then the kind's ending: 12, 34, 0, 1 for equipment,
    // but 12, 34, 0 for gems.
    payWith(price, [&kind = kind_, kept = kept_, used = used_](int ingots) {
        if (ingots == 0) MusicPlayer::playEffect("gold");
        CClog(LogTag::DEBUG, kind.dialog, "魔石数量={0}A装备={1}B装备={2}", ingots, kept, used);
        Value::List arguments = {kept, used, ingots};
        arguments.insert(arguments.end(), kind.ending.begin(), kind.ending.end());
        server().ask(kind.message, std::move(arguments));
    });
}

// The sheet's "burns" stays set until the show is over; a second show started meanwhile drops the
// first callback, and its own end clears the flag.
void MergeDialog::showStove(int usedType) {
    const auto kept = kind_.find(kept_);
    if (!kept) return;
    sheet_.change({{"burns", true}});
    stove_->showEffectReload(pictureOf(STONE), pictureOf(kept->type), pictureOf(usedType), [this] {
        sheet_.change({{"burns", false}});
    });
}

}  // namespace game
