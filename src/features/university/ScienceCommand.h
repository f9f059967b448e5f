#pragma once

#include "game/session/Replies.h"

namespace game {

// Researches the sciences of the university. Requests carry a ScienceVo or, to finish, its type.
class ScienceCommand : public ReplyCommand {
public:
    static constexpr std::string_view SCIENCE_UPGRADE = "science pgrade",
                                      SCIENCE_UPGRADE_FINISH = "science upGrade finish",
                                      SCIENCE_UPGRADE_ACC = "science upgrade acc", ARM_SEQ = "arm_seq",
                                      UNIVER_SITY_BULING_UP = "univer_sity_buling_up";

    ScienceCommand();
};

// Raises soldiers of a science's type.
class ARMCommand : public ReplyCommand {
public:
    static constexpr std::string_view ARM_COMMAND = "ARM command", ARM_INFO = "ARM_INFO",
                                      CONSCRIPTION_ARM = "conscription_ARM", USE_ARM = "Use_ARM";

    ARMCommand();
};

}  // namespace game
