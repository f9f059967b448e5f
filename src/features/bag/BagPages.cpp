#include "features/bag/BagPages.h"

#include <algorithm>
#include <tuple>

#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/sheets/ItemCard.h"

namespace game {
namespace {

constexpr int FIRST_GEM = 5500;  // gems have rows among the items, and a tab of their own

bool isItem(int type) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(type);
    return item && type < FIRST_GEM && item->nKind != ConstantGlobal::PROPTYPE_EQUIP &&
           item->nKind != ConstantGlobal::PROPTYPE_SKILL;
}

// What nobody has, of a dictionary by id.
template <class Dictionary>
std::vector<BagEntry> loose(BagTab tab, const Dictionary& all, auto owner, auto type) {
    std::vector<BagEntry> entries;
    for (const auto& [id, one] : all)
        if (one.*owner == -1) entries.push_back({.tab = tab, .type = one.*type, .id = id, .order = one.*type});
    return entries;
}

std::vector<BagEntry> items() {
    std::vector<BagEntry> entries;
    for (const auto& [type, count] : PropDictMode::dictProp)
        if (count > 0 && isItem(type)) entries.push_back({.type = type, .order = type});
    return entries;
}

std::vector<BagEntry> equipment() {
    const auto& all = EquipmentDictMode::dictEquipment;
    std::vector<BagEntry> entries = loose(BagTab::Equipment, all, &EquipmentData::gid, &EquipmentData::typeId);
    std::erase_if(entries, [&](const BagEntry& entry) { return !statKind(all.at(entry.id).nKind); });
    for (BagEntry& entry : entries) {
        entry.order = all.at(entry.id).nKind;
        entry.property = all.at(entry.id).mainValue();
    }
    return entries;
}

template <class Dictionary>
kit::Value cardOf(const Dictionary& all, int id) {
    const auto found = all.find(id);
    return found == all.end() ? kit::Value::object() : ItemCard::of(found->second);
}

}  // namespace

std::vector<BagEntry> BagPages::entries(BagTab tab) {
    const auto listed = [tab] {
        switch (tab) {
            case BagTab::Items:
                return items();
            case BagTab::Equipment:
                return equipment();
            case BagTab::Skills:
                return loose(tab, SkillDictModel::dictSkill, &SkillData::gId, &SkillData::skillType);
            case BagTab::Horses:
                return loose(tab, HorseDictModel::all, &HorseData::gid, &HorseData::type);
            case BagTab::Pets:
                return loose(tab, PetDictModel::all, &PetData::gid, &PetData::type);
            case BagTab::Gems:
                return loose(tab, StoneDictModel::dictStone, &StoneData::equipId, &StoneData::type);
        }
        return std::vector<BagEntry>();
    };
    std::vector<BagEntry> entries = listed();
    std::stable_sort(entries.begin(), entries.end(), [](const BagEntry& one, const BagEntry& other) {
        return std::tuple(one.order, -one.property) < std::tuple(other.order, -other.property);
    });
    return entries;
}

kit::Value BagPages::card(const BagEntry& entry) {
    switch (entry.tab) {
        case BagTab::Items:
            return ItemCard::ofType(entry.type, PropDictMode::count(entry.type));
        case BagTab::Equipment:
            return cardOf(EquipmentDictMode::dictEquipment, entry.id);
        case BagTab::Skills:
            return cardOf(SkillDictModel::dictSkill, entry.id);
        case BagTab::Horses:
            return cardOf(HorseDictModel::all, entry.id);
        case BagTab::Pets:
            return cardOf(PetDictModel::all, entry.id);
        case BagTab::Gems:
            return cardOf(StoneDictModel::dictStone, entry.id);
    }
    return {};
}

}  // namespace game
