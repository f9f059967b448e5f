#pragma once

#include "game/sheets/Sheet.h"
#include "game/view/Dialog.h"

namespace game {

// A dialog over the whole screen that a file of data/screens/ lays out. It loads the atlases that the file names.
//
//     class Letter : public SheetDialog {
//     public:
//         Letter() : SheetDialog("Letter", "people/letter") {}
//     protected:
//         void construct() override { lay(); sheet_.on("delete", [this] { removeOne(); }); … }
//     };
//
// What the file calls "back" closes it.
class SheetDialog : public Dialog {
public:
    SheetDialog(std::string_view id, std::string sheet);
    void onClose() override;

protected:
    void lay();  // makes the sheet, in the middle of the screen

    Sheet sheet_;

private:
    std::string file_;
};

}  // namespace game
