#include "features/teams/HalvexTeamCommand.h"
#include "game/core/MenuType.h"
#include "game/session/ServerBeside.h"

namespace game {
namespace {

using testing::ElementsAre;
using Team = TeamSession;

constexpr int SENDS_ROOM = NET_COMM_HALVEX_WAR_TEAM_INFO, SENDS_CREATE = NET_COMM_HALVEX_WAR_TEAM_CREATE,
              SENDS_JOIN = NET_COMM_HALVEX_WAR_TEAM_JOIN, SENDS_CLEAR = NET_COMM_CLEAR_INVITED_TEAM_INFO;

struct TeamTest : ServerBeside {
    void SetUp() override {
        ServerBeside::SetUp();
        AppFacade::getInstance().registerCommand<HalvexTeamCommand>(HalvexTeamCommand::HALVEXTEAM_COMMAND);
        play({{"nickname", "甲"}, {"pass_round_npc_type", 10010}});
        UserInfoModel::setLearning(false);
    }
    void TearDown() override {
        Team::forget(), HalvexTeamCommand::forget();
        Global::CURRENT_SCENE.clear();
        ServerBeside::TearDown();
    }

    static Value person(const char* name) { return Value{{"nickname", name}, {"battle", 1}}; }
    static void room(const char* captain, std::initializer_list<const char*> names) {
        Value members = Value::list();
        for (const char* name : names) members.add(person(name));
        answer(NET_COMM_HALVEX_WAR_TEAM_INFO,
               {{"result", 1}, {"level", 10003}, {"team_nickname", captain}, {"arr", members}});
    }
    static void ownRoom() {
        answer(NET_COMM_HALVEX_WAR_TEAM_CREATE, {{"result", 1}, {"level", 10003}, {"teamid", 77}});
    }
    static void leaveReply() { answer(NET_COMM_HALVEX_WAR_TEAM_LEAVE, {{"result", 1}}); }
    static void invite(int count) {
        Value teams = Value::list();
        for (int i = 1; i <= count; ++i) teams.add({{"teamid", 600 + i}, {"level", 10009}, {"nickname", "乙{1}"}});
        answer(NET_COMM_INVITED_TEAM_INFO, {{"arrteams", teams}});
    }
    static std::vector<std::string> seated() {
        std::vector<std::string> names;
        for (const TeamMember& member : Team::members) names.push_back(member.strName);
        return names;
    }
};

TEST_F(TeamTest, TheCaptainSitsFirstAndStaysCaptainWhoeverMovesUp) {
    room("丙", {"甲", "乙", "丙"});
    EXPECT_THAT(seated(), ElementsAre("丙", "乙", "甲"));
    answer(NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY, person("丙"));
    for (const char* name : {"丁", "戊"}) answer(NET_COMM_HALVEX_WAR_TEAM_JOIN_NOTIFY, person(name));
    answer(NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY, person("己"));
    EXPECT_THAT(seated(), ElementsAre("乙", "甲", "丁"));
    EXPECT_EQ(Team::currentCaptain, "丙");
    answer(NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY, person("甲"));
    EXPECT_THAT(seated(), ElementsAre()) << "who was sent away sits in no room any more";
}

TEST_F(TeamTest, WhoSitsInTheTeamIsInvitedNoMore) {
    ownRoom();
    Team::teamid = 601;
    const auto question = desk();
    invite(1);
    EXPECT_EQ(question->asked, 0);
}

TEST_F(TeamTest, LeavingMeansDifferentThings) {
    ownRoom();
    HalvexTeamCommand::isChangingLevelMode = true;
    leaveReply();
    EXPECT_THAT(asked(), ElementsAre(SENDS_CREATE)) << "a room of another difficulty takes its place";
    HalvexTeamCommand::isChangingLevelMode = false;

    HalvexTeamCommand::joinTeam(501);
    leaveReply();
    EXPECT_THAT(seated(), ElementsAre("甲")) << "he goes over to another team";
    answer(NET_COMM_HALVEX_WAR_TEAM_JOIN, {{"result", -67}});
    EXPECT_THAT(asked(), ElementsAre(SENDS_JOIN));

    leaveReply();
    EXPECT_THAT(seated(), ElementsAre());
    EXPECT_THAT(asked(), ElementsAre());
}

TEST_F(TeamTest, AfterABattleTheRoomComesBackUnlessItIsGone) {
    room("乙", {"乙", "甲"});
    Team::battleBegins();
    leaveReply();  // the captain has run away
    Team::battleIsOver();
    EXPECT_THAT(asked(), ElementsAre());
    room("乙", {"乙", "甲"});
    Team::battleBegins();
    answer(NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY, person("甲"));  // he was sent away
    Team::battleIsOver();
    EXPECT_THAT(asked(), ElementsAre());
    Team::battleBegins();
    Team::battleIsOver();
    EXPECT_THAT(asked(), ElementsAre(SENDS_ROOM));

    UserInfoModel::setLearning(true);
    UserInfoModel::passRoundNpcType = 10006;
    Team::battleIsOver();
    EXPECT_THAT(asked(), ElementsAre(NET_COMM_HALVEX_WAR_TEAM_LEAVE)) << "the tutorial knows no rooms";
}

TEST_F(TeamTest, WhoHasARoomWithoutKnowingItIsLedThere) {
    answer(NET_COMM_HALVEX_WAR_TEAM_CREATE, {{"result", -59}});
    EXPECT_THAT(asked(), ElementsAre(SENDS_ROOM));
}

TEST_F(TeamTest, ACampaignListsTheTeamsWithAFreeSeat) {
    const auto stage = [](int level, std::initializer_list<int> sizes) {
        Value teams = Value::list();
        for (const int size : sizes) teams.add({{"nickname", "乙"}, {"teamid", size}, {"num", size}});
        return Value{{"level", level}, {"arrteams", teams}};
    };
    answer(NET_COMM_HALVEX_WAR_LEVEL_TEAM_BIG,
           {{"result", 1}, {"arrlevels", Value::list({stage(7, {1, 2, 3}), stage(10008, {1})})}});
    std::vector<int> listed;
    for (const OpenTeam& team : HalvexTeamCommand::campaignTeams) listed.push_back(team.teamid);
    EXPECT_THAT(listed, ElementsAre(1, 2));
}

TEST_F(TeamTest, TheNewestInvitationIsOfferedOnceNoBattleRuns) {
    const auto question = desk();
    Global::CURRENT_SCENE = MenuType::TANK;
    invite(12);
    EXPECT_EQ(question->asked, 0);
    EXPECT_EQ(HalvexTeamCommand::invitations.size(), 10U);
    Global::CURRENT_SCENE = MenuType::MAP;
    HalvexTeamCommand::offerInvitation();
    ASSERT_EQ(question->asked, 1);
    EXPECT_EQ(question->question->message, "乙{1}:\n   邀请你共同征战【黄巾之战1-波才】关卡!");

    UserInfoModel::warNum = 60;
    question->question->okHandler();
    EXPECT_THAT(asked(), ElementsAre()) << "all fights of the day are fought";
    UserInfoModel::warNum = 59;
    invite(12);
    question->question->okHandler();
    EXPECT_THAT(asked(), ElementsAre(SENDS_JOIN, SENDS_CLEAR));
    answer(NET_COMM_HALVEX_WAR_TEAM_JOIN, {{"result", 1}, {"level", 10009}});
    EXPECT_EQ(Team::teamid, 612);
    UserInfoModel::warNum = 0;
}

}  // namespace
}  // namespace game
