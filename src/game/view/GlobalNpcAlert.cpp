#include "game/view/GlobalNpcAlert.h"

#include <deque>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/view/DialogLayer.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Filter.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

constexpr int NEXT_AFTER = 600, RETRY_AFTER = 1000;  // ms

std::deque<Speech> waiting;
kit::Scope talks, nextTurn;

// The tutorial's frame around a part of the screen, with a tip. The next finger that is lifted closes it, whatever it
// has touched or dragged.
class RectDialog : public Dialog {
public:
    static constexpr std::string_view CLOSE = "RECTCLOSE";  // data: "CANCEL"

    RectDialog(const Value& tip, const std::string& rect)
        : Dialog("RectDialog", {AssetsConstant::NEWER}), tip_(tip), rect_(rect) {
        isModel = false;
    }

protected:
    void construct() override {
        constexpr double GLANCE = 0.4;  // seconds: what is lifted before has touched something else
        kit::Scheduler::current().delayedCall(scope(), GLANCE, [this] {
            stage()->onTouch(scope(), [this](const kit::Touch& touch) {
                if (touch.phase == kit::TouchPhase::Ended) tapped();
            });
        });
        const kit::DisplayObject* part = findControl(*stage(), rect_);
        const kit::Point origin = part ? kit::Point{} : newerOrigin();
        const kit::Rect place = part ? part->boundsIn(*this) : newerRectangle(rect_);
        const auto frame = add<kit::SlicedImage>(picture("rect"), kit::Rect{4, 4, 28, 28});
        frame->x = origin.x + place.x, frame->y = origin.y + place.y;
        frame->setWidth(place.width), frame->setHeight(place.height);
        frame->touchable = false;
        frame->filter = kit::Filter::glowing(0xFFA020, 8, 2);
        const auto tip = std::make_shared<newerTips>(tip_, part);
        tip->x = origin.x + static_cast<float>(tip_["tipsX"].integer());
        tip->y = origin.y + static_cast<float>(tip_["tipsY"].integer());
        add(tip);
    }

private:
    void tapped() {
        const auto self = shared_from_this();
        dispatch(CLOSE, "CANCEL", true);
        onClose();
    }

    Value tip_;
    std::string rect_;
};

void later(int milliseconds, Speech speech) {
    kit::Scheduler::current().after(talks, milliseconds, [speech] { GlobalNpcAlert::show(speech); });
}

void run(const std::function<void()>& handler) {
    if (handler) handler();
}

// A while after the last one has ended, however it did.
void letNextSpeak() {
    nextTurn.end();
    kit::Scheduler::current().after(nextTurn, NEXT_AFTER, [] {
        std::erase_if(waiting, [](const Speech& speech) { return speech.isLate && speech.isLate(); });
        if (waiting.empty()) return;
        const Speech next = std::move(waiting.front());
        waiting.pop_front();
        GlobalNpcAlert::show(next);
    });
}

void takeAnswer(const Speech& speech, const std::string& answer) {
    run(answer == "OK" ? speech.okHandler : answer == "OK1" ? speech.okHandler1 : speech.cancelHandler);
    letNextSpeak();
}

void open(const Speech& speech) {
    const auto dialog = std::make_shared<NpcDialog>(speech);
    dialog->on(NpcDialog::CLOSE, talks, [speech](const kit::Event& event) { takeAnswer(speech, event.data.text()); });
    openDialog(dialog);
}

}  // namespace

void GlobalNpcAlert::show(Speech speech) {
    const auto speaking = openDialogOf<NpcDialog>();
    if (speaking) {
        if (!speech.isLesson() || speech.newerId > speaking->newerId())
            waiting.push_back(std::move(speech));
        else
            run(speech.cancelHandler);
        return;
    }
    if (openDialogOf("GenLevelDialog")) return later(RETRY_AFTER, std::move(speech));
    const bool isFighting = Global::isInBattle() || Global::CURRENT_SCENE == MenuType::COMPETE;
    if (speech.isLesson() && isFighting) return run(speech.cancelHandler);
    open(speech);
}

void GlobalNpcAlert::newerRect(const Value& tip, const std::string& rect, std::function<void()> nextHandler) {
    const auto dialog = std::make_shared<RectDialog>(tip, rect);
    dialog->on(RectDialog::CLOSE, talks, [nextHandler](const kit::Event&) { run(nextHandler), letNextSpeak(); });
    openDialog(dialog);
}

void GlobalNpcAlert::setNpcViewVisible(bool isVisible) {
    if (const auto speaking = openDialogOf<NpcDialog>()) speaking->setNpcVisible(isVisible);
}

void GlobalNpcAlert::forget() {
    talks.end(), nextTurn.end();
    waiting.clear();
}

SpeechMediator::SpeechMediator() : Mediator(NAME) {
    on(CANCEL_LESSON_TALK, [](const Notification&) {
        const auto speaking = openDialogOf<NpcDialog>();
        if (speaking && speaking->newerId() >= Speech::LESSONS && UserInfoModel::isLearning()) speaking->onCancel();
    });
    on(DialogMediator::DEL_ALL_DIALOG, [](const Notification&) { letNextSpeak(); });
    on(notify::FORGET_PLAYER, [](const Notification&) { GlobalNpcAlert::forget(); });
}

}  // namespace game
