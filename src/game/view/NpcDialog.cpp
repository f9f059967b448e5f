#include "game/view/NpcDialog.h"

#include <utility>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/assets/Written.h"
#include "game/core/Global.h"
#include "game/rules/Language.h"

namespace game {
namespace {

constexpr float PANEL_Y = 200, PORTRAIT_LEFT_OF_PANEL = 580, TEXT_WIDTH = 470, BELOW_WORDS = 30, MOST_WORDS = 220,
                RIGHT_EDGE = 680;

std::string npcAtlas(std::string_view member) {
    return std::string(AssetsConstant::NPC) + std::string(member);
}

}  // namespace

NpcDialog::NpcDialog(Speech speech) : Dialog(ID), speech_(std::move(speech)) {
    isModel = false;  // it darkens the screen itself, and a tap there answers nothing
    setAtlases({CCpath(npcAtlas("/bg/bg")), CCpath(npcAtlas(twice(speech_.npcId)))});
    tips_.isThere = [this](std::string_view tarName) { return btnOk_ && tarName == lesson(); };
}

void NpcDialog::construct() {
    darkenScene();
    const kit::TexturePtr panel = picture("NpcBg");
    const float width = panel ? panel->width() : RIGHT_EDGE, room = Global::SCENE_WIDTH - width;
    const float left = Global::SCENE_WIDTH > defaultWidth ? room * 2 / 3 : room;
    npcImg_ = UIFactory::image(this, {.source = picture("1_0_1"), .x = left - PORTRAIT_LEFT_OF_PANEL});
    container_ = UIFactory::sprite(this, left, PANEL_Y);
    container_->name = "container";
    UIFactory::image(container_.get(), {.source = panel});

    addName();
    addMessage();
    placeAnswers();
    if (speech_.showCloseBtn) {
        const auto close = UIFactory::button(
            container_.get(), {.y = -20, .theme = BUTTON_NAME_CLOSE, .onTriggered = [this] { onCancel(); }});
        close->name = "close";
        close->x = width - close->width();
    }
    setNpcVisible(npcShown_);
    pointAtAnswer();
}

void NpcDialog::addName() {
    const auto name = UIFactory::sprite(container_.get());
    npcNamelbl_ = name;
    if (speech_.npcName.empty()) return;
    UIFactory::image(name.get(), {.source = picture("NpcName"), .x = 154, .y = 12});
    UIFactory::label(name.get(), {.x = 170, .y = 22})
        ->setHtml(withColours(Language::msg("town_task_lbl_4", speech_.npcName)));
}

void NpcDialog::addMessage() {
    kit::TextFormat format =
        textFormat(speech_.isLesson() ? Global::FONT_SIZE_BIG : Global::FONT_SIZE, PRIMARY_TEXT_COLOR);
    format.leading = static_cast<float>(std::max(speech_.leading, 0));
    const auto words = UIFactory::label(container_.get(), {.text = speech_.message,
                                                           .x = 170,
                                                           .y = 66,
                                                           .width = TEXT_WIDTH,
                                                           .textFormat = format,
                                                           .own = [](kit::Label& label) { label.setWrap(true); }});
    fitHeight(*words, format, MOST_WORDS);
    wordsEnd_ = words->y + words->height();
}

void NpcDialog::placeAnswers() {
    if (speech_.oklbl.empty()) return onTap(scope(), [this] { leave(); });
    const bool both = !speech_.oklbl1.empty();
    struct Place {
        float x, y, x1;
    };
    const Place places[] = {{both ? 200.F : 300.F, 204, 400}, {300, 240, 300}, {RIGHT_EDGE, 300, RIGHT_EDGE}};
    const Place& place = places[std::clamp(speech_.position, 0, 2)];
    const float y = std::max(place.y, wordsEnd_ + BELOW_WORDS);
    btnOk_ = answerButton(speech_.oklbl, place.x, y);
    btnOk_->name = "btnOk";
    btnOk_->on(kit::Event::TRIGGERED, [this](const kit::Event&) { onOk(); });
    if (!both) return;
    btnOk1_ = answerButton(speech_.oklbl1, place.x1, y);
    btnOk1_->on(kit::Event::TRIGGERED, [this](const kit::Event&) { onOk1(); });
}

std::shared_ptr<kit::Button> NpcDialog::answerButton(const std::string& label, float x, float y) {
    const auto button =
        UIFactory::button(container_.get(), {.label = label, .x = x, .y = y, .theme = BUTTON_NAME_GREEN});
    button->setWidth(button->width() + 30);
    if (speech_.position == 2) button->x = RIGHT_EDGE - button->width();
    return button;
}

void NpcDialog::setNpcVisible(bool isVisible) {
    npcShown_ = isVisible;
    for (const auto& part : {npcImg_, npcNamelbl_})
        if (part) part->visible = isVisible;
}

// A lesson's answer pulses, unless the tutorial has more to say about it.
void NpcDialog::pointAtAnswer() {
    if (!speech_.isLesson() || !btnOk_ || !NewerArrModel::getNewerData(ID).empty()) return;
    constexpr float SIZE = 104, INSIDE = 24;  // at the end of the button, and on it: he taps where it pulses
    const auto pulse = container_->add<newerTips>(Value{{"tipsVisible", 0}});
    pulse->x = btnOk_->x + btnOk_->width() - INSIDE - SIZE / 2;
    pulse->y = btnOk_->y + (btnOk_->height() - SIZE) / 2;
}

bool NpcDialog::leave() {
    if (speech_.showCloseBtn) onCancel();
    return speech_.showCloseBtn;
}

// Whoever hears the answer still finds this dialog open, so that what he has to say next waits its turn.
void NpcDialog::answer(std::string_view which) {
    if (cancelled_) return;
    if (which != "CANCEL") tips_.report(lesson());
    cancelled_ = which == "CANCEL";  // also from within an answer that closes all dialogs
    const auto self = shared_from_this();
    dispatch(CLOSE, which, true);
    onClose();
}

}  // namespace game
