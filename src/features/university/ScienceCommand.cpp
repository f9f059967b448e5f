#include "features/university/ScienceCommand.h"

#include "features/university/UniverSityView.h"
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

namespace game {
namespace {

void refreshDialog() {
    sendNotification(notify::UPDATE_DIALOG, {}, UniverSityView::ID);
}

void askForSciences() {
    server().sendCommand(NET_COMM_SCIENCE_INFO);
}

void refuse(int result, std::string_view title) {
    NetResultErrAlert::showErrAlert(result, Language::msg(title));
}

// The reply names the items also when ingots took their place.
void paySpeedUp(int items, int ingots) {
    const int price = ConstantGlobal::MONEY_ACC_SCIENCER();
    const bool inIngots = ingots != 0 && items * price == ingots;
    if (inIngots) {
        UserInfoModel::money -= ingots;
        say("upGrade_acc_OK", ingots);
    } else if (items > 0) {
        PropDictMode::propReduce(ConstantGlobal::PROP_KJJS, items);
        UserInfoModel::technologyBlueprint.refresh();
        say("upGrade_acc_OK2", items);
    }
}

void soldiersHaveCome(const Value& reply) {
    const int silver = reply["gold"].integer(), count = reply["armnum"].integer();
    if (ArmVo* soldier = ARMModel::getInstance().getARMInfoForType(reply["armtype"].integer())) {
        MathUtils::raise(soldier->have_num, count);
        say("citySoldier_tips_5", count, soldier->type, silver);
    }
    refreshDialog();
}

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
    on(SCIENCE_UPGRADE, &ScienceCommand::start);
    on(SCIENCE_UPGRADE_ACC, &ScienceCommand::speedUp);
    on(SCIENCE_UPGRADE_FINISH,
       [](const Value& type) { server().ask(NET_COMM_SCIENCE_UPGRADE_FINISH, {type.integer()}); });
    on(UNIVER_SITY_BULING_UP, [](const Value&) { BuildingUpgrade::request(CityBuilding::UNIVERSITY); });
    on(ARM_SEQ, [](const Value& soldiers) { server().sendCommand(NET_COMM_SET_ARM, soldiers); });
    on(NET_COMM_SCIENCE_UPGRADE, &ScienceCommand::onNET_COMM_SCIENCE_UPGRADE);
    on(NET_COMM_SCIENCE_UPGRADE_FINISH, &ScienceCommand::onNET_COMM_SCIENCE_UPGRADE_FINISH);
    on(NET_COMM_SCIENCE_UPGRADE_ACC, &ScienceCommand::onNET_COMM_SCIENCE_UPGRADE_ACC);
    on(NET_COMM_SET_ARM, [](const Value& reply) {
        if (reply["result"].integer() == 1) refreshDialog();
    });
}

void ScienceCommand::start(const Value& body) {
    const auto science = body.thing<ScienceVo>();
    if (!science || science->delay >= 1) return;
    if (UserInfoModel::gold < science->gold) return refuse(ErrorMsgConstant::ENO_GOLD, "failure_science_upgrade");
    server().ask(NET_COMM_SCIENCE_UPGRADE, {science->nType});
}

void ScienceCommand::speedUp(const Value& body) {
    const auto science = body.thing<ScienceVo>();
    if (!science) return;
    const auto price = [science] {  // it may come to its end while he is asked
        return science->runs() ? std::optional(ItemPrice::SCIENCE_SPEED_UP) : std::nullopt;
    };
    payWith(price, [type = science->nType](int ingots) {
        server().ask(NET_COMM_SCIENCE_UPGRADE_ACC, {type, 1, ingots});
    });
}

void ScienceCommand::onNET_COMM_SCIENCE_UPGRADE(const Value& reply) {
    const int result = reply["result"].integer(), type = reply["science_type"].integer();
    if (result == 1) {
        if (const ScienceVo* science = ScienceModel::getInstance().ofType(type)) UserInfoModel::gold -= science->gold;
        ScienceModel::getInstance().addScience(type, true, reply["delay"].integer());
        refreshDialog();
    } else if (result != ErrorMsgConstant::JUSE_ONE_TODAY) {
        refuse(result, "failure_science_upgrade");
    }
    askForSciences();
}

void ScienceCommand::onNET_COMM_SCIENCE_UPGRADE_FINISH(const Value& reply) {
    const int type = reply["science_type"].integer(), delay = reply["delay"].integer();
    if (reply["returnValue"].integer() == 1) {
        ScienceModel::getInstance().addScienceLv(type, 1);
        refreshDialog();
        tellDialog<UniverSityView>([](auto&) { say("citySoldier_msg_up_end"); });
    } else if (delay > 0) {
        ScienceModel::getInstance().addScience(type, true, delay);
    }
}

void ScienceCommand::onNET_COMM_SCIENCE_UPGRADE_ACC(const Value& reply) {
    if (const int result = reply["result"].integer(); result == 1) {
        paySpeedUp(reply["pnum"].integer(), reply["money"].integer());
        ScienceModel::getInstance().addScience(reply["science_type"].integer(), true, reply["delay"].integer());
        refreshDialog();
    } else {
        refuse(result, "failure_science_upgrade_acc");
    }
    askForSciences();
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
