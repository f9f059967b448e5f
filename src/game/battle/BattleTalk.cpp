/*
 * Chooses who speaks and which line, and passes it to the field as a TALK event. While the battle
 * is open, duringBattle() handles the opening, the meeting of the generals and two timers;
 * afterwards one general gets a chance at closing words. Speakers on the field go through
 * general(), which checks that they live and rolls against a rate; a voice of the bar goes
 * straight to tell().
 */
#include "game/battle/BattleTalk.h"

#include <algorithm>
#include <utility>

#include "game/battle/GameUnits.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

enum { OF_THE_FIGHT = 1, OF_THE_MEETING, OF_THE_END };  // what a general has said last

// The first time at once, then whenever the frames are full.
bool isTime(int& period, int first, int then, int frame) {
    // A period of 0 means that nothing was said yet. With 240 and 990 it is time at the first call
    // from frame 240 on, then at frames 990, 1980 and so on. Those must be hit exactly, so a
    // period has to be a multiple of the frames between calls.
    if (frame < first || (period != 0 && frame % period != 0)) return false;
    period = then;
    return true;
}

}  // namespace

void BattleTalk::update() {
    using namespace Ini_Rules;
    if (units_.status == BattleGlobal::GAMEUNITS_NORMAL)
        duringBattle();
    else if (units_.status == BattleGlobal::GAMEUNITS_WIN)
        once(units_.lanes.objFrontSide0, OF_THE_END, Rule_tankTalkThree.RATE, ruleTankGenTalkThree());
    else
        once(units_.enemyGen, OF_THE_END, Rule_BossTalkTwo.RATE, ruleBossGenTalkTwo());
}

void BattleTalk::duringBattle() {
    using namespace Ini_Rules;
    const BattleField& field = units_.field;
    EntitySoldier *front = units_.lanes.objFrontSide0, *boss = units_.enemyGen;
    if (!std::exchange(isFristTalked_, true)) once(front, OF_THE_FIGHT, 100, ruleTankGenTalk());
    if (!isBossFristTalked_ && field.inScreenHorizontal(*boss, 0)) {
        isBossFristTalked_ = true;
        general(boss, OF_THE_MEETING, 100, ruleBossGenTalk());
    }
    // When he walks in from the right, this holds in the same call as the test above. Both use
    // general(), which does not look at isTalkType, so he can get two lines at once.
    if (!isCollionTalked_ && boss->posX <= field.MAPX + field.setup.SCENE_WIDTH) {
        isCollionTalked_ = true;
        general(front, OF_THE_MEETING, Rule_tankTalkTwo.RATE, ruleTankGenTalkTwo());
        general(boss, OF_THE_MEETING, Rule_BossTalk.RATE, ruleBossGenTalk());
    }
    if (isTime(randCount_, 240, 990, units_.frameCount)) laneGenerals();
    if (isTime(randCounts_, 150, 900, units_.frameCount)) soldiers();
}

// The leader has said his part already; instead of him somebody of the bar speaks.
void BattleTalk::laneGenerals() {
    EntitySoldier* speaker = nullptr;
    if (units_.field.random(100) >= 50) {
        // Draws of 0 and 1 both give 1, which keeps the leader at index 0 out. If he is the only
        // general, 1 is past the end and nobody is picked.
        const int picked = std::max(units_.field.random(static_cast<int>(units_.playGenArr.size())), 1);
        if (picked < static_cast<int>(units_.playGenArr.size())) speaker = units_.playGenArr[picked];
    }
    const bool isFirst = units_.field.random(100) <= Rule_fuGenTalk.RATE;
    const Table<Rule_talk>& lines = isFirst ? Ini_Rules::ruleFuGenTalk() : Ini_Rules::ruleFuGenTalkTwo();
    if (!once(speaker, OF_THE_FIGHT, 100, lines)) tell({}, lines);
}

void BattleTalk::soldiers() {
    using namespace Ini_Rules;
    const Lanes::List inView = units_.lanes.findLiveEnemy(99, 0, BattleGlobal::SOLDIER);
    // Drawn before the check for an empty list: random() is called in a fixed order, and swapping
    // the two would drop a call whenever no soldier is in view.
    const int picked = units_.field.random(static_cast<int>(inView.size()));
    if (inView.empty()) return;
    const bool isLikeHisGeneral = units_.field.random(100) <= Rule_BossTalk.RATE;
    general(inView[picked], OF_THE_FIGHT, 100, isLikeHisGeneral ? ruleBossGenTalk() : ruleFuGenTalkTwo());
}

// A general says only one thing of a kind, soldiers what they like.
bool BattleTalk::once(EntitySoldier* speaker, int type, int rate, const Table<Rule_talk>& lines) {
    if (!speaker || speaker->HP <= 0 || speaker->isTalkType == type) return false;
    general(speaker, type, rate, lines);
    return true;
}

void BattleTalk::general(EntitySoldier* speaker, int type, int rate, const Table<Rule_talk>& lines) {
    if (!speaker || speaker->HP <= 0) return;
    // Noted before the roll, so a general who fails it has still used up his turn, and once() will
    // not roll again for the same kind.
    if (speaker->isGen != BattleGlobal::SOLDIER) speaker->isTalkType = type;
    if (units_.field.random(100) <= rate) tell(speaker->handle, lines);
}

void BattleTalk::tell(Handle speaker, const Table<Rule_talk>& lines) {
    // within() has its own dice, so the length of a table does not shift the draws of random().
    const int line = units_.field.within(0, static_cast<int>(lines.size()) - 1);
    units_.field.tell(
        {.kind = BattleEvent::TALK, .unit = speaker, .amount = TalkPace().LIEF, .text = lines.rows()[line].strIntro});
}

}  // namespace game
