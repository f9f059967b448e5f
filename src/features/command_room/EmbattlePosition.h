#pragma once

#include "features/command_room/Offers.h"
#include "game/model/GeneralArrModel.h"
#include "game/sheets/Sheet.h"

namespace game {

// A place of the formation room: a general who stands there with his feet, something for sale, or nobody. The atlases
// are the room's.
class EmbattlePosition : public kit::Sprite {
public:
    EmbattlePosition(int posNum, kit::Sprite& plates);  // where his plate lies, over all who stand there

    void show(const GeneralPtr& general, bool onHorse);  // null: nobody
    void show(const Rule_good_buy* offer);               // null: all of it is bought

    void standInPlace();  // at once, wherever it was or went

    int posNum;  // changes when two generals change places
    const GeneralPtr& general() const { return genData_; }
    const Rule_good_buy* offer() const { return offer_; }
    kit::Quad& hitArea() const { return *hitArea_; }

private:
    void fill(const Value& words);
    void stand(int type, int horse);  // a general of that type
    Value goods() const;              // the picture of what is sold, with its ground

    GeneralPtr genData_;
    const Rule_good_buy* offer_ = nullptr;
    Sheet sheet_;
    std::shared_ptr<kit::Quad> hitArea_;
};

}  // namespace game
