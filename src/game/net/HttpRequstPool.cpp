#include "game/net/HttpRequstPool.h"

#include "game/core/CClog.h"
#include "kit/platform/Http.h"

namespace game {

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
