#pragma once

#include <vector>

#include "game/model/GeneralArrModel.h"
#include "game/view/Dialog.h"

namespace game {

// Somebody fills the screen for a moment, with his name below and a sign beside him. No tap takes him away.
class GeneralCard : public Dialog {
public:
    bool leave() override { return false; }

protected:
    GeneralCard(std::string_view id, const std::vector<int>& heads);

    void construct() override;
    void show(int head, const std::string& name);
    void addSign(std::string_view frames);

private:
    std::shared_ptr<kit::Sprite> frame_;
};

// The generals who have learned enough in a battle, one after the other. The server raises each while he is shown, and
// the others when the cards are taken away, or when the next battle leaves no time for them.
class GenLevelDialog : public GeneralCard {
public:
    static constexpr std::string_view ID = "GenLevelDialog";

    static void raise(const std::vector<GeneralPtr>& generals);

    explicit GenLevelDialog(std::vector<GeneralPtr> generals);

protected:
    void construct() override;

private:
    void showNext();

    std::shared_ptr<std::vector<GeneralPtr>> generals_;  // who are still to come, the next one last
};

// Whether a beaten general joins the player.
class RewordGenDialog : public GeneralCard {
public:
    static constexpr std::string_view ID = "RewordGenDialog";

    RewordGenDialog(int gtype, bool isGen);

protected:
    void construct() override;

private:
    int gtype_;
    bool isGen_;
};

}  // namespace game
