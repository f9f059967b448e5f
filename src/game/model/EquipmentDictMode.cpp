/*
 * Keeps equipment and gems in step. A gem is known twice, as a record naming its piece and as an
 * id in one of the piece's sockets. updateStone and refreshEquip add gem values into the piece's
 * main value, so they must start from a value without gems, or a gem counts twice; addStones only
 * seats gems and leaves the value alone.
 */
#include "game/model/EquipmentDictMode.h"

#include <algorithm>

#include "game/core/CClog.h"
#include "game/model/StatKinds.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"

namespace game {

int& EquipmentData::mainValue() {
    const StatKind* kind = statKind(nKind);
    // Returns the member itself, so callers can raise it. A kind without an entry falls back to
    // attack.
    return this->*(kind ? kind->ofPiece : &EquipmentData::attack);
}

bool EquipmentData::hasGems() const {
    return std::ranges::any_of(nStoreArr, [](int gem) { return gem > 0; });
}

bool EquipmentData::complete() {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(typeId);
    // The kind is not among the fields read from the server; it comes from the rule, and mainValue
    // depends on it.
    if (rule) nKind = rule->nKind;
    // Keeps the count within the three sockets: 5 becomes 3, -1 becomes 0.
    stone_hole = std::clamp(stone_hole, 0, static_cast<int>(nStoreArr.size()));
    return rule;
}

void EquipmentDictMode::equipmentIncrease(int id, int type, int extra_kind, int extra_attr, int stoneHole) {
    if (const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(type))
        store({.nId = id,
               .typeId = type,
               .attack = rule->nForce,
               .defend = rule->nDefend,
               .speed = rule->nSpeed,
               .power = rule->nPower,
               .extra_kind = extra_kind,
               .extra_attr = extra_attr,
               .stone_hole = stoneHole});
}

void EquipmentDictMode::equipReduce(int id) {
    const EquipmentData* piece = find(id);
    if (!piece) return CClog(LogTag::DEBUG, "EquipmentDictMode", "没有此装备,无法扣除");
    // The sockets are read before lose(id), as piece points to the record being removed.
    for (const int gem : piece->nStoreArr) StoneDictModel::stoneReduce(gem);
    lose(id);
}

void EquipmentDictMode::refreshEquip(const Value& result) {
    EquipmentData* piece = find(result["equipId"].integer());
    if (!piece) return CClog(LogTag::DEBUG, "EquipmentDictMode", "没有此装备！");
    // The answer replaces the values, while the sockets stay, as members() does not visit them.
    // The gems are then added again: a weapon told as attack 120 with gems of 10 and 15 ends at
    // 145.
    kit::fromValue(result, *piece);
    piece->complete();
    for (const int id : piece->nStoreArr)
        if (const StoneData* stone = id > 0 ? StoneDictModel::find(id) : nullptr)
            MathUtils::raise(piece->mainValue(), stone->attr);
    MathUtils::raise(piece->artificeNum, 1);
}

void EquipmentDictMode::addStones(EquipmentData& piece, const Value& stones) {
    // Stones beyond the third are ignored.
    for (std::size_t i = 0; i < std::min(stones.size(), piece.nStoreArr.size()); ++i) {
        const Value& stone = stones[i];
        piece.nStoreArr[i] = stone["stoneid"].integer();
        StoneDictModel::stoneIncrease(piece.nStoreArr[i], stone["stone_type"].integer(), stone["attr"].integer(),
                                      stone["artifice_numm"].integer(), piece.nId);
    }
}

void EquipmentDictMode::updateStone() {
    for (const auto& [id, stone] : StoneDictModel::dictStone) {
        EquipmentData* piece = stone.equipId > 0 ? find(stone.equipId) : nullptr;
        if (!piece) continue;
        MathUtils::raise(piece->mainValue(), stone.attr);
        // Takes the first socket still at -1. With none free, the value has been added all the
        // same.
        const auto free = std::find(piece->nStoreArr.begin(), piece->nStoreArr.end(), -1);
        if (free != piece->nStoreArr.end()) *free = id;
    }
}

std::string EquipmentDictMode::getEquipLevel(int id) {
    const EquipmentData* piece = find(id);
    return piece ? getEquipDataLevel(*piece) : "";
}

std::string EquipmentDictMode::getEquipDataLevel(const EquipmentData& piece) {
    // The colour follows main value plus extra: 120 and 30 are coloured as 150.
    return StringUtil::substitute("<font color='{0}'>{1}</font>",
                                  equipmentColour(MathUtils::sum(piece.mainValue(), piece.extra_attr)),
                                  Ini_Rules::rulePropDict().nameOf(piece.typeId));
}

bool StoneData::complete() {
    const Rule_stone* rule = Ini_Rules::ruleStoneDict().find(type);
    const StatKind* kind = rule ? statKind(rule->nKind) : nullptr;
    // A value of 0 means that none was told, as for a newly gained gem; the rule's value for its
    // kind is used.
    if (attr == 0 && kind) attr = rule->*kind->ofNewGem;
    return rule;
}

void StoneDictModel::refreshStone(const Value& result) {
    StoneData* stone = find(result["stoneId"].integer());
    if (!stone) return;
    stone->attr = result["attr"].integer();
    MathUtils::raise(stone->artifice_num, 1);
}

}  // namespace game
