#include "game/view/Dialog.h"

#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/view/DialogLayer.h"

namespace game {

void openDialog(std::shared_ptr<Dialog> dialog) {
    sendNotification(DialogMediator::ADD_DIALOG, Value::thing(dialog));
}

void closeDialog(std::string_view id) {
    sendNotification(DialogMediator::DEL_DIALOG, id);
}

void Dialog::onClose() {
    closeDialog(id);
}

void Dialog::darkenScene() {
    constexpr float HEIGHT = Global::SCENE_HEIGHT;
    const auto width = static_cast<float>(Global::SCENE_WIDTH);
    UIFactory::quad(this, {.x = -width / 2, .width = width * 2, .height = HEIGHT})->opacity = modeAlpha;
}

}  // namespace game
