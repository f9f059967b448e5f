#include "features/university/SciencerBar.h"

#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/sheets/SheetFile.h"

namespace game {

std::string researchTime(int seconds) {
    const std::string time = TimeLength::getTimeFromInt(std::max(seconds, 0));
    return seconds >= 3600 && time.starts_with('0') ? time.substr(1) : time;
}

SciencerIconItem::SciencerIconItem(std::shared_ptr<const ScienceVo> science, std::function<void()> chosen)
    : science_(std::move(science)), sheet_(*this, SheetFile::items("houses/science")) {
    name = "science" + std::to_string(science_->index + 1);
    upData();
    onTap(life(), std::move(chosen));
}

void SciencerIconItem::isChoose(bool isChosen) {
    isChosen_ = isChosen;
    upData();
}

void SciencerIconItem::upData() {
    const ArmVo* soldier = ARMModel::getInstance().getArmInfoForIndex(science_->index);
    const std::string number = std::to_string(science_->index + 1);
    const bool isLocked = science_->lock;
    sheet_.fill({{"soldier", "UniverSity:infantry_" + number},
                 {"type", "UniverSity:name_type_" + number},
                 {"locked", isLocked},
                 {"tint", isLocked ? "#4A423C" : ""},
                 {"fights", soldier && !soldier->isStandby},
                 {"grows", science_->uping},
                 {"chosen", isChosen_ && !isLocked},
                 {"level", isLocked ? "" : std::to_string(science_->lv)},
                 {"time", science_->runs() ? researchTime(science_->delay) : ""}});
}

SciencerBar::SciencerBar(const std::function<void()>& research, const std::function<void()>& train)
    : sheet_(*this, SheetFile::items("houses/science-detail")) {
    constexpr kit::Point FIRST = {72, 3};
    constexpr float NEXT = 32;
    for (float y = FIRST.y; auto& bar : bars_) {
        bar = sheet_.find("stats")->add<BicolorProgressLine>(SheetFile::picture("UniverSity:bars_bg"),
                                                             SheetFile::picture("UniverSity:green_bars"));
        bar->x = FIRST.x, bar->y = y;
        bar->sign = "+";
        y += NEXT;
    }
    sheet_.on("upButton", research);
    sheet_.on("setArmButton", train);
}

void SciencerBar::upDataInfo(const ScienceVo& science) {
    constexpr double MOST = 1360;
    const ArmVo& soldier = *ARMModel::getInstance().getArmInfoForIndex(science.index);
    const double strength[] = {soldier.Power(), soldier.Attack(), soldier.Defend(), soldier.Speed()};
    for (std::size_t i = 0; i < bars_.size(); ++i)
        bars_[i]->dataInfo(science.lock ? 0 : static_cast<int>(strength[i]), MOST);

    const bool isOpen = !science.lock, runs = science.runs();
    const bool mayRise = isOpen && (science.uping || science.lv < science.MaxLv);
    const bool takesSilver = mayRise && !science.uping, takesIngots = runs && UserInfoModel::technologyBlueprint <= 0;
    const std::string research = Language::msg(runs            ? "upgrade_acc"
                                               : science.uping ? "upgrade_finish"
                                                               : "citySoldier_but_up");
    const std::string opens = science.upCondition < 0 ? Language::msg("science_closed")
                                                      : Language::msg("citySoldier_upCondition", science.upCondition);
    const int price = runs ? ConstantGlobal::MONEY_ACC_SCIENCER() : science.gold;
    sheet_.fill(
        {{"name", science.type},
         {"level", isOpen ? science.lv : 0},
         {"isOpen", isOpen},
         {"talk", isOpen ? science.talk : opens},
         {"soldiers", isOpen && soldier.have_num > 0 ? Language::msg("soldier_num_talk", soldier.have_num) : ""},
         {"takesSilver", takesSilver},
         {"takesIngots", takesIngots},
         {"price", takesSilver || takesIngots ? std::to_string(price) : ""},
         {"research", mayRise ? research : ""},
         {"researchMeans", research + science.type},
         {"mayResearch", science.uping || !science.nProp || PropDictMode::count(science.nProp) >= science.nNum},
         {"mayTrain", isOpen && science.lv > 0},
         {"trainPrice", Language::msg("citySoldier_training_gold", static_cast<int>(soldier.gold))}});
}

}  // namespace game
