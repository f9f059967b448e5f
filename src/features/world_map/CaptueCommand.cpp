#include "features/world_map/CaptueCommand.h"

#include "game/net/Comm.h"
#include "game/rules/Battles.h"
#include "game/rules/MathUtils.h"
#include "game/session/Say.h"

namespace game {
namespace {

void askForGovernors(const Value&) {
    server().sendCommand(NET_COMM_CAPTURE_NPC_INFO);
}

void congratulate(const Value&) {
    if (!CaptueCommand::captueDic.contains(server().question()[0].integer())) say("captue_tips_5");
}

// clang-format off
const std::vector<ReplyRow> REPLIES = {
    {.id = NET_COMM_CAPTURE_NPC,
     .change = congratulate,
     .refusals = {{-62, "captue_tips_4"}, {-124, "captue_tips_6"}},
     .then = askForGovernors},
    {.id = NET_COMM_RELEASE_CAPTURE_NPC, .said = "captue_tips_7", .then = askForGovernors},
};
// clang-format on

// The cities have higher numbers.
void onNET_COMM_CAPTURE_NPC_INFO(const Value& reply) {
    constexpr int DAY = 24 * 3600;
    CaptueCommand::captueDic.clear();  // also when nobody holds one any more
    for (const Value& hold : reply["captueArr"].items())
        if (const int campaign = hold["halvexLevel"].integer(); !campaignStages(campaign).empty())
            CaptueCommand::captueDic[campaign] = {.nickName = hold["nickname"].text(),
                                                  .battle = hold["battle"].integer(),
                                                  .playLevel = hold["playLevel"].integer(),
                                                  .stime = MathUtils::sum(DAY, -std::int64_t{hold["stime"].integer()})};
    sendNotification(CaptueCommand::HALVEXNPC_CPATUREINFOES);
}

void onNET_COMM_CAPTURE_NPC_NOTIFY(const Value& news) {
    const std::string& who = news["nickname"].text();
    const int campaign = news["level"].integer();
    if (campaign == 0)
        std::erase_if(CaptueCommand::captueDic, [&](const auto& held) { return held.second.nickName == who; });
    if (!campaignStages(campaign).empty()) CaptueCommand::captueDic[campaign] = {.nickName = who};
    sendNotification(CaptueCommand::HALVEXNPC_CPATUREINFOES);
}

}  // namespace

CaptueCommand::CaptueCommand() {
    hear(REPLIES);
    on(NET_COMM_CAPTURE_NPC_INFO, onNET_COMM_CAPTURE_NPC_INFO);
    on(NET_COMM_CAPTURE_NPC_NOTIFY, onNET_COMM_CAPTURE_NPC_NOTIFY);
}

}  // namespace game
