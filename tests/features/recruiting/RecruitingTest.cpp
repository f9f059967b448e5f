#include <gmock/gmock.h>

#include "features/recruiting/RecruitingCommand.h"
#include "game/core/CacheObject.h"
#include "game/core/OwnStorage.h"
#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using Player = UserInfoModel;
using testing::ElementsAre;

struct Witness : Mediator {
    std::vector<std::string> toasts;
    std::shared_ptr<GlobalAlert::Question> question;
    Witness() : Mediator("witness") {
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { toasts.emplace_back(n.body[0].text()); });
        on(GlobalAlert::ALERT_SHOW,
           [this](const Notification& n) { question = n.body.thing<GlobalAlert::Question>(); });
    }
};

// A player who has no house open.
struct RecruitingTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    OwnStorage storage;
    std::shared_ptr<Witness> witness = std::make_shared<Witness>();
    const RecruitingShop &wineBar = RecruitingShop::all()[0], &skillHall = RecruitingShop::all()[1],
                         &stable = RecruitingShop::all()[2], &petShrine = RecruitingShop::all()[3];

    void SetUp() override {
        AppFacade::getInstance().registerCommand<RecruitingCommand>(RecruitingCommand::RECRUITING_COMMAND);
        AppFacade::getInstance().registerMediator(witness);
        Player::gold = 25'000, Player::money = 0;
    }
    void TearDown() override {
        server().forget();
        AppFacade::getInstance().clear();
        CacheObject::instance().I_am_a_local_tyrant = true;
        GeneralArrModel::clear(), SkillDictModel::clear(), HorseDictModel::clear(), PetDictModel::clear();
        PropDictMode::clear();
        Player::clear();
        for (const RecruitingShop& shop : RecruitingShop::all()) shop.offers.clear();
    }

    static void reply(int id, Value::Object fields) {
        fields.emplace_back("result", 1);
        server().hear(id, Value::object(std::move(fields)));
    }
    static void offer(const RecruitingShop& shop, std::initializer_list<int> ids, int type) {
        Value all = Value::list();
        for (const int id : ids)
            all.add({{std::string(shop.id), id}, {std::string(shop.type), type}, {"delay", 100 - id}});
        shop.list(all);
    }
};

// A closed house loses nothing: what was paid for is there, once, and its offer is gone.
TEST_F(RecruitingTest, WhatWasBoughtIsThePlayersAlsoWhenTheHouseHasClosed) {
    constexpr int GENERAL = 49, SKILL = 812, HORSE = 22, PET = 860;
    const struct {
        const RecruitingShop& shop;
        int type;
        Value::Object answer;
        std::function<bool()> owns;
    } CASES[] = {
        {wineBar,
         GENERAL,
         {{"wineid", 11}, {"gid", 12}},
         [] { return GeneralArrModel::getGeneralById(12) != nullptr; }},
        {skillHall, SKILL, {{"skillid", 900}}, [] { return SkillDictModel::find(900) != nullptr; }},
        {stable, HORSE, {{"horseid", 11}}, [] { return HorseDictModel::find(11) != nullptr; }},
        {petShrine, PET, {{"petid", 11}}, [] { return PetDictModel::find(11) != nullptr; }},
    };
    for (const auto& one : CASES) {
        Player::gold = 25'000;
        offer(one.shop, {11, 12}, one.type);
        Recruiting::take(one.shop, 11, one.type);
        Recruiting::take(one.shop, 12, one.type);  // too hasty
        Value::Object answer = one.answer;
        answer.emplace_back(one.shop.type, one.type);
        reply(one.shop.messages.take, answer);
        EXPECT_TRUE(one.owns()) << one.shop.dialog;
        EXPECT_EQ(Player::gold, 25'000 - one.shop.ware(one.type).price) << one.shop.dialog;
        EXPECT_EQ(one.shop.place(11), -1) << one.shop.dialog;
        EXPECT_EQ(one.shop.place(12), 0) << one.shop.dialog;
        EXPECT_TRUE(server().onItsWay(one.shop.messages.take).isNull()) << one.shop.dialog;
    }
    EXPECT_THAT(witness->toasts, ElementsAre("成功招募【魏讽】", "成功购买" + skillHall.ware(SKILL).name,
                                             "招募坐骑成功", "招募神兽成功"));
}

TEST_F(RecruitingTest, AGeneralTakesTheFirstFreePlace) {
    const int price = wineBar.ware(49).price;
    for (const auto& [places, request] : {std::pair{std::vector{7, 8, 0, 9, 0, 0, 0, 0, 0}, Value::list({5, 1, 2})},
                                          {std::vector(9, 7), Value::list({5, 0, -1})}}) {
        Player::generalFormation = places;
        Player::gold = price - 1;
        Recruiting::take(wineBar, 5, 49);
        EXPECT_TRUE(server().onItsWay(NET_COMM_GENERAL_RECRUIT).isNull()) << "he can't pay";
        Player::gold = price;
        Recruiting::take(wineBar, 5, 49);
        EXPECT_EQ(server().onItsWay(NET_COMM_GENERAL_RECRUIT), request);
        server().forget();
    }
}

TEST_F(RecruitingTest, ItemsPayForDrawsAndIngotsForWhatIsMissing) {
    CacheObject::instance().I_am_a_local_tyrant = false;
    const struct {
        int charts, ingots, draws;
        Value request;  // null: refused
        std::string question = {};
    } CASES[] = {
        {1, 500, 1, Value::list({2})},
        {0, 10, 1, Value::list({3}), "招贤榜道具已消耗完，再次招贤将需要消耗10元宝"},
        {0, 9, 1, {}},
        {3, 70, 10, Value::list({70}), "招贤榜不足,招贤十次将消耗70元宝及3个招贤榜"},
        {0, 100, 10, Value::list({100}), "招贤榜不足,招贤十次将消耗100元宝。"},
        {3, 69, 10, {}},
    };
    for (const auto& one : CASES) {
        PropDictMode::dictProp = {{wineBar.item, one.charts}};
        Player::money = one.ingots;
        witness->question.reset();
        const int message = one.draws == 1 ? wineBar.messages.draw : wineBar.messages.tenDraws;
        bool isPoor = false;
        Recruiting::draw(wineBar, one.draws, [&] { isPoor = true; });
        EXPECT_EQ(isPoor, one.request.isNull());
        EXPECT_EQ(witness->question ? witness->question->message : "", one.question);
        if (witness->question) witness->question->okHandler();
        EXPECT_EQ(server().onItsWay(message), one.request) << one.charts << " charts, " << one.ingots;
        server().forget();
    }
}

TEST_F(RecruitingTest, ADoubleClickOrdersTenOnceAndTheyComeBeforeOneThatWasDrawnEarlier) {
    Player::money = 500;
    Recruiting::draw(wineBar, 1);
    Recruiting::draw(wineBar, 10);
    Recruiting::draw(wineBar, 10);
    reply(wineBar.messages.draw, {{"kind", 3}, {"gtype", 49}, {"gid", 1}});
    EXPECT_EQ(Player::money, 490);
    EXPECT_THAT(witness->toasts, testing::IsEmpty());
    reply(wineBar.messages.tenDraws, {{"money", 100}, {"pnum", 0}});
    EXPECT_TRUE(server().onItsWay(wineBar.messages.tenDraws).isNull());
    Recruiting::draw(wineBar, 10);
    EXPECT_TRUE(server().onItsWay(wineBar.messages.tenDraws).isNull()) << "their offers have not come yet";
    reply(wineBar.messages.list, {});
    reply(wineBar.messages.list, {});
    Recruiting::draw(wineBar, 10);
    EXPECT_FALSE(server().onItsWay(wineBar.messages.tenDraws).isNull());
}

// The server says what ten draws took; where it alone knows the offers they are asked for anew.
TEST_F(RecruitingTest, TenDrawsCostWhatTheServerTook) {
    PropDictMode::dictProp = {{wineBar.item, 3}, {stable.item, 12}};
    Player::money = 70;
    reply(212, {{"money", 70}, {"pnum", 3}});
    EXPECT_FALSE(server().onItsWay(NET_COMM_WINE_GENERAL_INFO).isNull());
    const auto horse = [](int id) { return Value{{"horseid", id}, {"pet_type", 1}}; };
    offer(stable, {7}, 1);
    reply(214, {{"money", 0}, {"pnum", 10}, {"arr", Value::list({horse(1), horse(2)})}});
    EXPECT_EQ(Player::money, 0);
    EXPECT_EQ(PropDictMode::count(wineBar.item), 0);
    EXPECT_EQ(PropDictMode::count(stable.item), 2);
    EXPECT_EQ(stable.place(1), 0);
    EXPECT_EQ(stable.place(7), 2);
}

}  // namespace
}  // namespace game
