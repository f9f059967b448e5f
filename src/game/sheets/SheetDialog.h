#pragma once

#include "game/sheets/Sheet.h"
#include "game/view/Dialog.h"

namespace game {

// A dialog over the whole screen that a file of data/screens/ lays out. It loads the atlases that the file names.
//
//     class Letter : public SheetDialog {
//     public:
//         static constexpr std::string_view ID = "Letter";
//         Letter() : SheetDialog(ID, "people/letters") {}
//     protected:
//         void construct() override { lay(); sheet_.on("delete", [this] { removeOne(); }); … }
//     };
//
// What the file calls "back" or "close" closes it.
class SheetDialog : public Dialog {
public:
    SheetDialog(std::string_view id, std::string_view sheet);

protected:
    std::shared_ptr<kit::Sprite> lay();  // makes the sheet in a frame, in the middle of the scene

    Sheet sheet_;

private:
    std::string file_;
};

}  // namespace game
