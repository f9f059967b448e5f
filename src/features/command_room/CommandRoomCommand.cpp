#include "features/command_room/CommandRoomCommand.h"

#include "game/core/CClog.h"
#include "game/net/CommunicatorConstant.h"

namespace game {
namespace {

// What the log tells of an answer: of any, of every refusal, or of one result alone.
struct Line {
    static constexpr int ANY = 0, REFUSED = -1, NO_PLACE = -50;

    int id;
    std::string_view text;  // {0}: the result
    int result = ANY;
    std::string_view tag = LogTag::DEBUG;

    bool tells(int answered) const {
        return result == ANY || result == answered || (result == REFUSED && answered != 1);
    }
};
constexpr Line LINES[] = {
    {NET_COMM_HORSE_UPGRADE, "坐骑升级返回类型{0}"},
    {NET_COMM_HORSE_TAKEON, "坐骑佩戴返回类型{0}"},
    {NET_COMM_HORSE_TAKEOFF, "坐骑卸下返回类型{0}"},
    {NET_COMM_PET_UPGRADE, "神兽升级返回类型{0}"},
    {NET_COMM_PET_TAKEON, "神兽佩戴返回类型{0}"},
    {NET_COMM_PET_TAKEOFF, "神兽卸下返回类型{0}"},
    {NET_COMM_HORSE_BUY, "购买坐骑返回类型{0}"},
    {NET_COMM_GENERAL_BUY, "购买武将返回类型{0}"},
    {NET_COMM_GENERAL_BUY, "购买失败 失败类型{0}", Line::REFUSED},
    {NET_COMM_GENERAL_FORMATION, "布阵失败", Line::REFUSED, "general"},
    {NET_COMM_GENERAL_WORK, "武将卡位满", Line::NO_PLACE, "general"},
    {NET_COMM_GENERAL_FREE, "武将卡位满", Line::NO_PLACE, "general"},
    {NET_COMM_GENERAL_ARM, "兵种佩戴失败!", Line::REFUSED, "net"},
};

}  // namespace

CommandRoomCommand::CommandRoomCommand() {
    hear(generalReplies());
    hear(belongingsReplies());
}

void CommandRoomCommand::execute(const Notification& notification) {
    ReplyCommand::execute(notification);
    const int result = notification.body["result"].integer();
    for (const Line& line : LINES)
        if (notification.type == std::to_string(line.id) && line.tells(result))
            CClog(line.tag, "CommandRoomCommand", line.text, result);
}

}  // namespace game
