#include "game/core/Global.h"
#include "game/figures/GodPetImageLoader.h"
#include "game/model/BuildBuff.h"
#include "game/model/Gains.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "game/session/Growth.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "game/widgets/DraggedGround.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

// What differs between the homes of horses and of pets.
struct HomeKind {
    std::string_view id;
    Growing animal;
    std::string_view thing;   // what EquipmentInfo calls it
    int ground, keeper;       // pictures
    std::string_view hints;   // texts: this and a number from 1
    std::string_view shop;    // the text of the button that leads to where they are sold, …
    int building;             // … which is this one, …
    std::string_view lesson;  // … and what the tutorial calls it
};
constexpr HomeKind HOMES[] = {
    {.id = "HorseHomeUI",
     .animal = Growing::HORSE,
     .thing = "horse",
     .ground = 12,
     .keeper = 102,
     .hints = "horse_talk_string_",
     .shop = "jump_horseShop",
     .building = CityBuilding::STABLE,
     .lesson = "cityInside_Barracks"},
    {.id = "GodPetHomeUI",
     .animal = Growing::PET,
     .thing = "pet",
     .ground = 15,
     .keeper = 6,
     .hints = "godpat_talk_string_",
     .shop = "jump_petShop",
     .building = CityBuilding::PET_SHRINE,
     .lesson = "cityInside_patronSaint"},
};

// The names below the lowest end above the buttons, and the keeper's words before the nearest.
constexpr kit::Point FEET[] = {{1695, 349}, {1520, 482}, {1520, 216}, {1345, 349}, {1170, 482},
                               {1170, 216}, {995, 349},  {820, 216},  {820, 482}};
constexpr std::size_t PLACES = std::size(FEET);

}  // namespace

// Where the horses of the formation live, or its pets: a land wider than the screen, and who looks after them.
class Home : public SheetDialog {
public:
    explicit Home(const HomeKind& kind);

    void update(const Value&) override { showAnimals(); }

protected:
    void construct() override;

private:
    struct Animal {
        int id = 0, type = 0, level = 0;  // id 0: there is none
        GeneralPtr owner = {};
    };

    Animal at(std::size_t place) const;
    void showAnimals();
    void show(std::size_t place, kit::Sprite& cell, const Animal& before);
    void raiseEach();

    void speak();
    void showHint();
    void hideSpeech();  // while its speaker is out of sight

    const HomeKind& kind_;
    const bool hasHorses_ = kind_.animal == Growing::HORSE;
    std::shared_ptr<DraggedGround> ground_;
    std::array<Animal, PLACES> animals_;  // as they stand there
    std::array<bool, PLACES> shines_{};   // when it rises
    bool speaks_ = true;
    int hint_ = 0;  // that comes next
    kit::Timer next_;
};

Home::Home(const HomeKind& kind) : SheetDialog(kind.id, "generals/home"), kind_(kind) {
    addAtlas(CCpath(std::string(AssetsConstant::FIGHT_BG) + twice(kind.ground)));
    addAtlas(CCpath(std::string(AssetsConstant::NPC) + twice(kind.keeper)));
}

void Home::construct() {
    constexpr float WIDTH = 1800, LEFT = -30;
    ground_ = add<DraggedGround>();
    lay();
    ground_->add(sheet_.find("land"));
    ground_->setSize(WIDTH, Global::SCENE_HEIGHT);
    ground_->x = LEFT;
    ground_->keepInside();
    sheet_.fill({{"ground", "FIGHT_BG/" + std::to_string(kind_.ground) + ":map"},
                 {"keeper", "NPC/" + std::to_string(kind_.keeper) + ":1_0_1"},
                 {"shop", Language::msg(kind_.shop)}});
    sheet_.on("animals", [this](int place) {
        const Animal& animal = animals_[static_cast<std::size_t>(place)];
        openDialog("EquipmentInfo", {{"kind", kind_.thing}, {"id", animal.id}, {"gid", animal.owner->nId}});
    });
    sheet_.on("raiseAll", [this] { raiseEach(); });
    sheet_.on("shop", [this] {
        NewerArrModel::report(kind_.lesson);
        openDialog(BuildBuff::find(kind_.building)->dialog);
    });
    for (const std::string_view speaker : {"keeper", "speech"})
        sheet_.on(speaker, [this] {
            speaks_ = !speaks_;
            if (speaks_)
                speak();
            else
                showHint();
        });
    kit::Scheduler::current().every(scope(), 100, [this] { hideSpeech(); });
    showAnimals();
    speak();
}

// ---- who lives here

Home::Animal Home::at(std::size_t place) const {
    const GeneralPtr general = GeneralArrModel::getGeneralById(UserInfoModel::generalFormation[place]);
    const int id = !general ? 0 : hasHorses_ ? general->horse_id : general->pet_id;
    const auto now = nextLevel(kind_.animal, id);
    if (!now) return {};
    return {id, hasHorses_ ? general->horse_type_id : general->pet_type_id, now->level, general};
}

void Home::showAnimals() {
    const std::array<Animal, PLACES> before = animals_;
    Value words = Value::list();
    for (std::size_t place = 0; place < PLACES; ++place) {
        const Animal& animal = animals_[place] = at(place);
        const std::string horse = animal.id && hasHorses_ ? "Horse:" + std::to_string(animal.type) : "";
        words.add({{"level", animal.level},
                   {"horse", horse},
                   {"name", nameOf({.what = hasHorses_ ? Gain::HORSE : Gain::PET, .type = animal.type})},
                   {"owner", Language::msg("pet_master", animal.owner ? animal.owner->strName : "")}});
    }
    sheet_.change({{"animals", words}});
    const auto& cells = sheet_.find("animals")->children();
    for (std::size_t place = 0; place < PLACES; ++place)
        show(place, static_cast<kit::Sprite&>(*cells[place]), before[place]);
}

// What the sheet can't: a pet, and the light when one rises.
void Home::show(std::size_t place, kit::Sprite& cell, const Animal& before) {
    const Animal& now = animals_[place];
    cell.x = FEET[place].x, cell.y = FEET[place].y;
    cell.visible = now.id != 0;
    if (now.id != before.id) {
        auto& pet = static_cast<kit::Sprite&>(*cell.find("pet"));
        pet.removeAll();
        if (now.id && !hasHorses_) pet.add<GodPetImageLoader>(now.type, GodPetImageLoader::FEET);
    } else if (now.level > before.level && shines_[place]) {
        const auto frames = pictures("addblood_");
        auto& light = static_cast<kit::Sprite&>(*cell.find("light"));
        const auto clip = kit::centred(light.add<kit::Clip>(frames, static_cast<float>(frames.size())));  // one second
        clip->loop = false;
        clip->on(kit::Event::COMPLETE, [it = clip.get()](const kit::Event&) { it->removeFromParent(); });
    }
}

void Home::raiseEach() {
    std::vector<int> ids;
    for (std::size_t place = 0; place < PLACES; ++place) {
        const int id = animals_[place].id;
        const auto next = nextLevel(kind_.animal, id);
        shines_[place] |= next && !next->isTop();
        ids.push_back(id);
    }
    raiseAll(kind_.animal, ids);
}

// ---- who looks after them

// Three hints, each long enough to be read. Then it is quiet until somebody taps.
void Home::speak() {
    constexpr int HINTS = 3;
    constexpr double READING = 10;  // seconds
    next_.stop();
    if (hint_ == HINTS) hint_ = 0, speaks_ = false;
    showHint();
    if (!speaks_) return;
    ++hint_;
    next_ = kit::Scheduler::current().delayedCall(scope(), READING, [this] { speak(); });
}

void Home::showHint() {
    const std::string hint = speaks_ ? Language::msg(std::string(kind_.hints) + std::to_string(hint_ + 1)) : "";
    sheet_.change({{"hint", hint}});
}

void Home::hideSpeech() {
    const bool isInSight = ground_->x + sheet_.find<kit::DisplayObject>("keeper")->x > 0;
    sheet_.find("speech")->opacity = isInSight ? 1 : 0;
}

void enterHomes(Registry& game) {
    for (const HomeKind& kind : HOMES) game.dialog(kind.id, [&kind] { return std::make_shared<Home>(kind); });
}

}  // namespace game
