/*
 * Each ingot price is asked of ingotsFor by item number at every call; nothing is stored here.
 */
#include "game/model/ConstantGlobal.h"

#include "game/rules/Ini_Rules.h"

namespace game {

int ConstantGlobal::MONEY_REFRESH_GENERAL() {
    return ingotsFor(PROP_ZXB);
}
int ConstantGlobal::MONEY_REFRESH_SKILL() {
    return ingotsFor(PROP_JNS);
}
int ConstantGlobal::MONEY_ACC_SCIENCER() {
    return ingotsFor(PROP_KJJS);
}

}  // namespace game
