#include <gtest/gtest.h>

#include "features/tasks/NewerTask.h"
#include "features/tasks/Task.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Json.h"

namespace game {
namespace {

using Player = UserInfoModel;

TEST(Task, FinishedOnesComeFirst) {
    const auto tasks = TaskVo::listed(*kit::json::read(
        R"({"type": 1, "arr": [{"taskid": 3, "isfinish": 0}, {"taskid": 2, "isfinish": 1}, {"taskid": 1, "isfinish": 0}]})"));
    ASSERT_EQ(tasks.size(), 3u);
    EXPECT_EQ(tasks[0].taskid, 2);
    EXPECT_EQ(tasks[1].taskid, 1);
    EXPECT_FALSE(tasks[0].name.empty());
    EXPECT_FALSE(tasks[0].prize().empty());
}

TEST(NewerTask, IsThereFromItsStageUntilItsLessonsAreDone) {
    Player::setLearning(true);
    Player::newer_step = std::string(80, '0');
    const NewerTaskVo skills{.taskid = 501};
    EXPECT_FALSE(skills.isOpen(10006));
    EXPECT_TRUE(skills.isOpen(10007));
    Player::newer_step[18] = Player::newer_step[19] = '1';
    EXPECT_EQ(skills.firstLesson(), 20);
    Player::newer_step[20] = Player::newer_step[21] = '1';
    EXPECT_FALSE(skills.isOpen(10007));
    EXPECT_TRUE(NewerTaskVo{.taskid = 505}.isOpen(10011));
    Player::setLearning(false);
    EXPECT_EQ(NewerTaskVo::listed(*kit::json::read(R"([{"taskid": 502, "isfinish": 1}, {"taskid": 503}])")).size(), 1u);
}

}  // namespace
}  // namespace game
