#pragma once

#include "game/view/Dialog.h"

namespace game {

// What a character says, and what the player may answer.
struct Speech {
    std::string message;
    int npcId = 1;  // whose picture
    std::string npcName = {};
    std::string oklbl = {}, oklbl1 = {};  // the answers; empty: none
    std::function<void()> okHandler = {}, cancelHandler = {}, okHandler1 = {};
    bool showCloseBtn = true;
    int leading = 0;                    // more room between the lines
    int position = 0;                   // where the answers stand: 0 side by side, 1 lower, 2 in the corner
    std::function<bool()> isLate = {};  // it had to wait, and comes too late now: it stays unsaid
    int newerId = 0;                    // 1000 and more: a lesson speaks
    static constexpr int LESSONS = 1000;
    bool isLesson() const { return newerId >= LESSONS; }
};

class NpcDialog : public Dialog {
public:
    static constexpr std::string_view ID = "NpcDialog";
    static constexpr std::string_view CLOSE = "NPCCLOSE";  // data: "OK", "OK1" or "CANCEL"; sent while it is still open

    explicit NpcDialog(Speech speech);

    int newerId() const { return speech_.newerId; }
    void setNpcVisible(bool isVisible);
    void onOk() { answer("OK"); }
    void onOk1() { answer("OK1"); }
    void onCancel() { answer("CANCEL"); }
    bool leave() override;

protected:
    void construct() override;

private:
    void answer(std::string_view which);
    std::string lesson() const { return std::string(ID) + std::to_string(speech_.newerId); }  // the tutorial's target
    void addName();
    void addMessage();
    void pointAtAnswer();
    std::shared_ptr<kit::Button> answerButton(const std::string& label, float x, float y);
    void placeAnswers();

    Speech speech_;
    bool npcShown_ = true, cancelled_ = false;
    float wordsEnd_ = 0;  // a long speech pushes its answers down
    std::shared_ptr<kit::DisplayObject> npcImg_, npcNamelbl_;
    std::shared_ptr<kit::Sprite> container_;
    std::shared_ptr<kit::Button> btnOk_, btnOk1_;
};

}  // namespace game
