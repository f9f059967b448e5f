#pragma once

#include "game/core/AppFacade.h"

namespace game {

// The server's answers to every building that shall rise a level and to the riddles of the shrines.
class SacrificeRoomCommand : public Command {
public:
    static constexpr std::string_view SACRIFICEROOM_COMMAND = "SACRIFICEROOM_COMMAND";
    static constexpr std::string_view BUILDING_ANSWER_QUESSION = "building_answer_question";  // body: [riddle, 1 to 4]

    // What the open shrine hears of it.
    static constexpr std::string_view SACRIFICEROOM_UPDATA = "SACRIFICEROOM_UPDATA";  // body: the building that rose
    static constexpr std::string_view SACRIFICEROOM_BUILDING_QUESTIONINFO = "SACRIFICEROOM_QUESTIONINFO",
                                      SACRIFICEROOM_BUILDING_QUESTIONRESPONSE = "SACRIFICEROOM__QUESTIONRESPONSE",
                                      SACRIFICEROOM_BUILDING_QUESTION_CHECK = "SACRIFICEROOM__QUESTION_CHECK";

    SacrificeRoomCommand();
};

}  // namespace game
