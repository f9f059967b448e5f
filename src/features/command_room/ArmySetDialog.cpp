#include "features/command_room/ArmySetDialog.h"

#include <algorithm>
#include <numeric>

#include "features/command_room/GivesWay.h"
#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/ScienceModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Say.h"
#include "game/sheets/SheetFile.h"

namespace game {
namespace {

bool isLocked(int type) {
    const ScienceVo* science = ScienceModel::getInstance().ofType(type);
    return science && science->lock;
}

int inBarracks(int type) {
    const ArmVo* soldiers = ARMModel::getInstance().getARMInfoForType(type);
    return soldiers ? soldiers->have_num : 0;
}

}  // namespace

void ArmySetDialog::construct() {
    lay();
    const Sheet::Words<int> words = [this](int type) { return wordsOf(type); };
    soldiers_ = sheet_.list<int>("soldiers", words);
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
    return Value{{"picture", "COMMAIDROOM:arm_" + (isLocked(type) ? "no" : number)},
                 {"name", "COMMAIDROOM:arm_name_" + number},
                 {"count", inBarracks(type)},
                 {"goes", type == chosen_}};
}

void ArmySetDialog::update(const Value& about) {
    if (about.has("gid")) {
        gid_ = about["gid"].integer();
        const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
        chosen_ = general ? general->armyType : 0;
    }
    std::vector<int> types(ARMModel::ARMCount);
    std::iota(types.begin(), types.end(), 1);
    soldiers_->setItems(std::move(types));
}

std::string ArmySetDialog::whyNot(int type) const {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    const Rule_arm* rule = Ini_Rules::ruleArm_text().find(type);
    if (isLocked(type)) return Language::msg("army_mess_2");
    if (general && rule && rule->nLevel > general->nLv) return Language::msg("army_mess_4", rule->nLevel);
    return inBarracks(type) == 0 ? Language::msg("army_mess_3") : "";
}

void ArmySetDialog::choose(int type) {
    if (const std::string refusal = whyNot(type); !refusal.empty()) return GlobalMessage::showMsg(refusal);
    chosen_ = chosen_ == type ? 0 : type;
    soldiers_->renewItems(soldiers_->items(), std::equal_to());
}

// He has to choose, if there is anything to choose.
void ArmySetDialog::onClose() {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    const auto canLead = [this](int type) { return whyNot(type).empty(); };
    if (general && chosen_ == 0 && std::ranges::any_of(soldiers_->items(), canLead)) return say("army_mess_5");
    const int count = std::min(inBarracks(chosen_), ConstantGlobal::ARMY_NUM);
    if (general && general->arm_num != ConstantGlobal::ARMY_NUM && count > 0)
        server().ask(NET_COMM_GENERAL_ARM, {gid_, chosen_, count});
    SheetDialog::onClose();
}

}  // namespace game
