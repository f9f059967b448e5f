#include "features/bag/BagPages.h"
#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Appraisal.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"

namespace game {
namespace {

using Known = ConstantGlobal;

const Rule_prop& ruleOf(int type) {
    static const Rule_prop NOTHING;
    const Rule_prop* rule = Ini_Rules::rulePropDict().find(type);
    return rule ? *rule : NOTHING;
}

// Where items help that can't be used in the bag.
struct Hint {
    int type;
    std::string_view text;
};
constexpr Hint HINTS[] = {
    {Known::PROP_LINGZHU, "prop_tips_lz"},     {Known::PROP_JIANDINGZHU, "prop_tips_jiandingzhu"},
    {Known::PROP_CHUANYINFU, "prop_tips_cyf"}, {Known::PROP_BOLE, "prop_tips_bole"},
    {Known::PROP_KJJS, "prop_tips_kjjs"},      {Known::PROP_ZXB, "prop_tips_zxb"},
    {Known::PROP_MS, "prop_tips_ms"},          {Known::PROP_JNS, "prop_tips_jns"},
    {Known::PROP_PET_BOOK, "prop_tips_ssts"},  {Known::PROP_LJ, "prop_tips_lj"},
    {Known::PROP_BZ, "prop_tips_jiaxue"},      {Known::PROP_JZ, "prop_tips_jiaxue"},
    {Known::PROP_ZZ, "prop_tips_jiaxue"},      {Known::PROP_YZ, "prop_tips_jiaxue"},
    {Known::PROP_NZ, "prop_tips_jiaxue"},
};

void hint(int type) {
    for (const Hint& hint : HINTS)
        if (hint.type == type) return say(hint.text);
    CClog("prop", "PropInfoDialog", Language::msg("prop_tips_1"));
    say("prop_tips_1");
}

void useFireArrows() {
    if (UserInfoModel::isFireRocker) return say("prop_tips_fireRocket_used", ruleOf(Known::PROP_LYHJ).strName);
    server().ask(NET_COMM_USE_FIRE_ROCKET, {0});
}

// The server is asked, or the player reads where he can use it.
void useProp(int type) {
    const auto ask = [](int message, Value::List arguments) { server().ask(message, std::move(arguments)); };
    switch (ruleOf(type).nKind) {
        case Known::PROPTYPE_BAG:
            return ask(NET_COMM_USEBAGPROP, {type});
        case Known::PROPTYPE_BOX:
            return ask(NET_COMM_USEBOXPROP, {type, 1});
        case Known::PROPTYPE_GOLD:
            return ask(NET_COMM_USEGOLDPROP, {type});
        case Known::PROPTYPE_TIME:
            return ask(NET_COMM_USEDELAYPROP, {type});
        case Known::PROPTYPE_SMWB:
            return appraise();
        case Known::PROPTYPE_CRYSTAL:
            return say("prop_tips_shuijing");
    }
    type == Known::PROP_LYHJ ? useFireArrows() : hint(type);
}

// How many of an item shall be thrown away.
class PropDisertDialog : public SheetDialog {
public:
    explicit PropDisertDialog(int type) : SheetDialog("PropDisertDialog", "town/discard"), type_(type) {}

    void update(const Value&) override {
        const int held = PropDictMode::count(type_);
        if (held == 0) return onClose();
        count_ = std::min(count_, held);
        sheet_.fill(
            {{"question", Language::msg("prop_tips_10", ruleOf(type_).strName)}, {"count", count_}, {"most", held}});
    }

protected:
    void construct() override {
        lay();
        sheet_.on("count", [this](int count) { count_ = count; });
        sheet_.on("ok", [this] { server().ask(NET_COMM_PROP_DISERT, {type_, count_}); });
        update({});
    }

private:
    const int type_;
    int count_ = PropDictMode::count(type_);  // all of them
};

}  // namespace

// One kind of item, or a gem: what it is for, to use it and to throw it away.
class PropInfoDialog : public SheetDialog {
public:
    explicit PropInfoDialog(const BagEntry& entry) : SheetDialog("PropInfoDialog", "town/item"), entry_(entry) {}
    void update(const Value&) override;

protected:
    void construct() override;

private:
    void drop();

    BagEntry entry_;
};

void PropInfoDialog::construct() {
    lay();
    sheet_.on("use", [this] {
        if (entry_.tab != BagTab::Gems) return useProp(entry_.type);
        openDialog("GemCompoundInfo", {{"stoneId", entry_.id}});
        onClose();
    });
    sheet_.on("drop", [this] { drop(); });
    hear(notify::PROP_UPDATALIST, [this](const Notification&) { renew(); });  // there are fewer of it, or more
    update({});
}

void PropInfoDialog::update(const Value&) {
    const bool isGem = entry_.tab == BagTab::Gems;
    const StoneData* gem = isGem ? StoneDictModel::find(entry_.id) : nullptr;
    if (isGem ? !gem : PropDictMode::count(entry_.type) == 0) return onClose();
    const Rule_prop& rule = ruleOf(entry_.type);
    Value words = BagPages::card(entry_);
    const std::string level = gem && gem->artifice_num > 0 ? "  +" + std::to_string(gem->artifice_num) : "";
    words.set("name", rule.strName + level);
    words.set("text", rule.strIntro);
    words.set("use", Language::msg(gem ? "stone_artifice" : "prop_btn_1"));
    words.set("mayDrop", !UserInfoModel::isLearning());
    sheet_.fill(words);
}

void PropInfoDialog::drop() {
    const bool isGem = entry_.tab == BagTab::Gems;
    if (!isGem && PropDictMode::count(entry_.type) > 1)
        return openDialog(std::make_shared<PropDisertDialog>(entry_.type));
    GlobalAlert::show(
        Language::msg("prop_lost_tips", ruleOf(entry_.type).strName), {},
        [entry = entry_, isGem] {
            if (isGem)
                server().ask(NET_COMM_STONE_DISERT, {Value::list({entry.id})});
            else
                server().ask(NET_COMM_PROP_DISERT, {entry.type, 1});
        },
        [] {});
}

std::shared_ptr<Dialog> itemDialog(const BagEntry& entry) {
    return std::make_shared<PropInfoDialog>(entry);
}

}  // namespace game
