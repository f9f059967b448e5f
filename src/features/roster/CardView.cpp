/*
 * Shows the player's generals as a list beside one of them in full, or, for one who is to soar,
 * the candidates beside six places for those given up. News with a view starts afresh; other news
 * redraws what is there. flyData_ and peeks_ together decide which of the two faces is shown, and
 * isRoster is asked wherever they differ. The picks themselves are held in CommandRoom and changed
 * through Picks, so the dialog clears them on opening and on closing.
 */
#include <algorithm>

#include "features/roster/Picks.h"
#include "game/figures/GeneralView.h"
#include "game/model/CommandRoom.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/StatKinds.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Duty.h"
#include "game/session/Say.h"
#include "game/sheets/Portrait.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

std::string countryOf(const GeneralData& general, const std::string& size = "") {
    constexpr const char* COUNTRIES[] = {"wei", "shu", "wu", "qun"};
    // Countries count from 1, the array from 0: country 2 with "_small" gives
    // "COMMANDROOMIMG:shu_small". Numbers outside 1 to 4 give no picture.
    const int country = general.rule().nCountry;
    return country < 1 || country > 4 ? "" : std::string("COMMANDROOMIMG:") + COUNTRIES[country - 1] + size;
}

Value valuesOf(const GeneralData& general) {
    Value rows = Value::list();
    for (const GeneralStat& stat : GENERAL_STATS)
        rows.add({{"k", Language::msg(stat.text)}, {"v", general.*stat.total}});
    return rows;
}

// Where one who is given up can stand, and what he raises there. The last place is that of the general who soars.
struct PickPlace {
    int x, y;
    const char* caption = "";
    // Pointers to members, so that one loop can serve every place. Both stay null where no
    // particular value is raised, and showPicks tests for that.
    int GeneralData::*value = nullptr;
    double Rule_general_text::*growth = nullptr;
};
constexpr const char* ANY_VALUE = "随机属性";
// The index is shared with CommandRoom::flyItemArr and with the children of "command_Card", so the
// order can't be changed here alone. 0 to 3 raise a fixed value, 4 and 5 any, and 6 is the target.
constexpr PickPlace PLACES[] = {{502, 68, "fly_message_4", &GeneralData::nForce, &Rule_general_text::fForceAdd},
                                {726, 68, "fly_message_6", &GeneralData::nDefend, &Rule_general_text::fDefendAdd},
                                {392, 190, "fly_message_12", &GeneralData::nPower, &Rule_general_text::fPowerAdd},
                                {836, 190, "fly_message_13", &GeneralData::nSpeed, &Rule_general_text::fSpeedAdd},
                                {502, 312},
                                {726, 312},
                                {614, 190}};
// Besides being the last index, it is the number of places that can be filled, so loops over the
// picks stop before it.
constexpr int TARGET = 6;

}  // namespace

// All generals, and one of them in full. News: {view: "card"}. For {view: "fly", gid} it lists who can be given up so
// that this one soars, and a long press shows one of the picked in full. All other news: something has changed.
class CardView : public SheetDialog {
public:
    static constexpr std::string_view ID = "CardView";

    CardView() : SheetDialog(ID, "generals/roster") {
        // The tips belong to the places for the picks, which aren't on show in the roster or while
        // peeking.
        tips_.isThere = [this](std::string_view) { return !isRoster(); };
    }
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    enum Tab { ALL, AT_HAND, FROM_AFAR };
    // Also true while peeking, though flyData_ is still set then. That is how "toPicks" can lead
    // back to the same choice.
    bool isRoster() const { return !flyData_ || peeks_; }
    Value cardOf(int gid) const;
    void hearRoster();
    void showArrows();
    void showView();
    void showCards();
    void tapped(int gid);

    void showGeneral(const GeneralPtr& general);

    void hearPlaces();
    void showPicks();
    void showPicked();
    void touchedPlace(int place, const kit::Touch& touch);
    void tappedPlace(int place);
    void pick(int gid);
    void peekAt(const GeneralPtr& general);  // at one of the picked

    std::shared_ptr<kit::ListOf<int>> cards_;  // general ids
    GeneralPtr genData_;                       // who is shown in full
    GeneralPtr flyData_;                       // who shall soar; null: the roster
    Tab tab_ = ALL;
    // hearsPlaces_ keeps the touch listeners from being added twice.
    bool peeks_ = false, hearsPlaces_ = false;
    int nextPlace_ = -1;  // which the player has chosen for the next one
    int picked_ = 0;      // the last one
    kit::Timer longPress_;
};

void CardView::construct() {
    lay();
    cards_ = sheet_.list<int>("cards", [this](int gid) { return cardOf(gid); });
    cards_->onTap([this](int gid) { tapped(gid); });
    for (const char* arrow : {"arrowUp", "arrowDown"}) {
        const auto clip = kit::centred(sheet_.find(arrow)->add<kit::Clip>(pictures("fjarr_"), 2));
        // Both arrows use the same pictures; the upper one is mirrored.
        if (arrow == std::string_view("arrowUp")) clip->scaleY = -1;
    }
    cards_->on(kit::Event::SCROLL, [this](const kit::Event&) { showArrows(); });
    hearRoster();
    sheet_.on("agree", [this] {
        // An empty answer means that nothing stands against it; otherwise the answer is the key of
        // the message to show.
        if (const std::string_view refusal = Picks::whyNot(*flyData_); !refusal.empty()) return say(refusal);
        openDialog("GeneralFlyDialog", {{"gid", flyData_->nId}});
    });
}

void CardView::hearRoster() {
    sheet_.on("tab", [this](int tab) {
        tab_ = static_cast<Tab>(tab);
        showCards();
        cards_->scrollTo({});
    });
    // An nstate above 0 means that he is on duty, so the one button either relieves him or sends
    // him to work.
    sheet_.on("poseBtn", [this] { genData_->nstate() > 0 ? Duty::rest(genData_->nId) : Duty::work(genData_->nId); });
    sheet_.on("infoBtn", [this] { openDialog("GeneralDialog", {{"gid", genData_->nId}, {"canFly", false}}); });
    sheet_.on("introBtn", [this] {
        if (genData_) openDialog("IntroDialog", {{"gid", genData_->nId}});
    });
    sheet_.on("toPicks", [this] {
        // Only the peeking ends. The picks are left as they were, unlike in update, which forgets
        // them for each new view.
        peeks_ = false;
        showView();
    });
}

void CardView::update(const Value& about) {
    if (about.has("view")) {
        const bool soars = about["view"].text() == "fly";
        flyData_ = soars ? GeneralArrModel::getGeneralById(about["gid"].integer()) : nullptr;
        peeks_ = false;
        CommandRoom::forgetPicks();
        nextPlace_ = -1, picked_ = 0;
        return showView();
    }
    if (flyData_) {
        // Fetched again by id, since the change may have concerned him. If he is gone there is
        // nobody left to soar and the dialog closes. The picks are renewed before picked_ is
        // checked against them.
        flyData_ = GeneralArrModel::getGeneralById(flyData_->nId);
        if (!flyData_) return onClose();
        Picks::renew(*flyData_);
        if (!Picks::has(picked_)) picked_ = 0;
    }
    showCards();
}

void CardView::onClose() {
    // The picks live outside the dialog and would otherwise still be there after it has closed.
    CommandRoom::forgetPicks();
    SheetDialog::onClose();
}

// ---- the list

void CardView::showView() {
    tab_ = ALL;
    sheet_.change({{"isRoster", isRoster()}, {"peeks", peeks_}, {"tab", int{ALL}}});
    showCards();
    cards_->scrollTo({});
    tips_.showPending();
}

Value CardView::cardOf(int gid) const {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    // An id may outlast its general; the card is then left empty.
    if (!general) return {};
    // Being picked goes before being on duty, but only while choosing, since the roster shows no
    // picks.
    const char* state = !isRoster() && Picks::has(gid) ? "COMMANDROOMIMG:state2"
                        : general->nstate() > 0        ? "COMMANDROOMIMG:state1-small"
                                                       : "";
    return Value{{"head", portrait(general->rule().nHeadPic)},
                 {"name", general->strName},
                 {"level", "LV" + std::to_string(general->nLv)},
                 {"battle", general->battle()},
                 {"state", state}};
}

// The strongest first, but before them who is on duty. The player still sees the part of the list that he was at.
void CardView::showCards() {
    // Added to the strength for sorting: 900 on duty counts as 10,900 and stands before an idle
    // 5,000. This holds as long as strengths differ by less than 10,000. Equals keep their order
    // because the sort is stable.
    constexpr int ON_DUTY = 10'000;
    const std::vector<GeneralPtr>* const tabs[] = {&GeneralArrModel::arrGenerals, &GeneralArrModel::jinGenerals,
                                                   &GeneralArrModel::yuanGenerals};
    // A copy, so that sorting leaves the order of the model's own lists alone.
    std::vector<GeneralPtr> generals = isRoster() ? *tabs[tab_] : Picks::candidates(*flyData_);
    // Taken before the sorting, so the one shown in full is the first of the unsorted list and not
    // necessarily the strongest.
    const GeneralPtr first = generals.empty() ? nullptr : generals.front();
    std::ranges::stable_sort(generals, std::greater(), [](const GeneralPtr& general) {
        return MathUtils::sum(general->battle(), general->nstate() > 0 ? ON_DUTY : 0);
    });
    std::vector<int> ids;
    for (const GeneralPtr& general : generals) ids.push_back(general->nId);
    cards_->renewItems(std::move(ids), std::equal_to());
    if (!isRoster()) return showPicks();
    cards_->select(-1);
    // While peeking, the general is looked up again by his id, so that a change to him shows.
    showGeneral(peeks_ ? GeneralArrModel::getGeneralById(genData_->nId) : first);
}

void CardView::showArrows() {
    constexpr float FAR = 300, NEAR_END = 100;
    const float most = cards_->furthest().y, now = cards_->position().y;
    // With 500 as the furthest position, 350 shows both arrows, as 150 are left below, and 450
    // only the upper one, as 50 are left. A list that can't scroll beyond 300 never shows the
    // lower one.
    const bool above = now >= FAR, below = most > FAR && most - now > NEAR_END;
    // This runs on each scroll event, so the sheet is only changed when an arrow really appears or
    // goes.
    if (sheet_.words()["moreAbove"].boolean() == above && sheet_.words()["moreBelow"].boolean() == below) return;
    sheet_.change({{"moreAbove", above}, {"moreBelow", below}});
}

void CardView::tapped(int gid) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    if (isRoster()) return showGeneral(general);
    // Whoever is on duty is listed among the candidates but can't be given up.
    if (general && general->nstate() > 0) return say("fly_message_1");
    pick(gid);
}

// ---- one in full

void CardView::showGeneral(const GeneralPtr& general) {
    constexpr int FULL_BAR = 308;
    const auto place = sheet_.find("hero");
    place->removeAll();
    // genData_ keeps its former value here, so it may be null or name someone who is no longer
    // shown.
    if (!general) return sheet_.change({{"name", ""}});  // with all that stands beside it
    genData_ = general;
    place->add<GeneralView>(general->rule().nHeadPic);
    const bool works = general->nstate() > 0;
    const int bar = MathUtils::barLength(FULL_BAR, general->lastExperience, general->nTotalExp);
    const std::string duty = Language::msg(works ? "commandingroom_PoseDown" : "hero_go");
    sheet_.change({{"mayAct", !peeks_},
                   {"works", works},
                   {"duty", duty},
                   {"country", countryOf(*general)},
                   {"name", general->strName},
                   {"level", "LV" + std::to_string(general->nLv)},
                   {"stars", stars(general->rule().nStar, "COMMANDROOMIMG:silver_start", "COMMANDROOMIMG:gold_start")},
                   {"stats", valuesOf(*general)},
                   {"bar", bar},
                   {"hasExperience", bar > 0}});
    // After his answer another one may stand there, whom a hasty tap doesn't mean.
    sheet_.find<kit::Button>("poseBtn")->setMeaning(std::to_string(general->nId) + duty);
}

// ---- who is given up

void CardView::showPicks() {
    constexpr int FULL_BAR = 316;
    Value places = Value::list();
    for (int i = 0; i <= TARGET; ++i) {
        const PickPlace& at = PLACES[i];
        // The middle place shows the one who soars, the others the picks. An id of 0 marks a free
        // place, which then gets neither head nor name.
        const int gid = i == TARGET ? flyData_->nId : CommandRoom::flyItemArr[static_cast<std::size_t>(i)];
        Value place = {{"x", at.x}, {"y", at.y}, {"isNext", i == nextPlace_}};
        if (i != TARGET) place.set("caption", at.value ? Language::msg(at.caption) : ANY_VALUE);
        place.set("colour", at.value ? "caption" : "#C77DD8");
        if (const GeneralPtr general = GeneralArrModel::getGeneralById(gid)) {
            place.set("head", portrait(general->rule().nHeadPic));
            place.set("name", general->strName);
            // A gain can be foretold only where the place raises a fixed value; it follows from
            // the soaring general's growth and the picked one's own value.
            if (at.value)
                place.set("gain", "+" + std::to_string(soaringGain(flyData_->rule().*at.growth, (*general).*at.value)));
        }
        places.add(std::move(place));
    }
    // At the top level nothing more can be bought, so both costs are left blank instead of showing
    // a number.
    const bool isTop = flyData_->flyLv >= ConstantGlobal::GENERAL_TOP_FLY_LV;
    const SoaringNeed need = Picks::need(*flyData_);
    // A preview: what the picks would bring is added to what he has already. With 120 from the
    // picks and 80 of his own, out of 400, the text reads "200/400".
    const int power = MathUtils::sum(Picks::strength(), flyData_->flyExp);
    const int bar = MathUtils::barLength(FULL_BAR, power, flyData_->nTotalFlyExp);
    sheet_.change({{"heading", Language::msg("fly_message_7", Picks::count())},
                   {"places", places},
                   {"silver", isTop ? Value("") : Value(need.silver)},
                   {"pearls", isTop ? Value("") : Value(need.pearls)},
                   {"power", std::to_string(power) + "/" + std::to_string(flyData_->nTotalFlyExp)},
                   {"powerBar", bar},
                   {"hasPower", bar > 0}});
    showPicked();
    // The places exist only once the sheet has been given them above, hence the listening starts
    // here and not in construct. A second set of listeners would handle each tap twice, and a pick
    // would be given back at once.
    if (!std::exchange(hearsPlaces_, true)) hearPlaces();
    tips_.showPending();
}

void CardView::showPicked() {
    const GeneralPtr general = GeneralArrModel::getGeneralById(picked_);
    sheet_.change({{"picked", general ? general->strName : ""},
                   {"country", general ? countryOf(*general, "_small") : ""},
                   {"values", general ? valuesOf(*general) : Value::list()}});
    // The ids are the same, but the mark on a card depends on the picks, so the cards have to be
    // renewed as well.
    cards_->renewItems(cards_->items(), std::equal_to());
}

void CardView::hearPlaces() {
    const auto& places = sheet_.find("command_Card")->children();
    for (int i = 0; i < TARGET; ++i) {
        // Held by reference in the listener, so these children must stay in being when the places
        // are filled anew.
        kit::DisplayObject& place = *places[static_cast<std::size_t>(i)];
        place.onTouch(scope(), [this, i, &place](const kit::Touch& touch) {
            touchedPlace(i, touch);
            if (touch.phase == kit::TouchPhase::Ended && touch.isOn(place)) tappedPlace(i);  // however it moved
        });
    }
}

void CardView::touchedPlace(int place, const kit::Touch& touch) {
    constexpr int LONG = 600;
    if (touch.phase == kit::TouchPhase::Hover) return;
    // Any phase but hovering stops the waiting, so moving or lifting the finger before 600 ms
    // prevents the long press. Only a new touch on a filled place starts it again.
    longPress_.stop();
    const GeneralPtr general =
        GeneralArrModel::getGeneralById(CommandRoom::flyItemArr[static_cast<std::size_t>(place)]);
    if (touch.phase != kit::TouchPhase::Began || !general) return;
    longPress_ = kit::Scheduler::current().after(scope(), LONG, [this, general] { peekAt(general); });
}

void CardView::tappedPlace(int place) {
    // Lifting the finger after a long press also counts as a tap. Without this, the general just
    // peeked at would be given back.
    if (peeks_) return;
    // A filled place hands its general to pick, which gives him back. A free one is marked for the
    // next pick, or unmarked if it was marked already.
    if (const int gid = CommandRoom::flyItemArr[static_cast<std::size_t>(place)]) return pick(gid);
    tips_.report("command_Card");
    nextPlace_ = nextPlace_ == place ? -1 : place;
    showPicks();
}

// A second time gives him back.
void CardView::pick(int gid) {
    if (Picks::has(gid)) {
        Picks::remove(gid);
        picked_ = 0;
    } else {
        // nextPlace_ is -1 if no place was chosen. When the pick is refused, nothing here changes,
        // so a chosen place stays chosen.
        if (!Picks::add(gid, nextPlace_)) return say("fly_message_0");
        nextPlace_ = -1, picked_ = gid;
    }
    showPicks();
}

void CardView::peekAt(const GeneralPtr& general) {
    // Both must be set before showView, which reads the flag through isRoster and takes the
    // general's id from genData_.
    peeks_ = true;
    genData_ = general;
    showView();
}

void enterCards(Registry& game) {
    game.dialog<CardView>();
}

}  // namespace game
