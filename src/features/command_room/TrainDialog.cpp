/*
 * Lays out the training sheet, where each of three choices shrinks under the finger and answers a
 * lifted finger with the same message; nothing is sent.
 */
#include "features/command_room/TrainDialog.h"

#include "features/command_room/GivesWay.h"
#include "game/session/Say.h"

namespace game {

void TrainDialog::construct() {
    lay();
    for (const char* name : {"chose1", "chose2", "chose3"}) {
        const auto choice = sheet_.find<kit::DisplayObject>(name);
        giveWay(*choice, *choice);
        choice->onTouch(scope(), [](const kit::Touch& touch) {  // wherever the finger is lifted
            if (touch.phase == kit::TouchPhase::Ended) say("train_ing");
        });
    }
}

}  // namespace game
