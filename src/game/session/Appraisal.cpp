#include "game/session/Appraisal.h"

#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"

namespace game {

void appraise() {
    const auto ask = [](int ingots) { Comm::instance().ask(NET_COMM_APPRECIATEPROP, {ingots}); };
    if (PropDictMode::count(ConstantGlobal::PROP_JIANDINGZHU) > 0) return ask(0);
    const Rule_prop* pearl = Ini_Rules::rulePropDict().find(ConstantGlobal::PROP_JIANDINGZHU);
    if (!pearl) return;
    const auto pay = [ask, price = pearl->nMoney] {
        if (UserInfoModel::money < price) return GlobalMessage::showMsg(Language::msg("eno_money"));
        ask(price);
    };
    GlobalAlert::show(Language::msg("prop_message_1", pearl->strName, pearl->nMoney), {}, pay, [] {});
}

}  // namespace game
