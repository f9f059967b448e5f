#include "game/sheets/AnswerPanel.h"

#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/sheets/Deafen.h"

namespace game {

AnswerPanel::AnswerPanel(std::string_view id, Riddle riddle, OnAnswer onAnswer)
    : SheetDialog(id, "people/riddle"), riddle_(std::move(riddle)), onAnswer_(std::move(onAnswer)) {
    isModel = false;  // a tap beside it closes nothing
    setAtlases({CCpath(riddle_.atlas)});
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
    constexpr int TALL = 48;  // of the levels' pictures; it stands higher than the others
    const bool isTall = riddle_.number == TALL && riddle_.atlas != AssetsConstant::QUESTION_TOWN;
    darkenScene();
    deafen(*lay());
    Value words = {{"title", riddle_.title},
                   {"content", riddle_.content},
                   {"contentY", riddle_.title.empty() ? 50 : 92},
                   {"pictureY", isTall ? 386 : 456}};
    for (int number = 1; const std::string& text : riddle_.answers) {
        const std::string name = "answer" + std::to_string(number);
        words.set(name, text);
        sheet_.on(name, [this, number] { answer(number); });
        ++number;
    }
    sheet_.fill(words);
    kit::centred(sheet_.find("picture")->add<kit::Image>(picture(std::to_string(riddle_.number))));
}

void AnswerPanel::answer(int number) {
    makeWay();
    if (onAnswer_) onAnswer_(number);
}

}  // namespace game
