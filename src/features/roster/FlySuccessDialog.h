#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// What a general has gained by soaring. News: {gid, force, power, defend, speed}, the gains.
class FlySuccessDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "FlySuccessDialog";

    FlySuccessDialog() : SheetDialog(ID, "generals/soaring-success") {}
    void update(const Value& about) override;

protected:
    void construct() override { lay(); }
};

}  // namespace game
