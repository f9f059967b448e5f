#include "game/view/Questions.h"

#include <algorithm>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/view/MusicPlayer.h"
#include "kit/controls/Alert.h"
#include "kit/controls/PopUps.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

// An aged board with a red title. A long message is broken into lines.
void dress(kit::Alert& alert, bool hasTwoAnswers) {
    constexpr float LEAST_WIDTH = 400, LEAST_HEIGHT = 300, WIDEST_MESSAGE = 592;
    alert.setBackground(kit::Skin(UIAssets::getTexture("alertBg"), kit::Rect{30, 70, 320, 220}));
    alert.setMinSize(LEAST_WIDTH, LEAST_HEIGHT);
    alert.restyle() = {.padding = {0, 24, 16, 24}, .gap = 16};
    kit::Header::Look& title = alert.header().restyle();
    title.padding = kit::Paddings::all(20);
    title.format = textFormat(Global::FONT_SIZE_TITLE, 0xFF0000);
    alert.header().field().setOutline(0xF4E3B2, 3);  // the board's upper edge is red, too

    kit::Label& message = alert.message();
    message.setFormat(textFormat(Global::FONT_SIZE_SUBTITLE, LIGHT_TEXT_COLOR));
    if (message.width() > WIDEST_MESSAGE) {
        message.setWidth(WIDEST_MESSAGE);
        message.setWrap(true);
    }
    const float side = hasTwoAnswers ? 40 : 150;
    alert.buttons().setLayout(
        {.kind = kit::Layout::Kind::Row, .gapX = 40, .padding = {0, side, 30, side}, .alignX = kit::Align::Centre});
}

}  // namespace

Questions::Questions(std::shared_ptr<const BaseUI> layer) : Mediator(NAME), layer_(std::move(layer)) {
    on(GlobalAlert::ALERT_SHOW, [this](const Notification& notification) {
        if (auto question = notification.body.thing<Question>()) ask(std::move(question));
    });
    on(GlobalAlert::ALERT_TAKE_BACK, [this](const Notification& notification) {
        leave([about = notification.body.text()](const Question& question) { return question.about == about; });
    });
    on(notify::FORGET_PLAYER,
       [this](const Notification&) { leave([](const Question& question) { return !question.outlivesReset; }); });
}

void Questions::ask(std::shared_ptr<Question> question) {
    const bool isRemark = !question->okHandler && !question->cancelHandler;
    if (isRemark && !asked_.empty() && asked_.back()->message == question->message) return;  // once is enough
    const auto isAboutIt = [&](const auto& one) { return !one->about.empty() && one->about == question->about; };
    if (const auto old = std::ranges::find_if(asked_, isAboutIt); old != asked_.end()) {
        if (old == asked_.begin()) closeAlert();
        *old = std::move(question);
    } else {
        asked_.push_back(std::move(question));
    }
    showNext(asked_.size() > 1);
}

void Questions::showNext(bool hasWaited) {
    if (alert_ || asked_.empty() || !layer_->stage()) return;
    const Question& question = *asked_.front();
    std::vector<kit::ButtonGroup::Item> buttons{{question.ok, [this] { answer(&Question::okHandler); }}};
    if (question.cancelHandler) buttons.push_back({question.cancel, [this] { answer(&Question::cancelHandler); }});
    alert_ = std::make_shared<kit::Alert>(question.message, question.title, std::move(buttons));
    alert_->scaleX = alert_->scaleY = static_cast<float>(Global::SCALE_RATE);
    kit::PopUps::show(*layer_->stage(), alert_);
    if (hasWaited) layer_->stage()->surprises(*alert_);  // his answer to another one has not called it
    dress(*alert_, question.cancelHandler != nullptr);
}

void Questions::answer(GlobalAlert::Handler Question::*handler) {
    MusicPlayer::playEffect("btn");
    const auto question = asked_.front();
    asked_.pop_front();
    closeAlert();
    if (const auto& answered = (*question).*handler) answered();  // it may ask the next question
    showNext();
}

void Questions::closeAlert() {
    if (alert_) kit::PopUps::close(*alert_);
    alert_.reset();
}

void Questions::escape() {
    if (asked_.empty()) return;
    const Question& question = *asked_.front();
    if (question.cancelHandler && question.cancel == GlobalAlert::CANCEL) return answer(&Question::cancelHandler);
    if (!question.cancelHandler && !question.okHandler) answer(&Question::okHandler);
}

bool Questions::enter() {
    const bool agrees = !asked_.empty() && asked_.front()->hearsEnter;
    if (agrees) answer(&Question::okHandler);
    return agrees;
}

void Questions::leave(const std::function<bool(const Question&)>& isIt) {
    if (!asked_.empty() && isIt(*asked_.front())) closeAlert();
    std::erase_if(asked_, [&](const auto& question) { return isIt(*question); });
    showNext();
}

}  // namespace game
