#pragma once

#include <gmock/gmock.h>

#include "features/command_room/CommandRoomCommand.h"
#include "features/command_room/EquipmentChange.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ARMModel.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

namespace game {

// Hears what the player reads, and which dialogs are drawn anew.
struct Witness : Mediator {
    std::vector<std::string> toasts, redraws;
    std::shared_ptr<GlobalAlert::Question> question;
    Witness() : Mediator("witness") {
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { toasts.emplace_back(n.body[0].text()); });
        on(notify::UPDATE_DIALOG, [this](const Notification& n) { redraws.push_back(n.type); });
        on(GlobalAlert::ALERT_SHOW,
           [this](const Notification& n) { question = n.body.thing<GlobalAlert::Question>(); });
    }
};

// A player in his command room: the captain 11 and general 12 stand in the formation, 13 and 14 rest.
struct CommandRoomTest : testing::Test {
    using Player = UserInfoModel;
    static constexpr int PEARL = ConstantGlobal::PROP_LINGZHU, KEY = ConstantGlobal::PROP_LJ;

    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<Witness> witness = std::make_shared<Witness>();

    void SetUp() override {
        AppFacade::getInstance().registerCommand<CommandRoomCommand>(CommandRoomCommand::COMMANDROOM_COMMAND);
        AppFacade::getInstance().registerMediator(std::make_shared<CommandRoomMediator>());
        AppFacade::getInstance().registerMediator(witness);
        Global::CURRENT_SCENE = MenuType::COMMAND;
        Player::gold = 100'000, Player::money = 1'000;
        PropDictMode::dictProp = {{7, 1}, {8, 1}, {PEARL, 20}, {ConstantGlobal::PROP_GAIMING, 2}, {KEY, 8}};
        enlist(11, 2, 3), enlist(12, 1, 20), enlist(13, 150, 10), enlist(14, 105, 5);
        Player::generalFormation = {11, 0, 0, 0, 12, 0, 0, 0, 0};
        Player::generalQueue = {11, 12};
        Player::genCaptain = 11, Player::general_num = 0;
        Player::buyGoodsNow = {105, 135, 1031, 8};
    }
    void TearDown() override {
        server().forget();
        EquipmentChange::forget();
        AppFacade::getInstance().clear();
        GeneralArrModel::clear(), EquipmentDictMode::clear(), SkillDictModel::clear(), StoneDictModel::clear();
        HorseDictModel::clear(), PetDictModel::clear(), PropDictMode::clear(), ARMModel::getInstance().clear();
        Player::clear();
        Global::CURRENT_SCENE.clear();
    }

    static void enlist(int id, int type, int level) {
        Data_CommandRoom::updateGeneral({{"gid", id},
                                         {"type", type},
                                         {"name", Ini_Rules::ruleGeneralDict().find(type)->strName},
                                         {"level", level},
                                         {"force", 100},
                                         {"defend", 100},
                                         {"power", 100},
                                         {"speed", 100},
                                         {"skill_hole", 2}});
        Data_CommandRoom::recompute(*general(id));
    }
    static GeneralPtr general(int id) { return GeneralArrModel::getGeneralById(id); }
    static std::array<int, 4> sums(int id) {  // force, defend, power, speed
        const GeneralPtr one = general(id);
        return {one->nForce, one->nDefend, one->nPower, one->nSpeed};
    }

    static void reply(int id, Value::Object fields, int result = 1) {
        fields.emplace_back("result", result);
        server().hear(id, Value::object(std::move(fields)));
    }
    static void refuse(int id, int result = -1) { reply(id, {}, result); }
    std::vector<std::string> read() { return std::exchange(witness->toasts, {}); }
    static Value asked(int id) { return server().onItsWay(id); }

    static void own(int id, int type, int wearer = -1, int extraKind = 0, int extra = 0) {
        EquipmentDictMode::equipmentIncrease(id, type, extraKind, extra);
        if (wearer > 0) reply(NET_COMM_EQUIP_TAKEON, {{"equipid", id}, {"gid", wearer}});
    }
};

}  // namespace game
