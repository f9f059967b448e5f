#pragma once

#include "game/model/GeneralArrModel.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// Where in the formation a general fits. News: {gid}.
class EmbattleInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "EmbattleInfoDialog";

    EmbattleInfoDialog() : SheetDialog(ID, "generals/advice") {}
    void update(const Value& about) override;

    static std::string_view adviceFor(const GeneralData& general);  // the key of a text, by his two strongest values

protected:
    void construct() override { lay(); }

private:
    int gid_ = 0;
};

// One place more in the formation, for keys or ingots.
class EmbattleIntroDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "EmbattleIntroDialog";

    EmbattleIntroDialog() : SheetDialog(ID, "generals/ninth-place") {}

protected:
    void construct() override;
};

}  // namespace game
