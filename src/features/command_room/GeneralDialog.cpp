#include <algorithm>

#include "features/command_room/GeneralCards.h"
#include "features/command_room/GeneralInfo.h"
#include "game/figures/GeneralView.h"
#include "game/model/SkillDictModel.h"
#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Duty.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr std::string_view WEARING = "command_show1", WORN = "command_stone", BARE = "command_equip",
                           FIRST_PIECE = "command_wears";  // to the tutorial
const std::string TAKES = "command_show2_";                // … followed by the list
constexpr int SLOTS = 4;

}  // namespace

// One general: what he wears, knows, rides, tames and leads, and what can be done about it. News name him and whether
// he may soar here: {gid, canFly}.
class GeneralDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "GeneralDialog";

    GeneralDialog();

    void update(const Value& about) override;
    void onClose() override;

    enum Tab { STATUS, EQUIPMENT, OTHER };
    void show(Tab tab, int other = 0);  // which list of the last tab

protected:
    void construct() override;

private:
    void hearStatus();
    void hearTabs();

    void showGeneral();  // anew, as the models are now
    void showPage();
    void showKind(int tab);  // of equipment

    int kindOf(int slot) const;   // of the pieces that belong there
    int pieceIn(int slot) const;  // 0: none
    std::string slotFor(std::string_view target) const;
    void tappedWorn(int slot);
    void tappedSkill(int slot);
    void tappedCompanion(int slot);
    void openThing(std::string_view kind, int id, int otherId = 0);  // a piece that could take its place
    void unlockSkill();

    void wear(const Choice& piece);
    int freeSlot() const;                                 // for a skill
    std::string_view whyNot(const Choice& choice) const;  // a text's key; empty: he can take it
    int firstToTake() const;                              // of the choices; -1: none
    void take(const Choice& choice);

    GeneralPtr genData_;
    int shownType_ = 0;  // whose figure stands there
    bool canFly_ = true;
    Tab tab_ = STATUS;
    int other_ = GeneralCards::SKILLS, kind_ = 0;
    int skillNum_ = -1;  // the empty slot that was tapped last
    std::shared_ptr<kit::ListOf<Choice>> pieces_, choices_;
};

GeneralDialog::GeneralDialog() : SheetDialog(ID, "generals/general") {
    tips_.isThere = [this](std::string_view target) {
        if (!target.starts_with("command_show")) return true;
        if (!genData_) return false;
        if (tab_ == OTHER) return target == TAKES + std::to_string(other_);
        return target == "command_show" + std::to_string(tab_) || (tab_ == STATUS && target == "command_show2-1");
    };
    tips_.controlOf = [this](std::string_view target) {
        const kit::ListRow* row = target == TAKES + std::to_string(other_) ? choices_->row(firstToTake()) : nullptr;
        if (row) return row->name;
        return target == WORN || target == BARE ? slotFor(target) : std::string();
    };
    tips_.isPast = [this](std::string_view target) {
        if (target == BARE || target == FIRST_PIECE) return !slotFor(WORN).empty();
        if (target == "command_tab" + std::to_string(tab_)) return true;
        if (target == WEARING) return tab_ == EQUIPMENT && pieces_->items().front().id == 0;  // he has none
        if (target == TAKES + std::to_string(other_)) return tab_ == OTHER && firstToTake() < 0;
        return tab_ == OTHER && target == "command_othertab" + std::to_string(other_);
    };
}

void GeneralDialog::construct() {
    lay();
    sheet_.on("bg", [this] { onClose(); });
    pieces_ = sheet_.list<Choice>("pieces", &Choice::card);
    pieces_->onTap([this](const Choice& piece) { wear(piece); });
    choices_ = sheet_.list<Choice>("choices", &Choice::card);
    choices_->onTap([this](const Choice& choice) { take(choice); });
    for (const char* place : {"levelLight", "soaringLight"}) {
        const auto light = kit::centred(sheet_.find(place)->add<kit::Clip>(pictures("lv_"), 6));
        light->setWidth(178), light->setHeight(84);
        light->touchable = false;
    }
    hearStatus();
    hearTabs();
    sheet_.on("worn", [this](int slot) { tappedWorn(slot); });
    sheet_.on("skills", [this](int slot) { tappedSkill(slot); });
    sheet_.on("companions", [this](int slot) { tappedCompanion(slot); });
}

void GeneralDialog::hearStatus() {
    sheet_.on("lvUpBtn", [this] {
        tips_.report("command_show0");
        GeneralInfo::raise(*genData_);
    });
    sheet_.on("soaringBtn", [this] {
        tips_.report("command_show2-1");
        GeneralInfo::soar(*genData_);
    });
    sheet_.on("introBtn", [this] { openDialog("IntroDialog", {{"gid", genData_->nId}}); });
    sheet_.on("appointBtn", [this] { sheet_.change({{"appoints", !sheet_.words()["appoints"].boolean()}}); });
    sheet_.on("nameBtn", [this] {
        sheet_.change({{"appoints", false}});
        GeneralInfo::rename(*genData_);
    });
    sheet_.on("poseBtn", [this] {
        if (Duty::rest(genData_->nId)) onClose();
    });
}

void GeneralDialog::hearTabs() {
    sheet_.on("tab", [this](int tab) {
        show(static_cast<Tab>(tab));
        tips_.report("command_tab" + std::to_string(tab));
    });
    sheet_.on("otherTab", [this](int other) {
        tips_.report("command_othertab" + std::to_string(other));
        if (other != GeneralCards::SOLDIERS) return show(OTHER, other);
        sheet_.change({{"other", other}});  // as he has tapped it: the skills take the light from it again
        tappedCompanion(other);             // they have a dialog
        show(OTHER, GeneralCards::SKILLS);
    });
    sheet_.on("kinds", [this](int kind) {
        showKind(kind);
        if (kind == 1) tips_.report("command_equip");
    });
}

// ---- shown

void GeneralDialog::update(const Value& about) {
    const bool isOpened = about.has("gid");
    const int gid = isOpened ? about["gid"].integer() : genData_ ? genData_->nId : 0;
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    if (!general) return onClose();  // he was given up for another
    genData_ = general;
    const bool isTaken = skillNum_ >= 0 && genData_->arrSkill[static_cast<std::size_t>(skillNum_)] != 0;
    if (isOpened || isTaken) skillNum_ = -1;
    if (isOpened) {
        canFly_ = about["canFly"].boolean();
        return show(STATUS);
    }
    const std::string& part = about[0]["type"].text();
    if (part == "rename") return sheet_.change({{"name", genData_->strName}});
    if (part == "blood") return sheet_.change({{"companions", GeneralCards::companions(*genData_)}});
    if (about.isNull()) showPage();
}

void GeneralDialog::show(Tab tab, int other) {
    const bool isOther = tab != tab_ || other != other_;
    tab_ = tab, other_ = other;
    if (tab != EQUIPMENT) kind_ = 0;
    sheet_.change({{"appoints", false}});
    showPage();
    if (isOther) choices_->scrollTo({}), pieces_->scrollTo({});
    tips_.showPending();
}

void GeneralDialog::showPage() {
    showGeneral();
    sheet_.change({{"tab", int{tab_}},
                   {"other", other_},
                   {"isStatus", tab_ == STATUS},
                   {"isEquipment", tab_ == EQUIPMENT},
                   {"isOther", tab_ == OTHER}});
    if (tab_ == EQUIPMENT) showKind(kind_);
    if (tab_ == OTHER)
        choices_->renewItems(GeneralCards::others(static_cast<GeneralCards::Other>(other_)),
                             [](const Choice& one, const Choice& other) { return one.id == other.id; });
}

void GeneralDialog::showGeneral() {
    Value words = GeneralInfo::words(*genData_);
    if (!canFly_) words.set("maySoar", false);
    words.set("canFly", canFly_);
    words.set("level", "LV" + std::to_string(genData_->nLv));
    words.set("name", genData_->strName);
    words.set("worn", GeneralCards::worn(*genData_));
    words.set("skills", GeneralCards::skills(*genData_));
    words.set("companions", GeneralCards::companions(*genData_));
    sheet_.change(words);
    if (std::exchange(shownType_, genData_->nType) == genData_->nType) return;
    const auto place = sheet_.find("hero");
    place->removeAll();
    place->add<GeneralView>(genData_->rule().nHeadPic);
}

void GeneralDialog::showKind(int tab) {
    kind_ = tab;
    Value kinds = Value::list();
    for (int i = 0; i < static_cast<int>(std::size(GeneralCards::KINDS)); ++i)
        kinds.add({{"picture", "COMMAIDROOM:" + std::to_string(i) + (i == tab ? "_1" : "_2")}});
    sheet_.change({{"kinds", kinds}});
    pieces_->setItems(GeneralCards::pieces(GeneralCards::KINDS[tab]));
}

// ---- tapped on the left

void GeneralDialog::openThing(std::string_view kind, int id, int otherId) {
    openDialog("EquipmentInfo", {{"kind", kind}, {"id", id}, {"gid", genData_->nId}, {"otherId", otherId}});
}

int GeneralDialog::kindOf(int slot) const {
    const int kinds[SLOTS] = {0, genData_->rule().nAttackType, 3, 4};
    return kinds[slot];
}

int GeneralDialog::pieceIn(int slot) const {
    return (*genData_).*statKind(GeneralCards::KINDS[kindOf(slot)])->slotId;
}

// Lessons ask for any piece that he wears, or for an empty place that can be filled.
std::string GeneralDialog::slotFor(std::string_view target) const {
    for (int slot = 0; genData_ && slot < SLOTS; ++slot) {
        const bool isWorn = pieceIn(slot) != 0;
        if (target == WORN ? isWorn : !isWorn && GeneralCards::pieces(GeneralCards::KINDS[kindOf(slot)]).front().id)
            return "worn" + std::to_string(slot);
    }
    return {};
}

void GeneralDialog::tappedWorn(int slot) {
    kind_ = kindOf(slot);
    if (const int id = pieceIn(slot)) {
        tips_.report(WORN);
        return openThing("equipment", id);
    }
    show(EQUIPMENT);
    tips_.report(BARE);
    if (slotFor(WORN).empty() && slotFor(BARE).empty()) sendNotification(TOO_DEAR);  // there is nothing to wear
}

void GeneralDialog::tappedSkill(int slot) {
    if (slot >= genData_->skill_hole) return unlockSkill();
    if (const SkillData* skill = SkillDictModel::find(genData_->arrSkill[static_cast<std::size_t>(slot)])) {
        tips_.report("command_skill");
        return openThing("skill", skill->nId);
    }
    show(OTHER, GeneralCards::SKILLS);
    skillNum_ = slot;
}

// The next slot, whichever of the locked ones it was. A second tap must not open another.
void GeneralDialog::unlockSkill() {
    tips_.report("command_lock");
    if (server().awaits(NET_COMM_GENERAL_SKILL_HOLE)) return;
    const auto price = [general = genData_, open = genData_->skill_hole]() -> std::optional<ItemPrice> {
        if (general->skill_hole != open) return std::nullopt;  // opened while he was asked
        return open == 2 ? ItemPrice::THIRD_SKILL_SLOT : ItemPrice::FOURTH_SKILL_SLOT;
    };
    payWith(price, [gid = genData_->nId](int ingots) { server().ask(NET_COMM_GENERAL_SKILL_HOLE, {gid, ingots}); });
}

void GeneralDialog::tappedCompanion(int slot) {
    enum { PET, HORSE, HEALING };
    if (slot == PET && genData_->pet_id > 0) {
        tips_.report("command_pet");
        openThing("pet", genData_->pet_id);
    } else if (slot == HORSE && genData_->horse_id > 0) {
        tips_.report("command_horse");
        openThing("horse", genData_->horse_id);
    } else if (slot == PET || slot == HORSE) {
        show(OTHER, slot == PET ? GeneralCards::PETS : GeneralCards::HORSES);
    } else if (slot == HEALING) {
        openDialog("BloodDialog");
    } else {
        openDialog("ArmySetDialog", {{"gid", genData_->nId}});
    }
}

// ---- chosen on the right

void GeneralDialog::wear(const Choice& piece) {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(piece.type);
    if (!rule || piece.id == 0) return;
    tips_.report(WEARING);
    const int weapon = genData_->rule().nAttackType;
    if (rule->nKind <= 2 && rule->nKind != weapon) return say(weapon == 2 ? "nearEquip" : "remoteEquip");
    const StatKind& stat = *statKind(rule->nKind);
    if (const int worn = (*genData_).*stat.slotId) return openThing("equipment", worn, piece.id);
    if (rule->nLevel > genData_->nLv) return say("lv_not_full", rule->nLevel);
    server().ask(NET_COMM_EQUIP_TAKEON, {genData_->nId, piece.id});
}

int GeneralDialog::freeSlot() const {
    return static_cast<int>(std::ranges::find(genData_->arrSkill, 0) - genData_->arrSkill.begin());
}

std::string_view GeneralDialog::whyNot(const Choice& choice) const {
    if (other_ == GeneralCards::PETS) return genData_->pet_id > 0 ? "pet_message_0" : "";
    if (other_ == GeneralCards::HORSES) return genData_->horse_id > 0 ? "horse_message_0" : "";
    const std::array<int, 4>& known = genData_->arrSkill;
    const auto isSame = [&](int id) {
        const SkillData* one = SkillDictModel::find(id);
        return one && one->skillType == choice.type;
    };
    if (std::ranges::any_of(known, isSame)) return "takeon_skill_same";
    const int free = freeSlot();
    if (free == static_cast<int>(known.size())) return "skill_hole_full";
    return free >= genData_->skill_hole ? "skill_hole_no" : "";
}

int GeneralDialog::firstToTake() const {
    const std::vector<Choice>& all = choices_->items();
    const auto first =
        std::ranges::find_if(all, [this](const Choice& one) { return one.id != 0 && whyNot(one).empty(); });
    return first == all.end() ? -1 : static_cast<int>(first - all.begin());
}

void GeneralDialog::take(const Choice& choice) {
    if (choice.id == 0) return;
    if (const std::string_view why = whyNot(choice); !why.empty()) return say(why);
    if (other_ == GeneralCards::SKILLS)
        server().ask(NET_COMM_SKILLTAKEON, {genData_->nId, choice.id, skillNum_ < 0 ? freeSlot() : skillNum_});
    else
        server().ask(other_ == GeneralCards::PETS ? NET_COMM_PET_TAKEON : NET_COMM_HORSE_TAKEON,
                     {genData_->nId, choice.id});
}

void GeneralDialog::onClose() {
    tips_.report("command_Close");
    SheetDialog::onClose();
}

void enterGeneral(Registry& game) {
    game.dialog<GeneralDialog>();
}

}  // namespace game
