#pragma once

#include <set>
#include <string>

#include "Player.h"

namespace game {
class newerTips;
}

// Somebody who does as the tutorial tells him: answers who speaks, taps where a hand points, and fights the next stage
// while nobody wants anything of him. Where he is left alone, or led in a circle, he gives up with an error.
class Newcomer {
public:
    explicit Newcomer(Player& player) : player_(player) {}

    void act();
    void learnAll();  // until no lesson is left
    void forget();    // he comes from elsewhere: what he has waited for counts no more
    bool isLed() const { return taps_ <= 1 && idle_ < 3; }

    bool tap(std::string_view name);  // unless something lies over it
    void goBack();
    void comeIn();  // from the title, where he stands when he has logged out or given up the line
    static bool fights();

private:
    bool answer();
    void answerQuestions();
    bool follow();
    void follow(const game::newerTips& hand);
    void fightOn();
    const game::newerTips* foremostHand() const;
    [[noreturn]] void giveUp(const std::string& why) const;

    Player& player_;
    kit::Point followed_;
    std::string learnt_;
    int silver_ = 0;  // the most that he ever had
    std::set<std::string> pictured_;
    int taps_ = 0, idle_ = 0, deeds_ = 0, fought_ = 0;
    bool hasFought_ = false;
};
