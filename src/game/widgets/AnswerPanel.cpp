#include "game/widgets/AnswerPanel.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr std::string_view ID = "AnswerPanel";
constexpr float PICTURE_X = 280, PICTURE_Y = 456, ANSWERS_X = 524, ANSWERS_Y = 344;

}  // namespace

AnswerPanel::AnswerPanel(std::string_view id, Riddle riddle, OnAnswer onAnswer)
    : Dialog(id, {riddle.atlas}), riddle_(std::move(riddle)), onAnswer_(std::move(onAnswer)) {
    isModel = false;  // a tap beside it closes nothing
}

std::string AnswerPanel::atlasOf(int number) {
    const std::string pack = std::to_string(questionAtlas(number));
    return std::string(AssetsConstant::QUESTION_HALVEX) + pack + "/halvex" + pack;
}

std::shared_ptr<AnswerPanel> AnswerPanel::ofLevel(int level, OnAnswer onAnswer) {
    const Rule_npc_question* rule = Ini_Rules::ruleNpcQuestion().find(level);
    if (!rule) return nullptr;
    return std::make_shared<AnswerPanel>(ID, riddleOf(*rule, level, atlasOf(level)), std::move(onAnswer));
}

std::shared_ptr<AnswerPanel> AnswerPanel::ofTown(int number) {
    const Rule_tower_question* rule = Ini_Rules::ruleTownQuestion().find(number);
    if (!rule) return nullptr;
    return std::make_shared<AnswerPanel>(
        ID, riddleOf(*rule, number, std::string(AssetsConstant::QUESTION_TOWN)),
        [number](int answer) { server().sendCommand(NET_COMM_TOWER_QUESTION_ANSWER, number, answer); });
}

void AnswerPanel::construct() {
    darkenScene();
    frame_ = addFrame();
    const auto board = UIFactory::image(frame_.get(), {.source = UIAssets::getTexture("infoBG")});
    board->setWidth(defaultWidth), board->setHeight(defaultHeight);
    UIFactory::label(frame_.get(),
                     {.text = riddle_.title, .y = 40, .width = defaultWidth, .theme = LABEL_YELLOW_CENTER});
    UIFactory::label(frame_.get(), {.x = 70,
                                    .y = riddle_.title.empty() ? 50.F : 92.F,
                                    .width = defaultWidth - 140,
                                    .textFormat = textFormat(Global::FONT_SIZE, PRIMARY_TEXT_COLOR),
                                    .own = [this](kit::Label& text) {
                                        text.setWrap(true);
                                        text.setHtml(riddle_.content);
                                    }});
    addPicture();
    addAnswers();
}

void AnswerPanel::addPicture() {
    constexpr int TALL = 48;  // of the levels' pictures; it stands higher than the others
    const auto image = kit::centred(UIFactory::image(
        frame_.get(), {.source = picture(std::to_string(riddle_.number)), .x = PICTURE_X, .y = PICTURE_Y}));
    if (riddle_.number == TALL && riddle_.atlas != AssetsConstant::QUESTION_TOWN) image->y -= 70;
}

void AnswerPanel::addAnswers() {
    int number = 0;
    for (const std::string& text : riddle_.answers) {
        const float column = number % 2, row = number / 2;
        ++number;
        UIFactory::button(frame_.get(), {.label = text,
                                         .x = ANSWERS_X + column * (ANSWER_WIDTH + 8),
                                         .y = ANSWERS_Y + row * 80,
                                         .width = ANSWER_WIDTH,
                                         .theme = BUTTON_NAME_GREEN,
                                         .onTriggered = [this, number] { answer(number); }})
            ->name = "answer" + std::to_string(number);
    }
}

void AnswerPanel::answer(int number) {
    const auto self = shared_from_this();
    onClose();
    if (onAnswer_) onAnswer_(number);
}

}  // namespace game
