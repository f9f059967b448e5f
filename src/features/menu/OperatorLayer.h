#pragma once

#include <map>

#include "game/sheets/Sheet.h"
#include "game/view/BaseUI.h"

namespace kit {
class Clip;
}

namespace game {

// One button of the menu. It glows until it is tapped.
class MenuItem : public BaseUI {
public:
    MenuItem(std::string_view menuType, bool glows);

    const std::string menuType;
    void select(bool selected);
    void showEffect();
    void removeEffect();
    kit::Rect face() const;                       // the button without its glow, in the menu
    void updataNewerTip(bool isfinish, int len);  // the badge of the new player's tasks

protected:
    void construct() override;

private:
    void tapped();
    void lock();

    bool selected_, glows_;
    std::shared_ptr<kit::Button> button_;
    std::shared_ptr<kit::Clip> effect_;
    Sheet badge_;
};

// The menu over the scenes, and what the player has along the top.
class OperatorLayer : public BaseUI {
public:
    OperatorLayer();

    enum class Mode { Palace, Town, Map, City, War };
    void setMode(Mode mode);
    void onMenusVisible(const Value& visible);  // by key, as the tutorial unlocks them
    void glowAsAtFirst();                       // what the last player has not looked at is not this one's
    MenuItem* item(std::string_view key) const;

    void addNewerTips(std::string_view key, std::string_view text);  // the tutorial's hand at a button
    void removeNewerTips(std::string_view key);

protected:
    void construct() override;

private:
    std::map<std::string, std::shared_ptr<MenuItem>, std::less<>> menusDic_;
};

class OperatorMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "OPERATOR_MEDIATOR";

    explicit OperatorMediator(std::shared_ptr<OperatorLayer> layer);

private:
    void hear(std::string_view notification, Handler handler);
    void hearGame();
    void hearTutorial();
    void hearNotices();
    void show(std::string_view key, bool wanted);
    void onSceneChanged();

    std::shared_ptr<OperatorLayer> layer_;
    std::map<std::string_view, bool> wanted_;  // by key
};

}  // namespace game
