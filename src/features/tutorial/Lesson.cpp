#include "features/tutorial/Lesson.h"

#include <cstdlib>
#include <stdexcept>

#include "game/core/Global.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Ini_Rules.h"
#include "kit/base/Substitute.h"

namespace game {
namespace {

constexpr int NO_STAGE = 10000;
constexpr std::string_view VICTORY = "88,";  // the reply that ends a battle, and which one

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
                    .net = text("net"),
                    .untilLeft = number("untilLeft") != 0};
    if (step.net.starts_with(VICTORY)) step.battle = std::atoi(step.net.c_str() + VICTORY.size());
    step.tip = {{"trigId", trigId},
                {"intro", text("tips")},
                {"tar", text("tarObject")},
                {"dir", number("tipDir")},
                {"tipsY", number("tipsY")},
                {"tarName", step.tarName},
                {"parent", text("parent")},
                {"tipsVisible", number("tipsVisible")},
                {"tells", step.nextCond == "click_tip"}};
    if (!text("tipsX").empty()) step.tip.set("tipsX", number("tipsX"));
    return step;
}

void expectLessons(const std::map<int, Lesson>& lessons) {
    for (const auto& [id, lesson] : lessons) {
        std::vector<int> named = lesson.after;
        if (lesson.trigNext) named.push_back(lesson.trigNext);
        for (const int other : named)
            if (!lessons.contains(other))
                throw std::runtime_error(kit::substitute("newer.xml, lesson {0}: there is no lesson {1}", id, other));
    }
}

// Each hand opens the way to the next one. Where none comes right before, it is the last one of the lesson before, on
// the same screen, or the first of the script that leads to that screen. But what he has done on a screen leads to
// nothing else there: nobody is made to pay again.
void findDoors(std::map<int, Lesson>& lessons) {
    std::map<std::string, const LessonStep*> doors;
    std::map<int, const LessonStep*> endings;  // by the lesson that follows
    for (auto& [id, lesson] : lessons) {
        const LessonStep* last = nullptr;
        for (LessonStep& step : lesson.steps) {
            if (last && last->father == step.father && last->isDeed()) last = last->door;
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
                step.door = last && last->father == step.father && !last->isDeed() ? last : doors[step.father];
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
                      .trigTitle = written.child("trigTitle").text(),
                      .pastOutside = written.child("pastOutside").text(),
                      .pastStage = number("pastStage"),
                      .pastBuilding = number("pastBuilding")};
            for (const kit::Xml& other : written.children("after")) lesson.after.push_back(std::stoi(other.text()));
            for (const kit::Xml& step : written.children("step")) lesson.steps.push_back(stepOf(step, id));
            const int last = lesson.steps.empty() ? 0 : lesson.steps.back().battle;
            if (last && !lesson.pastStage) lesson.pastStage = NO_STAGE + last;
        }
        expectLessons(read);
        findDoors(read);
        return read;
    }();
    return lessons;
}

bool Lesson::isWon(int battle) {
    return UserInfoModel::passRoundNpcType >= NO_STAGE + battle;
}

bool Lesson::isPast() const {
    const CityBuilding* building = BuildBuff::find(pastBuilding);
    return (!pastOutside.empty() && Global::CURRENT_SCENE != pastOutside) ||
           (pastStage && UserInfoModel::passRoundNpcType >= pastStage) || (building && building->lv() > 1);
}

}  // namespace game
