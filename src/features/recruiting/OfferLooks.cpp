#include "features/recruiting/OfferLooks.h"

#include "game/figures/GeneralView.h"
#include "game/figures/GodPetImageLoader.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "game/sheets/Portrait.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

// The four values at the first level, in the order in which all houses tell them.
template <class Rule>
void addValues(Value& facts, const Rule& rule) {
    const Stats stats = statsAt(rule, 1);
    const int values[] = {stats.force, stats.power, stats.defend, stats.speed};
    for (int i = 0; i < 4; ++i) facts.set("value" + std::to_string(i), values[i]);
}

void addGeneral(Value& facts, const Rule_general_text& rule) {
    addValues(facts, rule);
    constexpr const char* BADGES[] = {"qun", "wei", "shu", "wu", "qun"};
    const int country = rule.nCountry >= 0 && rule.nCountry < 5 ? rule.nCountry : 0;
    facts.set("badge", std::string("WINEBAR:") + BADGES[country] + "_icon");
    const double growth[] = {rule.fForceAdd, rule.fPowerAdd, rule.fDefendAdd, rule.fSpeedAdd};
    for (int i = 0; i < 4; ++i) facts.set("growth" + std::to_string(i), "+" + Value(growth[i]).asText());
}

}  // namespace

Value OfferLooks::row(const RecruitingShop& shop, int type) {
    const RecruitingShop::Ware ware = shop.ware(type);
    const bool isGolden = ware.stars > PLAIN_STARS && (shop.sellsGenerals() || shop.whatIs(type) != Gain::PET);
    return Value{{"name", ware.name},
                 {"colour", isGolden ? "heading" : "text"},
                 {"stars", stars(ware.stars, "PATRONSAINT:star_bg", "PATRONSAINT:star")}};
}

Value OfferLooks::facts(const RecruitingShop& shop, int type) {
    constexpr float STAR = 34, MIDDLE = 802;
    const RecruitingShop::Ware ware = shop.ware(type);
    Value facts = row(shop, type);
    facts.set("starsX", MIDDLE - STAR * static_cast<float>(facts["stars"].size()) / 2);
    facts.set("price", ware.price);
    if (shop.sellsGenerals()) {
        addGeneral(facts, *Ini_Rules::ruleGeneralDict().find(type));
    } else if (shop.whatIs(type) == Gain::HORSE) {
        addValues(facts, *Ini_Rules::rulesHorseTextDic().find(type));
    } else if (shop.whatIs(type) == Gain::PET) {
        addValues(facts, *Ini_Rules::rulePetTextDic().find(type));
    } else if (const Rule_prop* item = Ini_Rules::rulePropDict().find(type)) {
        facts.set("picture", "GOOD:" + std::to_string(item->nPic));
        facts.set("text", item->strIntro);
    }
    return facts;
}

std::shared_ptr<kit::DisplayObject> OfferLooks::figure(const RecruitingShop& shop, int type) {
    if (shop.sellsGenerals())
        return std::make_shared<WineBarGeneralView>(Ini_Rules::ruleGeneralDict().find(type)->nHeadPic);
    if (shop.whatIs(type) == Gain::HORSE) {
        constexpr float AS_LARGE_AS_PETS = 2.4F;
        const auto horse =
            kit::centred(std::make_shared<kit::Image>(SheetFile::picture("Horse:" + std::to_string(type))));
        horse->scaleX = horse->scaleY = AS_LARGE_AS_PETS;
        return horse;
    }
    if (shop.whatIs(type) == Gain::PET) return std::make_shared<GodPetImageLoader>(type);
    return nullptr;
}

Value OfferLooks::upright(const std::string& name) {
    constexpr float HEIGHT = 170, LINE = 44;
    const std::u32string letters = kit::toUtf32(name);
    const float step = HEIGHT / static_cast<float>(std::max<std::size_t>(letters.size(), 1));
    Value list = Value::list();
    float middle = (step - HEIGHT) / 2;
    for (const char32_t letter : letters) {
        list.add({{"letter", kit::toUtf8(letter)}, {"y", middle - LINE / 2}});
        middle += step;
    }
    return list;
}

}  // namespace game
