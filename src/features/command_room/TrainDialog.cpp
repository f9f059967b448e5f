#include "features/command_room/TrainDialog.h"

#include "game/session/Say.h"

namespace game {

void TrainDialog::construct() {
    constexpr float PRESSED = 0.9f;
    lay();
    for (const char* name : {"chose1", "chose2", "chose3"}) {
        const auto choice = sheet_.find<kit::DisplayObject>(name);
        choice->onTouch(scope(), [picture = choice.get()](const kit::Touch& touch) {
            const bool ends = touch.phase == kit::TouchPhase::Ended;
            if (ends || touch.phase == kit::TouchPhase::Cancelled) picture->scaleX = picture->scaleY = 1;
            if (touch.phase == kit::TouchPhase::Began) picture->scaleX = picture->scaleY = PRESSED;
            if (ends) say("train_ing");
        });
    }
}

}  // namespace game
