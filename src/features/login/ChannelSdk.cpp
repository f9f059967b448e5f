#include "features/login/ChannelSdk.h"

#include "game/core/Persistence.h"
#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr const char* SECRET = "guest";  // name and token, parted by a blank

std::unique_ptr<ChannelSdk>& current() {
    static std::unique_ptr<ChannelSdk> sdk = std::make_unique<GuestChannel>();
    return sdk;
}

std::string guest() {
    std::string known = Persistence::secrets().find(SECRET);
    if (known.empty()) {
        known = "guest" + kit::hex(kit::randomBytes(4)) + " " + kit::hex(kit::randomBytes(16));
        Persistence::secrets().keep(SECRET, known);
    }
    return known;
}

}  // namespace

ChannelSdk& ChannelSdk::instance() {
    return *current();
}
void ChannelSdk::use(std::unique_ptr<ChannelSdk> sdk) {
    current() = std::move(sdk);
}

void GuestChannel::login() {
    static const kit::Scope wholeRun;
    kit::Scheduler::current().after(wholeRun, 0, [this] {
        const std::string who = guest();
        const std::string name = who.substr(0, who.find(' ')), token = who.substr(who.find(' ') + 1);
        const Identity identity{.mid = name, .username = name, .nickname = name, .token = token};
        if (onStatus) onStatus(LOGGED_IN, kit::json::write(kit::toValue(identity)));
    });
}

}  // namespace game
