#include "features/university/ARMStatusBar.h"
#include "features/university/ScienceCommand.h"
#include "features/university/SciencerBar.h"
#include "game/assets/CCAssets.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Notifications.h"
#include "game/crafting/Workshop.h"
#include "game/view/Registry.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr std::string_view INIT = "UniverSityView_init", UP_BUTTON = "UniverSityUpBtn",
                           OPEN_SCIENCE = "UniverSityView_updata", RAISED_SCIENCE = "UniverSityView_updata1";
constexpr float LIST_X = 20, TOP = 80, LIST_WIDTH = 544, LIST_HEIGHT = SciencerBar::HEIGHT;

const ScienceVo& scienceAt(int index) {
    return *ScienceModel::getInstance().dataVector().at(index);
}

}  // namespace

// The university: sixteen sciences, each of which opens a type of soldier and makes it stronger.
class UniverSityView : public Workshop {
public:
    static constexpr std::string_view ID = "UniverSityView";

    UniverSityView();

    void update(const Value& data) override;
    void onClose() override;

protected:
    void construct() override;

private:
    void addIcons();
    void addSoldierBar();
    void choose(int index);
    void showIcons();
    void onUpButClick();
    void finishWhatIsDone();

    int chosen_ = 0;
    std::shared_ptr<kit::Sprite> room_;
    std::array<std::shared_ptr<SciencerIconItem>, ScienceModel::scienceCount> icons_;
    std::shared_ptr<SciencerBar> soldierBar_;
    std::shared_ptr<ARMStatusBar> arm_bar_;  // knows who fights, and is not shown
};

UniverSityView::UniverSityView()
    : Workshop(ID, {AssetsConstant::UniverSity},
               {.label = "citySoldier_but_in", .enterTip = INIT, .upgradeTip = UP_BUTTON}) {
    tips_.isThere = [this, isInRoom = tips_.isThere](std::string_view tarName) {
        if (!isInRoom(tarName)) return false;
        if (tarName == OPEN_SCIENCE) return !scienceAt(chosen_).lock;
        return tarName != RAISED_SCIENCE || scienceAt(chosen_).lv > 0;
    };
}

void UniverSityView::construct() {
    const auto container = addRoom(picture("bg"));
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture("university_title"), *container, building().type);
    room_ = UIFactory::sprite(container.get());
    addIcons();
    addSoldierBar();
    addWayBack(*room_);
    addUpgrade();
    kit::Scheduler::current().every(scope(), 1000, [this] { showIcons(); });
    choose(0);
    welcome(*container, room_);
}

void UniverSityView::addSoldierBar() {
    const auto train = [this] {
        sendNotification(ARMCommand::ARM_COMMAND, Value::thing(ScienceModel::getInstance().dataVector().at(chosen_)),
                         ARMCommand::CONSCRIPTION_ARM);
    };
    soldierBar_ = room_->add<SciencerBar>([this] { onUpButClick(); }, train);
    soldierBar_->name = "soldierBar";
    soldierBar_->x = LIST_X + LIST_WIDTH + 10, soldierBar_->y = TOP;
    arm_bar_ = std::make_shared<ARMStatusBar>(CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::UI)));
    arm_bar_->onSelect = [this](int science) { choose(science); };
}

void UniverSityView::addIcons() {
    constexpr float GAP = 5;
    const auto ground = std::make_shared<kit::SlicedImage>(UIAssets::getTexture("listBg"), kit::Rect{10, 10, 26, 26});
    ground->x = LIST_X, ground->y = TOP;
    ground->setWidth(LIST_WIDTH), ground->setHeight(LIST_HEIGHT);
    room_->add(ground);
    const auto list = UIFactory::scrollContainer(
        room_.get(), {.x = LIST_X + 8,
                      .y = TOP + 8,
                      .width = LIST_WIDTH - 16,
                      .height = LIST_HEIGHT - 16,
                      .own = [](kit::ScrollContainer& made) {
                          made.setLayout({.kind = kit::Layout::Kind::TiledRows, .gapX = GAP, .gapY = GAP});
                      }});
    for (int i = 0; i < ScienceModel::scienceCount; ++i)
        icons_[i] = list->contents().add<SciencerIconItem>(ScienceModel::getInstance().dataVector().at(i),
                                                           [this, i] { choose(i); });
}

void UniverSityView::onClose() {
    tips_.report("UniverSity_Close");
    Dialog::onClose();
}

void UniverSityView::choose(int index) {
    chosen_ = index;
    for (int i = 0; i < ScienceModel::scienceCount; ++i) icons_[i]->isChoose(i == chosen_);
    showIcons();
    soldierBar_->upDataInfo(scienceAt(chosen_));
    arm_bar_->setArmData(ARMModel::getInstance().FightArmArr());
    tips_.showPending();
    finishWhatIsDone();
}

void UniverSityView::showIcons() {
    for (const auto& icon : icons_) icon->upData();
}

void UniverSityView::onUpButClick() {
    tips_.report(OPEN_SCIENCE);
    const auto science = ScienceModel::getInstance().dataVector().at(chosen_);
    const auto order = [science](std::string_view what) {
        sendNotification(notify::SCIENCE_COMMAND, Value::thing(science), what);
    };
    if (!science->uping) return order(ScienceCommand::SCIENCE_UPGRADE);
    if (science->isDone()) return finishWhatIsDone();
    order(ScienceCommand::SCIENCE_UPGRADE_ACC);
}

void UniverSityView::finishWhatIsDone() {
    const ScienceVo& science = scienceAt(chosen_);
    if (science.isDone())
        sendNotification(notify::SCIENCE_COMMAND, science.nType, ScienceCommand::SCIENCE_UPGRADE_FINISH);
}

void UniverSityView::update(const Value& data) {
    Workshop::update(data);
    const ScienceVo* science = ScienceModel::getInstance().ofType(data["science"].integer());
    choose(science ? science->index : chosen_);
}

void enterUniversity(Registry& game) {
    game.command<ScienceCommand>(notify::SCIENCE_COMMAND);
    game.command<ARMCommand>(ARMCommand::ARM_COMMAND);
    game.dialog<UniverSityView>({.tellsTasks = true});
}

}  // namespace game
