#pragma once

#include <functional>
#include <string>

#include "kit/base/Scope.h"

namespace kit {

struct HttpReply {
    bool ok = false;  // a status below 400 and a whole body
    int status = 0;   // 0: no answer
    std::string body;
    std::string error;  // why not ok, for the log
};

struct HttpOptions {
    int connectSeconds = 10;
    int idleSeconds = 15;            // without a single byte
    std::size_t largest = 64 << 20;  // bytes; a larger body is an error
    // While the body comes in. `total` is 0 when the server does not tell it.
    std::function<void(std::size_t received, std::size_t total)> onProgress = {};
};

// As it stands in an address: one of IPv6 in brackets.
std::string hostInAddress(const std::string& host);

// Any number of requests at the same time, over http and https, also when a server has moved. `done` runs exactly once,
// or not at all when its owner has ended, which also abandons the transfer.
void httpGet(Life owner, const std::string& address, std::function<void(const HttpReply&)> done,
             HttpOptions options = {});

}  // namespace kit
