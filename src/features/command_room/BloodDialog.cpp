#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr int ITEMS = ConstantGlobal::PROP_NZ;  // from 1

Value choices() {
    Value cards = Value::list();
    for (int item = 1; item <= ITEMS; ++item) {
        Value card = ItemCard::ofType(item);
        card.set("count", std::to_string(PropDictMode::count(item)));
        cards.add(std::move(card));
    }
    return cards;
}

}  // namespace

// In which order battles use the healing items. It is saved when the player leaves.
class BloodDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "BloodDialog";

    BloodDialog();
    void update(const Value&) override { show(); }
    void onClose() override;

protected:
    void construct() override;

private:
    void show();
    void choose(int item);

    std::vector<int> order_;
};

BloodDialog::BloodDialog() : SheetDialog(ID, "generals/healing-order") {
    tips_.isThere = [this](std::string_view target) { return target != "blood_Close" || !order_.empty(); };
}

// An order that is on its way to the server counts already.
void BloodDialog::construct() {
    lay();
    order_ = UserInfoModel::bloodProp;
    if (const Value sent = server().onItsWay(NET_COMM_BLOOD_PROP_SEQ); !sent.isNull()) {
        order_.clear();
        for (const Value& item : sent[0].items()) order_.push_back(item.integer());
    }
    sheet_.on("choices", [this](int choice) { choose(choice + 1); });
    sheet_.on("again", [this] {
        order_.clear();
        show();
    });
    show();
}

void BloodDialog::show() {
    const int chosen = static_cast<int>(order_.size());
    Value order = Value::list();
    for (int i = 0; i < ITEMS; ++i) {
        Value place = {{"picture", "GOOD:0"}, {"number", i + 1}};
        if (i < chosen) place = {{"picture", ItemCard::ofType(order_[i])["picture"]}};
        place.set("next", i + 1 < chosen);
        order.add(std::move(place));
    }
    const Rule_prop* first = order_.empty() ? nullptr : Ini_Rules::rulePropDict().find(order_.front());
    sheet_.fill({{"order", order},
                 {"choices", choices()},
                 {"price", first ? Language::msg("blood_message_2", first->nMoney) : ""}});
    tips_.showPending();
}

void BloodDialog::choose(int item) {
    tips_.report("blood_choice");
    if (order_.size() >= ITEMS) return;
    if (std::ranges::count(order_, item)) return say("blood_message_4");
    order_.push_back(item);
    show();
}

void BloodDialog::onClose() {
    if (order_.empty()) return say("blood_message_6");
    Value order = Value::list();
    for (const int item : order_) order.add(item);
    server().ask(NET_COMM_BLOOD_PROP_SEQ, {order});
    SheetDialog::onClose();
}

void enterHealing(Registry& game) {
    game.dialog<BloodDialog>();
}

}  // namespace game
