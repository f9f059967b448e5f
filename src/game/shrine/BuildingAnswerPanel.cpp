#include "game/shrine/BuildingAnswerPanel.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/shrine/SacrificeRoomCommand.h"

namespace game {

BuildingAnswerPanel::BuildingAnswerPanel(const Rule_building_question& riddle)
    : Dialog("BuildingAnswerPanel"), riddle_(riddle) {
    isModel = false;
}

void BuildingAnswerPanel::construct() {
    constexpr float WIDTH = 760, HEIGHT = 440, MARGIN = 60, BUTTON = 300;
    const auto shade = UIFactory::quad(
        this,
        {.x = -Global::SCENE_WIDTH / 2.F, .width = Global::SCENE_WIDTH * 2.F, .height = Global::SCENE_HEIGHT * 1.F});
    shade->opacity = modeAlpha;
    const auto box = UIFactory::sprite(this, (defaultWidth - WIDTH) / 2, (defaultHeight - HEIGHT) / 2);
    UIAssets::getBlackBgImage(static_cast<int>(WIDTH), static_cast<int>(HEIGHT), box.get());
    UIFactory::label(box.get(), {.text = riddle_.strTitle, .y = 72, .width = WIDTH, .theme = LABEL_YELLOW_CENTER});
    UIFactory::label(box.get(), {.x = MARGIN,
                                 .y = 120,
                                 .width = WIDTH - 2 * MARGIN,
                                 .textFormat = textFormat(Global::FONT_SIZE, PRIMARY_TEXT_COLOR),
                                 .own = [this](kit::Label& text) {
                                     text.setWrap(true);
                                     text.setHtml(riddle_.strContent);
                                 }});
    int number = 0;
    for (const std::string* item : {&riddle_.strItem1, &riddle_.strItem2, &riddle_.strItem3, &riddle_.strItem4}) {
        const float column = number % 2, row = number / 2;
        ++number;
        UIFactory::button(box.get(), {.label = *item,
                                      .x = column == 0 ? MARGIN : WIDTH - MARGIN - BUTTON,
                                      .y = 280 + row * 70,
                                      .width = BUTTON,
                                      .theme = BUTTON_NAME_GREEN,
                                      .onTriggered = [this, number] { answer(number); }});
    }
    fit();
}

void BuildingAnswerPanel::answer(int number) {
    const auto self = shared_from_this();
    onClose();
    sendNotification(SacrificeRoomCommand::SACRIFICEROOM_COMMAND, Value::list({riddle_.nType, number}),
                     SacrificeRoomCommand::BUILDING_ANSWER_QUESSION);
}

}  // namespace game
