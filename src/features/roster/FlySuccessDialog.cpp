/*
 * Shows how a general stands after soaring: his level before and now, four values with what each
 * has gained, and his experience towards the next level. The gains come with the news and the
 * former level from CommandRoom, while everything else is read from the general as he is now.
 */
#include "features/roster/FlySuccessDialog.h"

#include "game/figures/GeneralView.h"
#include "game/model/CommandRoom.h"
#include "game/model/GeneralArrModel.h"
#include "game/rules/Generals.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "kit/display/Tween.h"

namespace game {

void FlySuccessDialog::update(const Value& about) {
    constexpr int FULL_BAR = 420;
    if (!about.has("gid")) return;  // it tells of a moment that is over
    const GeneralPtr general = GeneralArrModel::getGeneralById(about["gid"].integer());
    // Without the general there is nothing to show, so the dialog closes itself.
    if (!general) return onClose();
    const auto row = [&](const char* name, int value) {
        // The name serves both as the field of the news and as the end of the text key, as in
        // "general_force". A gain of 0 or less is left blank.
        const int gain = about[name].integer();
        return Value{{"k", Language::msg(std::string("general_") + name)},
                     {"v", value},
                     {"gain", gain > 0 ? "+" + std::to_string(gain) : ""}};
    };
    const int bar = MathUtils::barLength(FULL_BAR, general->flyExp, general->nTotalFlyExp);
    const int before = CommandRoom::oldflyLv, now = general->flyLv;
    // The second level appears only if it differs: 3 and 3 show just "LV3".
    sheet_.fill({{"level", "LV" + std::to_string(before)},
                 {"nextLevel", before == now ? "" : "LV" + std::to_string(now)},
                 {"stats", Value::list({row("force", MathUtils::sum(general->Force, general->flyForce)),
                                        row("power", MathUtils::sum(general->Power, general->flyPower)),
                                        row("defend", MathUtils::sum(general->Defend, general->flyDefend)),
                                        row("speed", MathUtils::sum(general->Speed, general->flySpeed))})},
                 {"experience", std::to_string(general->flyExp) + "/" + std::to_string(general->nTotalFlyExp)},
                 {"bar", bar},
                 {"hasExperience", bar > 0}});
    const auto place = sheet_.find("hero");
    // The dialog can be filled more than once, and the figures would pile up.
    place->removeAll();
    place->add<GeneralView>(general->rule().nHeadPic);
    const auto growing = sheet_.find("bar");
    // Starts the bar at no width, so that it grows to the length filled in above.
    growing->scaleX = 0;
    kit::animate(growing, {.scaleX = 1}, {.seconds = 0.5, .delay = 0.2});
}

}  // namespace game
