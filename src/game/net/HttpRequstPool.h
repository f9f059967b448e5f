#pragma once

#include <functional>
#include <string>

namespace game::HttpRequstPool {

// A GET of a whole address. Exactly one of the two runs; a caller that may end before the reply hands over guarded
// ones (kit::Scope::guard). Failures are logged without passwords and reported to the log service, unless it was the
// log service that failed.
void request(const std::string& url, std::function<void(const std::string& data)> successCB = {},
             std::function<void()> errorCB = {}, bool reportFailure = true);

}  // namespace game::HttpRequstPool
