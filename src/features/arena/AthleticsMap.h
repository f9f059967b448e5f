#pragma once

#include <array>
#include <vector>

#include "game/model/GeneralArrModel.h"
#include "game/sheets/SheetDialog.h"
#include "kit/controls/Tap.h"

namespace game {

// An opponent of the arena. A tap attacks him.
class AthleticsItem : public kit::Sprite {
public:
    AthleticsItem();
    void show(const PlayerData& player);
    void tire(bool isTired);  // nobody can be attacked any more today

    std::string nickname;

private:
    void feel(const kit::Touch& touch);

    Sheet sheet_;
    kit::Tap tap_;
};

// Up to six players whom the player may attack.
class AthleticsMap : public SheetDialog {
public:
    static constexpr std::string_view ID = "AthleticsMap";
    static constexpr std::size_t MAX_TABS = 6;

    AthleticsMap() : SheetDialog(ID, "contests/arena") {}

    void onOpen() override {
        tell([this] { refresh(); });
    }
    void update(const Value&) override;
    void showPlayers(const std::vector<PlayerData>& players);

protected:
    void construct() override;

private:
    void begin();
    void refresh();

    bool hasBegun_ = false;
    std::array<std::shared_ptr<AthleticsItem>, MAX_TABS> cards_;
};

// Whom the server offers: the player's enemies, and those whom it has found.
class AthleticsCommand : public Command {
public:
    static constexpr std::string_view ATHLETICS_COMMAND = "ATHLETICS_COMMAND";

    AthleticsCommand();
    static void search();  // costs a 传音符
};

struct EnemyArrModel {
    static inline std::vector<PlayerData> arrEnemys;  // nobody twice
    static inline std::vector<PlayerData> found;      // as they stand in the arena

    static void initEnemys(const Value& players);
    static void pushEnemy(const PlayerData& player);
    static std::vector<PlayerData> opponents(const Value& players);  // two enemies, then those who were found
    static void clear() { arrEnemys.clear(), found.clear(); }
};

}  // namespace game
