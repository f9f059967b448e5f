/*
 * Fills the general answer panel with a shrine's riddle: an answer goes to SacrificeRoomCommand as
 * the pair of riddle type and answer, and "help" posts the riddle's title to the chat and closes
 * the panel.
 */
#include "features/shrine/BuildingAnswerPanel.h"

#include "game/building/SacrificeRoomCommand.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr std::string_view CHAT = "CHAT_MEDIATOR";  // who takes the call for help

}  // namespace

// The callback and riddle_ both hold references, so the riddle must outlive the panel; a temporary
// would not do.
BuildingAnswerPanel::BuildingAnswerPanel(const Rule_building_question& riddle)
    : AnswerPanel("BuildingAnswerPanel", riddleOf(riddle, riddle.nType, atlasOf(riddle.nType)),
                  [&riddle](int answer) {
                      sendNotification(SacrificeRoomCommand::SACRIFICEROOM_COMMAND, Value::list({riddle.nType, answer}),
                                       SacrificeRoomCommand::BUILDING_ANSWER_QUESSION);
                  }),
      riddle_(riddle) {}

void BuildingAnswerPanel::construct() {
    AnswerPanel::construct();
    // isHeard is true when the chat's mediator is registered and can take a call.
    sheet_.change({{"isForAll", true}, {"isHeard", AppFacade::getInstance().retrieveMediator(CHAT) != nullptr}});
    sheet_.on("help", [this] { sendHelpInfoToChat(); });
}

void BuildingAnswerPanel::sendHelpInfoToChat() {
    // A call that may not be made leaves the panel open.
    if (!ChatCommunicatorProxy::mayCall()) return;
    sendNotification("SEND_WORD_MES", {{"title", UserInfoModel::strNickName},
                                       {"msg", Language::msg("building_show_help_msg_content", riddle_.strTitle)},
                                       {"teamId", -1}});
    say("building_show_help_msg_success");
    onClose();
}

}  // namespace game
