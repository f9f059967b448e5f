#include "game/sheets/SheetDialog.h"

#include "game/core/Global.h"
#include "game/sheets/SheetFile.h"
#include "game/view/MusicPlayer.h"
#include "game/widgets/IntegratedResourceBar.h"
#include "game/widgets/TipTitleBar.h"

namespace game {

SheetDialog::SheetDialog(std::string_view id, std::string sheet) : Dialog(id), file_(std::move(sheet)) {
    std::vector<std::string> files;
    for (const std::string& atlas : SheetFile::atlases(file_)) files.push_back(CCpath(atlas));
    setAtlases(std::move(files));
}

void SheetDialog::lay() {
    sheet_ = Sheet(*this, SheetFile::items(file_));
    fit();
    if (sheet_.has("back")) sheet_.on("back", [this] { onClose(); });
}

void SheetDialog::onClose() {
    const auto self = shared_from_this();  // closed by one of its own buttons
    MusicPlayer::playEffect("btn");
    TipTitleBar::remove();
    IntegratedResourceBar::removeResource();
    Dialog::onClose();
    destroy();
}

}  // namespace game
