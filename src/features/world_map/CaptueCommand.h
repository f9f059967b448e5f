#pragma once

#include <map>

#include "game/session/Replies.h"

namespace game {

// Who governs a campaign.
struct CaptueVo {
    std::string nickName;
    int battle = 0, playLevel = 0;
    int stime = 0;  // seconds that he has held it
};

// The governors of the campaigns, as the server tells of them together with those of the country war's cities. No
// screen challenges them yet.
class CaptueCommand : public ReplyCommand {
public:
    static constexpr std::string_view CAPTUE_COMMAND = "CAPTUE_COMMAND";
    static constexpr std::string_view HALVEXNPC_CPATUREINFOES = "HALVEXNPC_CAPTUREINFOES";  // to the map

    CaptueCommand();

    static inline std::map<int, CaptueVo> captueDic;  // by campaign
};

}  // namespace game
