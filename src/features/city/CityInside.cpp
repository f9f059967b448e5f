#include "features/city/CityInside.h"

#include <algorithm>
#include <ranges>

#include "game/assets/UIFactory.h"
#include "game/building/BuildingQuesionModel.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

constexpr float BE_AWAY_FROM_LEFT = 250;

// From the back to the front.
// clang-format off
constexpr struct BuildingRow {
    int type;
    const char *key, *name, *target;  // the last for the tutorial
    kit::Point bar, picture, glow;
} BUILDINGS[] = {
    {1,  "wineBar",        "building_name_wineBar",        "cityInside_WineBar",           {714, 480},  {623, 315},  {-5, 41}},
    {2,  "barracks",       "building_name_barracks",       "cityInside_Barracks",          {1037, 473}, {1011, 373}, {28, -28}},
    {3,  "university",     "building_name_university",     "cityInside_UniverSity",        {423, 182},  {385, 96},   {0, 0}},
    {4,  "skillsHall",     "building_name_skills_hall",    "cityInside_SkillsHall",        {663, 164},  {663, 78},   {0, -10}},
    {6,  "patronSaint",    "building_name_patronSaint",    "cityInside_patronSaint",       {715, 346},  {653, 176},  {0, 0}},
    {7,  "government",     "building_name_government",     "cityInside_government",        {955, 219},  {850, 21},   {0, 0}},
    {8,  "dragon_tower",   "building_name_dragon_tower",   "cityInside_Dragontower",       {238, 290},  {205, 190},  {-80, -78}},
    {5,  "blacksmithShop", "building_name_blacksmithShop", "cityInside_BlacksmithShoop",   {1200, 346}, {1185, 242}, {-15, -25}},
    {10, "nuwa_statues",   "building_name_nuwa_statues",   "cityInside_Nuwa",              {101, 382},  {58, 212},   {-38, -50}},
    {11, "enhancedHall",   "building_name_enhanced_hall",  "cityInside_IntensifyFurnace",  {1007, 372}, {954, 244},  {0, 0}},
    {12, "wisdomSprings",  "building_name_wisdomSprings",  "cityInside_wisdomSprings",     {428, 346},  {434, 230},  {-22, -36}},
    {9,  "medical_center", "building_name_medical_center", "cityInside_Medical",           {323, 462},  {242, 338},  {-20, -10}},
    {13, "gem_shop",       "building_name_Gem_shop",       "cityInside_Stone",             {1337, 383}, {1337, 293}, {-29, 3}},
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

const BuildingRow* rowOf(int type) {
    const auto row =
        std::find_if(std::begin(BUILDINGS), std::end(BUILDINGS), [&](const auto& one) { return one.type == type; });
    return row == std::end(BUILDINGS) ? nullptr : row;
}

}  // namespace

std::string CityInside::nameOf(int type) {
    const BuildingRow* row = rowOf(type);
    return row ? Language::msg(row->name) : "";
}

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
    if (UserInfoModel::bTownTaskInti) addWayOut();
    hearGame();
    fit();
    if (!UserInfoModel::bTownTaskInti) startTutorial();
}

void CityInside::hearGame() {
    hear(notify::CITYINSIDE_UPDATA, [this](const Notification&) { update({}); });
    hear("SCENE_CITY_VISIBEL", [this](const Notification& n) { onCityInsideVisible(n.body); });
    hear(CITY_TIPS.NEWERTIPS, [this](const Notification& n) { addNewerTips(n.body); });
    hear(CITY_TIPS.NEWERTIPSREMOVE, [this](const Notification& n) { removeNewerTips(n.body.integer()); });
}

void CityInside::addBuildings() {
    const auto place = [this](const auto& part, kit::Point at) {
        part->x = at.x + BE_AWAY_FROM_LEFT, part->y = at.y;
        return container_->add(part);
    };
    buildings_.clear();
    for (const BuildingRow& row : BUILDINGS) {
        const std::string key = row.key, name = Language::msg(row.name);
        const auto icon = std::make_shared<BuildingIcon>(row.type, picture(key), picture(key + "_glow"), row.glow);
        icon->name = key;
        buildings_.push_back(
            {.name = name,
             .icon = place(icon, row.picture),
             .bar =
                 place(std::make_shared<BuildingBar>(*icon, name, picture("word_bg"), picture(key + "_name")), row.bar),
             .badge = place(std::make_shared<BuildingBadge>(row.type, picture("buildingLvText")),
                            {row.bar.x - 30, row.bar.y - 22})});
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
    lockForTutorial();
    container_->on(BuildingIcon::BUILDINGCLICK, [](const kit::Event& tap) {
        if (const BuildingRow* row = rowOf(tap.data.integer())) NewerArrModel::report(CITY_TIPS.father, row->target);
    });
    const NewerArrModel::Tips pending = NewerArrModel::getNewerData(CITY_TIPS.father);
    for (const auto& [trigId, tip] : std::views::reverse(pending)) addNewerTips(tip);
}

void CityInside::lockForTutorial() {
    const int stage = std::clamp(int(UserInfoModel::nNewerMenusCityLv), 0, int(std::size(Global::NewerArr)) - 1);
    for (std::size_t i = 0; i < buildings_.size(); ++i)
        onCityInsideVisible({{buildings_[i].name, Global::NewerArr[stage][i]}});
}

void CityInside::onCityInsideVisible(const Value& isOpen) {
    for (const Building& building : buildings_) {
        const Value& open = isOpen[building.name];
        if (open.isNull()) continue;
        building.icon->setOpen(open.boolean());
        building.bar->visible = building.badge->visible = open.boolean();
    }
}

void CityInside::addNewerTips(const Value& tip) {
    const auto older = tips_;
    if (older && tip["trigId"].integer() <= older->trigId())
        return NewerArrModel::report(CITY_TIPS.father, tip["tarName"].text());
    if (older) older->removeFromParent();
    constexpr float FROM_LEFT = 340;
    tips_ = std::make_shared<newerTips>(tip);
    tips_->x = static_cast<float>(tip["tipsX"].integer()), tips_->y = static_cast<float>(tip["tipsY"].integer());
    container_->x = FROM_LEFT - tips_->x;
    container_->keepInside();
    container_->add(tips_);
    if (older) NewerArrModel::report(CITY_TIPS.father, older->tarName());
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

void CityInside::destroy() {
    buildings_.clear();
    tips_.reset();
    BaseUI::destroy();
}

}  // namespace game
