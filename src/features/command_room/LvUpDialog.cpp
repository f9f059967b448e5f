/*
 * Offers a general the experience he lacks, as four options: silver first, then three kinds of
 * scroll. update() builds the options from the models and the rules, and a tap brings the option's
 * index to choose(), which either starts the silver payment or asks the server to use an item. The
 * index ties the two together, so the order of the options and that of SCROLLS have to agree.
 */
#include "features/command_room/GeneralInfo.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

// Options 1 to 3 follow this order; choose() looks the tapped one up here again.
constexpr int SCROLLS[] = {ConstantGlobal::PROP_EXP, ConstantGlobal::PROP_MID_EXP, ConstantGlobal::PROP_MAX_EXP};
constexpr const char *SILVER = "银子", *EXPERIENCE = "经验", *USABLE = "#00AC14", *MISSING = "#D00000";

// One test for both the silver option and its glow, so that they can't disagree.
bool hasSilver(const GeneralData& general) {
    return GeneralInfo::hasSilver(general, GeneralInfo::Silver::SOME_LEFT);
}

// One silver buys one experience: who lacks 500 pays 500 and gets 500. A surplus counts as 0. When
// the silver is short, the amount is left out and the text says so instead.
Value silverOption(const GeneralData& general) {
    const bool usable = hasSilver(general);
    const std::string missing = MathUtils::numToDotString(std::max(GeneralInfo::missingExperience(general), 0));
    return Value{{"isSilver", true},
                 {"picture", "GOOD:10"},
                 {"pays", (usable ? missing : "") + SILVER},
                 {"gives", usable ? missing + EXPERIENCE : Language::msg("equipIntensify_gold_lack")},
                 {"colour", usable ? USABLE : MISSING}};
}

Value scrollOption(int item) {
    // An item without a rule still yields an empty option, so those after it keep their index.
    const Rule_prop* rule = Ini_Rules::rulePropDict().find(item);
    if (!rule) return Value::object();
    const int count = PropDictMode::count(item);
    Value option = ItemCard::ofType(item);
    option.set("pays", rule->strName);
    // The rule holds the amount as text; atoi makes 0 of a text that doesn't begin with a number.
    option.set("gives", MathUtils::numToDotString(std::atoi(rule->strOutput.c_str())) + EXPERIENCE);
    option.set("count", std::to_string(count));
    option.set("colour", count > 0 ? USABLE : MISSING);
    return option;
}

}  // namespace

// How a general comes to the experience that he lacks: for silver, or by an item. News: {gid}; all others: something
// has changed.
class LvUpDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "LvUpDialog";

    LvUpDialog() : SheetDialog(ID, "generals/level-up") {}
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    void choose(int option);

    int gid_ = 0;
};

void LvUpDialog::construct() {
    lay();
    sheet_.on("iconArr", [this](int option) { choose(option); });
    const auto light = kit::centred(sheet_.find("glow")->add<kit::Clip>(pictures("prop_"), 5));
    light->setWidth(216), light->setHeight(304);
    light->touchable = false;
    const auto hint = sheet_.find<kit::DisplayObject>("label");  // in, out, in, and there it stays
    // The delays all count from now, so each step begins as the last one ends: 0.5 to 2.5, 2.5 to
    // 3.5, 3.5 to 5.5 seconds.
    kit::animate(hint, {.opacity = 1}, {.seconds = 2, .delay = 0.5});
    kit::animate(hint, {.opacity = 0}, {.seconds = 1, .delay = 2.5});
    kit::animate(hint, {.opacity = 1}, {.seconds = 2, .delay = 3.5});
}

void LvUpDialog::update(const Value& about) {
    // Other news has no gid; it redraws the options for the same general with fresh counts.
    if (about.has("gid")) gid_ = about["gid"].integer();
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!general) return onClose();
    Value options = Value::list({silverOption(*general)});
    for (const int item : SCROLLS) options.add(scrollOption(item));
    sheet_.fill({{"options", options},
                 {"glows", hasSilver(*general)},
                 {"isReady", GeneralInfo::missingExperience(*general) <= 0}});
}

// Whether silver and ingots are enough is for the server to say.
void LvUpDialog::choose(int option) {
    // Looked up again, as he may have gone since the last update.
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid_);
    if (!general) return;
    // Comes before both ways of paying, so that nothing is spent on a general who can't rise
    // further.
    if (general->nLv >= ConstantGlobal::GENERAL_TOP_LV) return say("topLV");
    if (option == 0) return GeneralInfo::payLevel(*general);
    // Option 0 was silver, so option 1 is SCROLLS[0].
    const int item = SCROLLS[option - 1];
    if (PropDictMode::count(item) == 0) return say("prop_no_this", Ini_Rules::rulePropDict().find(item)->strName);
    server().ask(NET_COMM_USE_EXP_PROP, {item, gid_});
}

// Also runs when update() finds no general, so the lesson hears of that closing too.
void LvUpDialog::onClose() {
    tips_.report("LvUp_Close");
    SheetDialog::onClose();
}

void enterLevelUp(Registry& game) {
    game.dialog<LvUpDialog>();
}

}  // namespace game
