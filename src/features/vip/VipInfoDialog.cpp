#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr double FULL_BAR = 444;
constexpr int TOP = ConstantGlobal::MAX_VIP_LV;

int percent(double fraction) {
    return static_cast<int>(fraction * 100 + 1e-9);
}

std::string secondGift(const Rule_vip& vip) {
    return vip.nType == 1 ? Language::msg("vip_info_9") : Language::msg("vip_info_6", percent(vip.fAttack));
}

std::string lastGift(const Rule_vip& vip) {
    if (vip.nType <= 2) return Language::msg("vip_info_5");
    if (vip.nType == 3) return Language::msg("vip_info_10");
    const Rule_prop* gift = vip.nType == 4 ? nullptr : Ini_Rules::rulePropDict().find(vip.nEquip);
    return gift ? Language::msg("vip_info_8", gift->strName) : std::string();
}

Value card(const Rule_vip& vip) {
    const bool isReached = UserInfoModel::vipLv >= vip.nType;
    Value gifts = Value::list();
    for (const std::string& gift :
         {Language::msg("vip_info_2", percent(vip.fExp)), secondGift(vip),
          Language::msg("vip_info_3", percent(vip.fPower)), Language::msg("vip_info_4", vip.nWarNum),
          Language::msg("vip_info_7", vip.nBuilding), lastGift(vip)})
        gifts.add({{"gift", gift}});
    return Value{{"ground", isReached ? "VIP:vipitem" : "VIP:vipitemSelect"},
                 {"level", std::to_string(vip.nType)},
                 {"isReached", isReached},
                 {"sum", Language::msg("vip_info_1", vip.nMoney)},
                 {"gifts", gifts}};
}

Value words() {
    const int level = UserInfoModel::vipLv, charged = UserInfoModel::totalCharge;
    const Rule_vip* next = Ini_Rules::ruleVipDic().find(level + 1);
    const int first = std::clamp(level, 1, TOP);
    Value cards = Value::list();
    for (const int shown : {first, first + 1})
        if (const Rule_vip* vip = Ini_Rules::ruleVipDic().find(shown)) cards.add(card(*vip));
    return Value{
        {"level", std::to_string(level)},
        {"bar", next ? std::clamp(FULL_BAR * charged / next->nMoney, 0.0, FULL_BAR) : FULL_BAR},
        {"next", next ? Language::msg("next_need_money",
                                      std::max(MathUtils::sum(next->nMoney, -std::int64_t{charged}), 0), level + 1)
                      : Language::msg("next_need_money", 0, TOP)},
        {"left", cards.size() > 1 ? 40 : 265},
        {"cards", cards}};
}

}  // namespace

// The player's VIP level, how far the next one is, and what both give.
class VipInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "VipInfoDialog";

    VipInfoDialog() : SheetDialog(ID, "town/vip") {}
    void update(const Value&) override { sheet_.fill(words()); }

protected:
    void construct() override {
        lay();
        update({});
    }
};

void enterVip(Registry& game) {
    game.dialog<VipInfoDialog>();
}

}  // namespace game
