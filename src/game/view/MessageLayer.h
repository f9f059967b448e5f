#pragma once

#include "game/core/AppFacade.h"
#include "game/view/BaseUI.h"

namespace game {

// What floats over everything: the toast, and the covers while something loads.
class MessageLayer : public BaseUI {
public:
    static constexpr int WALKERS[] = {1, 15, 23};  // the generals on the cover of scenes

    MessageLayer();

    void showMessage(std::string_view text, std::string_view align = "center", int stayTime = 0);

    // What is shown first is what will stand there: the last picture stays until the next one is whole, with all its
    // parts and lists, or a moment has passed. Whoever opens a screen asks for it.
    static constexpr std::string_view KEEP_PICTURE = "KEEP_PICTURE";
    void keepPicture();

    // Both take every touch at once, and are seen when it takes longer.
    void showSceneCover();  // all dark, with a general who walks
    void showBusyCover();
    void hideBusyCover();
    void hideCovers();
    static inline bool isCovering = false;  // the player has to wait

protected:
    void construct() override {}

private:
    void removeToast();
    void cover(const std::shared_ptr<kit::Sprite>& cover);  // below the toast
    void uncover();
    void showPicture();
    std::shared_ptr<kit::Sprite> walkingGeneral() const;

    std::shared_ptr<kit::Sprite> toast_, sceneCover_, busyCover_;
    float restingY_;
    kit::Scope toastScope_, moment_;
};

class MessageMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "MESSAGE_MEDIATOR";

    explicit MessageMediator(std::shared_ptr<MessageLayer> layer);

private:
    std::shared_ptr<MessageLayer> layer_;
};

}  // namespace game
