/*
 * Two dialogs about places in the formation. The first shows a general's level, name and values
 * with advice on where he fits, picked from a table by adviceFor(). The second sells a further
 * place and sends the request once the payment's callback runs.
 */
#include "features/command_room/PlaceDialogs.h"

#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"

namespace game {

std::string_view EmbattleInfoDialog::adviceFor(const GeneralData& general) {
    constexpr std::string_view NONE = "";
    constexpr std::string_view TEXTS[4][4] = {
        // by the strongest and the one that equals it, in the order below
        {"embattle_info_1", "embattle_info_5", "embattle_info_10", "embattle_info_6"},
        {NONE, "embattle_info_2", "embattle_info_7", "embattle_info_8"},
        {NONE, NONE, "embattle_info_3", "embattle_info_9"},
        {NONE, NONE, NONE, "embattle_info_4"}};
    // The order gives the row and column of TEXTS. Values 80, 95, 70, 95 have their maximum at 1
    // and again at 3, which is embattle_info_8. With 90, 60, 70, 80 nothing equals the first, so
    // it serves as both: embattle_info_1.
    const std::array<int, 4> values = {general.nForce, general.nPower, general.nDefend, general.nSpeed};
    // Takes the first of equals, and the search goes on behind it; so the column is never below
    // the row, and the NONE entries aren't reached. Of three equals the last is ignored.
    const auto first = std::ranges::max_element(values);
    const auto second = std::find(first + 1, values.end(), *first);
    return TEXTS[first - values.begin()][(second == values.end() ? first : second) - values.begin()];
}

void EmbattleInfoDialog::update(const Value& about) {
    if (about.has("gid")) gid_ = about["gid"].integer();
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!general) return onClose();
    Value stats = Value::list();
    for (const GeneralStat& stat : GENERAL_STATS)
        stats.add({{"t", Language::msg(stat.text) + "   " + std::to_string((*general).*stat.total)}});
    sheet_.fill({{"level", "LV" + std::to_string(general->nLv)},
                 {"name", general->strName},
                 {"stats", stats},
                 {"advice", Language::msg(adviceFor(*general))}});
}

void EmbattleIntroDialog::construct() {
    lay();
    sheet_.on("open", [] {
        constexpr int WITH_KEYS = ConstantGlobal::GENERAL_HOLE_NUM;  // in place of ingots, by who has more than these
        // While the last request is unanswered, a further tap does nothing, lest a double tap buy
        // twice.
        if (server().awaits(NET_COMM_GENERAL_HOLE)) return;
        payWith(ItemPrice::FORMATION_SLOT, [](int ingots) {
            // Counted when the callback runs, not when the dialog opens.
            const bool hasMore = PropDictMode::count(ConstantGlobal::PROP_LJ) > WITH_KEYS;
            server().ask(NET_COMM_GENERAL_HOLE, {hasMore ? WITH_KEYS : ingots});
        });
    });
}

}  // namespace game
