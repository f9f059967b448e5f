/*
 * Runs the recovery of the battle's buttons. A mask starts at full height and shrinks with each
 * update; once it is gone the button turns ready and the field gets a READY event. After that the
 * mask stays off until maskBegin covers the button again, which findNextSkill does when it draws a
 * general's next skill. The arrows recover by a frame count of their own.
 */
#include "game/battle/SkillstatusBar.h"

#include "game/battle/BattleField.h"

namespace game {

// ---- one button

void SkillButton::maskBegin() {
    numb = height;
    isOk = false;
}

bool SkillButton::uncover(double much) {
    if (isOk || isLocked || isShapeing) return false;
    // A rest below 1 counts as uncovered. At height 108 and step 216 a frame takes 0.5, so the
    // button is ready at frame 215.
    if (numb - much >= 1) {
        numb -= much;
        return false;
    }
    numb = 0;
    return isOk = true;
}

// ---- all of them

SkillstatusBar::SkillstatusBar(BattleField& field) : field_(field) {
    skill800 = {.type = BattleGlobal::ATTACK0, .level = 1, .step = field.setup.greatStep, .height = 130};
    skill800.maskBegin();
}

void SkillstatusBar::addGeneral(const AssistVo& general) {
    if (general.skillArr.empty()) return;
    vecAssBtn.push_back({.gId = general.gId, .skillArr = general.skillArr});
    findNextSkill(vecAssBtn.size() - 1);
}

bool SkillstatusBar::findNextSkill(std::size_t at) {
    SkillButton& button = vecAssBtn[at];
    if (button.skillArr.empty()) {
        // Later buttons move down by one, so indexes and references to them no longer hold.
        vecAssBtn.erase(vecAssBtn.begin() + static_cast<std::ptrdiff_t>(at));
        return false;
    }
    const auto next = button.skillArr.begin() + field_.random(static_cast<int>(button.skillArr.size()));
    button.type = next->type;
    button.level = next->lv;
    button.step = next->step;
    button.isLocked = button.isShapeing = false;
    // Erased after its values are copied, as `next` is invalid from here on; this keeps a skill
    // from being drawn twice.
    button.skillArr.erase(next);
    button.maskBegin();
    return true;
}

void SkillstatusBar::update() {
    ++frames;
    if (skill800.maskAdd()) ready(skill800);
    for (SkillButton& button : vecAssBtn)
        if (button.maskAdd()) ready(button);
}

// The leader's great skill gains nothing here.
void SkillstatusBar::cutTime() {
    for (SkillButton& button : vecAssBtn)
        if (button.cutTime()) ready(button);
}

void SkillstatusBar::ready(const SkillButton& button) {
    field_.tell({.kind = BattleEvent::READY, .id = button.type, .amount = button.gId});
}

void SkillstatusBar::remove(int gId) {
    std::erase_if(vecAssBtn, [gId](const SkillButton& button) { return button.gId == gId; });
}

// ---- the arrows

void CArrowProgressBar::update() {
    if (isOk || ++nCount < BattleGlobal::ARROWTIME_COOLDOWN) return;
    isOk = true;
    left = BattleGlobal::ARROWNUM_TOUCH;
}

void CArrowProgressBar::shoot() {
    // The last arrow starts the recovery.
    if (--left > 0) return;
    isOk = false;
    nCount = 0;
}

int CArrowProgressBar::shown() const {
    // Rounded up, so that a recovering count stays below the full number: 10 frames for 3 arrows
    // give 4 each, and frame 9 shows 2.
    constexpr int EACH =
        (BattleGlobal::ARROWTIME_COOLDOWN + BattleGlobal::ARROWNUM_TOUCH - 1) / BattleGlobal::ARROWNUM_TOUCH;
    return isOk ? left : nCount / EACH;
}

}  // namespace game
