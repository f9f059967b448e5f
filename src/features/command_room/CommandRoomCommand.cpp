#include "features/command_room/CommandRoomCommand.h"

#include "game/core/CClog.h"
#include "game/net/CommunicatorConstant.h"

namespace game {
namespace {

constexpr std::pair<int, std::string_view> LOGGED[] = {
    {NET_COMM_HORSE_UPGRADE, "坐骑升级返回类型"}, {NET_COMM_HORSE_TAKEON, "坐骑佩戴返回类型"},
    {NET_COMM_HORSE_TAKEOFF, "坐骑卸下返回类型"}, {NET_COMM_PET_UPGRADE, "神兽升级返回类型"},
    {NET_COMM_PET_TAKEON, "神兽佩戴返回类型"},    {NET_COMM_PET_TAKEOFF, "神兽卸下返回类型"},
    {NET_COMM_HORSE_BUY, "购买坐骑返回类型"},     {NET_COMM_GENERAL_BUY, "购买武将返回类型"},
};

}  // namespace

CommandRoomCommand::CommandRoomCommand() {
    hear(generalReplies());
    hear(belongingsReplies());
}

void CommandRoomCommand::execute(const Notification& notification) {
    ReplyCommand::execute(notification);
    for (const auto& [id, text] : LOGGED)
        if (notification.type == std::to_string(id))
            CClog(LogTag::DEBUG, "CommandRoomCommand", std::string(text) + "{0}",
                  notification.body["result"].integer());
}

}  // namespace game
