#include "features/equipment/EquipmentInfo.h"

#include <algorithm>

#include "features/equipment/ItemPanel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Growth.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr std::string_view KINDS[] = {"equipment", "skill", "horse", "pet"};
constexpr std::string_view LESSONS[] = {"equipment_stone", "equipment_skill", "equipment_horse", "equipment_pet", ""};

// Where the panel, the buttons beside it and the price of a level stand.
struct Places {
    int panelX, buttonsX, buttonsY, buttonW, costX = 0, costY = 0;
};
constexpr Places PIECE = {164, 634, 49, 148}, COMPARED = {-8, 438, 49, 84};
constexpr Places KNOWN = {76, 700, 49, 148, 176, 322}, COMPANION = {52, 634, 310, 148, 508, 49};

Value words(const Places& places) {
    return Value{{"panelX", places.panelX},   {"buttonsX", places.buttonsX}, {"buttonsY", places.buttonsY},
                 {"buttonW", places.buttonW}, {"costX", places.costX},       {"costY", places.costY}};
}

template <class Thing>
Value panelOf(const Thing* thing) {
    return thing ? ItemPanel::of(*thing) : Value();
}

// An arrow up beside the better of two pieces, and one down beside the other.
void compare(Value& one, Value& other) {
    const int value = std::stoi(one["value"].text()), others = std::stoi(other["value"].text());
    if (value == others) return;
    one.set("arrow", value > others ? "EQUIPMENTINFOIMG:arrow_up" : "EQUIPMENTINFOIMG:arrow_down");
    other.set("arrow", value < others ? "EQUIPMENTINFOIMG:arrow_up" : "EQUIPMENTINFOIMG:arrow_down");
}

}  // namespace

EquipmentInfo::EquipmentInfo() : SheetDialog(ID, "generals/item") {
    tips_.isThere = [this](std::string_view target) { return target == LESSONS[kind_]; };
}

void EquipmentInfo::construct() {
    lay();
    const auto onButton = [this](std::string_view name, void (EquipmentInfo::*call)()) {
        sheet_.on(name, [this, call] { (this->*call)(); });
    };
    onButton("intensifBtn", &EquipmentInfo::grow);
    onButton("takeSton", &EquipmentInfo::openSockets);
    onButton("replaceBtn", &EquipmentInfo::replace);
    onButton("takeOff", &EquipmentInfo::takeOff);
    sheet_.on("returnBtn", [this] { onClose(); });
}

// ---- shown

void EquipmentInfo::update(const Value& about) {
    if (about.has("gid")) {
        kind_ = static_cast<Kind>(std::ranges::find(KINDS, about["kind"].text()) - std::begin(KINDS));
        id_ = about["id"].integer(), gid_ = about["gid"].integer(), otherId_ = about["otherId"].integer();
    }
    show();
}

Value EquipmentInfo::wordsOf(int id) const {
    switch (kind_) {
        case EQUIPMENT:
            return panelOf(EquipmentDictMode::find(id));
        case SKILL:
            return panelOf(SkillDictModel::find(id));
        case HORSE:
            return panelOf(HorseDictModel::find(id));
        case PET:
            return panelOf(PetDictModel::find(id));
        default:
            return {};
    }
}

void EquipmentInfo::show() {
    Value thing = wordsOf(id_), other = otherId_ ? wordsOf(otherId_) : Value();
    if (thing.isNull()) return onClose();
    if (!other.isNull()) compare(thing, other);
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    for (Value* piece : {&thing, &other})
        if (general && kind_ == EQUIPMENT && (*piece)["level"].integer() > general->nLv)
            piece->set("levelColour", "missing");  // he can't wear it yet
    if (gid_ > 0) thing.set("owned", Language::msg("equiped"));
    const bool isPiece = kind_ == EQUIPMENT, isCompared = !other.isNull();
    Value all = words(isCompared ? COMPARED : isPiece ? PIECE : kind_ == SKILL ? KNOWN : COMPANION);
    all.set("thing", Value::list({thing}));
    if (isCompared) all.set("other", Value::list({other}));
    all.set("isPiece", isPiece), all.set("isCompared", isCompared);
    all.set("off", isCompared ? "" : nameOfOff());
    if (isPiece)
        all.set("grow", Language::msg("intensify"));
    else
        showLevels(all);
    sheet_.fill(all);
    tips_.showPending();
}

// The first skill stays with its general.
std::string EquipmentInfo::nameOfOff() const {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (kind_ == SKILL && general && general->arrSkill[0] == id_) return "";
    return Language::msg(gid_ > 0 ? "equiptakeoff" : "prop_btn_4");
}

void EquipmentInfo::showLevels(Value& words) const {
    const auto next = nextLevel(static_cast<Growing>(kind_ - SKILL), id_);
    if (!next) return;
    words.set("hasLevels", true);
    words.set("silver", int{UserInfoModel::gold});
    words.set("pearls", PropDictMode::count(ConstantGlobal::PROP_LINGZHU));
    words.set("silverCost", next->cost.silver);
    words.set("pearlCost", next->cost.pearls);
    words.set("isTop", next->isTop());
    if (!next->isTop()) words.set("grow", Language::msg("cityGeneral_btn_2"));
}

// ---- done with it

void EquipmentInfo::grow() {
    if (kind_ != EQUIPMENT) return raise(static_cast<Growing>(kind_ - SKILL), id_);
    openDialog("IntensifyInfoDialog", {{"equipId", id_}});
}

void EquipmentInfo::openSockets() {
    tips_.report("equipment_stone");
    openDialog("StonDialog", {{"id", id_}});
}

void EquipmentInfo::replace() {
    const EquipmentData* other = EquipmentDictMode::find(otherId_);
    const Rule_equip* rule = other ? Ini_Rules::ruleEquipmentDict().find(other->typeId) : nullptr;
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!rule || !general) return;
    if (rule->nLevel > general->nLv) return say("lv_not_full", rule->nLevel);
    server().ask(NET_COMM_EQUIP_TAKEOFF, {gid_, id_});
    sendNotification("CHANGEEQUIPTAKEOFF", {{"gid", gid_}, {"equipid", otherId_}});
    onClose();
}

void EquipmentInfo::takeOff() {
    if (kind_ == SKILL) return forgetSkill();
    if (gid_ <= 0) return discard();
    constexpr int MESSAGES[] = {NET_COMM_EQUIP_TAKEOFF, 0, NET_COMM_HORSE_TAKEOFF, NET_COMM_PET_TAKEOFF};
    server().ask(MESSAGES[kind_], {gid_, id_});
    onClose();
}

void EquipmentInfo::forgetSkill() {
    payWith(ItemPrice::SKILL_OFF, scope().guard([this](int ingots) {
        server().ask(NET_COMM_SKILLTAKEOFF, {gid_, id_, ingots});
        onClose();
    }));
}

void EquipmentInfo::discard() {
    const std::string name = wordsOf(id_)["name"].text();
    const auto agreed = [this] {
        if (kind_ == HORSE) server().ask(NET_COMM_HORSE_DISERT, {Value::list({id_})});
        if (kind_ == PET) server().ask(NET_COMM_PET_DISERT, {id_});
        onClose();
    };
    GlobalAlert::show(Language::msg("prop_lost_tips", name), {}, scope().guard(agreed), [] {});
}

}  // namespace game
