#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// One thing in full, and what can be done with it. News that show another one: {kind, id, gid}, the kind being
// "equipment", "skill", "horse" or "pet", and gid who has it (0: nobody); with `otherId` a piece that could take the
// place of the worn one stands beside it. All other news: something has changed.
class EquipmentInfo : public SheetDialog {
public:
    static constexpr std::string_view ID = "EquipmentInfo";

    EquipmentInfo();
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    enum Kind { EQUIPMENT, SKILL, HORSE, PET, NOTHING };

    void show();
    void showLevels(Value& words) const;
    Value wordsOf(int id) const;  // null when the player has it no more
    std::string nameOfOff() const;

    void grow();
    void openSockets();
    void replace();
    void takeOff();
    void forgetSkill();
    void discard();

    Kind kind_ = NOTHING;
    int id_ = 0, gid_ = 0, otherId_ = 0;
};

}  // namespace game
