#pragma once

#include <memory>
#include <string>

#include "game/battle_scene/PassingView.h"

namespace game {

class ViewManagerRole;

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

protected:
    void show(double age) override;
    bool isOver() const override;

private:
    std::weak_ptr<ViewManagerRole> speaker_;
};

}  // namespace game
