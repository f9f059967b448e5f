#pragma once

#include <map>

#include "features/field/FieldData.h"
#include "game/core/AppFacade.h"
#include "game/walking/BaseView.h"

namespace game {

class FieldPlayer : public BaseView {
public:
    explicit FieldPlayer(FieldData data);

    const FieldData& vo() const { return vo_; }
    void walkTo(const Vector2D& target) { vo_.target = target; }
    void lineUp(int side, int index);
    void frameScript();

protected:
    void construct() override;

private:
    void look(bool isRight);
    void stand();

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
    void addRole(const FieldData& data);                       // one more, at the first free place
    void removeRole(const std::string& name);
    void teamGroup(const std::map<std::string, int>& sides);  // by name; where one stands is left to chance
    void fieldBattle(const std::string& name1, const std::string& name2);  // the first goes to the second
    void test();                                                           // thirty of its own

protected:
    void construct() override;

private:
    void addRole(FieldData data, int place);
    void frameScript();

    std::shared_ptr<kit::Sprite> ground_;
    std::map<std::string, std::shared_ptr<FieldPlayer>> players_;
};

// Whoever has players for the field tells them here. The server sends none yet.
class FieldMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "FIELD_MEDIATOR";

    explicit FieldMediator(std::weak_ptr<FightField> field) : Mediator(NAME), field_(std::move(field)) {}

    void test();
    void display() { test(); }
    void fieldJoin(int result, const std::vector<FieldData>& players, const std::vector<int>& troops);
    void fieldOtherNew(const std::string& name, int type, int troops);
    void fieldOtherLeave(const std::string& name);
    void fieldTeam(const std::map<std::string, int>& sides);
    void fieldBattle(const std::string& name1, int arms1, int mark1, const std::string& name2, int arms2, int mark2);

private:
    std::weak_ptr<FightField> field_;
};

// Nobody sends players yet, so it shows thirty of its own.
class Field : public BaseUI {
public:
    Field() : BaseUI({AssetsConstant::FIELD}) {}

protected:
    void construct() override;
};

}  // namespace game
