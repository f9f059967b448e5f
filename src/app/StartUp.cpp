#include "app/StartUp.h"

#include "features/city/CityInside.h"
#include "features/city/CityInsideCommand.h"
#include "features/login/AccountForms.h"
#include "features/login/CreateRole.h"
#include "features/login/LoginCommand.h"
#include "features/login/LoginLayer.h"
#include "features/menu/MenuCommand.h"
#include "features/menu/OperatorLayer.h"
#include "features/palace/Palace.h"
#include "features/shrine/SacrificeRoom.h"
#include "features/university/ScienceCommand.h"
#include "features/university/UniverSityView.h"
#include "game/building/SacrificeRoomCommand.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/GameCommand.h"
#include "game/session/InitialCommand.h"
#include "game/session/UserInfoCommand.h"
#include "game/view/DialogLayer.h"
#include "game/view/Dialogs.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MaskMediator.h"
#include "game/view/MessageLayer.h"
#include "game/view/SceneLayer.h"

namespace game {
namespace {

std::vector<SceneRow> scenes() {
    using Row = SceneRow;
    const auto city = [] { return std::make_shared<CityInside>(); };
    return {
        {.key = MenuType::PALACE,
         .make = makePalace,
         .whenLeft = Row::Left::Ends,
         .song = "town",
         .chatButton = "RETURN_CHAT_BTN_POINT"},
        {.key = MenuType::CITY,
         .make = city,
         .whenLeft = Row::Left::IsForgotten,
         .song = "city",
         .chatButton = "CHANGE_CHAT_BTN_BESIDE"},
    };
}

std::vector<MenuRow> menu() {
    std::vector<MenuRow> rows = {{.key = MenuType::PALACE}, {.key = MenuType::BACK}, {.key = MenuType::CITY}};
    for (const std::string_view unfinished :
         {MenuType::SHOP, MenuType::COUNTRY_WAR, MenuType::TASK, MenuType::MAP, MenuType::COMMAND, MenuType::NOTICE,
          MenuType::FRIENDS, MenuType::PROP, MenuType::SYSTEM, MenuType::COMPETE, MenuType::ATHLETICS})
        rows.push_back({.key = unfinished, .beforeOpen = [](bool) { GlobalMessage::showMsg("此处尚未开放"); }});
    return rows;
}

void registerCommands() {
    AppFacade& app = AppFacade::getInstance();
    app.registerCommand<InitialCommand>(InitialCommand::INTIAL_COMM);
    app.registerCommand<UserInfoCommand>(UserInfoCommand::USERINFO_COMMAND);
    app.registerCommand<ChargeCommand>(ChargeCommand::CHARGE_COMMAND);
    app.registerCommand<LoginCommand>(LoginCommand::LOGIN_COMMAND);
    app.registerCommand<CreateRoleCommand>(CreateRoleCommand::CREATEROLE_COMMAND);
    app.registerCommand<RegisterCommand>(RegisterCommand::REGISTER_COMMAND);
    app.registerCommand<MenuCommand>(notify::MENU_COMMAND);
    app.registerCommand<ScenesCommand>(notify::SCENES_COMMAND);
    app.registerCommand<GameCommand>(notify::GAME_COMMAND);
    app.registerCommand<CityInsideCommand>(CityInsideCommand::CITYINSIDE_COMMAND);
    app.registerCommand<GenerallyCommand>(GenerallyCommand::GENERALLY_COMMAND);
    app.registerCommand<SacrificeRoomCommand>(SacrificeRoomCommand::SACRIFICEROOM_COMMAND);
    app.registerCommand<ScienceCommand>(notify::SCIENCE_COMMAND);
    app.registerCommand<ARMCommand>(ARMCommand::ARM_COMMAND);
}

void registerDialogs() {
    registerShrines();
    Dialogs::registry().enter(
        UniverSityView::ID, [] { return std::make_shared<UniverSityView>(); }, false);
}

}  // namespace

std::shared_ptr<Game> startUp() {
    const auto scene = std::make_shared<SceneLayer>(scenes());
    const auto buttons = std::make_shared<OperatorLayer>();
    const auto dialogs = std::make_shared<DialogLayer>();
    const auto login = std::make_shared<LoginLayer>();
    const auto messages = std::make_shared<MessageLayer>();
    const auto plain = [] { return std::make_shared<PlainLayer>(); };
    const auto game =
        std::make_shared<Game>(Game::Layers{scene, plain(), buttons, plain(), dialogs, login, messages, plain()});

    AppFacade& app = AppFacade::getInstance();
    app.registerMediator(std::make_shared<GameMediator>(game));
    app.registerMediator(std::make_shared<LoginLayerMediator>(login));
    app.registerMediator(std::make_shared<SceneMediator>(scene));
    app.registerMediator(std::make_shared<OperatorMediator>(buttons));
    app.registerMediator(std::make_shared<DialogMediator>(dialogs));
    app.registerMediator(std::make_shared<MessageMediator>(messages));
    app.registerMediator(std::make_shared<SpeechMediator>());
    app.registerMediator(std::make_shared<ChatCommunicatorProxy>());
    app.registerMediator(std::make_shared<MaskMediator>(game->layer(Game::MASK)));
    app.registerMediator(std::make_shared<SacrificeRoomMediator>());
    registerCommands();
    registerDialogs();
    MenuCommand::rows = menu();
    return game;
}

}  // namespace game
