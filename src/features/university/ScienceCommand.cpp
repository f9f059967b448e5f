#include "features/university/ScienceCommand.h"

#include "game/building/BuildingUpgrade.h"
#include "game/core/Notifications.h"
#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/ScienceModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/ItemPrice.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"

namespace game {
namespace {

constexpr std::string_view UNIVERSITY = "UniverSityView";

void refreshDialog() {
    sendNotification(notify::UPDATE_DIALOG, {}, UNIVERSITY);
}

void showScience(const Value& reply) {
    sendNotification(notify::UPDATE_DIALOG, {{"science", reply["science_type"]}}, UNIVERSITY);
}

void askForSciences() {
    server().sendCommand(NET_COMM_SCIENCE_INFO);
}

void start(const Value& body) {
    const auto science = body.thing<ScienceVo>();
    if (!science || science->delay >= 1) return;
    if (UserInfoModel::gold < science->gold)
        return NetResultErrAlert::showErrAlert(ErrorMsgConstant::ENO_GOLD, Language::msg("failure_science_upgrade"));
    server().ask(NET_COMM_SCIENCE_UPGRADE, {science->nType});
}

void speedUp(const Value& body) {
    const auto science = body.thing<ScienceVo>();
    if (!science) return;
    const auto price = [science] {  // it may come to its end while he is asked
        return science->runs() ? std::optional(ItemPrice::SCIENCE_SPEED_UP) : std::nullopt;
    };
    payWith(price, [type = science->nType](int ingots) {
        server().ask(NET_COMM_SCIENCE_UPGRADE_ACC, {type, 1, ingots});
    });
}

// ---- the server's answers

void grow(const Value& reply) {
    ScienceModel::getInstance().addScience(reply["science_type"].integer(), true, reply["delay"].integer());
}

void started(const Value& reply) {
    if (const ScienceVo* science = ScienceModel::getInstance().ofType(reply["science_type"].integer()))
        UserInfoModel::gold -= science->gold;
    grow(reply);
}

void finished(const Value& reply) {
    if (reply["returnValue"].integer() == 1) {
        ScienceModel::getInstance().addScienceLv(reply["science_type"].integer(), 1);
        showScience(reply);
        tellDialog<Dialog>(UNIVERSITY, [](Dialog&) { say("citySoldier_msg_up_end"); });
    } else if (reply["delay"].integer() > 0) {
        grow(reply);
    }
}

// The reply names the items also when ingots took their place.
void spedUp(const Value& reply) {
    const int items = reply["pnum"].integer(), ingots = reply["money"].integer();
    const int price = ConstantGlobal::MONEY_ACC_SCIENCER();
    const bool inIngots = ingots != 0 && std::int64_t{items} * price == ingots;
    if (inIngots) {
        UserInfoModel::money -= ingots;
        say("upGrade_acc_OK", ingots);
    } else if (items > 0) {
        PropDictMode::propReduce(ConstantGlobal::PROP_KJJS, items);
        UserInfoModel::technologyBlueprint.refresh();
        say("upGrade_acc_OK2", items);
    }
    grow(reply);
}

void soldiersHaveCome(const Value& reply) {
    const int silver = reply["gold"].integer(), count = reply["armnum"].integer();
    if (ArmVo* soldier = ARMModel::getInstance().getARMInfoForType(reply["armtype"].integer())) {
        MathUtils::raise(soldier->have_num, count);
        say("citySoldier_tips_5", count, soldier->type, silver);
    }
    refreshDialog();
}

void showAndAsk(const Value& reply) {
    showScience(reply);
    askForSciences();
}

const std::vector<ReplyRow> SCIENCES = {
    {.id = NET_COMM_SCIENCE_UPGRADE,
     .change = started,
     .refusals = {{ErrorMsgConstant::JUSE_ONE_TODAY, ""}},
     .failed = "failure_science_upgrade",
     .then = showAndAsk,
     .refused = [](int) { askForSciences(); }},
    {.id = NET_COMM_SCIENCE_UPGRADE_ACC,
     .change = spedUp,
     .failed = "failure_science_upgrade_acc",
     .then = showAndAsk,
     .refused = [](int) { askForSciences(); }},
    {.id = NET_COMM_SET_ARM, .redraws = {UNIVERSITY}},
};

const std::vector<ReplyRow> SOLDIERS = {
    {.id = NET_COMM_CONSCRIPTION_ARM,
     .change = soldiersHaveCome,
     .paid = ReplyRow::COINS,
     .failed = "failure_conscription_arm"},
    {.id = NET_COMM_USE_ARM, .failed = "failure_use_arm"},
};

}  // namespace

ScienceCommand::ScienceCommand() {
    on(notify::SCIENCE_INFO, [](const Value&) { askForSciences(); });
    on(SCIENCE_UPGRADE, start);
    on(SCIENCE_UPGRADE_ACC, speedUp);
    on(SCIENCE_UPGRADE_FINISH,
       [](const Value& type) { server().ask(NET_COMM_SCIENCE_UPGRADE_FINISH, {type.integer()}); });
    on(UNIVER_SITY_BULING_UP, [](const Value&) { BuildingUpgrade::request(CityBuilding::UNIVERSITY); });
    on(ARM_SEQ, [](const Value& soldiers) { server().sendCommand(NET_COMM_SET_ARM, soldiers); });
    on(NET_COMM_SCIENCE_UPGRADE_FINISH, finished);
    hear(SCIENCES);
}

ARMCommand::ARMCommand() {
    on(CONSCRIPTION_ARM, [](const Value& body) {
        if (const auto science = body.thing<ScienceVo>()) server().ask(NET_COMM_CONSCRIPTION_ARM, {science->nType});
    });
    on(ARM_INFO, [](const Value&) { server().sendCommand(NET_COMM_ARM_INFO); });
    on(USE_ARM, [](const Value& request) { server().sendCommand(NET_COMM_USE_ARM, request); });
    hear(SOLDIERS);
}

}  // namespace game
