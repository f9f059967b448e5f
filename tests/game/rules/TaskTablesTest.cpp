#include <map>
#include <set>

#include "RuleChecks.h"

namespace game {
namespace {

// Texts of a table that hold a sign.
template <class Row>
int holding(const Table<Row>& table, std::string Row::*text, const char* sign) {
    int count = 0;
    for (const Row& row : table) count += (row.*text).find(sign) != std::string::npos;
    return count;
}

TEST(DailyTasks, RewardASmallThingEachDay) {
    const auto& tasks = Ini_Rules::ruleNormalTaskDict();
    EXPECT_EQ(tasks.size(), 12);
    for (const int missing : {0, 6, 13, 14}) EXPECT_FALSE(tasks.find(missing)) << missing;
    for (const Rule_normal_task& row : tasks) {
        EXPECT_FIELD(row, nType, row.nType == 1);
        EXPECT_FIELD(row, strDesc, isBetween(row.strDesc, 24, 63));
        EXPECT_FIELD(row, nGold, row.nGold >= 300 && row.nGold <= 2500);
        EXPECT_FIELD(row, nProp, item(row.nProp));
    }
    EXPECT_EQ(holding(tasks, &Rule_normal_task::strDesc, "\n"), 11);
    EXPECT_EQ(holding(tasks, &Rule_normal_task::strDesc, "(("), 4);
}

TEST(BattleTasks, FollowTheCampaigns) {
    ASSERT_EQ(Ini_Rules::ruleNpcTaskDict().size(), 12);
    for (const Rule_npc_task& row : Ini_Rules::ruleNpcTaskDict()) {
        EXPECT_FIELD(row, nSeq, row.nSeq == row.nID - 200 && row.nLevel == row.nSeq);
        EXPECT_FIELD(row, nGold, row.nGold == 1750 * row.nSeq);
        EXPECT_FIELD(row, nProp, item(row.nProp));
        EXPECT_FIELD(row, strDesc, isBetween(row.strDesc, 41, 84) && row.strDesc.find("\n（") != std::string::npos);
    }
}

TEST(GuidedTasks, LeadFromTheFirstToTheLast) {
    const auto& tasks = Ini_Rules::rulesTowerTaskDic();
    ASSERT_EQ(tasks.size(), 35);
    int last = 0;
    for (int next = 401; next != -1;) {
        const Rule_tower_task* task = tasks.find(next);
        ASSERT_TRUE(task) << next;
        EXPECT_FIELD(*task, nLast, task->nLast == last);
        EXPECT_FIELD(*task, nSeq, task->nSeq == task->nID - 400);
        EXPECT_FIELD(*task, nGold, task->nGold == 35 + 5 * task->nSeq);
        EXPECT_FIELD(*task, strTalk, isBetween(task->strTalk, 29, 58));
        last = next;
        next = task->nNext;
    }
    EXPECT_EQ(last, 435);
    EXPECT_EQ(holding(tasks, &Rule_tower_task::strTalk, "(("), 31);
}

TEST(GovernorTasks, RewardEachCityThatIsNoCapitalByItsGrade) {
    std::map<int, int> grades;  // by the city's number
    for (const Rule_CountryWarPoint& city : Ini_Rules::rule_countryWarPoint())
        if (city.lv < 4) grades[city.index] = city.lv;
    const auto& tasks = Ini_Rules::ruleDefendTaskDict();
    EXPECT_EQ(tasks.size(), grades.size());

    const int FIRST_CITIES[] = {212, 207, 210, 206, 204, 205, 208, 214, 216, 222};
    for (std::size_t i = 0; i < std::size(FIRST_CITIES) && i < tasks.size(); ++i) {
        const Rule_defend_task& row = tasks.rows()[i];
        EXPECT_FIELD(row, nLevel, row.nLevel == FIRST_CITIES[i]);
        EXPECT_FIELD(row, nGold, row.nGold == 20000 + 500 * static_cast<int>(i));
    }
    EXPECT_FIELD(tasks.rows()[0], nProp, tasks.rows()[0].nProp == 12 && tasks.rows()[0].nPropNum == 1);
    std::map<int, std::set<int>> pay;  // by grade
    for (const Rule_defend_task& row : tasks) {
        const auto city = grades.extract(row.nLevel);
        ASSERT_FALSE(city.empty()) << "row " << row.nID << ", nLevel = " << row.nLevel;
        pay[city.mapped()].insert(row.nGold);
        EXPECT_FIELD(row, nType, row.nType == 3);
        EXPECT_FIELD(row, nProp, item(row.nProp) && row.nPropNum > 0);
        EXPECT_FIELD(row, strName, !row.strName.empty() && !row.strDesc.empty());
    }
    ASSERT_EQ(pay.size(), 3);
    EXPECT_LT(*pay[1].rbegin(), *pay[2].begin());
    EXPECT_LT(*pay[2].rbegin(), *pay[3].begin());
}

TEST(ArenaAndNewbieTasks, SayWhatIsToBeDone) {
    EXPECT_EQ(Ini_Rules::ruleRaceTaskDict().size(), 6);
    for (const Rule_race_task& row : Ini_Rules::ruleRaceTaskDict()) {
        EXPECT_FIELD(row, strAim, !row.strName.empty() && !row.strAim.empty() && !row.strDesc.empty());
        EXPECT_FIELD(row, nProp, row.nGold > 0 && item(row.nProp));
    }
    const auto& newbie = Ini_Rules::ruleNewerTaskDict();
    EXPECT_EQ(newbie.size(), 13);
    for (int id = 501; id <= 513; ++id) {
        ASSERT_TRUE(newbie.find(id)) << id;
        const std::string& aim = newbie.find(id)->strAim;
        EXPECT_FALSE(aim.empty()) << id;
        EXPECT_TRUE(id == 505 || aim.find("【") != std::string::npos) << id;
    }
}

TEST(Events, HaveTheirRulesInTheText) {
    const auto& events = Ini_Rules::ruleActiveDic();
    EXPECT_EQ(events.size(), 8);
    for (const int missing : {5, 9, 10}) EXPECT_FALSE(events.find(missing)) << missing;
    for (const Rule_active_event& row : events) {
        EXPECT_FIELD(row, nSeq, row.nSeq == row.nType);
        EXPECT_FIELD(row, strDesc, isBetween(row.strDesc, 33, 94));
        EXPECT_FIELD(row, strDesc, (row.strDesc.find("<br>") != std::string::npos) == (row.nType == 1));
    }
}

}  // namespace
}  // namespace game
