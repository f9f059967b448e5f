#include "Tour.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/view/DialogLayer.h"

using namespace game;

// From the rankings to a fight, and on to the arena. Nobody fights himself.
const Stage duel("duel", [](Player& player) {
    openDialog("Rank");
    player.tap("fight");
    player.waitFor("the battle", [] { return Global::CURRENT_SCENE == MenuType::TURN; });
    player.lookFor("返回", 90);
    player.tap("返回");
    player.waitFor("the arena",
                   [] { return openDialogOf("AthleticsMap") && Global::CURRENT_SCENE == MenuType::PALACE; });
    player.wait(4);
    player.picture("back");

    openDialog("Rank");
    player.wait(2);
    const Value first = {{"ranknum", 1}, {"nickname", UserInfoModel::strNickName}, {"repute", 9'999}};
    server().hear(NET_COMM_USER_REPUTE_RANK, {{"arr", Value::list({first})}});
    if (player.see("fight")) throw std::runtime_error("he can fight himself");
});
