#include "game/session/Appraisal.h"

#include "game/model/ConstantGlobal.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"

namespace game {

void appraise() {
    constexpr int PEARL = ConstantGlobal::PROP_JIANDINGZHU;
    const Rule_prop* pearl = Ini_Rules::rulePropDict().find(PEARL);
    if (!pearl) return;
    payWith({.item = PEARL,
             .words = Language::msg("prop_message_1", pearl->strName, ingotsFor(PEARL)),
             .poor = "eno_money",
             .asksFirst = true},
            [](int ingots) { server().ask(NET_COMM_APPRECIATEPROP, {ingots}); });
}

}  // namespace game
