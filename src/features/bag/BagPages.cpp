#include "features/bag/BagPages.h"

#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/sheets/ItemCard.h"

namespace game {
namespace {

constexpr int FIRST_GEM = 5500;  // gems have rows among the items, and a tab of their own

bool isItem(int type) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(type);
    return item && type < FIRST_GEM && item->nKind != ConstantGlobal::PROPTYPE_EQUIP &&
           item->nKind != ConstantGlobal::PROPTYPE_SKILL;
}

// Calls with all things of a tab by id, and where they keep their owner and their type.
auto with(BagTab tab, auto call) {
    switch (tab) {
        case BagTab::Equipment:
            return call(EquipmentDictMode::dictEquipment, &EquipmentData::gid, &EquipmentData::typeId);
        case BagTab::Skills:
            return call(SkillDictModel::dictSkill, &SkillData::gId, &SkillData::skillType);
        case BagTab::Horses:
            return call(HorseDictModel::all, &HorseData::gid, &HorseData::type);
        case BagTab::Pets:
            return call(PetDictModel::all, &PetData::gid, &PetData::type);
        default:
            return call(StoneDictModel::dictStone, &StoneData::equipId, &StoneData::type);
    }
}

}  // namespace

std::vector<BagEntry> BagPages::entries(BagTab tab) {
    std::vector<BagEntry> entries;
    if (tab == BagTab::Items) {
        for (const auto& [type, count] : PropDictMode::dictProp)
            if (count > 0 && isItem(type)) entries.push_back({.type = type});
        return entries;
    }
    with(tab, [&](const auto& all, auto owner, auto type) {
        for (const auto& [id, one] : all)
            if (one.*owner == -1) entries.push_back({.tab = tab, .type = one.*type, .id = id});
    });
    std::ranges::stable_sort(entries, {}, [](const BagEntry& entry) {
        if (entry.tab != BagTab::Equipment) return std::pair(entry.type, 0);
        const EquipmentData& piece = *EquipmentDictMode::find(entry.id);
        return std::pair(piece.nKind, -piece.mainValue());
    });
    return entries;
}

kit::Value BagPages::card(const BagEntry& entry) {
    if (entry.tab == BagTab::Items) return ItemCard::ofType(entry.type, PropDictMode::count(entry.type));
    return with(entry.tab, [&](const auto& all, auto, auto) {
        const auto found = all.find(entry.id);
        return found == all.end() ? kit::Value::object() : ItemCard::of(found->second);
    });
}

}  // namespace game
