#pragma once

#include <functional>
#include <string>

#include "kit/base/Scheduler.h"

namespace game {

// One question to a server that may be slow: asked again every two seconds, at most five times, and given up after ten.
// The first answer or failure ends it; what comes later is ignored.
class RetriedRequest {
public:
    void start(std::function<std::string()> address,  // made anew for each try
               std::function<void(const std::string& reply)> answered, std::function<void()> failed);
    void cancel() { scope_.end(); }
    bool running() const { return timer_.running(); }

private:
    void ask();
    void end(const std::function<void()>& then);

    std::function<std::string()> address_;
    std::function<void(const std::string&)> answered_;
    std::function<void()> failed_;
    int asked_ = 0;
    kit::Timer timer_;
    kit::Scope scope_;
};

}  // namespace game
