#include "features/command_room/GeneralTexts.h"

#include "game/core/CommonFunctions.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "kit/base/Utf8.h"
#include "kit/controls/TextInput.h"

namespace game {

void IntroDialog::update(const Value& about) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(about["gid"].integer());
    const Rule_general_text* rule = general ? Ini_Rules::ruleGeneralDict().find(general->nType) : nullptr;
    if (!rule) return;
    const std::pair<const char*, double> GROWTH[] = {{"general_force", rule->fForceAdd},
                                                     {"general_power", rule->fPowerAdd},
                                                     {"general_defend", rule->fDefendAdd},
                                                     {"general_speed", rule->fSpeedAdd}};
    Value growth = Value::list();
    for (const auto& [text, value] : GROWTH) growth.add({{"t", Language::msg(text) + Value(value).asText()}});
    sheet_.fill({{"name", general->strName}, {"story", rule->strIntro}, {"growth", growth}});

    constexpr float TOP = 150, HEIGHT = 240;  // the text stands in the middle of its field
    const auto story = sheet_.find<kit::DisplayObject>("story");
    sheet_.change({{"storyY", TOP + (HEIGHT - story->height()) / 2}});
}

void RenameDialog::construct() {
    constexpr std::size_t LONGEST = 4;
    lay();
    const auto input = sheet_.find<kit::TextInput>("newName");
    input->setLongest(LONGEST, [](std::string_view text) { return kit::toUtf32(text).size(); });
    input->restyle().format.colour = kit::WHITE;  // the theme's ink is for paper
    sheet_.on("change", [this] { change(); });
}

void RenameDialog::update(const Value& about) {
    if (about.has("gid")) gid_ = about["gid"].integer();
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    sheet_.change({{"name", general ? general->strName : ""}});
}

void RenameDialog::change() {
    const std::string name = sheet_.find<kit::TextInput>("newName")->text();
    if (name.empty()) return say("rename_message_3");
    if (CommonFunctions::checkIllegal(name)) return say("rename_message_7");
    payWith(ItemPrice::NEW_NAME, scope().guard([this, name](int ingots) {
        server().ask(NET_COMM_GENERAL_CHANGE_NAME, {gid_, name, ingots});
        onClose();
    }));
}

}  // namespace game
