#pragma once

#include <map>

#include "features/field/FieldData.h"
#include "game/view/BaseUI.h"

namespace game {

class FieldPlayer;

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

    explicit FieldMediator(FightField& field) : Mediator(NAME), field_(field) {}

    void test() { field_.test(); }
    void display() { test(); }
    void fieldJoin(int, const std::vector<FieldData>& players, const std::vector<int>&) {
        field_.setFieldData(players);
    }
    void fieldOtherNew(const std::string& name, int type, int troops);
    void fieldOtherLeave(const std::string& name) { field_.removeRole(name); }
    void fieldTeam(const std::map<std::string, int>& sides) { field_.teamGroup(sides); }
    void fieldBattle(const std::string& name1, int, int, const std::string& name2, int, int) {
        field_.fieldBattle(name1, name2);
    }

private:
    FightField& field_;
};

}  // namespace game
