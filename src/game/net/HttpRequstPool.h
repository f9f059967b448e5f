#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace game {

using Query = std::initializer_list<std::pair<std::string_view, std::string>>;

// A page of a game server or service with its query, every value encoded. A server without a scheme is asked by plain
// HTTP, as its list gives it.
std::string webAddress(std::string_view server, std::string_view path, Query query = {});

std::string deviceTime();  // milliseconds since 1970, as the requests carry it

// The login at the chosen server.
std::string loginAddress(const std::string& username, const std::string& token);

namespace HttpRequstPool {

// A GET of a whole address. Exactly one of the two runs; a caller that may end before the reply hands over guarded
// ones (kit::Scope::guard). Failures are logged without passwords and reported to the log service, unless it was the
// log service that failed.
void request(const std::string& url, std::function<void(const std::string& data)> successCB = {},
             std::function<void()> errorCB = {}, bool reportFailure = true);

}  // namespace HttpRequstPool
}  // namespace game
