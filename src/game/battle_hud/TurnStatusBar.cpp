/*
 * Adds to the two lives the player's own side: a row of skills from the right, waiting generals
 * from the left, and a gourd that heals. Skills open one after another through nextSkill(), and
 * hideSkill() closes the gap a cast leaves. Generals are kept in reverse, the next at the back of
 * army_, while those without a button are only counted in unseen_. Each change of generals ends in
 * showNext(), which lights the one whose turn it is.
 */
#include "game/battle_hud/TurnStatusBar.h"

#include <algorithm>

#include "game/battle_hud/PressLook.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr std::size_t PLACES = 4;  // of skills, and of generals
constexpr float SKILL_PITCH = 110, SKILL_X = 160, SKILL_Y = Global::SCENE_HEIGHT - 60;
constexpr float GENERALS_X = 100, GENERALS_PITCH = 98, GENERALS_Y = Global::SCENE_HEIGHT - 10, UPPER_ROW = 120;
constexpr kit::Point TURN_GOURD = {60, 100};  // from the lower right corner
constexpr float ARMY_RING = 0.85F, WAITING = 0.5F;

// Of many, the first stands over the others where the screen is narrow.
kit::Point placeOf(std::size_t at, std::size_t count) {
    constexpr int NARROW = 1024;
    const bool hasUpperRow = count > PLACES && Global::SCENE_WIDTH <= NARROW;
    // With 5 generals on a narrow screen the first goes up, and the second takes x = 100 in the
    // row below; otherwise the second stands at 198.
    if (hasUpperRow && at == 0) return {GENERALS_X, GENERALS_Y - UPPER_ROW};
    return {GENERALS_X + GENERALS_PITCH * (at - (hasUpperRow ? 1 : 0)), GENERALS_Y};
}

}  // namespace

// ---- a general who waits

ArmyButton::ArmyButton(int head, const std::string& name) {
    constexpr float PLATE_Y = -10;
    light_ = add<ReadyLight>(ARMY_RING);
    icon_ = BattleArt::centred(*this, BattleArt::getTexture(std::to_string(head)));
    // Half its height up, so that the button's origin lies at the picture's foot.
    icon_->y = light_->y = -icon_->height() / 2;
    icon_->opacity = WAITING;
    BattleArt::centred(*this, BattleArt::getTexture("nameBg"), {0, PLATE_Y});
    const auto words = add<kit::TextField>(name, kit::TextFormat{.size = 20, .colour = kit::WHITE});
    words->pivotX = words->textBounds().width / 2, words->pivotY = words->textBounds().height / 2;
    words->y = PLATE_Y;
}

void ArmyButton::showEffect(bool isNext) {
    icon_->opacity = isNext ? 1 : WAITING;
    // The light is also the mark of who is next: isOk() reads whether it is visible.
    isNext ? light_->start() : light_->stop();
}

// ---- the bar

TurnStatusBar::TurnStatusBar(const Army& army, Hooks hooks)
    : StatusBar(army.left, army.right),
      most_{army.sumHp1, army.sumHp2},
      own_(army.isRight ? RIGHT : LEFT),
      hooks_(std::move(hooks)) {
    // The sums at entry were stored in most_ and serve as the maximum for the whole life of this
    // bar.
    turnUpdate(army.sumHp1, army.sumHp2);
    if (!army.isMyGenJoin) return;
    setSkills(army.skills);
    addGenerals(army.generals);
    if (!army.isReport) addGourd();
}

// What a place held before is forgotten; one that gets nothing blinks out.
void TurnStatusBar::setSkills(const std::vector<Skill>& skills) {
    for (std::size_t i = 0; i < PLACES; ++i) {
        const Skill skill = i < skills.size() ? skills[i] : Skill();
        if (i == skills_.size()) {
            // An empty place is made into a button only if it had one before; the first that never
            // did ends the row.
            if (skill.type == 0) break;
            skills_.push_back(add<SkillIcon>(skill.type, skill.level));
            // The type is read when the button is pressed, since the same icon gets other skills
            // later.
            makePressable(*skills_.back(), {.onRelease = [this, it = skills_.back().get()] { hooks_.cast(it->type()); },
                                            .mayPress = [it = skills_.back().get()] { return it->isReady(); }});
        }
        SkillIcon& icon = *skills_[i];
        // A slide begun by hideSkill() would otherwise pull the icon away from the place set next.
        kit::stopTweens(icon);
        icon.x = Global::sceneWidth() - SKILL_X - SKILL_PITCH * i, icon.y = SKILL_Y;
        icon.visible = true, icon.touchable = hooks_.cast != nullptr;
        icon.setSkill(skill.type, skill.level);
        // Needed besides setSkill(), which returns early when the next general has the same skill
        // and would leave it open.
        icon.setReady(false);
        icon.setCover(skill.type ? 1 : 0);
    }
    nextSkill();
}

void TurnStatusBar::addGenerals(const std::vector<Reserve>& generals) {
    for (std::size_t i = 0; i < std::min(generals.size(), PLACES); ++i) {
        const auto button = add<ArmyButton>(generals[i].head, generals[i].name);
        const kit::Point at = placeOf(i, generals.size());
        button->x = at.x, button->y = at.y;
        button->touchable = hooks_.send != nullptr;
        makePressable(*button,
                      {.onRelease = [this] { hooks_.send(); }, .mayPress = [it = button.get()] { return it->isOk(); }});
        army_.push_back(button);
    }
    // Of 6 generals the first 4 get buttons; the other 2 stand later in the list and so lead
    // earlier.
    unseen_ = generals.size() - army_.size();
    showNext();
}

void TurnStatusBar::showNext() {
    // Nobody is lit while generals without a button come first, and a light that already burns
    // isn't started again.
    if (unseen_ > 0 || army_.empty() || army_.back()->isOk()) return;
    ArmyButton& next = *army_.back();
    next.showEffect(true);
    // Whoever stands above becomes next only when the row below is empty, so he can drop straight
    // down.
    if (next.y <= GENERALS_Y - UPPER_ROW)
        kit::animate(army_.back(), {.y = GENERALS_Y}, {.seconds = 0.5, .ease = kit::Ease::BounceOut});
}

void TurnStatusBar::addGourd() {
    constexpr double RESTS = 1.1;  // seconds
    const auto gourd = BattleArt::centred(*this, BattleArt::getTexture("addhp"),
                                          {Global::sceneWidth() - TURN_GOURD.x, Global::SCENE_HEIGHT - TURN_GOURD.y});
    gourd->name = "addHp";
    const auto heal = [this, it = gourd.get()] {
        // Blocked before the call goes out, so two heals lie at least RESTS apart. The timer is
        // bound to the gourd's life because it holds a bare pointer to it.
        it->touchable = false;
        kit::Scheduler::current().delayedCall(it->life(), RESTS, [it] { it->touchable = true; });
        hooks_.heal();
    };
    makePressable(*gourd, {.onRelease = heal});
}

void TurnStatusBar::turnUpdate(int sumHp1, int sumHp2) {
    setLife(LEFT, sumHp1, most_[LEFT]);
    setLife(RIGHT, sumHp2, most_[RIGHT]);
    for (const auto& icon : skills_) icon->update();
    // Only the last button can be lit, so it alone needs the frames.
    if (!army_.empty()) army_.back()->update();
}

void TurnStatusBar::nextSkill() {
    // A cast skill is hidden but still counts as ready, so the search passes over it to the next
    // closed one.
    const auto closed =
        std::ranges::find_if(skills_, [](const auto& icon) { return icon->type() && !icon->isReady(); });
    if (closed == skills_.end()) return;
    (*closed)->setCover(0);
    (*closed)->setReady(true);
    // The constructor gets here too, so the hook can be called before the owner has received the
    // bar.
    hooks_.showSkillName((*closed)->type());
}

void TurnStatusBar::hideSkill(int type) {
    const auto cast =
        std::ranges::find_if(skills_, [type](const auto& icon) { return icon->visible && icon->type() == type; });
    if (cast == skills_.end()) return;
    (*cast)->visible = false;
    // Places run from right to left, so those after the gap move right by one pitch.
    for (auto later = cast + 1; later != skills_.end(); ++later)
        kit::animate(*later, {.x = (*later)->x + SKILL_PITCH}, {.seconds = 0.3, .ease = kit::Ease::BounceOut});
}

void TurnStatusBar::changeSkill(Leader leader, const std::vector<Skill>& skills) {
    setLeader(own_, leader);
    setSkills(skills);
    // The new leader was the next in reserve until now, so he leaves the row.
    removeGeneral(0);
}

void TurnStatusBar::removeGeneral(std::size_t turn) {
    // Turns count from the next leader on. With 2 unseen and 4 buttons, turn 1 only lowers the
    // count to 1, while turn 3 means the second button from the back. A turn beyond them all
    // removes nobody.
    if (turn < unseen_) {
        --unseen_;
    } else if (turn - unseen_ < army_.size()) {
        const auto gone = army_.end() - 1 - static_cast<std::ptrdiff_t>(turn - unseen_);
        (*gone)->removeFromParent();
        army_.erase(gone);
        closeRow();
    }
    showNext();
}

// Several may fall at once. Who stands over the others stays there.
void TurnStatusBar::closeRow() {
    float x = GENERALS_X;
    for (const auto& button : army_) {
        // Goes by the height, so whoever stands above takes no place in the row. If the middle one
        // of 100, 198 and 296 falls, the last slides to 198.
        if (button->y <= GENERALS_Y - UPPER_ROW) continue;
        kit::animate(button, {.x = x}, {.seconds = 0.3, .ease = kit::Ease::BounceOut});
        x += GENERALS_PITCH;
    }
}

}  // namespace game
