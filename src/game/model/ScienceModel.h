#pragma once

#include <memory>
#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

using kit::Value;

// One science of the university, and how far it is.
struct ScienceVo {
    int index = 0;     // 0 to 15
    int nType = 0;     // 1 to 16, also the soldier type it serves
    std::string type;  // its name
    int MaxLv = 0;
    std::string talk;  // its description
    double output = 0, upGrade = 0;
    int upCondition = -1;  // the university's level that opens it
    int lv = 0;
    bool lock = true;
    int gold = 0;   // silver for the next level …
    int nProp = 0;  // … and items of this type, where one names any
    int nNum = 0;
    bool uping = false;  // a research runs
    int delay = 0;       // seconds left of it

    bool runs() const { return uping && delay > 0; }
    bool isDone() const { return uping && delay <= 0; }  // the server must still be told
    void priceNextLevel();
};

class ScienceModel {
public:
    static constexpr int scienceCount = 16;

    static ScienceModel& getInstance();
    ScienceModel() { restart(); }

    using Sciences = std::vector<std::shared_ptr<ScienceVo>>;
    const Sciences& dataVector() const { return sciences_; }
    ScienceVo* getSoldierInfo(int index) const;  // null outside 0 to 15
    ScienceVo* ofType(int type) const { return type < 1 ? nullptr : getSoldierInfo(type - 1); }

    void setdataVector(const Value& list);  // the server's list
    void addScienceLv(int type, int lv, bool uping = false, int time = 0);
    void addScience(int type, bool uping = false, int time = 0) { addScienceLv(type, 0, uping, time); }
    void restart();

private:
    void check();

    Sciences sciences_;
};

}  // namespace game
