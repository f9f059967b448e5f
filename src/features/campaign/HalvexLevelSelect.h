#pragma once

#include "game/core/AppFacade.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The six stages of a campaign. A tap asks for a team room: every stage is fought by a team, if only of one. It is told
// the campaign's number when it opens.
class HalvexLevelSelect : public SheetDialog {
public:
    static constexpr std::string_view ID = "HalvexLevelSelect";

    explicit HalvexLevelSelect(std::string_view id = ID);

    void update(const Value& campaign) override;  // none: stages, stars or fights have changed
    void onClose() override;

protected:
    void construct() override;
    virtual bool isOpen(int stage) const;
    virtual void start(int stage);

private:
    void choose(int index);

    int kind_ = 1, chosen_ = -1;
};

// For trials: its stages are open up to a fixed one, and begin without a team. No screen leads here.
class HalvexRoundTestLevel : public HalvexLevelSelect {
public:
    static constexpr std::string_view ID = "HalvexRoundTestLevel";

    HalvexRoundTestLevel() : HalvexLevelSelect(ID) {}

protected:
    bool isOpen(int stage) const override;
    void start(int stage) override;
};

// Hears which stages of a campaign the server counts as passed.
class CampaignMediator : public Mediator {
public:
    CampaignMediator();
};

}  // namespace game
