#include "features/bag/PieceDialog.h"

#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/view/MusicPlayer.h"

namespace game {

// What differs between the four.
struct PieceKind {
    BagTab tab;
    std::string_view dialog, title;
    int growMessage = 0;  // 0: it is enhanced elsewhere
    int dropMessage = 0;  // 0: it can't be thrown away
    bool dropsList = true;
    std::string_view atTop = {}, question = {};
    ItemPrice::Asks asks = ItemPrice::ALWAYS;
};

namespace {

constexpr PieceKind KINDS[] = {
    {.tab = BagTab::Equipment,
     .dialog = "EquipInfoDialog",
     .title = "PROP:equipInfo",
     .dropMessage = NET_COMM_EQUIPDISERT},
    {.tab = BagTab::Skills,
     .dialog = "SkillInfoDialog",
     .title = "PROP:skillInfo",
     .growMessage = NET_COMM_SKILLUPGRADE,
     .atTop = "skill_lv_full",
     .question = "lv_message_2",
     .asks = ItemPrice::AS_SET},
    {.tab = BagTab::Horses,
     .dialog = "HorseInfoDialog",
     .title = "PROP:horseInfo",
     .growMessage = NET_COMM_HORSE_UPGRADE,
     .dropMessage = NET_COMM_HORSE_DISERT,
     .atTop = "horse_message_10",
     .question = "lv_message_1"},
    {.tab = BagTab::Pets,
     .dialog = "PetInfoDialog",
     .title = "PROP:petInfo",
     .growMessage = NET_COMM_PET_UPGRADE,
     .dropMessage = NET_COMM_PET_DISERT,
     .dropsList = false,
     .atTop = "pet_message_10",
     .question = "lv_message_1"},
};

const PieceKind& kindOf(BagTab tab) {
    for (const PieceKind& kind : KINDS)
        if (kind.tab == tab) return kind;
    return KINDS[0];
}

std::string fact(const std::string& name, const std::string& value) {
    return "<font color='#E1C97C'>" + name + "</font>" + value;
}

std::string levelled(const std::string& name, int level) {
    return name + "   " + Language::msg("prop_skill_lv", level);
}

Value facts(std::initializer_list<std::string> lines) {
    Value all = Value::list();
    for (const std::string& line : lines) all.add(Value::object({{"fact", line}}));
    return all;
}

void describe(const EquipmentData& piece, Value& words) {
    constexpr std::string_view NAMES[] = {"general_force_1", "general_Att_1", "general_power_1", "general_defend_1",
                                          "general_speed_1"};
    constexpr std::string_view EXTRAS[] = {"arrowPower", "miniAttack", "miniPower", "miniDef", "miniSpeed"};
    const auto index = static_cast<std::size_t>(piece.nKind - 1),
               extra = static_cast<std::size_t>(piece.extra_kind - 1);
    const Rule_prop* rule = Ini_Rules::rulePropDict().find(piece.typeId);
    words.set("name", EquipmentDictMode::getEquipDataLevel(piece));
    words.set("text", rule ? rule->strIntro : "");
    const std::string more = extra < std::size(EXTRAS)
                                 ? Language::msg(EXTRAS[extra]) + " +" + std::to_string(piece.extra_attr)
                                 : Language::msg("equip_extra_null");
    const std::string main = index < std::size(NAMES) ? Language::msg(NAMES[index]) : "";
    words.set("facts",
              facts({fact(main, std::to_string(piece.mainValue())), fact(Language::msg("equip_extra"), more)}));
}

// Horses and pets: what they give now, and what each level adds.
void describeCompanion(const auto& one, const auto& rule, Value& words) {
    const auto written = [](double value) { return Value(value).asText(); };
    std::string now, growth;
    for (const auto& [name, value] : {std::pair{"miniAttack", one.force},
                                      {"miniPower", one.power},
                                      {"miniDef", one.defend},
                                      {"miniSpeed", one.speed}})
        now += (now.empty() ? "" : "  ") + fact(Language::msg(name), std::to_string(value));
    for (const auto& [name, value] : {std::pair{"esph_message_6", rule.fForceAdd},
                                      {"esph_message_7", rule.fPowerAdd},
                                      {"esph_message_8", rule.fDefendAdd},
                                      {"esph_message_9", rule.fSpeedAdd}})
        growth += fact(Language::msg(name), written(value));
    words.set("name", levelled(rule.strName, one.level));
    words.set("facts", facts({now, "<font size='20'>" + growth + "</font>"}));
}

struct Growth {
    int level = 0, top = 0;
    Cost cost = {};
};

// What the next level asks; nothing for what has no levels or is not there any more.
std::optional<Growth> growthOf(const BagEntry& entry) {
    const SkillData* skill = entry.tab == BagTab::Skills ? SkillDictModel::find(entry.id) : nullptr;
    const HorseData* horse = entry.tab == BagTab::Horses ? HorseDictModel::find(entry.id) : nullptr;
    const PetData* pet = entry.tab == BagTab::Pets ? PetDictModel::find(entry.id) : nullptr;
    if (const auto* rule = skill ? Ini_Rules::ruleSkillDict().find(skill->skillType) : nullptr)
        return Growth{skill->skillLv, rule->nTopLv, skillUpgrade(*rule, skill->skillLv)};
    if (const auto* rule = horse ? Ini_Rules::rulesHorseTextDic().find(horse->type) : nullptr)
        return Growth{horse->level, rule->nTopLv, horseUpgrade(*rule, horse->level)};
    if (const auto* rule = pet ? Ini_Rules::rulePetTextDic().find(pet->type) : nullptr)
        return Growth{pet->level, rule->nTopLv, petUpgrade(*rule, pet->level)};
    return std::nullopt;
}

void showPrice(const Growth& growth, Value& words) {
    if (growth.level >= growth.top) return;
    const auto [silver, pearls] = growth.cost;
    words.set("silver", std::to_string(silver));
    words.set("silverColour", UserInfoModel::gold < silver ? "missing" : "text");
    words.set("pearls", std::to_string(pearls));
    words.set("pearlsColour", PropDictMode::count(ConstantGlobal::PROP_LINGZHU) < pearls ? "missing" : "text");
}

}  // namespace

PieceDialog::PieceDialog(const BagEntry& entry)
    : SheetDialog(kindOf(entry.tab).dialog, "town/piece"), entry_(entry), kind_(kindOf(entry.tab)) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(entry.type);
    if (entry.tab != BagTab::Equipment || !item) return;
    largePicture_ = "GOOD_LARGE/" + std::to_string(item->nPic) + ":1";
    std::vector<std::string> files = atlasFiles();
    files.push_back(CCpath(std::string(AssetsConstant::GOOD_LARGE) + twice(item->nPic)));
    setAtlases(std::move(files));
}

void PieceDialog::construct() {
    lay();
    sheet_.on("grow", [this] { grow(); });
    sheet_.on("drop", [this] { drop(); });
    showWords();
}

void PieceDialog::showWords() {
    Value words = BagPages::card(entry_);
    if (!largePicture_.empty()) words.set("picture", largePicture_);
    const Rule_prop* item = Ini_Rules::rulePropDict().find(entry_.type);
    words.set("text", item ? item->strIntro : "");
    if (const EquipmentData* piece = entry_.tab == BagTab::Equipment ? EquipmentDictMode::find(entry_.id) : nullptr)
        describe(*piece, words);
    if (const SkillData* skill = entry_.tab == BagTab::Skills ? SkillDictModel::find(entry_.id) : nullptr)
        words.set("name", levelled(words["name"].text(), skill->skillLv));
    const HorseData* horse = entry_.tab == BagTab::Horses ? HorseDictModel::find(entry_.id) : nullptr;
    if (const auto* rule = horse ? Ini_Rules::rulesHorseTextDic().find(horse->type) : nullptr) {
        describeCompanion(*horse, *rule, words);
        words.set("text", rule->strDesc);
    }
    const PetData* pet = entry_.tab == BagTab::Pets ? PetDictModel::find(entry_.id) : nullptr;
    if (const auto* rule = pet ? Ini_Rules::rulePetTextDic().find(pet->type) : nullptr)
        describeCompanion(*pet, *rule, words);
    if (const auto growth = growthOf(entry_)) showPrice(*growth, words);
    words.set("title", kind_.title);
    words.set("grow", Language::msg(kind_.growMessage ? "cityGeneral_btn_2" : "intensify"));
    words.set("mayDrop", kind_.dropMessage && (UserInfoModel::bTownTaskInti || entry_.tab != BagTab::Equipment));
    sheet_.fill(words);
}

void PieceDialog::grow() {
    MusicPlayer::playEffect("btn");
    if (!kind_.growMessage) {
        if (!openDialog("IntensifyInfoDialog")) GlobalMessage::showMsg("此处尚未开放");
        return;
    }
    const auto growth = growthOf(entry_);
    if (!growth) return;
    if (growth->level >= growth->top) return GlobalMessage::showMsg(Language::msg(kind_.atTop));
    if (UserInfoModel::gold < growth->cost.silver)
        return GlobalMessage::showMsg(Language::msg("town_lbl_resTradeItem4"));
    ItemPrice price = ItemPrice::pearls(growth->cost.pearls, kind_.question);
    price.asks = kind_.asks;
    payWith(price, scope().guard([this](int ingots) {
        Comm::instance().ask(kind_.growMessage, {entry_.id, ingots},
                             scope().guard([this](const Value&) { showWords(); }));
    }));
}

void PieceDialog::drop() {
    const bool isEquipment = entry_.tab == BagTab::Equipment;
    const std::string name =
        isEquipment ? BagPages::card(entry_)["name"].text() : std::string(sheet_.words()["name"].text());
    GlobalAlert::show(
        Language::msg("prop_lost_tips", name), {},
        [id = entry_.id, kind = &kind_] {
            Comm::instance().ask(kind->dropMessage, {kind->dropsList ? Value::list({id}) : Value(id)});
        },
        [] {});
}

}  // namespace game
