/*
 * Two dialogs: one picks the type of soldiers a general leads, the other shows the training. In
 * the first, a tap only changes chosen_; the server is asked once, in onClose(), so the player can
 * change his mind freely until then. whyNot() is the one judge of what can be led, both for a tap
 * and for whether the dialog may close without a choice. The tips read chosen_ as well, so they
 * are shown anew after it changes.
 */
#include <algorithm>
#include <numeric>

#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/ScienceModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr std::string_view CHOOSES = "army_choice", LEAVES = "army_Close";  // as lessons call it

// A type without a science counts as open.
bool isLocked(int type) {
    const ScienceVo* science = ScienceModel::getInstance().ofType(type);
    return science && science->lock;
}

// A type the model doesn't know counts as 0 soldiers.
int inBarracks(int type) {
    const ArmVo* soldiers = ARMModel::getInstance().getARMInfoForType(type);
    return soldiers ? soldiers->have_num : 0;
}

// The picture shrinks a little while a finger rests on the place.
void giveWay(kit::DisplayObject& place, kit::DisplayObject& picture) {
    // The callback holds a bare reference to the picture, hence the tie to the picture's life.
    place.onTouch(picture.life(), [&picture](const kit::Touch& touch) {
        constexpr float PRESSED = 0.9f;
        if (touch.phase == kit::TouchPhase::Began) picture.scaleX = picture.scaleY = PRESSED;
        // A cancelled touch has no Ended, and without this case the picture would stay small.
        if (touch.phase == kit::TouchPhase::Ended || touch.phase == kit::TouchPhase::Cancelled)
            picture.scaleX = picture.scaleY = 1;
    });
}

}  // namespace

// Which soldiers a general leads. They join him when the player leaves. News: {gid}.
class ArmySetDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "ArmySetDialog";

    ArmySetDialog() : SheetDialog(ID, "generals/troops") {
        // The tip on leaving waits until soldiers are chosen, as before that the dialog may refuse
        // to close.
        tips_.isThere = [this](std::string_view target) { return target != LEAVES || chosen_; };
        tips_.isPast = [this](std::string_view target) { return target == CHOOSES && chosen_; };
    }
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    Value wordsOf(int type) const;
    std::string whyNot(int type) const;  // he can't lead them; empty: he can
    void choose(int type);

    int gid_ = 0;
    int chosen_ = 0;                              // 0: none
    std::shared_ptr<kit::ListOf<int>> soldiers_;  // by type
};

void ArmySetDialog::construct() {
    lay();
    const Sheet::Words<int> words = [this](int type) { return wordsOf(type); };
    soldiers_ = sheet_.list<int>("soldiers", words);
    // Rows are built here, not by the list, so that each one can shrink its picture. That must be
    // the first child in the soldier's sheet.
    soldiers_->useRow([words] {
        const auto row = std::make_shared<SheetRow<int>>(SheetFile::items("generals/soldier"), words,
                                                         Sheet::Taps<int>(), kit::Given{.width = 124, .height = 206});
        giveWay(*row, *row->children().front());
        return row;
    });
    soldiers_->onTap([this](int type) { choose(type); });
}

Value ArmySetDialog::wordsOf(int type) const {
    const std::string number = std::to_string(type);
    // A locked type 3 shows arm_no, an open one arm_3; the name is that of the type in both cases.
    return Value{{"picture", "COMMAIDROOM:arm_" + (isLocked(type) ? "no" : number)},
                 {"name", "COMMAIDROOM:arm_name_" + number},
                 {"count", inBarracks(type)},
                 {"goes", type == chosen_}};
}

void ArmySetDialog::update(const Value& about) {
    // Only news with a gid resets the choice to what the general has. Other news refreshes the
    // counts and keeps a choice that isn't sent yet.
    if (about.has("gid")) {
        gid_ = about["gid"].integer();
        const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
        chosen_ = general ? general->armyType : 0;
    }
    std::vector<int> types(ARMModel::ARMCount);
    // Types run from 1 to ARMCount, which leaves 0 free to mean none.
    std::iota(types.begin(), types.end(), 1);
    soldiers_->setItems(std::move(types));
    tips_.showPending();
}

std::string ArmySetDialog::whyNot(int type) const {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    const Rule_arm* rule = Ini_Rules::ruleArm_text().find(type);
    // The first reason found is the one shown: locked, then his level, then empty barracks. The
    // level is passed over if the general or the rule is missing.
    if (isLocked(type)) return Language::msg("army_mess_2");
    if (general && rule && rule->nLevel > general->nLv) return Language::msg("army_mess_4", rule->nLevel);
    return inBarracks(type) == 0 ? Language::msg("army_mess_3") : "";
}

void ArmySetDialog::choose(int type) {
    if (const std::string refusal = whyNot(type); !refusal.empty()) return GlobalMessage::showMsg(refusal);
    // A second tap on the same type takes the choice back.
    chosen_ = chosen_ == type ? 0 : type;
    // The types are the same as before, but their words depend on chosen_, so the rows have to be
    // renewed.
    soldiers_->renewItems(soldiers_->items(), std::equal_to());
    if (chosen_) tips_.report(CHOOSES);
    tips_.showPending();
}

// He has to choose, if there is anything to choose.
void ArmySetDialog::onClose() {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    const auto canLead = [this](int type) { return whyNot(type).empty(); };
    // Stays open while nothing is chosen and at least one type would pass whyNot(). With all of
    // them refused, the player may leave without soldiers.
    if (general && chosen_ == 0 && std::ranges::any_of(soldiers_->items(), canLead)) return say("army_mess_5");
    // No more than ARMY_NUM can go, and no more than the barracks hold; with 0 no request is sent.
    const int count = std::min(inBarracks(chosen_), ConstantGlobal::ARMY_NUM);
    if (general && general->arm_num != ConstantGlobal::ARMY_NUM && count > 0)
        server().ask(NET_COMM_GENERAL_ARM, {gid_, chosen_, count});
    tips_.report(LEAVES);
    SheetDialog::onClose();
}

// Training of the generals in the formation. They are at it all the time, whatever is tapped.
class TrainDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "TrainDialog";

    TrainDialog() : SheetDialog(ID, "generals/training") {}

protected:
    void construct() override {
        lay();
        for (const char* name : {"chose1", "chose2", "chose3"}) {
            const auto choice = sheet_.find<kit::DisplayObject>(name);
            // Here the place touched and the picture that shrinks are one and the same.
            giveWay(*choice, *choice);
            choice->onTouch(scope(), [](const kit::Touch& touch) {  // wherever the finger is lifted
                if (touch.phase == kit::TouchPhase::Ended) say("train_ing");
            });
        }
    }
};

void enterTroops(Registry& game) {
    game.dialog<ArmySetDialog>();
    game.dialog<TrainDialog>();
}

}  // namespace game
