#include "features/tutorial/Lesson.h"

#include <algorithm>
#include <cstdlib>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

// When lessons are due: after others, or after a stage.
constexpr struct Due {
    int from, to;
    int stage = 0;
    int before = 0;             // so many of those right before it are done
    int after = -1, also = -1;  // these, too
} DUE[] = {
    {.from = 1, .to = 1, .after = 0},
    {.from = 2, .to = 17, .before = 2},
    {.from = 18, .to = 18, .stage = 10007},
    {.from = 19, .to = 21, .before = 1},
    {.from = 22, .to = 22, .stage = 10008},
    {.from = 23, .to = 23, .stage = 10009},
    {.from = 24, .to = 24, .stage = 10010},
    {.from = 25, .to = 27, .before = 1},
    {.from = 28, .to = 28, .stage = 10011},
    {.from = 29, .to = 29, .stage = 10012},
    {.from = 30, .to = 30, .stage = 10013},
    {.from = 31, .to = 35, .stage = 10014},
    {.from = 36, .to = 36, .stage = 10015},
    {.from = 37, .to = 37, .stage = 10016},
    {.from = 38, .to = 40, .before = 1},
    {.from = 41, .to = 41, .stage = 10017},
    {.from = 42, .to = 42, .stage = 10018},
    {.from = 43, .to = 43, .stage = 10019},
    {.from = 44, .to = 44, .before = 1},
    {.from = 45, .to = 62},
    {.from = 63, .to = 63, .before = 1},
    {.from = 64, .to = 64, .stage = 10007},
    {.from = 65, .to = 65, .after = 33},
    {.from = 66, .to = 67, .after = 4, .also = 5},
    {.from = 68, .to = 68, .after = 6, .also = 7},
    {.from = 69, .to = 69, .after = 7, .also = 8},
    {.from = 70, .to = 70, .after = 6, .also = 7},
};

// What makes a lesson needless: another scene, a later stage, or a building that has risen already.
constexpr struct Past {
    int lesson;
    std::string_view scene = {};
    int stage = 0;
    int building = 0;
} PAST[] = {
    {.lesson = 4, .scene = MenuType::CITY},
    {.lesson = 9, .scene = MenuType::COMMAND},
    {.lesson = 12, .scene = MenuType::COMMAND},
    {.lesson = 5, .stage = 10002},
    {.lesson = 7, .stage = 10003},
    {.lesson = 10, .stage = 10004},
    {.lesson = 16, .stage = 10006},
    {.lesson = 14, .building = CityBuilding::UNIVERSITY},
    {.lesson = 47, .building = CityBuilding::DRAGON_TOWER},
    {.lesson = 51, .building = CityBuilding::WISDOM_SPRINGS},
    {.lesson = 55, .building = CityBuilding::NUWA_STATUES},
    {.lesson = 59, .building = CityBuilding::MEDICAL_CENTER},
    {.lesson = 65, .building = CityBuilding::FURNACE},
};
constexpr int STAGE_REMINDERS[] = {48, 50, 52, 54, 56, 58, 60, 61};  // the stage is there without them

LessonStep stepOf(const kit::Xml& written, int trigId) {
    const auto text = [&](const char* name) { return written.child(name).text(); };
    const auto number = [&](const char* name) { return std::atoi(text(name).c_str()); };
    LessonStep step{.mask = text("mask"),
                    .message = text("message"),
                    .rect = text("rect"),
                    .messageTime = number("messageTime"),
                    .time = number("time"),
                    .nextDelay = number("nextDelay"),
                    .talk = text("talk"),
                    .talkBtn = text("talkBtn"),
                    .talkfun = text("talkfun"),
                    .npcId = number("npcId"),
                    .talkTarName = number("talkTarName"),
                    .father = text("father"),
                    .menuTips = text("menuTips"),
                    .tarName = text("tarName"),
                    .nextCond = text("nextCond"),
                    .net = text("net")};
    step.tip = {{"trigId", trigId},         {"intro", text("tips")},
                {"tar", text("tarObject")}, {"dir", number("tipDir")},
                {"tipsY", number("tipsY")}, {"tarName", step.tarName},
                {"parent", text("parent")}, {"tipsVisible", number("tipsVisible")}};
    if (!text("tipsX").empty()) step.tip.set("tipsX", number("tipsX"));
    return step;
}

// Each hand opens the way to the next one. Where none comes right before, it is the last one of the lesson before, on
// the same screen, or the first of the script that leads to that screen.
void findDoors(std::map<int, Lesson>& lessons) {
    std::map<std::string, const LessonStep*> doors;
    std::map<int, const LessonStep*> endings;  // by the lesson that follows
    for (auto& [id, lesson] : lessons) {
        const LessonStep* last = nullptr;
        for (LessonStep& step : lesson.steps) {
            if (!step.isInMenu()) step.door = last;
            if (last && !step.father.empty() && step.father != last->father) doors.emplace(step.father, last);
            last = step.hasHand() ? &step : nullptr;
        }
        if (lesson.trigNext) endings[lesson.trigNext] = last;
    }
    for (auto& [id, lesson] : lessons)
        for (LessonStep& step : lesson.steps) {
            if (step.door || step.isInMenu()) continue;
            const LessonStep* last = endings[id];
            if (!step.hasHand())
                step.door = &step == &lesson.steps.back() ? nullptr : &step + 1;  // it waits on the way there
            else
                step.door = last && last->father == step.father ? last : doors[step.father];
        }
}

}  // namespace

const std::map<int, Lesson>& Lesson::all() {
    static const std::map<int, Lesson> lessons = [] {
        std::map<int, Lesson> read;
        for (const auto& [id, written] : Ini_Rules::ruleNewerDict()) {
            const auto number = [&written = written](const char* name) {
                return std::atoi(written.child(name).text().c_str());
            };
            Lesson& lesson = read[id];
            lesson = {.trigId = id,
                      .trigLv = number("trigLv"),
                      .trigNext = number("trigNext"),
                      .trigLevel = number("trigLevel"),
                      .trigTitle = written.child("trigTitle").text()};
            for (const kit::Xml& step : written.children("step")) lesson.steps.push_back(stepOf(step, id));
        }
        findDoors(read);
        return read;
    }();
    return lessons;
}

bool Lesson::isDue(int id, std::string_view done, int stage) {
    const auto isDone = [done](int lesson) {
        return lesson < 0 ||
               (static_cast<std::size_t>(lesson) < done.size() && done[static_cast<std::size_t>(lesson)] == '1');
    };
    const auto due =
        std::find_if(std::begin(DUE), std::end(DUE), [id](const Due& one) { return one.from <= id && id <= one.to; });
    if (due == std::end(DUE) || stage < due->stage) return false;
    for (int i = 1; i <= due->before; ++i)
        if (!isDone(id - i)) return false;
    return isDone(due->after) && isDone(due->also);
}

bool Lesson::isPast(int id, int stage) {
    if (std::count(std::begin(STAGE_REMINDERS), std::end(STAGE_REMINDERS), id)) return true;
    const auto past =
        std::find_if(std::begin(PAST), std::end(PAST), [id](const Past& one) { return one.lesson == id; });
    if (past == std::end(PAST)) return false;
    if (!past->scene.empty()) return Global::CURRENT_SCENE != past->scene;
    if (past->stage) return stage >= past->stage;
    const CityBuilding* building = BuildBuff::find(past->building);
    return building && building->lv() > 1;
}

}  // namespace game
