#include "game/view/Dialogs.h"

namespace game {

Dialogs& Dialogs::registry() {
    static Dialogs dialogs;
    return dialogs;
}

void Dialogs::enter(std::string_view id, Make make, bool kept) {
    rows_.insert_or_assign(std::string(id), Row{std::move(make), kept});
}

std::shared_ptr<Dialog> Dialogs::get(std::string_view id) {
    const auto found = rows_.find(id);
    if (found == rows_.end()) return nullptr;
    Row& row = found->second;
    if (!row.kept) return row.make();
    if (!row.dialog) row.dialog = row.make();
    return row.dialog;
}

void Dialogs::empty() {
    for (auto& [id, row] : rows_)
        if (row.dialog && row.dialog->constructed()) row.dialog->destroy();
}

}  // namespace game
