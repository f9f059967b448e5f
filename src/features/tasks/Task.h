#pragma once

#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

using kit::Value;

// A task of the server's, with what the tables say of it.
struct TaskVo {
    int type = 0, taskid = 0;  // kinds as TaskCommand has them
    bool isfinish = false;     // … and its reward not taken
    std::string name = {}, aim = {}, description = {};
    int gold = 0, prop = 0, propNum = 1;

    static TaskVo of(int type, int taskid, bool isfinish);
    static std::vector<TaskVo> listed(const Value& list);  // finished ones first

    std::string silver() const, prize() const;
    std::string picture() const;
    void claim() const;
};

}  // namespace game
