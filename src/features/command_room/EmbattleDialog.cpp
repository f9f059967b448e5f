#include <algorithm>
#include <array>

#include "features/command_room/EmbattlePosition.h"
#include "features/command_room/Formation.h"
#include "game/assets/UIFactory.h"
#include "game/building/BuildingUpgrade.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/CommandRoom.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "game/widgets/DraggedGround.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float GROUND_WIDTH = 1722;
constexpr float BELOW_FINGER = 80;  // where the feet of a dragged general hang
constexpr double WAY_BACK = 1;      // seconds
constexpr std::string_view CAPTAIN = "command_gen1", ARRANGES = "command_buzhen",
                           ARRANGED = "command_buzhen_ok";  // to the tutorial

// Buildings that the tutorial has not shown yet have no button here.
bool isShown(int lesson) {
    return !UserInfoModel::isLearning() || UserInfoModel::nNewerMenusCityLv >= lesson;
}

void openRoster() {
    openDialog("CardView", {{"view", "card"}});
}

}  // namespace

// The command room: the player's formation on a ground wider than the screen, and what is for sale beside it.
class EmbattleDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "EmbattleDialog";

    EmbattleDialog();

    void onOpen() override;
    void update(const Value&) override;
    void onClose() override;
    bool leave() override;
    void destroy() override;

protected:
    void construct() override;

private:
    using Place = std::shared_ptr<EmbattlePosition>;

    void enter();
    void layGround();
    void nameCaptain();  // lessons point at him by name
    void lookForCaptain();
    bool pointsAtCaptain() const;
    void addPlaces();
    void hearButtons();
    void showData();  // as the formation is now, but for moves that are not saved yet
    void lineUp();    // all but the one that is held
    void showButtons();
    void sortFigures();

    void tapped(EmbattlePosition& place);
    void switchMode();
    float clearView() const;   // where the ground lies so that nobody is hidden
    void stepBack(bool back);  // until all nine places are in sight; then to there
    void ride();

    void drag(EmbattlePosition& place, const kit::Touch& touch);
    void follow(EmbattlePosition& place, kit::Point finger);
    void letGo();
    void drop(EmbattlePosition& place);
    void settle(const Place& place);  // goes where it belongs

    std::shared_ptr<DraggedGround> ground_;
    std::shared_ptr<kit::Sprite> field_, figures_;  // rings and figures; the latter alone
    std::array<std::shared_ptr<kit::Image>, Formation::PLACES> rings_;
    std::array<Place, Formation::PLACES + Formation::OFFERS> heros_;
    std::vector<int> arrangement_;  // general ids by place, as the player has moved them
    bool arranges_ = false;
    const EmbattlePosition* held_ = nullptr;  // by a finger
    int target_ = -1;                         // which place the dragged general would take
};

EmbattleDialog::EmbattleDialog() : SheetDialog(ID, "generals/formation") {
    tips_.isThere = [this](std::string_view target) { return target != CAPTAIN || !arranges_; };
    tips_.isPast = [this](std::string_view target) {
        return (target == CAPTAIN && openDialogOf("GeneralDialog")) || target == (arranges_ ? ARRANGES : ARRANGED);
    };
}

void EmbattleDialog::construct() {
    arranges_ = false;
    layGround();
    lay();
    hearButtons();
    addPlaces();
    enter();
    ground_->onTouch(scope(), [this](const kit::Touch& touch) {
        if (touch.phase == kit::TouchPhase::Ended && pointsAtCaptain()) lookForCaptain();
    });
    hear("COMPETEVISIBLE", [this](const Notification& news) {
        sheet_.change({{"hasTournament", news.body["vis"].boolean()}});
    });
}

// It opens at its right end, where the offers stand, or as near to it as the generals allow.
void EmbattleDialog::layGround() {
    ground_ = add<DraggedGround>();
    UIFactory::image(ground_.get(),
                     {.source = picture("embattleBg"), .width = GROUND_WIDTH, .height = Global::SCENE_HEIGHT});
    ground_->setSize(GROUND_WIDTH, Global::SCENE_HEIGHT);
    ground_->pace = 1;
    ground_->x = Global::sceneWidth() - GROUND_WIDTH;
    ground_->keepInside();
}

void EmbattleDialog::addPlaces() {
    field_ = ground_->add<kit::Sprite>();
    field_->x = field_->pivotX = (Formation::LEFT + Formation::RIGHT) / 2;
    field_->y = field_->pivotY = Formation::feetOf(Formation::PLACES - 1).y;
    const auto rings = field_->add<kit::Sprite>();
    rings->name = "rings";
    for (int i = 0; i < Formation::PLACES; ++i) {
        const kit::Point feet = Formation::feetOf(i);
        const auto ring = kit::centred(rings->add<kit::Image>(picture("foot_blue")));
        ring->x = feet.x, ring->y = feet.y;
        ring->touchable = false;
        rings_[static_cast<std::size_t>(i)] = ring;
    }
    figures_ = field_->add<kit::Sprite>();
    const auto plates = field_->add<kit::Sprite>();
    plates->touchable = false;
    for (std::size_t i = 0; i < heros_.size(); ++i) {
        heros_[i] = figures_->add<EmbattlePosition>(static_cast<int>(i), *plates);
        EmbattlePosition* place = heros_[i].get();
        place->hitArea().onTouch(scope(), [this, place](const kit::Touch& touch) { drag(*place, touch); });
        place->hitArea().onTap(scope(), [this, place] { tapped(*place); });
    }
}

void EmbattleDialog::hearButtons() {
    sheet_.on("changePos", [this] { switchMode(); });
    sheet_.on("horseBtn", [this] { ride(); });
    sheet_.on("horse_but", [] { openDialog("HorseHomeUI"); });
    sheet_.on("god_pet", [] { openDialog("GodPetHomeUI"); });
    sheet_.on("lieutenantBtn", openRoster);
    sheet_.on("armyBtn", [] { sendNotification("CITYINSIDE_COMMAND", {{"nType", CityBuilding::UNIVERSITY}}); });
    sheet_.on("compaBtn", [] { sendNotification(notify::MENU_COMMAND, MenuType::COMPETE); });
    sheet_.on("trainBtn", [] { CommandRoom::isFromGeneral = openDialog("HalvexOnLineOnHook") != nullptr; });
}

// ---- shown

// Who left by another way than the button finds his moves.
void EmbattleDialog::onOpen() {
    if (constructed()) enter();
}

void EmbattleDialog::enter() {
    showData();
    if (!arranges_) ground_->x = clearView();
    lookForCaptain();
}

void EmbattleDialog::update(const Value&) {
    const std::vector<int> before = arrangement_;
    showData();
    if (!arranges_ && arrangement_ != before) stepBack(false);  // somebody has come
}

void EmbattleDialog::showData() {
    const std::vector<int>& formation = UserInfoModel::generalFormation;
    const bool isHis = arranges_ || server().awaits(NET_COMM_GENERAL_FORMATION);
    arrangement_ = isHis ? Formation::renewed(arrangement_, formation) : formation;
    int total = 0;
    for (std::size_t i = 0; i < Formation::PLACES; ++i) {
        const GeneralPtr general = GeneralArrModel::getGeneralById(arrangement_[i]);
        heros_[i]->show(general, Global::onHorse);
        if (general) MathUtils::raise(total, general->battle());
    }
    constexpr int ORDER[] = {2, 3, 0, 1};  // equipment, a horse, two generals
    for (std::size_t i = 0; i < Formation::OFFERS; ++i) heros_[Formation::PLACES + i]->show(Offers::at(ORDER[i]));
    if (held_ && !held_->general()) letGo();  // he has left
    lineUp();
    nameCaptain();
    sheet_.change({{"total", total}});
    showButtons();
}

void EmbattleDialog::lineUp() {
    figures_->touchable = true;
    for (const Place& place : heros_)
        if (place.get() != held_) place->standInPlace();
    if (!held_) sortFigures();
}

void EmbattleDialog::showButtons() {
    constexpr int PETS = 6, HORSES = 14;
    sheet_.change({{"mode", Language::msg(arranges_ ? "ok" : "embattle")},
                   {"rests", !arranges_},
                   {"hasHorses", !arranges_ && isShown(HORSES)},
                   {"hasPets", !arranges_ && isShown(PETS)},
                   {"hasTournament", UserInfoModel::competeVis}});
    for (const auto& ring : rings_) ring->visible = arranges_;
}

// Where he rests, somebody else stands in for him.
void EmbattleDialog::nameCaptain() {
    EmbattlePosition* captain = nullptr;
    for (const Place& place : heros_) {
        place->name = "place" + std::to_string(place->posNum);
        const GeneralPtr& general = place->general();
        if (general && (!captain || general->nId == UserInfoModel::genCaptain)) captain = place.get();
    }
    if (captain) captain->name = CAPTAIN;
}

// While there are lessons he is in sight when the room opens.
void EmbattleDialog::lookForCaptain() {
    constexpr float EDGE = 80;
    const kit::DisplayObject* captain = figures_->find(CAPTAIN);
    const float place = captain ? captain->x + ground_->x : 0;
    const bool isInSight = place >= EDGE && place <= Global::sceneWidth() - EDGE;
    if (captain && UserInfoModel::isLearning() && !isInSight) {
        ground_->x = Global::sceneWidth() / 2 - captain->x;
        ground_->keepInside();
    }
    tips_.showPending();
}

bool EmbattleDialog::pointsAtCaptain() const {
    const NewerArrModel::Tips tips = NewerArrModel::getNewerData(ID);
    return std::ranges::any_of(tips, [](const auto& tip) { return tip.second["tarName"].text() == CAPTAIN; });
}

// Who stands in front covers those behind him; the offers' plates lie over all.
void EmbattleDialog::sortFigures() {
    constexpr float IN_FRONT = 1000;
    figures_->sort([](const kit::DisplayObject& place) {
        const bool isOffer = static_cast<const EmbattlePosition&>(place).posNum >= Formation::PLACES;
        return place.y + (isOffer ? IN_FRONT : 0);
    });
}

// ---- tapped

void EmbattleDialog::tapped(EmbattlePosition& place) {
    if (place.offer()) return Offers::buy(*place.offer());
    if (arranges_ || place.posNum >= Formation::PLACES) return;
    if (!place.general()) return openRoster();
    tips_.report(CAPTAIN);
    openDialog("GeneralDialog", {{"gid", place.general()->nId}, {"canFly", true}});
}

void EmbattleDialog::ride() {
    const bool hasHorse = std::ranges::any_of(UserInfoModel::generalFormation, [](int id) {
        const GeneralPtr general = GeneralArrModel::getGeneralById(id);
        return general && general->horse_type_id > 0;
    });
    if (!hasHorse) return say("genral_horse_2");
    Global::onHorse = !Global::onHorse;
    showData();
}

void EmbattleDialog::switchMode() {
    arranges_ = !arranges_;
    if (held_) letGo(), lineUp();  // the finger may still be there
    ground_->pace = arranges_ ? 0 : 1;
    stepBack(arranges_);
    if (arranges_) {
        tips_.report(ARRANGES);
        tips_.showPending();
    } else {
        tips_.report(ARRANGED);
        lookForCaptain();
        Formation::save(arrangement_);
    }
    showButtons();
}

float EmbattleDialog::clearView() const {
    std::vector<int> taken;
    for (const Place& place : heros_)
        if (place->general() || place->offer()) taken.push_back(place->posNum);
    return Formation::clearView(taken, ground_->x, GROUND_WIDTH, Global::sceneWidth());
}

void EmbattleDialog::stepBack(bool back) {
    constexpr double SECONDS = 0.3;
    const float width = Global::sceneWidth();
    const float scale = back ? std::min(1.F, width / (Formation::RIGHT - Formation::LEFT)) : 1;
    kit::animate(field_, {.scaleX = scale, .scaleY = scale}, {.seconds = SECONDS, .ease = kit::Ease::CubicOut});
    ground_->travelTo({back ? width / 2 - field_->x : clearView(), 0}, SECONDS);
}

// ---- dragged

void EmbattleDialog::drag(EmbattlePosition& place, const kit::Touch& touch) {
    const bool isOtherHeld = held_ && held_ != &place && held_->general();  // by the other hand
    if (!arranges_ || !place.general() || isOtherHeld) return;
    switch (touch.phase) {
        case kit::TouchPhase::Began:
            held_ = &place;
            figures_->moveTo(place, figures_->count() - 1 - Formation::OFFERS);
            [[fallthrough]];
        case kit::TouchPhase::Moved:
            return follow(place, touch.at(*field_));
        case kit::TouchPhase::Cancelled:
            target_ = -1;
            [[fallthrough]];
        case kit::TouchPhase::Ended:
            return drop(place);
        default:
            return;
    }
}

void EmbattleDialog::follow(EmbattlePosition& place, kit::Point finger) {
    place.x = finger.x, place.y = finger.y + BELOW_FINGER;
    target_ = Formation::placeAt({place.x, place.y}, place.posNum);
    for (int i = 0; i < Formation::PLACES; ++i)
        rings_[static_cast<std::size_t>(i)]->setTexture(picture(i == target_ ? "foot_green" : "foot_blue"));
}

void EmbattleDialog::letGo() {
    held_ = nullptr;
    for (const auto& ring : rings_) ring->setTexture(picture("foot_blue"));
}

void EmbattleDialog::drop(EmbattlePosition& place) {
    const auto from = static_cast<std::size_t>(place.posNum);
    letGo();
    if (const int to = std::exchange(target_, -1); to >= 0) {
        Place& other = heros_[static_cast<std::size_t>(to)];
        std::swap(place.posNum, other->posNum);
        std::swap(heros_[from], other);
        std::swap(arrangement_[from], arrangement_[static_cast<std::size_t>(to)]);
        place.standInPlace();
    }
    settle(heros_[from]);
}

// No second one is taken up while he walks.
void EmbattleDialog::settle(const Place& place) {
    const auto stands = [this] {
        figures_->touchable = true;
        sortFigures();
    };
    if (!place->general()) {
        place->standInPlace();
        return stands();
    }
    const kit::Point feet = Formation::feetOf(place->posNum);
    figures_->touchable = false;
    kit::animate(place, {.x = feet.x, .y = feet.y}, {.seconds = WAY_BACK, .onEnd = scope().guard(stands)});
}

// ---- left

void EmbattleDialog::onClose() {
    tips_.report("embattle_Close");
    SheetDialog::onClose();
    sendNotification(notify::SCENES_COMMAND, MenuType::PALACE);
}

bool EmbattleDialog::leave() {
    if (!arranges_) return SheetDialog::leave();
    switchMode();
    return true;
}

void EmbattleDialog::destroy() {
    SheetDialog::destroy();
    sheet_ = {};
    ground_.reset(), field_.reset(), figures_.reset();
    rings_ = {}, heros_ = {}, held_ = nullptr;
}

// The scene behind it, which has nothing of its own.
class CommandingRoom : public BaseUI {
protected:
    void construct() override { openDialog(EmbattleDialog::ID); }
};

void enterFormation(Registry& game) {
    game.dialog<EmbattleDialog>({.isKept = true});
    game.scene<CommandingRoom>({.key = MenuType::COMMAND,
                                .bar = SceneRow::Bar::Hidden,
                                .whenLeft = SceneRow::Left::Ends,
                                .song = "town",
                                .leave = [](std::string_view, bool) {
                                    closeDialog(EmbattleDialog::ID);
                                    return true;
                                }});
}

}  // namespace game
