#include "game/shrine/BuildingAnswerPanel.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Notices.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/LangChat.h"
#include "game/rules/Language.h"
#include "game/shrine/SacrificeRoomCommand.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr float PICTURE_X = 280, PICTURE_Y = 456, ANSWERS_X = 524, ANSWERS_Y = 344, ANSWER_WIDTH = 192;

}  // namespace

BuildingAnswerPanel::BuildingAnswerPanel(const Rule_building_question& riddle)
    : Dialog("BuildingAnswerPanel"), riddle_(riddle) {
    isModel = false;
    const std::string number = std::to_string(questionAtlas(riddle.nType));
    setAtlases({CCpath(std::string(AssetsConstant::QUESTION_HALVEX) + number + "/halvex" + number)});
}

void BuildingAnswerPanel::construct() {
    const auto shade = UIFactory::quad(
        this,
        {.x = -Global::SCENE_WIDTH / 2.F, .width = Global::SCENE_WIDTH * 2.F, .height = Global::SCENE_HEIGHT * 1.F});
    shade->opacity = modeAlpha;
    const auto board = UIFactory::image(this, {.source = UIAssets::getTexture("infoBG")});
    board->setWidth(defaultWidth), board->setHeight(defaultHeight);
    UIFactory::label(this, {.text = riddle_.strTitle, .y = 40, .width = defaultWidth, .theme = LABEL_YELLOW_CENTER});
    UIFactory::label(this, {.x = 70,
                            .y = 92,
                            .width = defaultWidth - 140,
                            .textFormat = textFormat(Global::FONT_SIZE, PRIMARY_TEXT_COLOR),
                            .own = [this](kit::Label& text) {
                                text.setWrap(true);
                                text.setHtml(riddle_.strContent);
                            }});
    addPicture();
    addAnswers();
    fit();
}

void BuildingAnswerPanel::addPicture() {
    constexpr int TALL = 48;  // stands higher than the others
    const auto image =
        UIFactory::image(this, {.source = picture(std::to_string(riddle_.nType)), .x = PICTURE_X, .y = PICTURE_Y});
    image->pivotX = image->width() / 2, image->pivotY = image->height() / 2;
    if (riddle_.nType == TALL) image->y -= 70;
}

void BuildingAnswerPanel::addAnswers() {
    int number = 0;
    for (const std::string* item : {&riddle_.strItem1, &riddle_.strItem2, &riddle_.strItem3, &riddle_.strItem4}) {
        const float column = number % 2, row = number / 2;
        ++number;
        UIFactory::button(this, {.label = *item,
                                 .x = ANSWERS_X + column * (ANSWER_WIDTH + 8),
                                 .y = ANSWERS_Y + row * 80,
                                 .width = ANSWER_WIDTH,
                                 .theme = BUTTON_NAME_GREEN,
                                 .onTriggered = [this, number] { answer(number); }});
    }
    UIFactory::button(this, {.label = Language::msg("building_answer_question_for_help"),
                             .x = ANSWERS_X + (ANSWER_WIDTH + 8) / 2,
                             .y = ANSWERS_Y + 180,
                             .width = ANSWER_WIDTH,
                             .theme = BUTTON_NAME_ORANGE,
                             .onTriggered = [this] { sendHelpInfoToChat(); }});
}

void BuildingAnswerPanel::answer(int number) {
    const auto self = shared_from_this();
    onClose();
    sendNotification(SacrificeRoomCommand::SACRIFICEROOM_COMMAND, Value::list({riddle_.nType, number}),
                     SacrificeRoomCommand::BUILDING_ANSWER_QUESSION);
}

void BuildingAnswerPanel::sendHelpInfoToChat() {
    const auto self = shared_from_this();
    MusicPlayer::playEffect("btn");
    if (PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) == 0)
        return GlobalMessage::showMsg(LangChat::sentence("netWorldMissProp"));
    sendNotification("SEND_WORD_MES",
                     Value::object({{"title", UserInfoModel::strNickName},
                                    {"msg", Language::msg("building_show_help_msg_content", riddle_.strTitle)},
                                    {"teamId", -1}}));
    GlobalMessage::showMsg(Language::msg("building_show_help_msg_success"));
    onClose();
}

}  // namespace game
