#pragma once

#include "features/recruiting/RecruitingShop.h"
#include "game/session/Replies.h"

namespace game {

// The server's answers to those who draw and buy offers. What was bought is the player's, whether the house is open or
// not.
class RecruitingCommand : public ReplyCommand {
public:
    static constexpr std::string_view RECRUITING_COMMAND = "RECRUITING_COMMAND";

    RecruitingCommand();
};

// What the houses ask. A player who lacks the ingots or the silver is told so, and nothing is sent.
namespace Recruiting {

void list(const RecruitingShop& shop, std::function<void(const Value&)> then = {});
void draw(
    const RecruitingShop& shop, int draws, std::function<void()> lacksIngots = [] {});
void take(const RecruitingShop& shop, int offer, int type);

}  // namespace Recruiting
}  // namespace game
