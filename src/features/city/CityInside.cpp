#include <algorithm>
#include <ranges>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/building/BuildingQuesionModel.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/BuildBuff.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/Registry.h"
#include "game/widgets/DraggedGround.h"
#include "kit/base/Utf8.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

constexpr float BE_AWAY_FROM_LEFT = 250;

// From the back to the front.
// clang-format off
constexpr struct BuildingRow {
    int type;
    const char *key, *name;
    kit::Point bar, picture, glow;
} BUILDINGS[] = {
    {1,  "wineBar",        "building_name_wineBar",        {714, 480},  {623, 315},  {-5, 41}},
    {2,  "barracks",       "building_name_barracks",       {1037, 473}, {1011, 373}, {28, -28}},
    {3,  "university",     "building_name_university",     {423, 182},  {385, 96},   {0, 0}},
    {4,  "skillsHall",     "building_name_skills_hall",    {663, 164},  {663, 78},   {0, -10}},
    {6,  "patronSaint",    "building_name_patronSaint",    {715, 346},  {653, 176},  {0, 0}},
    {7,  "government",     "building_name_government",     {955, 219},  {850, 21},   {0, 0}},
    {8,  "dragon_tower",   "building_name_dragon_tower",   {238, 290},  {205, 190},  {-80, -78}},
    {5,  "blacksmithShop", "building_name_blacksmithShop", {1200, 346}, {1185, 242}, {-15, -25}},
    {10, "nuwa_statues",   "building_name_nuwa_statues",   {101, 382},  {58, 212},   {-38, -50}},
    {11, "enhancedHall",   "building_name_enhanced_hall",  {1007, 372}, {954, 244},  {0, 0}},
    {12, "wisdomSprings",  "building_name_wisdomSprings",  {428, 346},  {434, 230},  {-22, -36}},
    {9,  "medical_center", "building_name_medical_center", {323, 462},  {242, 338},  {-20, -10}},
    {13, "gem_shop",       "building_name_Gem_shop",       {1337, 383}, {1337, 293}, {-29, 3}},
};

// What moves over the buildings: all frames that begin so. A still one holds its first frame for some seconds.
constexpr struct LoopRow {
    const char* frames;
    kit::Point at;
    float rate;
    double still = 0;
} LOOPS[] = {
    {"dragon_tower_0",    {260, 207},  6,  1},
    {"wisdomSprings_0",   {478, 214},  3},
    {"university_0",      {448, 75},   3},
    {"skillsHall_0",      {692, 97},   2},
    {"skillsHall_1",      {723, 30},   5},
    {"horse_0",           {1106, 346}, 3},
    {"medical_center_0",  {310, 300},  3},
    {"nuwa_statues_0",    {30, 233},   3},
    {"patronSaint_0",     {700, 287},  4},
    {"patronSaint_1",     {745, 200},  3},
    {"blacksmithShop_02", {1235, 248}, 3},
    {"blacksmithShop_01", {1223, 255}, 5,  0.5},
    {"square_01",         {447, 362},  3,  10},
    {"wineBar_01",        {665, 520},  5,  1},
    {"wineBar_02",        {524, 340},  2},
    {"wall_01",           {180, 410},  3},
    {"enhancedHall_0",    {1024, 242}, 6},
    {"Waterfall_01",      {1345, 215}, 10},
    {"boat_0",            {900, 366},  4},
    {"government_01",     {980, 142},  8},
};
// clang-format on

// Feels fingers only where something is painted: buildings overlap with their empty corners.
class PaintedImage : public kit::Image {
public:
    using Image::Image;
    kit::DisplayObject* hit(kit::Point own) override {
        return texture() && texture()->drawn().contains(own) ? this : nullptr;
    }
};

}  // namespace

// Opens the dialog of the building that the body names by `nType`.
class CityInsideCommand : public Command {
public:
    static constexpr std::string_view CITYINSIDE_COMMAND = "CITYINSIDE_COMMAND";

    void execute(const Notification& notification) override {
        const CityBuilding* building = BuildBuff::find(notification.body["nType"].integer());
        if (!building) return;
        if (building->type == CityBuilding::UNIVERSITY) server().sendCommand(NET_COMM_SCIENCE_INFO);
        openDialog(building->dialog);
    }
};

// A building of the city to tap. Its glow shows while a finger is on it.
class BuildingIcon : public kit::Sprite {
public:
    static constexpr std::string_view BUILDINGCLICK = "BUILDINGCLICK";  // bubbles; data: the building's type

    BuildingIcon(int type, kit::TexturePtr picture, kit::TexturePtr glow, kit::Point glowAt) : type_(type) {
        glow_ = add<kit::Image>(std::move(glow));
        glow_->x = glowAt.x, glow_->y = glowAt.y;
        glow_->visible = glow_->touchable = false;
        add<PaintedImage>(std::move(picture))->onTouch(life(), [this](const kit::Touch& touch) { touched(touch); });
    }

    void touched(const kit::Touch& touch) {
        using Phase = kit::TouchPhase;
        if (touch.phase == Phase::Began) glow_->visible = true;
        if (touch.phase != Phase::Ended && touch.phase != Phase::Cancelled) return;
        glow_->visible = false;
        if (touch.taps > 0) tapped();
    }

    bool isOpen = true;  // a locked one says how to open it

private:
    void tapped() {
        if (!isOpen)
            return GlobalNpcAlert::show({.message = Language::msg("building_tips_lbl" + std::to_string(type_))});
        if (type_ == CityBuilding::STABLE) UserInfoModel::horseOrPet = 0;
        if (type_ == CityBuilding::PET_SHRINE) UserInfoModel::horseOrPet = 1;
        sendNotification(CityInsideCommand::CITYINSIDE_COMMAND, {{"nType", type_}});
        dispatch(BUILDINGCLICK, type_, true);
    }

    int type_;
    std::shared_ptr<kit::Image> glow_;
};

// The name of a building, on a plate beside it, which takes touches like the building.
class BuildingBar : public kit::Sprite {
public:
    BuildingBar(BuildingIcon& building, const std::string& name, const kit::TexturePtr& ground,
                const kit::TexturePtr& writtenName) {
        onTouch(building.life(), [&building](const kit::Touch& touch) { building.touched(touch); });
        UIFactory::image(this, {.source = ground});
        if (writtenName) {
            UIFactory::image(this, {.source = writtenName, .x = 16});
            return;
        }
        std::string downwards;
        for (const char32_t character : kit::toUtf32(name)) downwards += kit::toUtf8(character) + "\n";
        UIFactory::label(this, {.text = downwards, .x = 11, .y = 12});
    }
};

// Its level, and the bonus that a shrine gives.
class BuildingBadge : public kit::Sprite {
public:
    BuildingBadge(int type, const kit::TexturePtr& caption) : building_(*BuildBuff::find(type)) {
        touchable = false;
        pivotX = building_.isShrine() ? -15 : -50;
        UIFactory::image(this, {.source = caption});
        numbers_ = UIFactory::label(this, {.x = 37, .y = -1, .textFormat = textFormat(20, 0xFFE9A8)});
        numbers_->setOutline(kit::BLACK, 2);
        refresh();
    }

    void refresh() {
        std::string numbers = std::to_string(building_.lv());
        if (building_.isShrine())
            numbers += " " + Language::msg("building_gives_" + std::to_string(building_.type)) + "+" +
                       std::to_string(*building_.buff) + "%";
        numbers_->setText(numbers);
    }

private:
    const CityBuilding& building_;
    std::shared_ptr<kit::Label> numbers_;
};

// The player's city: a picture to drag around, with thirteen buildings to open.
class CityInside : public BaseUI {
public:
    CityInside();

    void update(const Value&) override;             // levels and bonuses
    void onCityInsideVisible(const Value& isOpen);  // by the buildings' names, as the tutorial opens them

    // One tip is shown, that of the highest trigger. The tutorial hears of the others as if their targets were tapped.
    void addNewerTips(const Value& tip);
    void removeNewerTips(int trigId);

protected:
    void construct() override;

private:
    struct Building {
        std::string name;
        std::shared_ptr<BuildingIcon> icon;
        std::shared_ptr<kit::Sprite> bar;
        std::shared_ptr<BuildingBadge> badge;
    };
    void addBuildings();
    void addLoops();
    void addWayOut();
    void startTutorial();

    std::shared_ptr<DraggedGround> container_;
    std::vector<Building> buildings_;
    std::shared_ptr<newerTips> tips_;
};

CityInside::CityInside()
    : BaseUI({AssetsConstant::INSIDE, AssetsConstant::CITY_INSIDE, AssetsConstant::CITY_ANIME, AssetsConstant::TOWN}) {
    waitsToBeTold = true;
    UserInfoModel::RestFirstOpen();
}

void CityInside::construct() {
    BuildingQuesionModel::questionInit();
    container_ = add<DraggedGround>();
    const auto ground = UIFactory::image(container_.get(), {.source = picture("inside")});
    container_->setSize(ground->width(), ground->height());
    addBuildings();
    addLoops();
    for (const Building& building : buildings_) container_->moveTo(*building.badge, container_->count());
    if (!UserInfoModel::isLearning()) addWayOut();
    hear(notify::CITYINSIDE_UPDATA, [this](const Notification&) { update({}); });
    hear("SCENE_CITY_VISIBEL", [this](const Notification& n) { onCityInsideVisible(n.body); });
    hear(CITY_TIPS.NEWERTIPS, [this](const Notification& n) { addNewerTips(n.body); });
    hear(CITY_TIPS.NEWERTIPSREMOVE, [this](const Notification& n) { removeNewerTips(n.body.integer()); });
    fit();
    if (UserInfoModel::isLearning()) startTutorial();
}

void CityInside::addBuildings() {
    const auto place = [this](const auto& part, kit::Point at) {
        part->x = at.x + BE_AWAY_FROM_LEFT, part->y = at.y;
        container_->add(part);
    };
    for (const BuildingRow& row : BUILDINGS) {
        const std::string key = row.key, name = Language::msg(row.name);
        const auto icon = std::make_shared<BuildingIcon>(row.type, picture(key), picture(key + "_glow"), row.glow);
        const auto bar = std::make_shared<BuildingBar>(*icon, name, picture("word_bg"), picture(key + "_name"));
        const auto badge = std::make_shared<BuildingBadge>(row.type, picture("buildingLvText"));
        icon->name = key;
        place(icon, row.picture), place(bar, row.bar), place(badge, {row.bar.x - 30, row.bar.y - 22});
        buildings_.push_back({name, icon, bar, badge});
    }
}

void CityInside::addLoops() {
    for (const LoopRow& row : LOOPS) {
        const auto loop = container_->add<kit::Clip>(pictures(row.frames), row.rate);
        loop->x = row.at.x + BE_AWAY_FROM_LEFT, loop->y = row.at.y;
        loop->touchable = false;
        if (row.still > 0) loop->setDuration(0, row.still);
    }
}

// At the foot of the stairs, where the street begins.
void CityInside::addWayOut() {
    const auto board = UIFactory::button(
        container_.get(), {.x = 828, .y = 566, .skins = {.normal = picture("outside")}, .onTriggered = [] {
                               sendNotification(notify::SCENES_COMMAND, MenuType::TOWN);
                           }});
    board->name = "outside";
}

void CityInside::startTutorial() {
    const int stage = std::clamp(UserInfoModel::nNewerMenusCityLv, 0, int(std::size(Global::NewerArr)) - 1);
    Value isOpen;
    for (std::size_t i = 0; i < buildings_.size(); ++i) isOpen.set(buildings_[i].name, Global::NewerArr[stage][i]);
    onCityInsideVisible(isOpen);
    container_->on(BuildingIcon::BUILDINGCLICK,
                   [](const kit::Event& tap) { NewerArrModel::report(buildingTarget(tap.data.integer())); });
    const NewerArrModel::Tips pending = NewerArrModel::getNewerData(CITY_TIPS.father);
    for (const auto& [trigId, tip] : std::views::reverse(pending)) addNewerTips(tip);
}

void CityInside::onCityInsideVisible(const Value& isOpen) {
    for (const Building& building : buildings_) {
        const Value& open = isOpen[building.name];
        if (open.isNull()) continue;
        building.icon->isOpen = open.boolean();
        building.bar->visible = building.badge->visible = open.boolean();
    }
}

void CityInside::addNewerTips(const Value& tip) {
    const auto older = tips_;
    if (older && tip["trigId"].integer() <= older->trigId()) return NewerArrModel::report(tip["tarName"].text());
    if (older) older->removeFromParent();
    constexpr float FROM_LEFT = 340;
    tips_ = std::make_shared<newerTips>(tip);
    tips_->x = static_cast<float>(tip["tipsX"].integer()), tips_->y = static_cast<float>(tip["tipsY"].integer());
    container_->x = FROM_LEFT - tips_->x;
    container_->keepInside();
    container_->add(tips_);
    if (older) NewerArrModel::report(older->tarName());
}

void CityInside::removeNewerTips(int trigId) {
    if (!tips_ || tips_->trigId() != trigId) return;
    tips_->removeFromParent();
    tips_.reset();
    const NewerArrModel::Tips waiting = NewerArrModel::getNewerData(CITY_TIPS.father);
    if (!waiting.empty()) addNewerTips(waiting.rbegin()->second);
}

void CityInside::update(const Value&) {
    for (const Building& building : buildings_) building.badge->refresh();
}

void enterCity(Registry& game) {
    game.command<CityInsideCommand>(CityInsideCommand::CITYINSIDE_COMMAND);
    game.scene<CityInside>({.key = MenuType::CITY,
                            .whenLeft = SceneRow::Left::IsForgotten,
                            .song = "city",
                            .chatButton = "CHANGE_CHAT_BTN_BESIDE"});
}

}  // namespace game
