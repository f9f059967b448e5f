#pragma once

#include "game/model/GeneralArrModel.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// Those who are picked stand around the general who soars, and give themselves up for him. News: {gid}; all others:
// somebody has soared.
class GeneralFlyDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "GeneralFlyDialog";

    GeneralFlyDialog() : SheetDialog(ID, "generals/soaring") {}
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    void fly();
    void begin(int ingots);

    GeneralPtr genData_;
    Value::List request_;  // begun, but not sent yet
};

}  // namespace game
