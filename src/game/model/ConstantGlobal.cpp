#include "game/model/ConstantGlobal.h"

#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

int priceOf(int item) {
    const Rule_prop* rule = Ini_Rules::rulePropDict().find(item);
    return rule ? rule->nMoney : 0;
}

}  // namespace

int ConstantGlobal::MONEY_REFRESH_GENERAL() {
    return priceOf(PROP_ZXB);
}
int ConstantGlobal::MONEY_REFRESH_SKILL() {
    return priceOf(PROP_JNS);
}
int ConstantGlobal::MONEY_ACC_SCIENCER() {
    return priceOf(PROP_KJJS);
}

}  // namespace game
