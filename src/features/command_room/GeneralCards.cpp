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

bool isThere(const std::vector<Choice>& choices) {
    return choices.front().id != 0;
}

Value pieceCard(const GeneralData& general, int kind, std::string_view empty) {
    const StatKind& stat = *statKind(kind);
    if (const EquipmentData* piece = EquipmentDictMode::find(general.*stat.slotId)) return ItemCard::of(*piece);
    return named(empty, Language::msg(stat.slot), isThere(GeneralCards::pieces(kind)));
}

Value skillCard(const GeneralData& general, int slot) {
    if (slot >= general.skill_hole) return named("lock", "");
    if (const SkillData* skill = SkillDictModel::find(general.arrSkill[static_cast<std::size_t>(slot)]))
        return ItemCard::of(*skill);
    return named("skill_null", Language::msg("commandingroom_skill") + std::to_string(slot + 1),
                 isThere(GeneralCards::others(GeneralCards::SKILLS)));
}

Value soldiersCard(const GeneralData& general) {
    const std::string type = std::to_string(general.armyType);
    Value card = named("arm_head_" + type, Language::msg("infantry_" + type));
    card.set("count", std::to_string(general.armynums));
    return card;
}

}  // namespace

Value GeneralCards::worn(const GeneralData& general) {
    return Value::list({pieceCard(general, 3, "helmet_bg"), pieceCard(general, general.rule().nAttackType, "weapon_bg"),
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
        {pet ? ItemCard::of(*pet) : named("pet_bg", Language::msg("prop_type_5"), isThere(others(PETS))),
         horse ? ItemCard::of(*horse) : named("horse_bg", Language::msg("prop_type_4"), isThere(others(HORSES))),
         healing.empty() ? named("pet_bg", "") : ItemCard::ofType(healing.front()), soldiersCard(general)});
}

std::vector<Choice> GeneralCards::pieces(int kind) {
    std::vector<Choice> choices;
    for (const auto& [id, piece] : EquipmentDictMode::dictEquipment) {
        if (piece.gid != -1 || piece.nKind != kind) continue;
        choices.push_back({.type = piece.typeId, .id = id, .order = piece.mainValue(), .card = ItemCard::of(piece)});
        choices.back().card.remove("name");
    }
    return inOrder(std::move(choices), "GOOD:0");
}

std::vector<Choice> GeneralCards::others(Other which) {
    if (which == PETS) return inOrder(loose(PetDictModel::all, &PetData::gid, &PetData::type), "GOOD:0");
    if (which == HORSES) return inOrder(loose(HorseDictModel::all, &HorseData::gid, &HorseData::type), "GOOD:0");
    return inOrder(loose(SkillDictModel::dictSkill, &SkillData::gId, &SkillData::skillType), "COMMAIDROOM:skill_null");
}

}  // namespace game
