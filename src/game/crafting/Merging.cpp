/*
 * Describes the two ways of merging as tables of texts, ids and functions, and does the work that
 * both share. Model entries become MergeItem copies through owned(), from which the tabs, the
 * partners and find() are drawn. mergeCost() and gain() tell beforehand what a merge takes and
 * gives, while hear() books what the server answers: one thing grows, the other goes, the stones
 * are taken, and lists and dialogs are told.
 */
#include "game/crafting/Merging.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Replies.h"
#include "game/sheets/ItemCard.h"
#include "kit/base/Json.h"

namespace game {
namespace {

std::vector<MergeItem> pieces() {
    std::vector<MergeItem> all;
    for (const auto& [id, piece] : EquipmentDictMode::dictEquipment)
        all.push_back({.id = id,
                       .type = piece.typeId,
                       .kind = piece.nKind,
                       .value = piece.mainValue(),
                       .extra = piece.extra_attr,
                       .level = piece.artificeNum,
                       .owner = piece.gid,
                       .hasGems = piece.hasGems()});
    return all;
}

std::vector<MergeItem> looseGems() {
    std::vector<MergeItem> all;
    for (const auto& [id, gem] : StoneDictModel::dictStone) {
        const Rule_stone* rule = Ini_Rules::ruleStoneDict().find(gem.type);
        // A gem in a socket, or of a type without a rule, is left out, so it can be neither grown
        // nor used up here.
        if (rule && gem.equipId == -1)
            all.push_back(
                {.id = id, .type = gem.type, .kind = rule->nKind, .value = gem.attr, .level = gem.artifice_num});
    }
    return all;
}

std::string statOf(const MergeItem& item) {
    const StatKind* kind = statKind(item.kind);
    return (kind ? Language::msg(kind->extra) + "+" : "") + std::to_string(item.value);
}

Value pieceCard(const MergeItem& item) {
    const EquipmentData* piece = EquipmentDictMode::find(item.id);
    // The item is a copy and may outlive its piece; the card is empty then.
    if (!piece) return Value::object();
    Value card = ItemCard::of(*piece);
    card.set("worn", item.owner != -1);
    card.set("fact", statOf(item));
    card.set("factColour", "text");
    return card;
}

Value gemCard(const MergeItem& item) {
    const StoneData* gem = StoneDictModel::find(item.id);
    if (!gem) return Value::object();
    Value card = ItemCard::of(*gem);
    card.set("name", statOf(item));
    return card;
}

// The answer's number counts the stones that were paid for in ingots, too.
void takeStones(const Value& answer) {
    const int stones = answer["pnum"].integer();
    // Equal numbers mean that ingots stood in for every stone, 10 and 10 for instance, so none
    // leaves the bag.
    if (stones > 0 && stones != answer["money"].integer()) {
        PropDictMode::propReduce(ConstantGlobal::PROP_MS, stones);
        CClog(LogTag::DEBUG, "Merging", "装备强化魔石扣除={0}", stones);
    }
    UserInfoModel::rock.refresh();
}

// As they stand in lists: what generals wear first, then the strongest.
std::vector<MergeItem> those(std::vector<MergeItem> items, const std::function<bool(const MergeItem&)>& isMeant) {
    std::erase_if(items, std::not_fn(isMeant));
    std::sort(items.begin(), items.end(), [](const MergeItem& one, const MergeItem& other) {
        // Negated keys sort downwards: owners 7, 3 and -1 become -7, -3 and 1, which puts the bag
        // last. The id settles ties, so that equal things do not swap places between two calls.
        return std::tuple(-one.owner, -one.value, one.type, one.id) <
               std::tuple(-other.owner, -other.value, other.type, other.id);
    });
    return items;
}

void tellPrice(const Value& answer) {
    // Ingots are part of pnum: with pnum 10 and money 4 the text names 6 stones. Silver of 0 is
    // taken as the free merge.
    const int silver = answer["gold"].integer(), ingots = answer["money"].integer();
    GlobalMessage::showMsgOntop(silver == 0 ? Language::msg("intensify_success_tips01")
                                            : Language::msg("intensify_success_tips", silver, ingots,
                                                            std::max(answer["pnum"].integer() - ingots, 0)));
}

}  // namespace

// The position in tabs is the number that onTab() gets: 0 shows the kinds 1 and 2 together, 1
// shows kind 3.
const Merging EQUIPMENT_MERGING = {
    .dialog = "IntensifyInfoDialog",
    .choice = "IntensifySelectEquipDialog",
    .id = "equipId",
    .title = "INTENSIFY_FURNACE:intensify_title",
    .hint = "intensify_tips_03",
    .hasSlot = true,
    .message = NET_COMM_EQUIP_ARTIFICE,
    .ending = {1},
    .keptId = "A_equipid",
    .usedId = "B_equipid",
    .missing = "equipIntensify_fail_40",
    .noGain = "intensify_kindness_tips",
    .bagTab = 1,
    .tabs = {{1, 2}, {3}, {4}, {5}},
    .owned = pieces,
    .card = pieceCard,
    .building = &UserInfoModel::intensifyLv,
    .cap = &Rule_building::nArtifice,
    .grow = EquipmentDictMode::refreshEquip,
    .lose = EquipmentDictMode::equipReduce,
};

// It has no ending, so its request stops after the ingots.
const Merging GEM_MERGING = {
    .dialog = "GemCompoundInfo",
    .choice = "GemCompoundSelectItemDialog",
    .id = "stoneId",
    .title = "SKILL_HALL:Gem_merge_word",
    .hint = "compound_tips_01",
    .message = NET_COMM_STONE_ARTIFICE,
    .keptId = "A_stoneid",
    .usedId = "B_stoneid",
    .missing = "gemCompound_fail_40",
    .noGain = "gemCompound_kindness_tips",
    .bagTab = 5,
    .tabs = {{1}, {2}, {3}, {4}, {5}},
    .owned = looseGems,
    .card = gemCard,
    .building = &UserInfoModel::gemShopLv,
    .cap = &Rule_building::nStone,
    .grow = StoneDictModel::refreshStone,
    .lose = StoneDictModel::stoneReduce,
};

MergeCost mergeCost(const MergeItem& kept, const MergeItem& used) {
    // The sum and its products are 64 bits wide, since an int could overflow. With 60+5 and 35+0
    // at level 3 the sum is 100, which makes 3000 silver and 150 stones; at level 0 both are 0.
    // The level of the used thing does not count, and an odd product loses its half stone.
    const std::int64_t values = std::int64_t{kept.value} + kept.extra + used.value + used.extra;
    return {.silver = MathUtils::sum(values * kept.level * 10), .stones = MathUtils::sum(values * kept.level / 2)};
}

std::vector<MergeItem> Merging::onTab(int tab) const {
    // A tab outside the table throws std::out_of_range, a negative one too, as the cast makes it
    // huge.
    const std::vector<int>& kinds = tabs.at(static_cast<std::size_t>(tab));
    return those(owned(), [&](const MergeItem& item) { return std::ranges::count(kinds, item.kind) > 0; });
}

// What a general wears can grow but not be used up, and a thing cannot take itself in.
std::vector<MergeItem> Merging::partnersOf(const MergeItem& kept) const {
    return those(owned(), [&](const MergeItem& item) {
        return item.kind == kept.kind && item.owner == -1 && item.id != kept.id;
    });
}

std::optional<MergeItem> Merging::find(int id) const {
    // The list is built anew for each call, and the result does not follow later changes.
    for (const MergeItem& item : owned())
        if (item.id == id) return item;
    return std::nullopt;
}

int Merging::gain(const MergeItem& kept, const MergeItem& used) const {
    // The level is read through the pointer at the moment of asking; a level without a rule gives
    // no gain.
    const Rule_building* rule = Ini_Rules::ruleBuildDic().find(int(*building));
    return rule ? mergeGain(kept.value, used.value, rule->*cap) : 0;
}

void Merging::hear(const Value& answer) const {
    const int kept = answer[keptId].integer(), used = answer[usedId].integer();
    CClog(LogTag::DEBUG, dialog, "装备强化返回={0}", answer["result"].integer());
    // This step and the next hold references to locals of this call, so they must run before it
    // returns.
    const auto change = [&](const Value&) {
        CClog(LogTag::DEBUG, dialog, "{0}", kit::json::write(answer));
        Value grown = answer;
        // grow() finds the id under the dialog's own key, so an A_equipid of 12 is added as an
        // equipId of 12.
        grown.set(id, kept);
        grow(grown);
        if (const auto item = find(kept); item && item->owner > 0) Data_CommandRoom::dataUpAdd(item->owner);
        lose(used);
        takeStones(answer);
    };
    const auto tell = [&](const Value&) {
        tellPrice(answer);
        sendNotification(notify::PROP_UPDATALIST, bagTab);
        // MergeDialog::update() compares these two with its own ids to decide whether the stove
        // burns and what circles it.
        sendNotification(notify::UPDATE_DIALOG, {{"kept", kept}, {"used", used}}, dialog);
    };
    apply({.id = message,
           .change = change,
           .paid = ReplyRow::COINS,
           .said = "intensify_success",
           .refusals = {{-40, missing},
                        {-9, "equipIntensify_fail_9"},
                        {-10, "equipIntensify_fail_10"},
                        {-47, "equipIntensify_fail_11"},
                        {-116, noGain}},
           .redraws = {"EquipmentInfo"},
           .then = tell},
          answer);
}

}  // namespace game
