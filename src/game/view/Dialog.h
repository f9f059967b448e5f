#pragma once

#include "game/view/Newer.h"

namespace game {

// A view in front of the scene, at most one of each id. By convention the id is the class's name: the tutorial and the
// commands know it.
class Dialog : public BaseUI {
public:
    explicit Dialog(std::string_view id, std::vector<std::string_view> atlases = {})
        : BaseUI(std::move(atlases)), id(id) {}

    const std::string id;
    bool isModel = true;  // over a dark screen; a tap there closes it
    float modeAlpha = 0.5f;

    virtual void onOpen() {}  // it is shown; perhaps not built yet
    virtual void onClose();   // the player closes it

    void Newer(const Value& tip) { tips_.Newer(tip); }
    void removeNewer(int trigId) { tips_.removeNewer(trigId); }

    static constexpr int defaultWidth = 960, defaultHeight = 640;

protected:
    void darkenScene();  // where no tap may close it: the dark is its own then

    NewerHost tips_{*this, id};  // what the tutorial points at
};

// Opens a dialog, unless one of its id is open.
void openDialog(std::shared_ptr<Dialog> dialog);
void closeDialog(std::string_view id);

}  // namespace game
