#include "features/command_room/GeneralCards.h"

#include <algorithm>

#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "game/sheets/ItemCard.h"

namespace game {
namespace {

Value named(std::string_view picture, std::string_view text, bool more = false) {
    return Value{{"picture", "COMMAIDROOM:" + std::string(picture)}, {"name", text}, {"more", more}};
}

template <class Dictionary>
std::vector<Choice> loose(const Dictionary& all, auto owner, auto type) {
    std::vector<Choice> choices;
    for (const auto& [id, one] : all)
        if (one.*owner == -1)
            choices.push_back({.type = one.*type, .id = id, .order = one.*type, .card = ItemCard::of(one)});
    return choices;
}

// At least as many places as one sees.
std::vector<Choice> inOrder(std::vector<Choice> choices, const char* empty) {
    constexpr std::size_t LEAST = 16;
    std::ranges::stable_sort(choices, std::ranges::greater(), &Choice::order);
    while (choices.size() < LEAST) choices.push_back({.card = {{"picture", empty}}});
    return choices;
}

Value pieceCard(const GeneralData& general, int kind, std::string_view empty) {
    const StatKind& stat = *statKind(kind);
    if (const EquipmentData* piece = EquipmentDictMode::find(general.*stat.slotId)) return ItemCard::of(*piece);
    const bool hasMore = std::ranges::any_of(EquipmentDictMode::dictEquipment, [kind](const auto& one) {
        return one.second.gid == -1 && one.second.nKind == kind;
    });
    return named(empty, Language::msg(stat.slot), hasMore);
}

template <class Dictionary>
bool hasLoose(const Dictionary& all, auto owner) {
    return std::ranges::any_of(all, [owner](const auto& one) { return one.second.*owner == -1; });
}

Value skillCard(const GeneralData& general, int slot) {
    if (slot >= general.skill_hole) return named("lock", "");
    if (const SkillData* skill = SkillDictModel::find(general.arrSkill[static_cast<std::size_t>(slot)]))
        return ItemCard::of(*skill);
    return named("skill_null", Language::msg("commandingroom_skill") + std::to_string(slot + 1),
                 hasLoose(SkillDictModel::dictSkill, &SkillData::gId));
}

Value soldiersCard(const GeneralData& general) {
    const std::string type = std::to_string(general.armyType);
    Value card = named("arm_head_" + type, Language::msg("infantry_" + type));
    card.set("count", std::to_string(general.armynums));
    return card;
}

}  // namespace

Value GeneralCards::worn(const GeneralData& general) {
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(general.nType);
    const int weapon = rule ? rule->nAttackType : 1;
    return Value::list({pieceCard(general, 3, "helmet_bg"), pieceCard(general, weapon, "weapon_bg"),
                        pieceCard(general, 4, "armor_bg"), pieceCard(general, 5, "shoes_bg")});
}

Value GeneralCards::skills(const GeneralData& general) {
    Value cards = Value::list();
    for (int slot = 0; slot < static_cast<int>(general.arrSkill.size()); ++slot) cards.add(skillCard(general, slot));
    return cards;
}

Value GeneralCards::companions(const GeneralData& general) {
    const PetData* pet = PetDictModel::find(general.pet_id);
    const HorseData* horse = HorseDictModel::find(general.horse_id);
    const std::vector<int>& healing = UserInfoModel::bloodProp;
    return Value::list(
        {pet ? ItemCard::of(*pet)
             : named("pet_bg", Language::msg("prop_type_5"), hasLoose(PetDictModel::all, &PetData::gid)),
         horse ? ItemCard::of(*horse)
               : named("horse_bg", Language::msg("prop_type_4"), hasLoose(HorseDictModel::all, &HorseData::gid)),
         healing.empty() ? named("pet_bg", "") : ItemCard::ofType(healing.front()), soldiersCard(general)});
}

std::vector<Choice> GeneralCards::pieces(int kind) {
    std::vector<Choice> choices = loose(EquipmentDictMode::dictEquipment, &EquipmentData::gid, &EquipmentData::typeId);
    std::erase_if(choices, [kind](const Choice& one) { return EquipmentDictMode::find(one.id)->nKind != kind; });
    for (Choice& one : choices) {
        one.order = EquipmentDictMode::find(one.id)->mainValue();
        one.card.remove("name");
    }
    return inOrder(std::move(choices), "GOOD:0");
}

std::vector<Choice> GeneralCards::others(Other which) {
    if (which == PETS) return inOrder(loose(PetDictModel::all, &PetData::gid, &PetData::type), "GOOD:0");
    if (which == HORSES) return inOrder(loose(HorseDictModel::all, &HorseData::gid, &HorseData::type), "GOOD:0");
    return inOrder(loose(SkillDictModel::dictSkill, &SkillData::gId, &SkillData::skillType), "COMMAIDROOM:skill_null");
}

}  // namespace game
