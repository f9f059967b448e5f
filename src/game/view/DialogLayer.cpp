#include "game/view/DialogLayer.h"

#include <algorithm>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MessageLayer.h"
#include "kit/display/Stage.h"

namespace game {

void DialogLayer::enter(std::string_view id, Make make, const DialogRow& row) {
    known_.insert_or_assign(std::string(id), Known{std::move(make), row});
}

std::shared_ptr<Dialog> DialogLayer::find(std::string_view id) const {
    const auto found = std::ranges::find(open_, id, [](const Open& open) { return open.dialog->id; });
    return found == open_.end() ? nullptr : found->dialog;
}

std::shared_ptr<kit::Quad> DialogLayer::darken(const std::shared_ptr<Dialog>& dialog) {
    auto backdrop =
        add<kit::Quad>(static_cast<float>(Global::STAGE_WIDTH), static_cast<float>(Global::STAGE_HEIGHT), kit::BLACK);
    backdrop->opacity = dialog->modeAlpha;
    if (stage() && !stage()->isTelling()) stage()->surprises(*backdrop);
    backdrop->onTap(dialog->life(), [closing = dialog.get()] { closing->onClose(); });
    return backdrop;
}

std::shared_ptr<Dialog> DialogLayer::open(std::string_view id) {
    if (auto dialog = find(id)) return dialog;
    const auto found = known_.find(id);
    if (found == known_.end()) return nullptr;
    Known& known = found->second;
    const std::shared_ptr<Dialog> dialog = known.kept ? known.kept : known.make();
    if (known.row.isKept) known.kept = dialog;
    dialog->constructWithAssets(Loading::DIALOG);
    open(dialog);
    return dialog;
}

void DialogLayer::open(std::shared_ptr<Dialog> dialog) {
    visible = true;
    if (find(dialog->id)) return;
    if (stage()) stage()->focus(nullptr);  // the keys go to no field beneath
    sendNotification(MessageLayer::KEEP_PICTURE);
    open_.push_back({dialog, dialog->isModel ? darken(dialog) : nullptr});
    const bool isHis = !stage() || stage()->isTelling();
    add(dialog);                             // builds it, when its pictures are there
    if (find(dialog->id) != dialog) return;  // it had nothing to show and has closed itself
    dialog->tell([this, isHis, it = dialog.get()] {
        if (!isHis) stage()->surprises(*it);
        const std::vector<Open> all = open_;
        for (const Open& one : all)
            if (one.dialog->makesWay()) one.dialog->onClose();
    });
    dialog->onOpen();
    CClog(LogTag::SERVER, "DialogMediator", "open dialog {0}", dialog->id);
}

void DialogLayer::close(const Dialog& dialog) {
    const auto found = std::ranges::find(open_, &dialog, [](const Open& open) { return open.dialog.get(); });
    if (found == open_.end()) return;
    if (dialog.coversScene() && stage()) uncover(dialog);
    const Open closing = *found;
    open_.erase(found);
    if (closing.backdrop) closing.backdrop->removeFromParent();
    closing.dialog->removeFromParent();
    visible = !open_.empty();
    CClog(LogTag::SERVER, "DialogMediator", "close dialog {0}", closing.dialog->id);
    const auto known = known_.find(closing.dialog->id);
    if (known != known_.end() && known->second.row.tellsTasks)
        sendNotification(notify::TASK_COMMAND, {}, notify::TASK_HALVEX_RESULT);
}

// Whoever has aimed at what closed by itself means nothing that lies behind.
void DialogLayer::uncover(const Dialog& closing) {
    for (const auto& layer : parent()->children()) {
        if (layer.get() == this) break;
        stage()->letGo(*layer);
    }
    for (const Open& behind : open_) {
        if (behind.dialog.get() == &closing) break;
        stage()->letGo(*behind.dialog);
    }
}

void DialogLayer::closeAll() {
    open_.clear();
    removeAll();
    visible = false;
}

void DialogLayer::redraw() {
    const std::vector<Open> all = open_;  // one may close itself
    for (const Open& one : all)
        if (one.dialog->constructed()) one.dialog->renew();
}

bool DialogLayer::leaveFront() {
    const auto foremost = front();
    return foremost && foremost->leave();
}

void DialogLayer::forget() {
    closeAll();
    for (auto& [id, known] : known_) known.kept.reset();
}

DialogMediator::DialogMediator(std::shared_ptr<DialogLayer> layer) : Mediator(NAME), layer_(std::move(layer)) {
    on(ADD_DIALOG, [this](const Notification& notification) {
        if (auto dialog = notification.body.thing<Dialog>()) layer_->open(std::move(dialog));
    });
    on(DEL_DIALOG, [this](const Notification& notification) {
        const auto given = notification.body.thing<Dialog>();
        if (const auto dialog = given ? given : layer_->find(notification.body.text())) layer_->close(*dialog);
    });
    on(DEL_ALL_DIALOG, [this](const Notification&) {
        sendNotification(SpeechMediator::CANCEL_LESSON_TALK);  // a lesson must hear that its speaker was silenced
        layer_->closeAll();
    });
    on(notify::UPDATE_DIALOG, [this](const Notification& notification) {
        if (const auto dialog = layer_->find(notification.type))
            dialog->tell([dialog = dialog.get(), news = notification.body] {
                if (news.isNull())
                    dialog->renew();
                else
                    dialog->update(news);
            });
    });
    on(notify::REDRAW_DIALOGS, [this](const Notification&) { layer_->redraw(); });
    on(notify::FORGET_PLAYER, [this](const Notification&) { layer_->forget(); });
}

}  // namespace game
