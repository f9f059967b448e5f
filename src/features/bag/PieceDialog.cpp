#include <algorithm>
#include <optional>

#include "features/bag/BagPages.h"
#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Growth.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetDialog.h"

namespace game {
namespace {

// What differs between the four.
struct PieceKind {
    BagTab tab;
    std::string_view dialog, title;
    std::string_view id = {};  // how news from elsewhere name the thing
    int dropMessage = 0;       // 0: it can't be thrown away
    bool isDroppedInList = true;
    std::optional<Growing> grows = {};  // level by level; else it is enhanced
};

constexpr PieceKind KINDS[] = {
    {.tab = BagTab::Equipment,
     .dialog = "EquipInfoDialog",
     .title = "PROP:equipInfo",
     .dropMessage = NET_COMM_EQUIPDISERT},
    {.tab = BagTab::Skills, .dialog = "SkillInfoDialog", .title = "PROP:skillInfo", .grows = Growing::SKILL},
    {.tab = BagTab::Horses,
     .dialog = "HorseInfoDialog",
     .title = "PROP:horseInfo",
     .id = "horseId",
     .dropMessage = NET_COMM_HORSE_DISERT,
     .grows = Growing::HORSE},
    {.tab = BagTab::Pets,
     .dialog = "PetInfoDialog",
     .title = "PROP:petInfo",
     .id = "petId",
     .dropMessage = NET_COMM_PET_DISERT,
     .isDroppedInList = false,
     .grows = Growing::PET},
};

const PieceKind& kindOf(BagTab tab) {
    for (const PieceKind& kind : KINDS)
        if (kind.tab == tab) return kind;
    return KINDS[0];
}

std::string fact(const std::string& name, const std::string& value) {
    return "<font color='name'>" + name + "</font>" + value;
}

Value facts(std::initializer_list<std::string> lines) {
    Value all = Value::list();
    for (const std::string& line : lines) all.add({{"fact", line}});
    return all;
}

void describe(const EquipmentData& piece, Value& words) {
    const StatKind* kind = statKind(piece.nKind);
    words.set("facts", facts({fact(kind ? Language::msg(kind->caption) : "", std::to_string(piece.mainValue())),
                              fact(Language::msg("equip_extra"), ItemCard::extraOf(piece))}));
}

// What a horse or a pet gives, and what each level adds.
Value factsOf(const auto& companion, const auto* rule) {
    if (!rule) return Value::list();
    std::string now, growth;
    const auto add = [&](const char* value, int gives, const char* potential, double step) {
        now += (now.empty() ? "" : "  ") + fact(Language::msg(value), std::to_string(gives));
        growth += fact(Language::msg(potential), Value(step).asText());
    };
    add("miniAttack", companion.force, "esph_message_6", rule->fForceAdd);
    add("miniPower", companion.power, "esph_message_7", rule->fPowerAdd);
    add("miniDef", companion.defend, "esph_message_8", rule->fDefendAdd);
    add("miniSpeed", companion.speed, "esph_message_9", rule->fSpeedAdd);
    return facts({now, "<font size='20'>" + growth + "</font>"});
}

void describe(const HorseData& horse, Value& words) {
    const Rule_horse_text* rule = Ini_Rules::rulesHorseTextDic().find(horse.type);
    words.set("facts", factsOf(horse, rule));
    words.set("text", rule ? rule->strDesc : "");
}

void describe(const PetData& pet, Value& words) {
    words.set("facts", factsOf(pet, Ini_Rules::rulePetTextDic().find(pet.type)));
}

void describeLevel(Growing what, int id, Value& words) {
    const auto next = nextLevel(what, id);
    if (!next) return;
    words.set("name", words["name"].text() + "   " + Language::msg("prop_skill_lv", next->level));
    if (next->isTop()) return;
    const auto [silver, pearls] = next->cost;
    words.set("silver", std::to_string(silver));
    words.set("silverColour", UserInfoModel::gold < silver ? "missing" : "text");
    words.set("pearls", std::to_string(pearls));
    words.set("pearlsColour", PropDictMode::count(ConstantGlobal::PROP_LINGZHU) < pearls ? "missing" : "text");
}

}  // namespace

// Equipment, a skill, a horse or a pet that nobody uses: what it gives, to raise it a level and to throw it away.
class PieceDialog : public SheetDialog {
public:
    explicit PieceDialog(const BagEntry& entry);

    void update(const Value& thing) override;  // another horse or pet: node is its kind, horseId or petId its number

protected:
    void construct() override;

private:
    void showWords();
    void grow();
    void drop();

    BagEntry entry_;
    const PieceKind& kind_;
    std::string largePicture_;  // of equipment; all others show that of the bag
};

PieceDialog::PieceDialog(const BagEntry& entry)
    : SheetDialog(kindOf(entry.tab).dialog, "town/piece"), entry_(entry), kind_(kindOf(entry.tab)) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(entry.type);
    if (entry.tab != BagTab::Equipment || !item) return;
    largePicture_ = "GOOD_LARGE/" + std::to_string(item->nPic) + ":1";
    addAtlas(CCpath(std::string(AssetsConstant::GOOD_LARGE) + twice(item->nPic)));
}

void PieceDialog::construct() {
    lay();
    sheet_.on("grow", [this] { grow(); });
    sheet_.on("drop", [this] { drop(); });
    showWords();
}

void PieceDialog::update(const Value& thing) {
    if (thing.has(kind_.id)) entry_.type = thing["node"].integer(), entry_.id = thing[kind_.id].integer();
    if (entry_.id > 0 && BagPages::card(entry_).fields().empty()) return onClose();
    showWords();
}

void PieceDialog::showWords() {
    Value words = BagPages::card(entry_);
    if (!largePicture_.empty()) words.set("picture", largePicture_);
    const Rule_prop* item = Ini_Rules::rulePropDict().find(entry_.type);
    words.set("text", item ? item->strIntro : "");
    const auto describeOne = [&](BagTab tab, const auto* thing) {
        if (entry_.tab == tab && thing) describe(*thing, words);
    };
    describeOne(BagTab::Equipment, EquipmentDictMode::find(entry_.id));
    describeOne(BagTab::Horses, HorseDictModel::find(entry_.id));
    describeOne(BagTab::Pets, PetDictModel::find(entry_.id));
    if (kind_.grows) describeLevel(*kind_.grows, entry_.id, words);
    words.set("title", kind_.title);
    if (!words.has("colour")) words.set("colour", "heading");
    words.set("grow", Language::msg(kind_.grows ? "cityGeneral_btn_2" : "intensify"));
    words.set("mayDrop", kind_.dropMessage && (kind_.grows || !UserInfoModel::isLearning()));
    sheet_.fill(words);
}

void PieceDialog::grow() {
    if (kind_.grows) return raise(*kind_.grows, entry_.id, scope().guard([this] { showWords(); }), true);
    openDialog("IntensifyInfoDialog", {{"equipId", entry_.id}});
    onClose();  // it will be another piece
}

void PieceDialog::drop() {
    const Value& words = kind_.grows ? sheet_.words() : BagPages::card(entry_);
    const EquipmentData* piece = entry_.tab == BagTab::Equipment ? EquipmentDictMode::find(entry_.id) : nullptr;
    GlobalAlert::show(
        Language::msg(piece && piece->hasGems() ? "prop_lost_gems" : "prop_lost_tips", words["name"].text()), {},
        [id = entry_.id, &kind = kind_] {
            if (id > 0) server().ask(kind.dropMessage, {kind.isDroppedInList ? Value::list({id}) : Value(id)});
        },
        [] {});
}

std::shared_ptr<Dialog> pieceDialog(const BagEntry& entry) {
    return std::make_shared<PieceDialog>(entry);
}

}  // namespace game
