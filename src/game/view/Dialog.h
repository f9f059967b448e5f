#pragma once

#include "game/view/Newer.h"

namespace kit {
class Button;
}

namespace game {

// A view in front of the scene, at most one of each id. By convention the id is the class's name: the tutorial and the
// commands know it.
//
//     class TeaHouse : public Dialog {
//     public:
//         static constexpr std::string_view ID = "TeaHouse";
//         TeaHouse() : Dialog(ID, {AssetsConstant::WINEBAR}) {}
//     protected:
//         void construct() override {
//             const auto frame = addFrame(picture("bg"));
//             TipTitleBar::addChileTitleBar(picture("title"), *frame);
//             …
//             addWayBack(*frame);
//         }
//     };
class Dialog : public BaseUI {
public:
    explicit Dialog(std::string_view id, std::vector<std::string_view> atlases = {});

    const std::string id;
    bool isModel = true;  // over a dark screen; a tap there closes it
    float modeAlpha = 0.5f;

    virtual void onOpen() {}  // it is shown; perhaps not built yet
    virtual void onClose();   // the player closes it: it ends, with all that it has begun
    virtual bool leave();     // the player presses Escape; false: he has to answer first

    // Closes when the next dialog stands, or when none has come: what lies beneath doesn't flash through.
    void makeWay();
    bool makesWay() const { return makesWay_; }
    bool coversScene() const { return isModel || isDark_; }

    // What it shows may be old: `update({})`. What the player has begun in it stays, unless that no longer exists, and
    // lists that are filled anew stay where he has scrolled them.
    void renew();

    // Out of sight until that one, which it has opened, is gone.
    void makeRoomFor(Dialog& next);

    void Newer(const Value& tip) { tips_.Newer(tip); }
    void removeNewer(int trigId) { tips_.removeNewer(trigId); }

    static constexpr int defaultWidth = 960, defaultHeight = 640;

protected:
    // The design's box, on a ground that fills the scene.
    std::shared_ptr<kit::Sprite> addFrame(const kit::TexturePtr& ground = nullptr, std::string_view name = "container");
    // The button that closes the dialog, where all screens have it.
    std::shared_ptr<kit::Button> addWayBack(kit::Sprite& frame, kit::Point at = {778, 564}, float width = 158);
    void darkenScene();  // where no tap may close it: the dark is its own then

    NewerHost tips_{*this, id};  // what the tutorial points at

private:
    bool makesWay_ = false, isDark_ = false;
};

// Opens a dialog, unless one of its id is open.
void openDialog(std::shared_ptr<Dialog> dialog);
// The same by the id under which a feature has entered it; the busy cover shows while its pictures load. Gives the open
// dialog; when nobody has entered that id the player reads that it is still to come, and it is null. The news are for
// its update(), once it is built.
std::shared_ptr<Dialog> openDialog(std::string_view id);
std::shared_ptr<Dialog> openDialog(std::string_view id, Value news);
void closeDialog(std::string_view id);

// The open dialog, perhaps not built yet; null when it is closed.
std::shared_ptr<Dialog> openDialogOf(std::string_view id);
std::shared_ptr<Dialog> frontDialog();
template <class SomeDialog>
std::shared_ptr<SomeDialog> openDialogOf() {
    return std::dynamic_pointer_cast<SomeDialog>(openDialogOf(SomeDialog::ID));
}

// Tells the open dialog something as soon as it is built; false: it is closed, and nobody hears it.
//
//     tellDialog<Shop>([goods](Shop& shop) { shop.markSold(goods); });
//     tellDialog<Letter>(&Letter::refresh);
template <class SomeDialog, class News>
bool tellDialog(std::string_view id, News news) {
    const auto dialog = std::dynamic_pointer_cast<SomeDialog>(openDialogOf(id));
    if (dialog) dialog->tell([news = std::move(news), it = dialog.get()] { std::invoke(news, *it); });
    return dialog != nullptr;
}
template <class SomeDialog, class News>
bool tellDialog(News news) {
    return tellDialog<SomeDialog>(SomeDialog::ID, std::move(news));
}

}  // namespace game
