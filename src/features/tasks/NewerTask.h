#pragma once

#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

using kit::Value;

// One of the newcomers' tasks. It is there from a stage on, as long as one of its lessons is not done.
struct NewerTaskVo {
    int taskid = 0;
    bool isfinish = false;

    bool isOpen(int passedStage) const;
    int firstLesson() const;  // that is not done; 0: none
    std::string aim() const;  // with its places in green

    static std::vector<NewerTaskVo> listed(const Value& tasks);  // finished ones first
};

}  // namespace game
