#pragma once

#include <map>

#include "features/field/FieldData.h"
#include "game/walking/BaseView.h"

namespace game {

class FieldPlayer : public BaseView {
public:
    explicit FieldPlayer(FieldData data);

    const FieldData& vo() const { return vo_; }
    void walkTo(kit::Point target, int side);  // 0: he looks where he has gone
    void frameScript();

protected:
    void construct() override;

private:
    void look(bool isRight);

    FieldData vo_;
    bool walking_ = false;
    std::shared_ptr<kit::Sprite> body_;
    std::shared_ptr<RoleAnimate> animate_;
};

// The ground on which up to thirty players gather, line up on two sides and fight in pairs. It is larger than the
// screen: a finger moves it.
class FightField : public BaseUI {
public:
    FightField() : BaseUI({AssetsConstant::FIELD}) {}

    void setFieldData(const std::vector<FieldData>& players);  // they join
    void teamGroup(const std::map<std::string, int>& sides);   // by name; where one stands is left to chance
    void fieldBattle(const std::string& name1, const std::string& name2);  // the first goes to the second

protected:
    void construct() override;

private:
    void frameScript();
    void test();

    std::shared_ptr<kit::Sprite> ground_;
    std::map<std::string, std::shared_ptr<FieldPlayer>> players_;
};

// Nobody sends players yet, so it shows thirty of its own.
class Field : public BaseUI {
public:
    Field() : BaseUI({AssetsConstant::FIELD}) {}

protected:
    void construct() override;
};

}  // namespace game
