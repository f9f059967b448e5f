#pragma once

#include "game/model/EquipmentDictMode.h"
#include "game/session/ItemPrice.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The sockets of a piece of equipment. News: {id}; all others: something has changed.
class StonDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "StonDialog";

    StonDialog() : SheetDialog(ID, "generals/gem-sockets") {}
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    void tappedSocket(int socket);  // from 0
    void openNext(const EquipmentData& piece);
    void inlay(int gem);

    int id_ = 0;
    std::shared_ptr<kit::ListOf<int>> stonList_;  // gems, the strongest first
};

// What shall become of a gem that leaves its socket? News: {id, stoneid}.
class RemoveStone : public SheetDialog {
public:
    static constexpr std::string_view ID = "RemoveStone";

    RemoveStone() : SheetDialog(ID, "generals/gem-removal") {}
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    enum Way { SMASHED = 1, KEPT };
    void remove(Way way, const ItemPrice& price);

    int id_ = 0, stoneid_ = 0;
};

}  // namespace game
