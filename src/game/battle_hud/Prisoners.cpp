#include "game/battle_hud/Prisoners.h"

#include "game/battle_hud/GenLevelDialog.h"
#include "game/battle_hud/PressLook.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/ItemPrice.h"
#include "game/sheets/SheetFile.h"
#include "kit/display/Filter.h"

namespace game {
namespace {

constexpr int TAUGHT_GENERAL = 56;  // who joins in the tutorial

int priceOf(PrisonersCard::Kind kind, const Enemy& enemy) {
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(enemy.general);
    if (!rule || Global::inTeach || kind == PrisonersCard::PERSUADE) return 0;
    return kind == PrisonersCard::SILVER ? prisonerSilver(*rule) : prisonerIngots(*rule);
}

std::string chanceOf(PrisonersCard::Kind kind, const Enemy& enemy) {
    if (kind == PrisonersCard::PERSUADE) return "成功率:" + std::to_string(enemy.captivePercent) + "%";
    return Global::inTeach ? "" : kind == PrisonersCard::SILVER ? "成功率:+45%" : "成功率:+90%";
}

}  // namespace

PrisonersCard::PrisonersCard(Kind kind, const Enemy& enemy, std::function<void(PrisonersCard&)> choose)
    : sheet_(*this, SheetFile::items("battle/capture-card")) {
    static constexpr const char *FACES[] = {"", "release", "nextTank", "wakeTank"},
                                *LABELS[] = {"", "劝降", "银子赏赐", "元宝赏赐"};
    constexpr float REST = 1.3F;
    sheet_.fill({{"chance", chanceOf(kind, enemy)},
                 {"face", std::string("STATUSBAR:") + FACES[kind]},
                 {"label", LABELS[kind]},
                 {"coin", kind == INGOTS ? "UI:money" : "UI:gold"},
                 {"price", kind == PERSUADE ? "" : std::to_string(priceOf(kind, enemy))}});
    scaleX = scaleY = REST;
    const auto release = [this, choose = std::move(choose)] {
        setChosen(true);
        choose(*this);
    };
    makePressable(*this, {.onRelease = release, .mayPress = [this] { return !isClick_; }, .rest = REST, .pressed = 1});
}

void PrisonersCard::setChosen(bool isChosen) {
    isClick_ = isChosen;
    sheet_.change({{"isChosen", isChosen}});
}

Prisoners::Prisoners(int stage, Heard heard)
    : SheetDialog(ID, "battle/capture"), stage_(stage), heard_(std::move(heard)), enemy_(enemyOf(stage)) {
    isModel = false;
    if (Global::inTeach) enemy_.general = TAUGHT_GENERAL;
}

void Prisoners::construct() {
    constexpr float FIRST_X = 380, PITCH = 220;
    darkenScene();
    lay();
    sheet_.fill({{"head", "STATUSBAR:head_" + std::to_string(headOf(enemy_.general))},
                 {"level", std::to_string(enemy_.level)},
                 {"name", Ini_Rules::ruleGeneralDict().nameOf(enemy_.general)}});
    for (const auto kind : {PrisonersCard::PERSUADE, PrisonersCard::SILVER, PrisonersCard::INGOTS}) {
        const auto card = sheet_.find("cards")->add<PrisonersCard>(
            kind, enemy_, [this, kind](PrisonersCard& one) { choose(kind, one); });
        card->name = "card" + std::to_string(kind - 1);
        card->x = FIRST_X + PITCH * (kind - 1);
        if (!Global::inTeach || kind == PrisonersCard::PERSUADE) continue;
        card->filter = kit::Filter::greyscale();
        card->touchable = false;
    }
}

void Prisoners::choose(PrisonersCard::Kind kind, PrisonersCard& card) {
    if (Global::inTeach) {
        openDialog(std::make_shared<RewordGenDialog>(TAUGHT_GENERAL, true));
        return onClose();
    }
    const int price = priceOf(kind, enemy_);
    if (kind != PrisonersCard::INGOTS)
        return price > UserInfoModel::gold ? GlobalMessage::showMsg("银子不足") : offer(kind);
    const auto refuse = [] { GlobalMessage::showMsg("元宝不足"); };
    const auto declined = [&card] { card.setChosen(false); };  // he may choose it again
    payWith({.each = price, .asks = ItemPrice::AS_SET, .refuse = refuse},
            scope().guard([this, kind](int) { offer(kind); }), scope().guard(declined));
}

void Prisoners::offer(PrisonersCard::Kind kind) {
    WatchedNumber& purse = kind == PrisonersCard::INGOTS ? UserInfoModel::money : UserInfoModel::gold;
    server().ask(NET_COMM_HALVEX_WAR_OPEN_GENERAL, {stage_, kind}, [heard = heard_](const Value& reply) {
        const bool joins = reply["result"].integer() == 1 && reply["gid"].integer() > -1;
        heard(joins ? reply["gtype"].integer() : 0);
    });
    if (const int price = priceOf(kind, enemy_); price > 0) purse -= price;
    onClose();
}

}  // namespace game
