#include <gtest/gtest.h>

#include "features/replay/TurnBasedScreenCommand.h"
#include "features/replay/TurnBattles.h"
#include "features/replay/TurnHealing.h"
#include "features/replay/WarReports.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/TeamSession.h"
#include "game/view/DialogLayer.h"
#include "game/view/GlobalNpcAlert.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct TurnBattlesTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override {
        AppFacade& app = AppFacade::getInstance();
        app.registerCommand<TurnBasedScreenCommand>(TurnBasedScreenCommand::TURNBASEDSCREEN_COMMAND);
        app.registerMediator(std::make_shared<TurnBasedScreenMediator>());
        UserInfoModel::strNickName = "甲";
        UserInfoModel::gold.forget(), UserInfoModel::money.forget();
        PropDictMode::clear(), EquipmentDictMode::clear(), StoneDictModel::clear(), GeneralArrModel::clear();
        Global::CURRENT_SCENE = MenuType::PALACE;
    }
    void TearDown() override {
        TurnBattles::forget(), TurnHealing::forget(), TeamSession::forget();
        AppFacade::getInstance().clear();
        Global::CURRENT_SCENE.clear();
    }

    static void hear(int id, Value::Object fields) { server().hear(id, Value::object(std::move(fields))); }
    static void begin(int kind, const char* attacker, const char* defender, int level = 1) {
        const Value army = Value::list({{{"armnum", 13}, {"life", 100}}});
        hear(NET_COMM_WAR_BEGIN2, {{"kind", kind},
                                   {"atkNickname", attacker},
                                   {"defNickname", defender},
                                   {"defLevel", level},
                                   {"atkGenArr", army},
                                   {"defGenArr", army}});
    }
    static void round(int number) {
        const Value blow = {{"normalArr", Value::list({{{"damage", 100}}})}};
        hear(NET_COMM_WAR_PROCESS, {{"curr_bound", number}, {"arr", Value::list({blow})}});
    }
};

TEST_F(TurnBattlesTest, OneThatComesWhileAnotherRunsWaitsWithAllThatBelongsToIt) {
    round(1);  // of no battle
    Global::CURRENT_SCENE = MenuType::TANK;
    begin(TurnReport::ARENA, "乙", "甲");
    for (const int number : {1, 2}) round(number);
    EXPECT_FALSE(TurnBattles::shown());
    begin(TurnReport::TEAM, "甲", "守将");
    begin(TurnReport::TEAM, "丙", "守将");
    for (const int number : {1, 2, 1}) round(number);  // each fight counts anew
    hear(NET_COMM_PLAYER_WARED2, {{"result", TurnReport::ATTACKER_LOST}});
    hear(NET_COMM_HALVEX_WAR_TEAM_RESULT, {{"result", TurnReport::ATTACKER_WON}});

    const auto expectShown = [](int kind, std::size_t actions, std::size_t others, int result) {
        const auto battle = TurnBattles::shown();
        ASSERT_TRUE(battle);
        EXPECT_EQ(battle->report.kind, kind);
        EXPECT_EQ(battle->actions.size(), actions);
        EXPECT_EQ(battle->players.size(), others);
        EXPECT_TRUE(battle->isEnded);
        EXPECT_EQ(battle->result, result);
    };
    Global::CURRENT_SCENE = MenuType::PALACE;
    TurnBattles::showNext();
    expectShown(TurnReport::ARENA, 2, 0, TurnReport::ATTACKER_LOST);
    TurnBattles::leave(TurnBattles::shown());
    expectShown(TurnReport::TEAM, 3, 1, TurnReport::ATTACKER_WON);
    TurnBattles::leave(TurnBattles::shown());
    EXPECT_FALSE(TurnBattles::shown());
}

TEST_F(TurnBattlesTest, ATeamsBattleKeepsItsStageSpoilsAndCaptive) {
    const auto fight = [](int stage, int isgen, int gold) {
        hear(NET_COMM_HALVEX_WAR_TEAM_START, {{"result", 1}, {"ptype", 12}, {"isgen", isgen}});
        begin(TurnReport::TEAM, "甲", "守将", stage);
        TeamSession::currentLevelType = stage + 1;  // the captain is ahead already
        hear(NET_COMM_HALVEX_WAR_TEAM_RESULT, {{"result", TurnReport::ATTACKER_WON}, {"gold", gold}});
    };
    const auto expectShown = [](int stage, int isgen, int gold) {
        const auto battle = TurnBattles::shown();
        ASSERT_TRUE(battle);
        EXPECT_EQ(battle->report.stage, stage);
        EXPECT_EQ(battle->remains.isgen, isgen);
        EXPECT_EQ(battle->spoils.gains.gold, gold);
    };
    fight(10002, 1, 300);
    fight(10005, 0, 500);
    EXPECT_EQ(UserInfoModel::gold, 800);
    expectShown(10002, 1, 300);
    const auto first = TurnBattles::shown();
    TurnBattles::leave(first);
    expectShown(10005, 0, 500);
    TurnBattles::leave(first);  // a second answer to what stood on the screen before
    expectShown(10005, 0, 500);
}

// After a lost line the server tells the running fight from its beginning.
TEST_F(TurnBattlesTest, WhatIsToldAgainIsShownOnce) {
    begin(TurnReport::TEAM, "甲", "守将");
    round(1);
    for (int time = 0; time < 2; ++time) {
        begin(TurnReport::TEAM, "乙", "守将");
        for (const int number : {1, 2}) round(number);
    }
    EXPECT_EQ(TurnBattles::shown()->players.size(), 1);
    EXPECT_EQ(TurnBattles::shown()->actions.size(), 3);
}

// Experience that counted twice would raise a general for silver.
TEST_F(TurnBattlesTest, AVictoryThatIsToldAgainCountsOnce) {
    const auto general = std::make_shared<GeneralData>();
    general->nId = 7;
    GeneralArrModel::arrGenerals = {general};
    begin(TurnReport::ARENA, "甲", "乙");
    for (int time = 0; time < 2; ++time) {
        UserInfoModel::score = 100;  // a login leaves out what is told after it
        hear(NET_COMM_PLAYER_WAR2, {{"war_result", TurnReport::ATTACKER_WON},
                                    {"score", 25},
                                    {"genArr", Value::list({{{"gid", 7}, {"exp", 300}}})}});
    }
    EXPECT_EQ(UserInfoModel::score, 125);
    EXPECT_EQ(general->lastExperience, 300);
}

TEST_F(TurnBattlesTest, AResultThatNamesNobodyStillEndsTheBattle) {
    begin(TurnReport::TEAM, "甲", "守将");
    const Value skill = {{"skillid", 1}, {"skill_type", 805}};
    hear(NET_COMM_HALVEX_WAR_TEAM_RESULT, {{"result", 1},
                                           {"gold", 5},
                                           {"genArr", Value::list({{{"gid", 999}, {"exp", 10}}})},
                                           {"gtype", 30000},
                                           {"gid", 7},
                                           {"getGenArr", Value::list({skill, skill, skill, skill, skill})}});
    EXPECT_TRUE(TurnBattles::shown()->isEnded);
    EXPECT_EQ(TurnBattles::shown()->spoils.gains.exp, 10) << "his generals come after the battle that he has missed";
    EXPECT_EQ(UserInfoModel::gold, 5);
    EXPECT_TRUE(GeneralArrModel::arrGenerals.empty());
}

// The fights of others may be left out, his own never, unless the next round has begun.
TEST_F(TurnBattlesTest, TheTournamentShowsThePlayersOwnFights) {
    const auto ofOthers = [] { return ToldBattle{.report = {.kind = TurnReport::TOURNAMENT, .fights = {{}}}}; };
    TurnBattles::show(ofOthers());
    begin(TurnReport::TOURNAMENT, "甲", "乙");
    TurnBattles::show(ofOthers());
    TurnBattles::leave(TurnBattles::shown());
    ASSERT_TRUE(TurnBattles::shown());
    EXPECT_TRUE(TurnBattles::shown()->isLive);
    sendNotification(TurnBattle::COMPETE_START);
    EXPECT_TRUE(TurnBattles::shown()->isPast);
    TurnBattles::leave(TurnBattles::shown());
    EXPECT_FALSE(TurnBattles::shown());
}

TEST_F(TurnBattlesTest, OnlyALostDefenceTakesThings) {
    for (const int result : {TurnReport::ATTACKER_LOST, TurnReport::ATTACKER_WON}) {
        UserInfoModel::gold = 1000;
        PropDictMode::dictProp = {{5002, 2}, {12, 5}};
        StoneDictModel::stoneIncrease(41, 5501, 0);
        EquipmentDictMode::equipmentIncrease(77, 1001, 0, 0);
        begin(TurnReport::ARENA, "乙", "甲");
        Value lost = Value::list();
        for (const auto& [type, count] : {std::pair{0, 300}, {5002, 1}, {5501, 41}, {1001, 77}, {12, 5}})
            lost.add({{"ptype", type}, {"pnum", count}});
        hear(NET_COMM_PLAYER_WARED2, {{"result", result}, {"itemArr", lost}});
        const bool isLost = result == TurnReport::ATTACKER_WON;
        EXPECT_EQ(UserInfoModel::gold, isLost ? 700 : 1000);
        EXPECT_EQ(PropDictMode::count(5002), isLost ? 1 : 2);
        EXPECT_EQ(PropDictMode::count(12), 5);
        EXPECT_EQ(StoneDictModel::find(41) == nullptr, isLost);
        EXPECT_EQ(EquipmentDictMode::find(77) == nullptr, isLost);
    }
}

TEST_F(TurnBattlesTest, WhoWasAwayForLongHearsOfEachAttack) {
    AppFacade::getInstance().registerMediator(std::make_shared<DialogMediator>(std::make_shared<DialogLayer>()));
    for (char name = 'A'; name <= 'Z'; ++name)
        WarReports::add({.kind = TurnReport::ARENA, .fights = {{.sides = {TurnSide{.name = {name}}}}}});
    const auto herald = [] { return openDialogOf<NpcDialog>(); };
    for (char name = 'A'; name < 'Z'; ++name) {
        ASSERT_TRUE(herald());
        herald()->onCancel();
        clock.pass(600), scheduler.advance();
    }
    ASSERT_TRUE(herald());
    herald()->onOk();
    ASSERT_TRUE(TurnBattles::shown());
    EXPECT_EQ(TurnBattles::shown()->report.attacker().name, "Z");
    clock.pass(600), scheduler.advance();
    EXPECT_FALSE(herald());
    WarReports::forget(), GlobalNpcAlert::forget();
}

TEST_F(TurnBattlesTest, AHealingIsPaidOnceAndAsTheServerSays) {
    constexpr int ITEM = 3, PRICE = 3;
    struct Case {
        int items, taken, ingots, itemsLeft, ingotsLeft;
    };
    for (const Case& one : {Case{2, ITEM, 0, 1, 5}, Case{0, 0, PRICE, 0, 2}, Case{0, 0, 2, 0, 3}}) {
        UserInfoModel::bloodProp = {ITEM, 1};
        UserInfoModel::money = 5;
        PropDictMode::dictProp = {{ITEM, one.items}};
        TurnHealing::use(100);
        hear(NET_COMM_USE_BLOOD_PROP, {{"ptype", one.taken}, {"money", one.ingots}});
        EXPECT_EQ(PropDictMode::count(ITEM), one.itemsLeft);
        EXPECT_EQ(UserInfoModel::money, one.ingotsLeft);
    }
}

}  // namespace
}  // namespace game
