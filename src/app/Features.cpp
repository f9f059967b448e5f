#include "app/Features.h"

#include "game/core/MenuType.h"
#include "game/core/Prompts.h"

namespace game {
namespace {

// The buttons whose features are still to come; each of those takes its key over.
void enterUnfinished(Registry& game) {
    for (const std::string_view key :
         {MenuType::SHOP, MenuType::COUNTRY_WAR, MenuType::TASK, MenuType::MAP, MenuType::COMMAND, MenuType::NOTICE,
          MenuType::FRIENDS, MenuType::SYSTEM, MenuType::COMPETE, MenuType::ATHLETICS})
        game.menu(key, [](const Notification&) { GlobalMessage::showMsg("此处尚未开放"); });
}

}  // namespace

// Calls the function by which a folder enters what it holds.
#define ENTER(feature)       \
    void feature(Registry&); \
    feature(game)

void enterFeatures(Registry& game) {
    enterUnfinished(game);
    ENTER(enterBag);
    ENTER(enterBuildings);
    ENTER(enterCity);
    ENTER(enterLogin);
    ENTER(enterMenu);
    ENTER(enterPalace);
    ENTER(enterSession);
    ENTER(enterShrines);
    ENTER(enterUniversity);
}

}  // namespace game
