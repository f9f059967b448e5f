#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// The ceremony for the champion. It ends by itself.
class VictoryPanel : public BaseUI {
public:
    VictoryPanel(int pic, std::string winName);

protected:
    void construct() override;

private:
    int pic_;
    std::string winName_;
};

// The best sixteen. Whoever closes it goes home.
class RecordPanel : public SheetDialog {
public:
    static constexpr std::string_view ID = "RecordPanel";

    explicit RecordPanel(std::vector<Value> ranking);  // sorted

    void onClose() override;

    static std::vector<Value> sorted(const Value& ranking);  // by rank, no more than there is room for

protected:
    void construct() override;

private:
    std::vector<Value> ranking_;
};

}  // namespace game
