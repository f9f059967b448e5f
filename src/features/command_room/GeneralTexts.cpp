/*
 * Two dialogs about one general: the first shows his story and his growth by level, the second
 * takes a new name for him, has it paid for and sends it to the server. Both remember his id from
 * the news and look him up afresh at each update, and both close themselves when he can't be
 * found. enterGeneralTexts makes them known to the registry.
 */
#include "game/core/CommonFunctions.h"
#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/base/Utf8.h"
#include "kit/controls/TextInput.h"

namespace game {

// A general's life and what each level gives him. News: {gid}.
class IntroDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "IntroDialog";

    IntroDialog() : SheetDialog(ID, "generals/biography") {}
    void update(const Value& about) override;

protected:
    void construct() override { lay(); }

private:
    int gid_ = 0;
};

void IntroDialog::update(const Value& about) {
    // News without a gid keeps the id from before, so the same general is shown again.
    if (about.has("gid")) gid_ = about["gid"].integer();
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!general) return onClose();
    const Rule_general_text& rule = general->rule();
    Value growth = Value::list();
    // Each stat carries a pointer to its member in the rule, so one loop reads them all.
    for (const GeneralStat& stat : GENERAL_STATS)
        growth.add({{"t", Language::msg(stat.text) + Value(rule.*stat.growth).asText()}});
    sheet_.fill({{"name", general->strName}, {"story", rule.strIntro}, {"growth", growth}});

    constexpr float TOP = 150, HEIGHT = 240;  // the text stands in the middle of its field
    // Measured after the fill, since the height depends on the story just put in. A text 100 high
    // starts at 150 + (240 - 100) / 2 = 220.
    const auto story = sheet_.find<kit::DisplayObject>("story");
    sheet_.change({{"storyY", TOP + (HEIGHT - story->height()) / 2}});
}

// A new name for a general, for a card or ingots. News: {gid}.
class RenameDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "RenameDialog";

    RenameDialog() : SheetDialog(ID, "generals/rename") {}
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    void change();

    int gid_ = 0;
};

void RenameDialog::construct() {
    constexpr std::size_t LONGEST = 4;
    lay();
    const auto input = sheet_.find<kit::TextInput>("newName");
    // Counts characters, not bytes: a Chinese character takes three bytes in UTF-8, so a limit of
    // 4 bytes would admit just one.
    input->setLongest(LONGEST, [](std::string_view text) { return kit::toUtf32(text).size(); });
    input->restyle().format.colour = kit::WHITE;  // the theme's ink is for paper
    sheet_.on("change", [this] { change(); });
}

void RenameDialog::update(const Value& about) {
    if (about.has("gid")) gid_ = about["gid"].integer();
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!general) return onClose();
    sheet_.change({{"name", general->strName}});
}

void RenameDialog::change() {
    const std::string name = sheet_.find<kit::TextInput>("newName")->text();
    if (name.empty()) return say("rename_message_3");
    if (CommonFunctions::checkIllegal(name)) return say("rename_message_7");
    // The request is sent from the payment's callback, because it needs the ingots handed over
    // there. The callback keeps its own copy of the name.
    payWith(ItemPrice::NEW_NAME, scope().guard([this, name](int ingots) {
        server().ask(NET_COMM_GENERAL_CHANGE_NAME, {gid_, name, ingots});
        onClose();
    }));
}

void enterGeneralTexts(Registry& game) {
    game.dialog<IntroDialog>();
    game.dialog<RenameDialog>();
}

}  // namespace game
