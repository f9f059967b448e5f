#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/model/UserInfoModel.h"
#include "game/rules/City.h"

namespace game {

// Something that grows by taking in another of its kind: a piece of equipment, or a gem.
struct MergeItem {
    int id = 0, type = 0, kind = 0;  // the kinds of StatKinds.h
    int value = 0;                   // what its kind raises
    int extra = 0;                   // counts in the price, not in the gain
    int level = 0;                   // how many it has taken in
    int owner = -1;                  // the general who wears it; -1: it lies in the bag
    bool hasGems = false;            // in its sockets

    bool operator==(const MergeItem&) const = default;
};

struct MergeCost {
    int silver = 0, stones = 0;  // magic stones, each of which an ingot can stand in for
};
MergeCost mergeCost(const MergeItem& kept, const MergeItem& used);  // the first time it is free

// What differs between the two. Pieces merge at the furnace, gems in their shop; the dialog opens from anywhere:
//
//     openDialog("IntensifyInfoDialog", {{"equipId", piece.nId}});
//     openDialog("GemCompoundInfo", {{"stoneId", gem.nId}});
struct Merging {
    std::string_view dialog, choice;  // where it is done, where the second one is chosen
    std::string_view id;              // of what shall grow, as the dialog is told
    std::string_view title;           // picture
    std::string_view hint;            // text
    bool hasSlot = false;             // it is worn somewhere

    int message = 0;
    Value::List ending = {};                     // of the request, after both and the ingots
    std::string_view keptId = {}, usedId = {};   // in the answer
    std::string_view missing = {}, noGain = {};  // texts of refusals
    int bagTab = 0;

    std::vector<std::vector<int>> tabs = {};  // the kinds on each
    std::vector<MergeItem> (*owned)() = nullptr;
    Value (*card)(const MergeItem& item) = nullptr;  // words for parts/item-card and parts/item-tile
    const BuildingLevel* building = nullptr;         // where it is done …
    int Rule_building::*cap = nullptr;               // … and the most that one merge adds there
    void (*grow)(const Value& answer) = nullptr;     // the one that it names by `id`
    void (*lose)(int id) = nullptr;

    std::vector<MergeItem> onTab(int tab) const;  // the worn ones first, then the strongest
    std::vector<MergeItem> partnersOf(const MergeItem& kept) const;
    std::optional<MergeItem> find(int id) const;
    int gain(const MergeItem& kept, const MergeItem& used) const;

    // Books the server's answer, whatever is open, and tells whoever shows such things.
    void hear(const Value& answer) const;
};

extern const Merging EQUIPMENT_MERGING, GEM_MERGING;

}  // namespace game
