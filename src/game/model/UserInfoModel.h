#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Value.h"

namespace game {

using kit::Value;

struct ScienceVo;
struct CountryWarPointVo;

// A number that tells the open screens when it changes.
class WatchedNumber {
public:
    enum Effect { SHOW, SHOW_AND_ASK };  // ask: the server's figures take the place of ours

    explicit WatchedNumber(Effect effect) : effect_(effect) {}
    operator int() const { return value_; }
    WatchedNumber& operator=(int value);
    WatchedNumber& operator+=(std::int64_t value);
    WatchedNumber& operator-=(std::int64_t value) { return *this += -value; }
    void forget() { value_ = 0; }  // in silence

private:
    Effect effect_;
    int value_ = 0;
};

// How many of an item the player owns. Writing it only redraws the resource bar: the bag is what counts.
class StockNumber {
public:
    StockNumber(int item, std::string_view kind) : item_(item), kind_(kind) {}
    operator int() const;
    void refresh() const;

private:
    int item_;
    std::string_view kind_;
};

// A building's level, which tells the building's open dialog. What was never built reads 1.
class BuildingLevel {
public:
    BuildingLevel(std::string_view key, std::string_view dialog) : key_(key), dialog_(dialog) {}
    operator int() const { return value_ ? value_ : 1; }
    BuildingLevel& operator=(int level);
    void forget() { value_ = 0; }

    std::string_view key() const { return key_; }  // also of the day's free upgrade
    std::string_view dialog() const { return dialog_; }

private:
    std::string_view key_, dialog_;
    int value_ = 0;
};

// An item whose effect runs for a while.
struct PropUsingData {
    static constexpr std::string_view RESTTIME_CHANGED = "RestTimeChanged";  // body: the item

    int nType = 0;
    int nRestTime = 0;  // seconds
    std::string strEndTime;

    int ReduceTime(int seconds = 1);  // what is left
};

// Who plays, and what he has.
struct UserInfoModel {
    static inline int nId = 0;
    static inline std::string strUserName, strUserNameWithoutServer, strNickName;
    static inline std::string strMD5;   // the login token; kept in memory only
    static std::string account();       // the name of his records on this device
    static inline int genCaptain = 0;   // the general who leads; 0: none of the roster
    static inline int captainType = 0;  // whom he chose for a role that is being made
    static inline int headPic = 0, first_pic = 0, loginCount = 0;
    static inline int country = 0;  // 1 魏, 2 吴, 3 蜀 (generals count 1 魏, 2 蜀, 3 吴, 4 群)

    static inline WatchedNumber gold{WatchedNumber::SHOW_AND_ASK};   // silver
    static inline WatchedNumber money{WatchedNumber::SHOW_AND_ASK};  // ingots
    static inline WatchedNumber warNum{WatchedNumber::SHOW};         // battles fought today
    static const StockNumber rock, technologyBlueprint, inviteTalentChart, horseSummon, skillBook, petSummon;
    static void askForCoins();  // only the server knows what something has cost
    static inline int totalCharge = 0;
    static inline std::vector<int> hasChargeType;

    static inline double repute = 0;
    static inline int reputeRank = 0, battleRank = 0, scoreRank = 0, score = 0, completeRank = 0, completeScore = 0;
    static inline int attackNum = 0;  // challenges made today

    static inline int vipLv = 0, vipBuildingUpTime = 0, general_use_num = 0;
    static void applyVip(int level);  // sets the three

    static inline int passNpcType = 0, passRoundNpcType = 0, currentNpcType = 0;
    static int levelMode();
    static void setLevelMode(int mode);
    static inline int newer_point = 0;  // 2: the tutorial is done
    static inline std::string newer_step;
    static inline bool bTownTaskInti = true;  // no tutorial runs: ask `isLearning`
    static bool isLearning() { return !bTownTaskInti; }
    static void setLearning(bool learns) { bTownTaskInti = !learns; }
    static inline int nNewerMenusCityLv = 0;
    static inline int war_status = 0;  // 6: a tournament of the player is on
    static inline bool competeVis = false, inCountryWarMap = false, isFireRocker = false;
    static inline Value taskShineArr;

    static constexpr int PLACES = 9, MOST_PLACES = 32;
    static inline std::vector<int> generalFormation = std::vector<int>(PLACES);  // general ids by place; 0: free
    static inline std::vector<int> generalQueue;  // the same in the order in which they follow their player
    static void lineUp();                         // in the order of their places
    static int formationNum();                    // how many stand there
    static int fuGeneral();                       // the player's other generals, who rest
    static inline int general_num = 0;            // places that he has bought
    static int places();
    static void place(int position, int general);  // only where there is a place
    static inline std::vector<int> armArr;         // soldier types that fight, from 101
    static inline std::vector<int> bloodProp;      // healing items in the order of use
    struct Goods {
        int kind, good_type;
    };
    static inline std::vector<Goods> buyGoods;
    static inline std::array<int, 4> buyGoodsNow{};  // next on offer by position; -1: all bought

    static inline BuildingLevel winBarLv{"wine_bulding_lv_up", "WineBarUI"};
    static inline BuildingLevel horseRefreshNum{"horse_buding_lv_up", "PatronSaint"};  // the horse stable
    static inline BuildingLevel univerSityLv{"univer_sity_buling_up", "UniverSityView"};
    static inline BuildingLevel SkillHallLv{"skillhall_building_up", "SkillHallUI"};
    static inline BuildingLevel blacksmithShopLv{"blacksmith_shop_buliding_up", "BlacksmithShop"};
    static inline BuildingLevel petRefreshNum{"god_pat_buding_lv_up", "GodPetPatronSaint"};  // the pet shrine
    static inline BuildingLevel intensifyLv{"intensify_building_up", "IntensifyFurnace"};
    static inline BuildingLevel gemShopLv{"GemShop_building_up", "GemShopUI"};
    static inline int govermentLv = 0, wisdomSpringsLv = 0, dragonTownerLv = 0, medicalCenterLv = 0, nuwaStatuesLv = 0;
    static inline int shortAtkBuff = 0, longAtkBuff = 0, missBuff = 0, defBuff = 0, hpBuff = 0;  // percent
    static inline int horseOrPet = 0;  // tapped last in the city: 0 stable, 1 pet shrine

    static inline int refresh_general_num = 0, refresh_horse_num = 0, refresh_skill_num = 0, refresh_pet_num = 0;
    static inline double refresh_general_time = 0, refresh_horse_time = 0, refresh_skill_time = 0,
                         refresh_pet_time = 0;               // ms
    static void setGeneralRefreshTime(double milliseconds);  // uses up the day's free look when it is of today
    static inline bool tenDraws = false;
    static bool TenPumpingBuff() { return tenDraws; }  // ten draws at once are on their way
    static void setTenPumpingBuff(bool on);
    static inline std::vector<Value> tenPumpingDataArr;

    // What a day gives once, by key. Everything is free until it is marked, but a shrine only from the first list on.
    static inline Value usedToday, opened, sacrifices;
    static void RestTodayUsed() { usedToday = {{"general_refresh", true}}; }
    static bool getFirstUsed(std::string_view key) { return !usedToday[key].boolean(); }
    static void changeFirstUsed(std::string_view key, bool isFree = false) { usedToday.set(key, !isFree); }
    static void RestFirstOpen() { opened = {}; }
    static bool getFirstOpen(std::string_view id) { return !opened[id].boolean(); }
    static void changeFirstOpenBool(std::string_view id, bool isFirst = false) { opened.set(id, !isFirst); }
    static void restSacrificeDic();
    static bool checkSacrificeRoom(std::string_view shrine) { return sacrifices[shrine].boolean(); }
    static void changeSacrificeRoom(std::string_view shrine, bool isFree) { sacrifices.set(shrine, isFree); }
    static void startDay();  // all that a day gives is free again

    // The game loop counts these down each second.
    static inline std::vector<std::shared_ptr<ScienceVo>> arrTimerScience;
    static inline Value::List arrTimerGeneral, arrTimerSkill;  // what is on offer; `delay`: the seconds it stays
    static inline std::vector<std::shared_ptr<CountryWarPointVo>> arrTimerNpc;
    static inline std::map<int, PropUsingData> dictTimerProp;

    static int battle();  // the formation's strength
    static int getCurrentTitle();
    static inline bool isLoaded = false;  // all of this has arrived once since the login
    static void clear();                  // another account will play
};

}  // namespace game
