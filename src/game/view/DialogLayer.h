#pragma once

#include <functional>
#include <map>

#include "game/core/AppFacade.h"
#include "game/view/Dialog.h"
#include "kit/display/Image.h"

namespace game {

struct DialogRow {
    std::string_view menu = {};  // the key that opens it
    bool isKept = false;         // one for as long as an account plays, so that it remembers its tab
    bool tellsTasks = false;     // when it closes, the player reads which tasks he has done in it
};

// The open dialogs, each over the dark that it throws on everything below, and how to make those that features have
// entered.
class DialogLayer : public BaseUI {
public:
    DialogLayer() { visible = false; }

    using Make = std::function<std::shared_ptr<Dialog>()>;
    void enter(std::string_view id, Make make, const DialogRow& row = {});
    bool knows(std::string_view id) const { return known_.contains(id); }

    std::shared_ptr<Dialog> open(std::string_view id);  // null: nobody has entered it
    void open(std::shared_ptr<Dialog> dialog);
    void close(const Dialog& dialog);  // this one, not another of its id
    void closeAll();
    void redraw();
    bool leaveFront();                                        // false: none is open, or the player has to answer first
    void forget();                                            // the kept ones, too
    std::shared_ptr<Dialog> find(std::string_view id) const;  // null: not open
    std::shared_ptr<Dialog> front() const { return open_.empty() ? nullptr : open_.back().dialog; }

protected:
    void construct() override {}

private:
    struct Known {
        Make make;
        DialogRow row;
        std::shared_ptr<Dialog> kept = {};
    };
    struct Open {
        std::shared_ptr<Dialog> dialog;
        std::shared_ptr<kit::Quad> backdrop;
    };
    std::shared_ptr<kit::Quad> darken(const std::shared_ptr<Dialog>& dialog);
    void uncover(const Dialog& closing);

    std::map<std::string, Known, std::less<>> known_;
    std::vector<Open> open_;
};

class DialogMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "DIALOG_MEDIATOR";
    static constexpr std::string_view ADD_DIALOG = "ADD_DIALOG";  // body: the dialog
    static constexpr std::string_view DEL_DIALOG = "DEL_DIALOG";  // body: its id, or the dialog
    static constexpr std::string_view DEL_ALL_DIALOG = "DEL_ALL_DIALOG";

    explicit DialogMediator(std::shared_ptr<DialogLayer> layer);
    DialogLayer& layer() const { return *layer_; }

private:
    std::shared_ptr<DialogLayer> layer_;
};

}  // namespace game
