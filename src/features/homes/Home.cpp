#include "features/homes/Home.h"

#include "game/core/Global.h"
#include "game/figures/GodPetImageLoader.h"
#include "game/model/BuildBuff.h"
#include "game/model/Companions.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

constexpr kit::Point FEET[] = {{1620, 372}, {1445, 528}, {1445, 216}, {1270, 372}, {1095, 528},
                               {1095, 216}, {920, 372},  {745, 216},  {745, 528}};

}  // namespace

const std::array<Home::Kind, 2> Home::KINDS = {{
    {"HorseHomeUI", Growing::HORSE, 12, 102, "horse_talk_string_", "jump_horseShop", CityBuilding::STABLE,
     "cityInside_Barracks"},
    {"GodPetHomeUI", Growing::PET, 15, 6, "godpat_talk_string_", "jump_petShop", CityBuilding::PET_SHRINE,
     "cityInside_patronSaint"},
}};

Home::Home(const Kind& kind) : SheetDialog(kind.id, "generals/home"), kind_(kind) {
    std::vector<std::string> files = atlasFiles();
    files.push_back(CCpath(std::string(AssetsConstant::FIGHT_BG) + twice(kind.ground)));
    files.push_back(CCpath(std::string(AssetsConstant::NPC) + twice(kind.keeper)));
    setAtlases(std::move(files));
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
        const char* kind = kind_.animal == Growing::HORSE ? "horse" : "pet";
        const Animal& animal = animals_[static_cast<std::size_t>(place)];
        openDialog("EquipmentInfo", {{"kind", kind}, {"id", animal.id}, {"gid", animal.gid}});
    });
    sheet_.on("raiseAll", [this] { raiseEach(); });
    sheet_.on("shop", [this] { visitShop(); });
    for (const std::string_view speaker : {"keeper", "speech"})
        sheet_.on(speaker, [this] {
            speaks_ = !speaks_;
            speaks_ ? speak() : showHint();
        });
    showAnimals();
    speak();
}

void Home::destroy() {
    SheetDialog::destroy();
    sheet_ = {};
    ground_.reset();
}

// ---- who lives here

Home::Animal Home::at(int place) const {
    const int gid = UserInfoModel::generalFormation[static_cast<std::size_t>(place)];
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    const bool isHorse = kind_.animal == Growing::HORSE;
    const HorseData* horse = isHorse ? HorseDictModel::getEquiphorseInfo(gid) : nullptr;
    const PetData* pet = isHorse ? nullptr : PetDictModel::getEquipPetInfo(gid);
    if (!general || (!horse && !pet)) return {};
    if (horse)
        return {horse->horseid,  gid, horse->type, horse->level, HorseRows::rule(horse->type)->strName,
                general->strName};
    return {pet->petid, gid, pet->type, pet->level, PetRows::rule(pet->type)->strName, general->strName};
}

void Home::showAnimals() {
    const std::array<Animal, PLACES> before = animals_;
    Value words = Value::list();
    for (int place = 0; Animal & animal : animals_) {
        animal = at(place++);
        const bool isHorse = animal.id && kind_.animal == Growing::HORSE;
        words.add({{"level", animal.level},
                   {"horse", isHorse ? "Horse:" + std::to_string(animal.type) : ""},
                   {"name", animal.name},
                   {"owner", Language::msg("pet_master", animal.owner)}});
    }
    sheet_.change({{"animals", words}});
    const auto& cells = sheet_.find("animals")->children();
    for (int place = 0; const Animal& animal : before)
        show(place, static_cast<kit::Sprite&>(*cells[static_cast<std::size_t>(place)]), animal), ++place;
}

// What the sheet can't: a pet, and the light when one rises.
void Home::show(int place, kit::Sprite& cell, const Animal& before) {
    const Animal& now = animals_[static_cast<std::size_t>(place)];
    auto& pet = static_cast<kit::Sprite&>(*cell.find("pet"));
    auto& light = static_cast<kit::Sprite&>(*cell.find("light"));
    cell.x = FEET[place].x, cell.y = FEET[place].y;
    cell.visible = now.id != 0;
    if (now.id != before.id) {
        pet.removeAll();
        if (now.id && kind_.animal == Growing::PET) pet.add<GodPetImageLoader>(now.type, GodPetImageLoader::FEET);
    }
    if (now.id != before.id || now.level <= before.level || !shines_[static_cast<std::size_t>(place)]) return;
    const auto frames = pictures("addblood_");
    const auto clip = kit::centred(light.add<kit::Clip>(frames, static_cast<float>(frames.size())));  // one second
    clip->loop = false;
    clip->on(kit::Event::COMPLETE, [it = clip.get()](const kit::Event&) { it->removeFromParent(); });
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

void Home::visitShop() {
    NewerArrModel::report(CITY_TIPS.father, kind_.lesson);
    openDialog(BuildBuff::find(kind_.building)->dialog);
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

}  // namespace game
