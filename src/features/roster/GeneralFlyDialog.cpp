/*
 * Shows the general who soars among those picked in CommandRoom::flyItemArr, takes the payment and
 * sends the request. update() draws everything at the opening and afterwards renews the words
 * alone. fly() checks the picks and asks for payment, whose callback reaches begin(); that stores
 * request_ and starts the lights. The request goes out from onClose(), whether the timer or
 * something else closes the dialog.
 */
#include "features/roster/GeneralFlyDialog.h"

#include <algorithm>
#include <array>

#include "features/roster/Picks.h"
#include "game/figures/GeneralView.h"
#include "game/model/CommandRoom.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

// Where one who is given up stands.
kit::Sprite& groundOf(const kit::DisplayObject& place) {
    // Each place in the layout must have a child, as front() on an empty list is undefined.
    return static_cast<kit::Sprite&>(*static_cast<const kit::Sprite&>(place).children().front());
}

}  // namespace

void GeneralFlyDialog::construct() {
    lay();
    sheet_.on("fly", [this] { fly(); });
}

void GeneralFlyDialog::update(const Value& about) {
    const bool isOpened = about.has("gid");
    if (isOpened) genData_ = GeneralArrModel::getGeneralById(about["gid"].integer());
    if (!genData_) return onClose();
    Value words = {{"soared", Language::msg("fly_message_8", genData_->flyLv)}, {"name", genData_->strName}};
    std::array<GeneralPtr, CommandRoom::flyItemArr.size()> givers;
    // A place whose id finds no general gets a null pointer here, and so an empty name below.
    std::ranges::transform(CommandRoom::flyItemArr, givers.begin(), GeneralArrModel::getGeneralById);
    for (std::size_t i = 0; i < givers.size(); ++i)
        words.set("giver" + std::to_string(i), givers[i] ? givers[i]->strName : "");
    sheet_.fill(words);
    if (!isOpened) return;  // who was given up by now has gone with his name
    sheet_.find("hero")->add<GeneralView>(genData_->rule().nHeadPic);
    const auto& places = sheet_.find("givers")->children();
    for (std::size_t i = 0; i < givers.size(); ++i)
        if (givers[i]) groundOf(*places[i]).add<GeneralView>(givers[i]->rule().nHeadPic);
}

void GeneralFlyDialog::fly() {
    if (!request_.empty()) return;
    if (const std::string_view refusal = Picks::whyNot(*genData_); !refusal.empty()) return say(refusal);
    ItemPrice price = ItemPrice::pearls(Picks::need(*genData_).pearls, "flv_message_5");
    price.asks = ItemPrice::ALWAYS;
    payWith(price, [](int ingots) {
        tellDialog<GeneralFlyDialog>([ingots](GeneralFlyDialog& dialog) { dialog.begin(ingots); });
    });
}

// Who leaves before the light has gone out has still given them up.
void GeneralFlyDialog::begin(int ingots) {
    constexpr int LIGHT = 1000, FRAMES = 6;
    // Checked again, as the payment answers through a callback and request_ may have been filled
    // since fly() looked.
    if (!request_.empty()) return;
    const auto& given = CommandRoom::flyItemArr;
    // The first four ids go singly and the last two as a nested list, so the request has seven
    // entries.
    request_ = {genData_->nId, given[0], given[1], given[2], given[3], Value::list({given[4], given[5]}), ingots};
    for (const auto& place : sheet_.find("givers")->children()) {
        const auto light = groundOf(*place).add<kit::Clip>(pictures("addblood_"), FRAMES);
        light->pivotX = light->width() / 2, light->pivotY = light->height();
    }
    kit::Scheduler::current().after(scope(), LIGHT, [this] { onClose(); });
}

void GeneralFlyDialog::onClose() {
    // std::exchange leaves request_ empty, so closing twice sends the request once.
    if (!request_.empty()) server().ask(NET_COMM_GENERAL_FLY, std::exchange(request_, {}));
    SheetDialog::onClose();
}

}  // namespace game
