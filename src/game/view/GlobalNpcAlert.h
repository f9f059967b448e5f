#pragma once

#include "game/core/AppFacade.h"
#include "game/view/NpcDialog.h"

namespace game {

// The one way in which a character speaks to the player. Only one speaks at a time; the others wait. A lesson does not
// wait behind itself or during a battle: it is cancelled.
struct GlobalNpcAlert {
    static void show(Speech speech);
    // Frames a part of the screen beside a tip: a rectangle, as the script writes it, or what has this name. The next
    // tap goes on.
    static void newerRect(const Value& tip, const std::string& rect, std::function<void()> nextHandler);
    static void setNpcViewVisible(bool isVisible);
    static void forget();  // another account will play: nobody has anything to say any more
};

// Cancels a lesson's speech when all dialogs close while lessons run.
class SpeechMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "SPEECH_MEDIATOR", CANCEL_LESSON_TALK = "CANCEL_LESSON_TALK";
    SpeechMediator();
};

}  // namespace game
