#include "features/login/ChannelSdk.h"

#include "game/core/Persistence.h"
#include "game/core/Prompts.h"
#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using Store = kit::Secrets::Store;

constexpr const char* SECRET = "guest";  // name and token, parted by a blank

}  // namespace

ChannelSdk& ChannelSdk::instance() {
    static GuestChannel guest;
    return guest;
}

void GuestChannel::login() {
    constexpr int PATIENCE = 3000;  // ms; then the desktop asks the player something, or is very slow
    const auto remind = [] { GlobalMessage::showMsg("账号在系统密钥环中，请先解锁。"); };
    if (std::exchange(wasLocked_, false)) Persistence::secrets().open();
    kit::Timer reminder = kit::Scheduler::current().after(scope_, PATIENCE, remind);
    Persistence::settle(scope_, [this, remind, reminder](Store store) mutable {
        reminder.stop();
        if (!Persistence::secrets().find(SECRET).empty()) return answer();
        wasLocked_ = store == Store::Locked;
        wasLocked_ ? remind() : invite();
    });
}

// Somebody new, who is told before he makes a role that nobody will know him again.
void GuestChannel::invite() {
    const std::string name = "guest" + kit::hex(kit::randomBytes(4)), token = kit::hex(kit::randomBytes(16));
    Persistence::secrets().keep(SECRET, name + " " + token);
    Persistence::secrets().settle(scope_, [this](Store store) {
        if (store != Store::Lasting) GlobalAlert::show("系统的密钥环不可用，退出游戏后将无法找回新建的角色。");
        answer();
    });
}

void GuestChannel::answer() {
    const std::string who = Persistence::secrets().find(SECRET);
    const std::string name = who.substr(0, who.find(' ')), token = who.substr(who.find(' ') + 1);
    const Identity identity{.mid = name, .username = name, .nickname = name, .token = token};
    if (onStatus) onStatus(LOGGED_IN, kit::json::write(kit::toValue(identity)));
}

}  // namespace game
