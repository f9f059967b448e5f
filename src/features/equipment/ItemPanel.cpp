#include "features/equipment/ItemPanel.h"

#include "game/model/StatKinds.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/ItemCard.h"

namespace game {
namespace {

using Language::msg;

std::string introOf(int type) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(type);
    return item ? item->strIntro : "";
}

void setLevel(Value& words, std::string_view slot, std::string_view caption, int level) {
    words.set("slot", msg(slot));
    words.set("levelCaption", msg(caption));
    words.set("level", level);
    words.set("levelColour", "gain");
}

Value socketsOf(const EquipmentData& piece, const Value& holes) {
    Value sockets = Value::list();
    for (std::size_t i = 0; i < holes.size(); ++i) {
        Value socket = holes[i];
        socket.set("gem", ItemCard::giftOf(piece, piece.nStoreArr[i]));
        sockets.add(std::move(socket));
    }
    return sockets;
}

// What it gives now, and what each level adds.
Value statsOf(const auto& companion, const auto* rule) {
    if (!rule) return Value::list();
    const auto row = [](const char* gives, int value, const char* growth, double step) {
        return Value{{"gives", msg(gives)}, {"value", value}, {"growth", msg(growth)}, {"step", step}};
    };
    return Value::list({row("addAttack", companion.force, "esph_message_6", rule->fForceAdd),
                        row("addPower", companion.power, "esph_message_7", rule->fPowerAdd),
                        row("addDef", companion.defend, "esph_message_8", rule->fDefendAdd),
                        row("addSpeed", companion.speed, "esph_message_9", rule->fSpeedAdd)});
}

}  // namespace

Value ItemPanel::of(const EquipmentData& piece) {
    Value words = ItemCard::of(piece);
    const StatKind* kind = statKind(piece.nKind);
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(piece.typeId);
    if (!kind || !rule) return words;
    const std::string value = std::to_string(piece.mainValue());
    setLevel(words, kind->slot, "general_equip_need_lv", rule->nLevel);
    words.set("caption", msg(kind->caption));
    words.set("value", value);
    words.set("extra", ItemCard::extraOf(piece));
    words.set("sockets", socketsOf(piece, words["holes"]));
    words.set("text", msg(kind->given) + "+" + value + "," + introOf(piece.typeId));
    return words;
}

Value ItemPanel::of(const SkillData& skill) {
    Value words = ItemCard::of(skill);
    setLevel(words, "commandingroom_skill", "enhanceLevel", skill.skillLv);
    words.set("isSkill", true);
    words.set("text", introOf(skill.skillType));
    return words;
}

Value ItemPanel::of(const HorseData& horse) {
    Value words = ItemCard::of(horse);
    const Rule_horse_text* rule = Ini_Rules::rulesHorseTextDic().find(horse.type);
    setLevel(words, "prop_type_4", "equipRank", horse.level);
    words.set("stats", statsOf(horse, rule));
    words.set("text", rule ? rule->strDesc : "");
    return words;
}

Value ItemPanel::of(const PetData& pet) {
    Value words = ItemCard::of(pet);
    setLevel(words, "prop_type_5", "equipRank", pet.level);
    words.set("stats", statsOf(pet, Ini_Rules::rulePetTextDic().find(pet.type)));
    words.set("text", introOf(pet.type));
    return words;
}

}  // namespace game
