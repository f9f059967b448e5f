#include "game/net/HttpRequstPool.h"

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Utf8.h"
#include "kit/platform/Http.h"

namespace game {

std::string webAddress(std::string_view server, std::string_view path, Query query) {
    std::string address(server);
    if (address.find("://") == std::string::npos) {
        const int port = shell::ShellConfig::instance().httpPort;
        address = "http://" + kit::hostInAddress(address) + (port == 80 ? "" : ":" + std::to_string(port));
    }
    address += path;
    char separator = '?';
    for (const auto& [key, value] : query) {
        // A plus sign stands for a blank there.
        address.append(1, separator).append(key).append("=").append(kit::replaced(UrlEncode(value), "+", "%2B"));
        separator = '&';
    }
    return address;
}

std::string deviceTime() {
    return std::to_string(kit::Scheduler::current().clock().wall());
}

std::string loginAddress(const std::string& username, const std::string& token) {
    return webAddress(Global::CURRENT_SERVER, "/entry/login",
                      {{"servid", Global::CURRENT_SERVER_ID},
                       {"username", username},
                       {"password", token},
                       {"cp_name", std::string(Global::CP_NAME)},
                       {"time", deviceTime()}});
}

void HttpRequstPool::request(const std::string& url, std::function<void(const std::string&)> successCB,
                             std::function<void()> errorCB, bool reportFailure) {
    static const kit::Scope wholeRun;
    kit::httpGet(wholeRun, url, [=](const kit::HttpReply& reply) {
        if (reply.ok) {
            if (successCB) successCB(reply.body);
            return;
        }
        if (errorCB) errorCB();
        CClog(reportFailure ? LogTag::SERVER : LogTag::ERROR, "HttpRequstItem", "{0}: {1}", reply.error, url);
    });
}

}  // namespace game
