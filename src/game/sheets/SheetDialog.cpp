#include "game/sheets/SheetDialog.h"

#include "game/sheets/SheetFile.h"

namespace game {

SheetDialog::SheetDialog(std::string_view id, std::string_view sheet) : Dialog(id), file_(sheet) {
    setAtlases(SheetFile::atlases(file_));
}

std::shared_ptr<kit::Sprite> SheetDialog::lay() {
    const auto frame = addFrame();
    sheet_ = Sheet(*frame, SheetFile::items(file_));
    for (const std::string_view way : {"back", "close"})
        if (sheet_.has(way)) sheet_.on(way, [this] { onClose(); });
    return frame;
}

}  // namespace game
