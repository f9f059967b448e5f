/*
 * Runs soaring from the choice to pay up to the display of the gains. In GeneralFlyDialog,
 * update() draws the general and those picked, fly() gets the price from priceFor(), and begin()
 * stores request_ and starts the lights; the request leaves when they end, or earlier if the
 * dialog closes first. FlySuccessDialog shows level, stats and experience from the general's data
 * and the news. Both dialogs read CommandRoom: flyItemArr for the picks, oldflyLv for the level
 * before.
 */
#include <array>

#include "features/roster/Picks.h"
#include "game/figures/GeneralView.h"
#include "game/model/CommandRoom.h"
#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

// Those who are given up never come back, so he is asked by their names, whatever it costs.
std::optional<ItemPrice> priceFor(int gid) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    if (!general) return std::nullopt;
    // The player is told the reason here, and the empty result stands for no payment.
    if (const std::string_view refusal = Picks::whyNot(*general); !refusal.empty()) {
        say(refusal);
        return std::nullopt;
    }
    ItemPrice price = ItemPrice::pearls(Picks::need(*general).pearls, "flv_message_5");
    price.loses = Language::msg("fly_message_18", Picks::names(), general->strName);
    return price;
}

}  // namespace

// Those who are picked stand around the general who soars, and give themselves up for him. News: {gid}.
class GeneralFlyDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "GeneralFlyDialog";

    GeneralFlyDialog() : SheetDialog(ID, "generals/soaring") {}
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    kit::Sprite& groundOf(std::size_t giver) const;
    void fly();
    void begin(int ingots);

    // An id and not a pointer: update() and priceFor() look the general up anew and see when he is
    // gone.
    int gid_ = 0;
    Value::List request_;  // begun, but not sent yet
};

void GeneralFlyDialog::construct() {
    lay();
    sheet_.on("fly", [this] { fly(); });
}

// Where one who is given up stands.
kit::Sprite& GeneralFlyDialog::groundOf(std::size_t giver) const {
    const auto& place = static_cast<const kit::Sprite&>(*sheet_.find("givers")->children()[giver]);
    return static_cast<kit::Sprite&>(*place.children().front());
}

void GeneralFlyDialog::update(const Value& about) {
    const bool isOpened = about.has("gid");
    if (isOpened) gid_ = about["gid"].integer();
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!general) return onClose();
    if (isOpened) sheet_.find("hero")->add<GeneralView>(general->rule().nHeadPic);
    Value words = {{"soared", Language::msg("fly_message_8", general->flyLv)}, {"name", general->strName}};
    for (std::size_t i = 0; i < CommandRoom::flyItemArr.size(); ++i) {  // who was given up by now is gone
        const GeneralPtr giver = GeneralArrModel::getGeneralById(CommandRoom::flyItemArr[i]);
        words.set("giver" + std::to_string(i), giver ? giver->strName : "");
        // Figures are added at the opening alone, since a later update would put a second one on
        // top.
        if (isOpened && giver) groundOf(i).add<GeneralView>(giver->rule().nHeadPic);
    }
    sheet_.fill(words);
}

void GeneralFlyDialog::fly() {
    if (!request_.empty()) return;
    // The callback uses this, so it is tied to the dialog's scope; the price function captures the
    // id alone and needs no dialog.
    payWith([gid = gid_] { return priceFor(gid); }, scope().guard([this](int ingots) { begin(ingots); }));
}

// Who leaves before the light has gone out has still given them up.
void GeneralFlyDialog::begin(int ingots) {
    constexpr int LIGHT = 1000, FRAMES = 6;
    // fly() may have passed twice before the first payment came back.
    if (!request_.empty()) return;
    const auto& given = CommandRoom::flyItemArr;
    // Four ids go singly, the last two as a nested list.
    request_ = {gid_, given[0], given[1], given[2], given[3], Value::list({given[4], given[5]}), ingots};
    for (std::size_t i = 0; i < given.size(); ++i) {
        const auto light = groundOf(i).add<kit::Clip>(pictures("addblood_"), FRAMES);
        // The pivot is the middle of the lower edge: a clip of 80 by 120 has it at (40, 120).
        light->pivotX = light->width() / 2, light->pivotY = light->height();
    }
    kit::Scheduler::current().after(scope(), LIGHT, [this] {
        // Emptying request_ while sending keeps onClose() from sending it again.
        server().ask(NET_COMM_GENERAL_FLY, std::exchange(request_, {}));
        makeWay();
    });
}

void GeneralFlyDialog::onClose() {
    if (!request_.empty()) server().ask(NET_COMM_GENERAL_FLY, std::exchange(request_, {}));
    SheetDialog::onClose();
}

// What a general has gained by soaring. News: {gid, force, power, defend, speed}, the gains.
class FlySuccessDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "FlySuccessDialog";

    FlySuccessDialog() : SheetDialog(ID, "generals/soaring-success") {}
    void update(const Value& about) override;

protected:
    void construct() override { lay(); }
};

void FlySuccessDialog::update(const Value& about) {
    constexpr int FULL_BAR = 420;
    if (!about.has("gid")) return;  // it tells of a moment that is over
    const GeneralPtr general = GeneralArrModel::getGeneralById(about["gid"].integer());
    if (!general) return onClose();
    Value stats = Value::list();
    for (const GeneralStat& stat : GENERAL_STATS) {
        const int gain = about[stat.field].integer();
        // The value is base and soared together, with the gain beside it: 12 shows as "+12", 0 or
        // less as nothing.
        stats.add({{"k", Language::msg(stat.text)},
                   {"v", MathUtils::sum((*general).*stat.base, (*general).*stat.soared)},
                   {"gain", gain > 0 ? "+" + std::to_string(gain) : ""}});
    }
    const int bar = MathUtils::barLength(FULL_BAR, general->flyExp, general->nTotalFlyExp);
    // From level 3 to 4 both "LV3" and "LV4" show; at an unchanged level the second stays empty.
    const int before = CommandRoom::oldflyLv, now = general->flyLv;
    sheet_.fill({{"level", "LV" + std::to_string(before)},
                 {"nextLevel", before == now ? "" : "LV" + std::to_string(now)},
                 {"stats", stats},
                 {"experience", std::to_string(general->flyExp) + "/" + std::to_string(general->nTotalFlyExp)},
                 {"bar", bar},
                 {"hasExperience", bar > 0}});
    const auto place = sheet_.find("hero");
    // The dialog may be updated more than once, and figures would pile up.
    place->removeAll();
    place->add<GeneralView>(general->rule().nHeadPic);
    const auto growing = sheet_.find("bar");
    // Starts at no width and, after 0.2 seconds, grows for 0.5, so it is full at 0.7.
    growing->scaleX = 0;
    kit::animate(growing, {.scaleX = 1}, {.seconds = 0.5, .delay = 0.2});
}

void enterSoaring(Registry& game) {
    game.dialog<GeneralFlyDialog>();
    game.dialog<FlySuccessDialog>({.tellsTasks = true});
}

}  // namespace game
