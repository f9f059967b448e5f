#include "game/sheets/ItemCard.h"

#include <algorithm>

#include "game/model/StatKinds.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr int HORSE_PICTURES = 700;  // where they begin among the items

std::string pictureNumber(int number) {
    return "GOOD:" + std::to_string(number);
}

std::string plus(int level) {
    return level > 0 ? "+" + std::to_string(level) : "";
}

// The gem in each open socket, from the left.
Value sockets(const EquipmentData& piece) {
    Value holes = Value::list();
    const int open = std::clamp(piece.stone_hole, 0, static_cast<int>(piece.nStoreArr.size()));
    for (int i = 0; i < open; ++i) {
        const bool isEmpty = piece.nStoreArr[static_cast<std::size_t>(i)] == -1;
        const std::string hole = isEmpty ? "UI:hole_null" : "UI:hole_" + std::to_string(piece.nKind);
        holes.add({{"hole", hole}});
    }
    return holes;
}

}  // namespace

Value ItemCard::ofType(int type, int count) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(type);
    if (!item) return Value::object();
    return Value{{"name", item->strName},
                 {"picture", pictureNumber(item->nPic)},
                 {"count", count > 1 ? Value(std::to_string(count)) : Value()}};
}

void ItemCard::colour(Value& card, std::string_view colour) {
    constexpr std::pair<std::string_view, const char*> RIMS[] = {
        {"#0b4ba3", "#A9CCFF"}, {"#046d04", "#A6E8A0"}, {"#ad0000", "#FFC0B0"}, {"#9e009e", "#F2BCF2"}};
    card.set("colour", colour);
    const std::string plain = kit::lowerCase(std::string(colour));
    for (const auto& [dark, rim] : RIMS)
        if (dark == plain) card.set("rim", rim);
}

std::string ItemCard::extraOf(const EquipmentData& piece) {
    const StatKind* kind = statKind(piece.extra_kind);
    return kind ? Language::msg(kind->extra) + " +" + std::to_string(piece.extra_attr)
                : Language::msg("equip_extra_null");
}

std::string ItemCard::giftOf(const EquipmentData& piece, int gem) {
    const StatKind* kind = statKind(piece.nKind);
    const StoneData* stone = StoneDictModel::find(gem);
    return kind && stone ? Language::msg(kind->gemGives, stone->attr) : "";
}

Value ItemCard::of(const EquipmentData& piece) {
    Value card = ofType(piece.typeId);
    colour(card, equipmentColour(MathUtils::sum(piece.mainValue(), piece.extra_attr)));
    card.set("plus", plus(piece.artificeNum));
    card.set("holes", sockets(piece));
    return card;
}

Value ItemCard::of(const StoneData& gem) {
    Value card = ofType(gem.type);
    card.set("plus", plus(gem.artifice_num));
    return card;
}

Value ItemCard::of(const SkillData& skill) {
    return ofType(skill.skillType);
}

Value ItemCard::of(const PetData& pet) {
    return ofType(pet.type);
}

Value ItemCard::of(const HorseData& horse) {
    return ofHorseType(horse.type);
}

Value ItemCard::ofHorseType(int type) {
    const Rule_horse_text* horse = Ini_Rules::rulesHorseTextDic().find(type);
    if (!horse) return Value::object();
    return Value{{"name", horse->strName}, {"picture", pictureNumber(HORSE_PICTURES + horse->nHorsePic)}};
}

}  // namespace game
