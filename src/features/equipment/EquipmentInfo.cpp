#include <algorithm>

#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Growth.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr std::string_view KINDS[] = {"equipment", "skill", "horse", "pet"};
constexpr std::string_view LESSONS[] = {"equipment_stone", "equipment_skill", "equipment_horse", "equipment_pet", ""};

// ---- what is told of a thing: words for generals/item-panel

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

Value panelOf(const EquipmentData& piece) {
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

Value panelOf(const SkillData& skill) {
    Value words = ItemCard::of(skill);
    setLevel(words, "commandingroom_skill", "enhanceLevel", skill.skillLv);
    words.set("isSkill", true);
    words.set("text", introOf(skill.skillType));
    return words;
}

Value panelOf(const HorseData& horse) {
    Value words = ItemCard::of(horse);
    const Rule_horse_text* rule = Ini_Rules::rulesHorseTextDic().find(horse.type);
    setLevel(words, "prop_type_4", "equipRank", horse.level);
    words.set("stats", statsOf(horse, rule));
    words.set("text", rule ? rule->strDesc : "");
    return words;
}

Value panelOf(const PetData& pet) {
    Value words = ItemCard::of(pet);
    setLevel(words, "prop_type_5", "equipRank", pet.level);
    words.set("stats", statsOf(pet, Ini_Rules::rulePetTextDic().find(pet.type)));
    words.set("text", introOf(pet.type));
    return words;
}

// ---- where it stands

// Where the panel, the buttons beside it and the price of a level stand.
Value places(int panelX, int buttonsX, int buttonsY, int buttonW, int costX = 0, int costY = 0) {
    return Value{{"panelX", panelX},   {"buttonsX", buttonsX}, {"buttonsY", buttonsY},
                 {"buttonW", buttonW}, {"costX", costX},       {"costY", costY}};
}

// An arrow up beside the better of two pieces, and one down beside the other.
void compare(Value& one, Value& other) {
    const int value = std::stoi(one["value"].text()), others = std::stoi(other["value"].text());
    if (value == others) return;
    one.set("arrow", value > others ? "EQUIPMENTINFOIMG:arrow_up" : "EQUIPMENTINFOIMG:arrow_down");
    other.set("arrow", value < others ? "EQUIPMENTINFOIMG:arrow_up" : "EQUIPMENTINFOIMG:arrow_down");
}

}  // namespace

// One thing in full, and what can be done with it. News that show another one: {kind, id, gid}, the kind being
// "equipment", "skill", "horse" or "pet", and gid who has it (0: nobody); with `otherId` a piece that could take the
// place of the worn one stands beside it. All other news: something has changed.
class EquipmentInfo : public SheetDialog {
public:
    static constexpr std::string_view ID = "EquipmentInfo";

    EquipmentInfo() : SheetDialog(ID, "generals/item") {
        tips_.isThere = [this](std::string_view target) { return target == LESSONS[kind_]; };
    }
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    enum Kind { EQUIPMENT, SKILL, HORSE, PET, NOTHING };

    Growing growing() const { return static_cast<Growing>(kind_ - SKILL); }  // in the same order

    Value wordsOf(int id) const;  // null when the player has it no more
    std::string nameOfOff() const;
    void showLevels(Value& words) const;

    void grow();
    void replace();
    void takeOff();
    void discard();

    Kind kind_ = NOTHING;
    int id_ = 0, gid_ = 0, otherId_ = 0;
};

void EquipmentInfo::construct() {
    lay();
    sheet_.on("intensifBtn", [this] { grow(); });
    sheet_.on("takeSton", [this] {
        tips_.report("equipment_stone");
        openDialog("StonDialog", {{"id", id_}});
    });
    sheet_.on("replaceBtn", [this] { replace(); });
    sheet_.on("takeOff", [this] { takeOff(); });
    sheet_.on("returnBtn", [this] { onClose(); });
}

// ---- shown

Value EquipmentInfo::wordsOf(int id) const {
    const auto words = [](const auto* thing) { return thing ? panelOf(*thing) : Value(); };
    if (kind_ == EQUIPMENT) return words(EquipmentDictMode::find(id));
    if (kind_ == SKILL) return words(SkillDictModel::find(id));
    return kind_ == HORSE ? words(HorseDictModel::find(id)) : words(PetDictModel::find(id));
}

void EquipmentInfo::update(const Value& about) {
    if (about.has("gid")) {
        kind_ = static_cast<Kind>(std::ranges::find(KINDS, about["kind"].text()) - std::begin(KINDS));
        id_ = about["id"].integer(), gid_ = about["gid"].integer(), otherId_ = about["otherId"].integer();
    }
    Value thing = wordsOf(id_), other = wordsOf(otherId_);
    if (thing.isNull()) return onClose();
    const bool isPiece = kind_ == EQUIPMENT, isCompared = !other.isNull();
    if (isCompared) compare(thing, other);
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    for (Value* piece : {&thing, &other})
        if (general && isPiece && (*piece)["level"].integer() > general->nLv)
            piece->set("levelColour", "missing");  // he can't wear it yet
    if (gid_ > 0) thing.set("owned", msg("equiped"));
    Value all = isCompared       ? places(-8, 438, 49, 84)
                : isPiece        ? places(164, 634, 49, 148)
                : kind_ == SKILL ? places(76, 700, 49, 148, 176, 322)
                                 : places(52, 634, 310, 148, 508, 49);
    all.set("thing", Value::list({thing}));
    if (isCompared) all.set("other", Value::list({other}));
    all.set("isPiece", isPiece), all.set("isCompared", isCompared);
    all.set("off", isCompared ? "" : nameOfOff());
    if (isPiece)
        all.set("grow", msg("intensify"));
    else
        showLevels(all);
    sheet_.fill(all);
    tips_.showPending();
}

// The first skill stays with its general.
std::string EquipmentInfo::nameOfOff() const {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (kind_ == SKILL && general && general->arrSkill[0] == id_) return "";
    return msg(gid_ > 0 ? "equiptakeoff" : "prop_btn_4");
}

void EquipmentInfo::showLevels(Value& words) const {
    const auto next = nextLevel(growing(), id_);
    if (!next) return;
    words.set("hasLevels", true);
    words.set("silver", int{UserInfoModel::gold});
    words.set("pearls", PropDictMode::count(ConstantGlobal::PROP_LINGZHU));
    words.set("silverCost", next->cost.silver);
    words.set("pearlCost", next->cost.pearls);
    words.set("isTop", next->isTop());
    if (!next->isTop()) words.set("grow", msg("cityGeneral_btn_2"));
}

// ---- done with it

void EquipmentInfo::grow() {
    if (kind_ != EQUIPMENT) return raise(growing(), id_);
    openDialog("IntensifyInfoDialog", {{"equipId", id_}});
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
    if (kind_ == SKILL)
        return payWith(ItemPrice::SKILL_OFF, scope().guard([this](int ingots) {
            server().ask(NET_COMM_SKILLTAKEOFF, {gid_, id_, ingots});
            onClose();
        }));
    if (gid_ <= 0) return discard();
    constexpr int MESSAGES[] = {NET_COMM_EQUIP_TAKEOFF, 0, NET_COMM_HORSE_TAKEOFF, NET_COMM_PET_TAKEOFF};
    server().ask(MESSAGES[kind_], {gid_, id_});
    onClose();
}

void EquipmentInfo::discard() {
    const std::string name = wordsOf(id_)["name"].text();
    const auto agreed = [this] {
        if (kind_ == HORSE) server().ask(NET_COMM_HORSE_DISERT, {Value::list({id_})});
        if (kind_ == PET) server().ask(NET_COMM_PET_DISERT, {id_});
        onClose();
    };
    GlobalAlert::show(msg("prop_lost_tips", name), {}, scope().guard(agreed), [] {});
}

void enterEquipmentInfo(Registry& game) {
    game.dialog<EquipmentInfo>({.tellsTasks = true});
}

}  // namespace game
