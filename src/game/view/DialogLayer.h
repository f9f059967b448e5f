#pragma once

#include "game/core/AppFacade.h"
#include "game/view/Dialog.h"
#include "kit/display/Image.h"

namespace game {

// The open dialogs, each over the dark that it throws on everything below.
class DialogLayer : public BaseUI {
public:
    DialogLayer() { visible = false; }

    void open(std::shared_ptr<Dialog> dialog);
    void close(std::string_view id);
    void closeAll();
    std::shared_ptr<Dialog> find(std::string_view id) const;  // null: not open

protected:
    void construct() override {}

private:
    struct Open {
        std::shared_ptr<Dialog> dialog;
        std::shared_ptr<kit::Quad> backdrop;
    };
    std::shared_ptr<kit::Quad> darken(const std::shared_ptr<Dialog>& dialog);

    std::vector<Open> open_;
};

class DialogMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "DIALOG_MEDIATOR";
    static constexpr std::string_view ADD_DIALOG = "ADD_DIALOG";  // body: the dialog
    static constexpr std::string_view DEL_DIALOG = "DEL_DIALOG";  // body: its id
    static constexpr std::string_view DEL_ALL_DIALOG = "DEL_ALL_DIALOG";

    explicit DialogMediator(std::shared_ptr<DialogLayer> layer);
    std::shared_ptr<Dialog> getDialogByName(std::string_view id) const { return layer_->find(id); }

private:
    std::shared_ptr<DialogLayer> layer_;
};

// The open dialog of that id; null when it is closed.
std::shared_ptr<Dialog> openDialogOf(std::string_view id);

}  // namespace game
