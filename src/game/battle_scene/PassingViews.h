#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "game/battle/BattleEvent.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

class ViewManagerRole;

// Something on a battlefield that is seen for a while and is gone by itself. What it looks like depends on its age
// alone, in game frames.
class PassingView : public kit::Sprite {
public:
    explicit PassingView(double life) : life_(life) { touchable = false; }
    bool pass(double frames);  // false: it is over

protected:
    double life() const { return life_; }

private:
    virtual void show(double age) = 0;
    virtual bool isOver() const { return false; }

    double life_, age_ = 0;
};

// The value of a curve between its points, one for each frame; the last one stays.
double along(std::initializer_list<double> curve, double age);

// Sparks, fire, ice and light: pictures that pass once while it lives.
class EntityEffect : public PassingView {
public:
    struct Sequence {
        std::vector<kit::TexturePtr> pictures;
        double frames;  // game frames until it is over
    };
    // The ground keeps the sequences for as long as it is to be seen.
    EntityEffect(const std::vector<Sequence>& sequences, double life, std::weak_ptr<ViewManagerRole> follows = {},
                 double ahead = 0);

private:
    void show(double age) override;

    const std::vector<Sequence>& sequences_;
    std::vector<std::shared_ptr<kit::Image>> images_;
    std::weak_ptr<ViewManagerRole> follows_;
    double ahead_;
};

// A pet behind the people: it grows out of nothing, trembles with rage and is gone.
class PetEffect : public PassingView {
public:
    PetEffect(const kit::TexturePtr& picture, bool isMirrored);

private:
    void show(double age) override;

    std::shared_ptr<kit::Image> image_;
};

// The number that rises over somebody who was struck or healed, or the word that nobody hit him.
class EntityEffectNumText : public PassingView {
public:
    EntityEffectNumText(BattleEvent::Look look, int amount, double x, double y, bool driftsRight);

private:
    void show(double age) override;

    BattleEvent::Look look_;
    double x_, y_;
    double drift_, height_;  // of a plain one, each drawn anew
};

// Words on a bubble, whose tip is where it stands.
class TalkBubble : public kit::Sprite {
public:
    explicit TalkBubble(const std::string& text);
};

// What anybody may call out in a fight: `ground.talk(speaker, SPEECH[1], frames)`.
inline constexpr const char* SPEECH[] = {"小样，遇上我算你倒霉！！！", "什么玩意，过来砍我呀！！！",
                                         "小样，吃我连斩！！！"};
inline constexpr const char* SPEECH_END[] = {"遇上我算你倒霉！"};

// What somebody says, over his head for as long as he lives.
class EntityTalk : public PassingView {
public:
    EntityTalk(const std::shared_ptr<ViewManagerRole>& speaker, const std::string& text, double life);
    void hush(const std::shared_ptr<ViewManagerRole>& speaker);  // he has more to say

private:
    void show(double age) override;
    bool isOver() const override;

    std::weak_ptr<ViewManagerRole> speaker_;
};

// Rings of light round a general who calls out a skill.
class CastRings : public PassingView {
public:
    explicit CastRings(std::weak_ptr<ViewManagerRole> caster);

private:
    void show(double age) override;

    std::weak_ptr<ViewManagerRole> caster_;
};

// The skill's name in brush letters, in the middle of the view. The next one sends it away.
class SkillName : public PassingView {
public:
    explicit SkillName(const std::string& name);

private:
    void show(double age) override;

    std::shared_ptr<kit::TextField> text_;
};

}  // namespace game
