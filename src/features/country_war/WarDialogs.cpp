#include "features/country_war/WarDialogs.h"

#include <algorithm>
#include <cstdio>

#include "features/country_war/CountryBuildIcon.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Say.h"
#include "game/session/TaskCommand.h"
#include "game/sheets/ItemCard.h"

namespace game {
namespace {

const Rule_defend_task* governorsTask(int city) {
    const auto& tasks = Ini_Rules::ruleDefendTaskDict();
    const auto task = std::find_if(tasks.begin(), tasks.end(), [&](const auto& one) { return one.nLevel == city; });
    return task == tasks.end() ? nullptr : &*task;
}

void tellOfReward(const Rule_defend_task& task, Value& words) {
    const Gain item{.type = task.nProp, .count = task.nPropNum};
    words.set("reward", Language::msg("town_lbl_gold") + "x" + std::to_string(task.nGold) + "     " + nameOf(item) +
                            "x" + std::to_string(task.nPropNum));
    words.set("item", ItemCard::ofType(task.nProp)["picture"]);
}

Value generalWords(const Value& general) {
    const std::string pic = std::to_string(general["pic"].integer());
    return Value{{"face", "HEAD:" + pic}, {"level", "Lv:" + general["glevel"].asText()}, {"name", general["gname"]}};
}

}  // namespace

std::string heldFor(int secondsLeft) {
    constexpr int DAY = 24 * 3600;
    const int held = DAY - std::clamp(secondsLeft, 0, DAY), hours = held / 3600;
    char text[16];
    std::snprintf(text, sizeof text, hours ? "%d:%02d:%02d" : "%02d:%02d:%02d", hours, held / 60 % 60, held % 60);
    return text;
}

CountryCityInfoDialog::CountryCityInfoDialog(CityPtr city, std::function<void()> conquer)
    : SheetDialog(ID, "map/city"), city_(std::move(city)), conquer_(std::move(conquer)) {}

void CountryCityInfoDialog::construct() {
    lay();
    generals_ = sheet_.list<Value>("generals", generalWords);
    generals_->setSelectable(false);
    const bool isHeld = city_->play_capture_bl;
    givesReward_ = isMine() && isHeld;
    const std::string nobody = Language::msg("captue_City_noData"), banner = bannerOf(*city_);
    const std::string_view action = isMine() ? (isHeld ? "captue_tips_task_finish" : "captue_tips_3")
                                             : (isHeld ? "captue_tips_2" : "captue_City_take");
    Value words = {{"city", city_->rule->name},
                   {"castle", "COUNTRY_WAR_MAP:large_" + std::to_string(city_->rule->lv)},
                   {"banner", banner.empty() ? "" : banner + "0"},
                   {"governor", isHeld ? city_->play_name : nobody},
                   {"power", isHeld ? std::to_string(city_->play_bat) : nobody},
                   {"isFree", !isHeld},
                   {"task", Language::msg("captue_city_task", city_->rule->name)},
                   {"action", Language::msg(action)}};
    if (const Rule_defend_task* task = governorsTask(city_->index)) {
        taskid_ = task->nID;
        tellOfReward(*task, words);
    }
    sheet_.fill(words);
    sheet_.on("but", [this] { act(); });
    sheet_.on("closeBut", [this] { onClose(); });
    if (isHeld || isMine()) askForGenerals();
    if (!isHeld) return;
    showTime();
    kit::Scheduler::current().every(scope(), 1000, [this] { showTime(); });
}

void CountryCityInfoDialog::askForGenerals() {
    const std::string name = city_->play_name;
    server().ask(NET_COMM_USER_GENERAL_ATTR_INFO, {name}, scope().guard([this, name](const Value& reply) {
        if (city_->play_capture_bl && reply["nickname"].text() == name) generals_->setItems(reply["arr"].items());
    }));
}

void CountryCityInfoDialog::showTime() {
    sheet_.change({{"held", Language::msg("captue_city_time") + heldFor(city_->play_stime)}});
}

void CountryCityInfoDialog::act() {
    tips_.report("countryWarAttack");
    const auto self = shared_from_this();
    onClose();
    if (!givesReward_) return conquer_();
    if (!CountryWarPointModel::chackTask(taskid_)) return say("alert_eno_countryWar_Move_time");
    server().sendCommand(NET_COMM_TASK_ENCOURAGE, TaskCommand::GOVERNOR, taskid_);
    CountryWarPointModel::saveTask_arr = {};
}

void CountryHelpDialog::construct() {
    lay();
    constexpr std::string_view COUNTRIES[] = {"", "commandingroom_country_0", "commandingroom_country_2",
                                              "commandingroom_country_1"};
    sheet_.fill({{"country",
                  "所属国家:<font color='missing'>" + Language::msg(COUNTRIES[UserInfoModel::country]) + "</font>"}});
    sheet_.on("closeBut", [this] { onClose(); });
}

void CountryHelpDialog::onClose() {
    tips_.report("countryWarClose");
    SheetDialog::onClose();
}

}  // namespace game
