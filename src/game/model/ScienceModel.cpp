#include "game/model/ScienceModel.h"

#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"

namespace game {

void ScienceVo::priceNextLevel() {
    if (!lock && lv < MaxLv) gold = scienceCost(nType, lv);
}

ScienceModel& ScienceModel::getInstance() {
    static ScienceModel model;
    return model;
}

ScienceVo* ScienceModel::getSoldierInfo(int index) const {
    return index >= 0 && index < static_cast<int>(sciences_.size()) ? sciences_[index].get() : nullptr;
}

void ScienceModel::restart() {
    sciences_.clear();
    UserInfoModel::arrTimerScience.clear();
    for (int type = 1; type <= scienceCount; ++type) {
        const Rule_science_text* rule = Ini_Rules::ruleScienceTextDic().find(type);
        if (!rule) continue;
        sciences_.push_back(std::make_shared<ScienceVo>(ScienceVo{.index = type - 1,
                                                                  .nType = rule->nType,
                                                                  .type = rule->strName,
                                                                  .MaxLv = rule->nTopLv,
                                                                  .talk = rule->strIntro,
                                                                  .output = rule->fOutput,
                                                                  .upGrade = rule->fUpgrade,
                                                                  .upCondition = rule->nBuilding}));
    }
    ScienceVo& first = *sciences_.front();
    first.upCondition = -1;
    first.lock = false;
    first.gold = static_cast<int>(Ini_Rules::ruleScienceDic().find(1)->nGold);
}

void ScienceModel::setdataVector(const Value& list) {
    for (const Value& record : list.items()) {
        ScienceVo* science = ofType(record["type"].integer());
        if (!science) continue;
        science->lv = record["level"].integer();
        science->uping = record["status"].integer() == 1;
        science->delay = record["delay"].integer();
        science->priceNextLevel();
    }
    check();
}

void ScienceModel::addScienceLv(int type, int lv, bool uping, int time) {
    if (ScienceVo* science = ofType(type)) {
        science->lv += lv;
        science->priceNextLevel();
        science->uping = uping;
        science->delay = time;
    }
    check();
}

// Opens what the university has grown up to, counts what runs, and reports what is done.
void ScienceModel::check() {
    for (const auto& science : sciences_) {
        if (!science->lock || science->upCondition > UserInfoModel::univerSityLv) continue;
        science->lock = false;
        science->priceNextLevel();
    }
    UserInfoModel::arrTimerScience.clear();
    for (const auto& science : sciences_) {
        if (!science->uping) continue;
        if (science->runs())
            UserInfoModel::arrTimerScience.push_back(science);
        else
            server().ask(NET_COMM_SCIENCE_UPGRADE_FINISH, {science->nType});
    }
}

}  // namespace game
