#include "features/bag/PieceDialog.h"

#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Growth.h"
#include "game/sheets/ItemCard.h"
#include "game/view/MusicPlayer.h"

namespace game {

// What differs between the two.
struct PieceKind {
    BagTab tab;
    std::string_view dialog, title;
};

namespace {

constexpr PieceKind KINDS[] = {
    {.tab = BagTab::Equipment, .dialog = "EquipInfoDialog", .title = "PROP:equipInfo"},
    {.tab = BagTab::Skills, .dialog = "SkillInfoDialog", .title = "PROP:skillInfo"},
};

const PieceKind& kindOf(BagTab tab) {
    for (const PieceKind& kind : KINDS)
        if (kind.tab == tab) return kind;
    return KINDS[0];
}

std::string fact(const std::string& name, const std::string& value) {
    return "<font color='#E1C97C'>" + name + "</font>" + value;
}

Value facts(std::initializer_list<std::string> lines) {
    Value all = Value::list();
    for (const std::string& line : lines) all.add(Value::object({{"fact", line}}));
    return all;
}

void describe(const EquipmentData& piece, Value& words) {
    const StatKind* kind = statKind(piece.nKind);
    words.set("name", EquipmentDictMode::getEquipDataLevel(piece));
    words.set("facts", facts({fact(kind ? Language::msg(kind->caption) : "", std::to_string(piece.mainValue())),
                              fact(Language::msg("equip_extra"), ItemCard::extraOf(piece))}));
}

void describe(const SkillData& skill, Value& words) {
    words.set("name", words["name"].text() + "   " + Language::msg("prop_skill_lv", skill.skillLv));
    const auto next = nextLevel(Growing::SKILL, skill.nId);
    if (!next || next->isTop()) return;
    const auto [silver, pearls] = next->cost;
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
    const bool isPiece = entry_.tab == BagTab::Equipment;
    if (const EquipmentData* piece = isPiece ? EquipmentDictMode::find(entry_.id) : nullptr) describe(*piece, words);
    if (const SkillData* skill = isPiece ? nullptr : SkillDictModel::find(entry_.id)) describe(*skill, words);
    words.set("title", kind_.title);
    words.set("grow", Language::msg(isPiece ? "intensify" : "cityGeneral_btn_2"));
    words.set("mayDrop", isPiece && UserInfoModel::bTownTaskInti);
    sheet_.fill(words);
}

void PieceDialog::grow() {
    MusicPlayer::playEffect("btn");
    if (entry_.tab == BagTab::Skills) return raise(Growing::SKILL, entry_.id, scope().guard([this] { showWords(); }));
    openDialog("IntensifyInfoDialog", Value::object({{"equipId", entry_.id}}));
    onClose();  // it will be another piece
}

void PieceDialog::drop() {
    GlobalAlert::show(
        Language::msg("prop_lost_tips", BagPages::card(entry_)["name"].text()), {},
        [id = entry_.id] { Comm::instance().ask(NET_COMM_EQUIPDISERT, {Value::list({id})}); }, [] {});
}

}  // namespace game
