#include "game/model/UserInfoModel.h"

#include <algorithm>
#include <type_traits>

#include "game/core/AppFacade.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/ServerClock.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/PropDictMode.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "kit/base/Scheduler.h"

namespace game {

WatchedNumber& WatchedNumber::operator=(int value) {
    if (value == value_) return *this;
    value_ = value;
    sendNotification(notify::RESOURCE_UPDATA);
    sendNotification(notify::USERINFO_UPDATA);
    if (effect_ == SHOW_AND_ASK) UserInfoModel::askForCoins();
    return *this;
}

WatchedNumber& WatchedNumber::operator+=(std::int64_t value) {
    return *this = MathUtils::sum(value_, value);
}

int PropUsingData::ReduceTime(int seconds) {
    nRestTime = std::max(MathUtils::sum(nRestTime, -std::int64_t{seconds}), 0);
    sendNotification(RESTTIME_CHANGED, nType);
    return nRestTime;
}

StockNumber::operator int() const {
    return PropDictMode::count(item_);
}

void StockNumber::refresh() const {
    sendNotification(notify::RESOURCE_UPDATA, {}, kind_);
}

BuildingLevel& BuildingLevel::operator=(int level) {
    value_ = level;
    if (this == &UserInfoModel::univerSityLv) sendNotification(notify::SCIENCE_COMMAND, {}, notify::SCIENCE_INFO);
    sendNotification(notify::UPDATE_DIALOG, {}, dialog_);
    return *this;
}

const StockNumber UserInfoModel::rock{ConstantGlobal::PROP_MS, "rock"};
const StockNumber UserInfoModel::technologyBlueprint{ConstantGlobal::PROP_KJJS, "technologyBlueprint"};
const StockNumber UserInfoModel::inviteTalentChart{ConstantGlobal::PROP_ZXB, "inviteTalentChart"};
const StockNumber UserInfoModel::horseSummon{ConstantGlobal::PROP_BOLE, "horseSummon"};
const StockNumber UserInfoModel::skillBook{ConstantGlobal::PROP_JNS, "skill book"};
const StockNumber UserInfoModel::petSummon{ConstantGlobal::PROP_PET_BOOK, "petSummon"};

void UserInfoModel::askForCoins() {
    if (Global::GAME_STATUS == GameStatus::GAME) server().sendCommand(NET_COMM_USER_BASE_INFO);
}

std::string UserInfoModel::account() {
    return strUserName + "@" + Global::CURRENT_SERVER_ID;
}

void UserInfoModel::applyVip(int level) {
    vipLv = level;
    const Rule_vip* vip = Ini_Rules::ruleVipDic().find(level);
    vipBuildingUpTime = vip ? vip->nBuilding : 0;
    general_use_num = vip ? vip->nGeneral : 0;
}

int UserInfoModel::levelMode() {
    return CacheObject::instance().levelModeNum;
}

void UserInfoModel::setLevelMode(int chosen) {
    CacheObject::instance().levelModeNum = chosen;
    CacheObject::instance().save();
}

void UserInfoModel::lineUp() {
    generalQueue = generalFormation;
    std::erase_if(generalQueue, [](int id) { return id <= 0; });
}

int UserInfoModel::formationNum() {
    return static_cast<int>(std::ranges::count_if(generalFormation, [](int id) { return id > 0; }));
}

int UserInfoModel::fuGeneral() {
    return static_cast<int>(
        std::ranges::count_if(GeneralArrModel::arrGenerals, [](const GeneralPtr& one) { return one->nstate() == 0; }));
}

int UserInfoModel::places() {
    return PLACES + std::clamp(general_num, 0, MOST_PLACES - PLACES);
}

void UserInfoModel::place(int position, int general) {
    if (position < 0 || position >= places()) return;
    const auto at = static_cast<std::size_t>(position);
    if (at >= generalFormation.size()) generalFormation.resize(at + 1);
    generalFormation[at] = general;
}

void UserInfoModel::setGeneralRefreshTime(double milliseconds) {
    refresh_general_time = milliseconds;
    if (ServerClock::isToday(milliseconds / 1000)) changeFirstUsed("general_refresh");
}

void UserInfoModel::setTenPumpingBuff(bool on) {
    tenDraws = on;
    if (!on) return;
    constexpr int TEN_DRAWS_MS = 20'000;
    static const kit::Scope wholeRun;
    tenPumpingDataArr.clear();
    kit::Scheduler::current().after(wholeRun, TEN_DRAWS_MS, [] { tenDraws = false; });
}

void UserInfoModel::restSacrificeDic() {
    for (const std::string_view shrine : {"Government", "NuwaStatues", "MedicalCenter", "WisdomSprings", "Dragon"})
        changeSacrificeRoom(shrine, true);
}

void UserInfoModel::startDay() {
    RestTodayUsed();
    restSacrificeDic();
    applyVip(vipLv);
    attackNum = 0;
}

int UserInfoModel::battle() {
    int sum = 0;
    for (const int id : generalFormation)
        if (const auto general = id > 0 ? GeneralArrModel::getGeneralById(id) : nullptr)
            MathUtils::raise(sum, general->battle());
    return sum;
}

int UserInfoModel::getCurrentTitle() {
    const auto& titles = Ini_Rules::ruleTitleVec();
    const auto next = std::ranges::upper_bound(titles, repute, {}, &Rule_title::nRepute);
    return std::max(static_cast<int>(next - titles.begin()) - 1, 0);
}

void UserInfoModel::clear() {
    const auto empty = [](auto&... fields) { ((fields = std::remove_reference_t<decltype(fields)>()), ...); };
    empty(nId, strUserName, strUserNameWithoutServer, strNickName, strMD5, headPic, first_pic, loginCount, country);
    empty(vipLv, vipBuildingUpTime, general_use_num, totalCharge, hasChargeType);
    empty(repute, reputeRank, battleRank, scoreRank, score, completeRank, completeScore, attackNum);
    empty(passNpcType, passRoundNpcType, currentNpcType, newer_point, newer_step, nNewerMenusCityLv, taskShineArr);
    empty(war_status, competeVis, inCountryWarMap, isFireRocker);
    empty(genCaptain, captainType, generalQueue, general_num, armArr, bloodProp);
    generalFormation.assign(PLACES, 0);
    empty(buyGoods, buyGoodsNow, horseOrPet, tenPumpingDataArr);
    empty(govermentLv, wisdomSpringsLv, dragonTownerLv, medicalCenterLv, nuwaStatuesLv);
    empty(shortAtkBuff, longAtkBuff, missBuff, defBuff, hpBuff);
    empty(refresh_general_num, refresh_horse_num, refresh_skill_num, refresh_pet_num);
    empty(refresh_general_time, refresh_horse_time, refresh_skill_time, refresh_pet_time);
    empty(arrTimerScience, arrTimerGeneral, arrTimerSkill, arrTimerNpc, dictTimerProp);
    empty(isLoaded, usedToday, opened, sacrifices, tenDraws);
    for (WatchedNumber* number : {&gold, &money, &warNum}) number->forget();
    for (BuildingLevel* level : {&SkillHallLv, &blacksmithShopLv, &winBarLv, &intensifyLv, &univerSityLv,
                                 &petRefreshNum, &horseRefreshNum, &gemShopLv})
        level->forget();
    setLevelMode(0);
    for (const std::string_view shown : {notify::RESOURCE_UPDATA, notify::USERINFO_UPDATA}) sendNotification(shown);
}

}  // namespace game
