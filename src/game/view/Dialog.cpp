#include "game/view/Dialog.h"

#include <utility>

#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/rules/Language.h"
#include "game/view/DialogLayer.h"
#include "kit/base/Scheduler.h"
#include "kit/controls/Scroller.h"

namespace game {
namespace {

std::shared_ptr<DialogMediator> dialogs() {
    return AppFacade::getInstance().retrieveMediator<DialogMediator>();
}

using Places = std::vector<std::pair<std::shared_ptr<kit::Scroller>, kit::Point>>;

void findScrolled(const kit::Sprite& holder, Places& scrolled) {
    for (const auto& child : holder.children()) {
        if (const auto list = std::dynamic_pointer_cast<kit::Scroller>(child); list && list->position() != kit::Point())
            scrolled.emplace_back(list, list->position());
        if (const auto* inner = dynamic_cast<const kit::Sprite*>(child.get())) findScrolled(*inner, scrolled);
    }
}

}  // namespace

void openDialog(std::shared_ptr<Dialog> dialog) {
    sendNotification(DialogMediator::ADD_DIALOG, Value::thing(dialog));
}

std::shared_ptr<Dialog> openDialog(std::string_view id) {
    const auto mediator = dialogs();
    if (!mediator) return nullptr;
    if (!mediator->layer().knows(id)) GlobalMessage::showMsg("此处尚未开放");
    return mediator->layer().open(id);
}

std::shared_ptr<Dialog> openDialog(std::string_view id, Value news) {
    auto dialog = openDialog(id);
    if (dialog) dialog->tell([it = dialog.get(), news = std::move(news)] { it->update(news); });
    return dialog;
}

void closeDialog(std::string_view id) {
    sendNotification(DialogMediator::DEL_DIALOG, id);
}

std::shared_ptr<Dialog> openDialogOf(std::string_view id) {
    const auto mediator = dialogs();
    return mediator ? mediator->layer().find(id) : nullptr;
}

std::shared_ptr<Dialog> frontDialog() {
    const auto mediator = dialogs();
    return mediator ? mediator->layer().front() : nullptr;
}

Dialog::Dialog(std::string_view id, std::vector<std::string_view> atlases) : BaseUI(std::move(atlases)), id(id) {
    fit();
}

void Dialog::onClose() {
    const auto self = shared_from_this();  // often closed by one of its own buttons
    if (std::exchange(makesWay_, false)) touchable = true;
    sendNotification(DialogMediator::DEL_DIALOG, Value::thing(std::static_pointer_cast<Dialog>(self)));
    destroy();
}

bool Dialog::leave() {
    if (isModel) onClose();
    return isModel;
}

void Dialog::makeWay() {
    constexpr int LONGEST = 1000;  // ms
    makesWay_ = true;
    touchable = false;
    kit::Scheduler::current().after(scope(), LONGEST, [this] { onClose(); });
}

void Dialog::renew() {
    const auto self = shared_from_this();  // it may close itself
    Places scrolled;
    findScrolled(*this, scrolled);
    update({});
    for (const auto& [list, place] : scrolled)
        if (list->position() != place) list->scrollTo(place);
}

void Dialog::makeRoomFor(Dialog& next) {
    visible = false;
    next.on(kit::Event::REMOVED_FROM_STAGE, scope(), [this](const kit::Event&) { visible = true; });
}

std::shared_ptr<kit::Sprite> Dialog::addFrame(const kit::TexturePtr& ground, std::string_view name) {
    if (ground) UIFactory::image(this, {.source = ground})->cover(Global::sceneWidth(), defaultHeight);
    const auto frame = designBox();
    frame->name = name;
    return frame;
}

std::shared_ptr<kit::Button> Dialog::addWayBack(kit::Sprite& frame, kit::Point at, float width) {
    const auto button = UIFactory::button(&frame, {.label = Language::msg("cityBar_btn_back"),
                                                   .x = at.x,
                                                   .y = at.y,
                                                   .width = width,
                                                   .theme = BUTTON_NAME_GREEN,
                                                   .onTriggered = [this] { onClose(); }});
    button->name = "back";
    return button;
}

void Dialog::darkenScene() {
    constexpr float HEIGHT = Global::SCENE_HEIGHT;
    isDark_ = true;
    const float width = Global::sceneWidth();
    UIFactory::quad(this, {.x = -width / 2, .width = width * 2, .height = HEIGHT})->opacity = modeAlpha;
}

}  // namespace game
