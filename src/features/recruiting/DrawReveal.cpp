#include "features/recruiting/DrawReveal.h"

#include "features/recruiting/OfferLooks.h"
#include "game/figures/GeneralView.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/NPCTextureTool.h"
#include "game/widgets/StarBar.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr std::string_view GENERAL = "houses/general-drawn", ANIMAL = "houses/animal-drawn",
                           SKILL = "houses/skill-drawn";

}  // namespace

std::string_view DrawReveal::sheetOf(const RecruitingShop& shop) {
    return shop.sellsGenerals() ? GENERAL : hasCurtain(shop) ? ANIMAL : SKILL;
}

DrawReveal::DrawReveal(const RecruitingShop& shop, int type, Answers answers) : answers_(std::move(answers)) {
    touchable = hasCurtain(shop);
    if (shop.sellsGenerals())
        showGeneral(type);
    else if (hasCurtain(shop))
        showAnimal(shop, type);
    else
        add<SheetScene>(SKILL, OfferLooks::facts(shop, type), answers_.leave);
}

void DrawReveal::hearTaps(double deaf) {
    kit::Scheduler::current().delayedCall(life(), deaf, [this] { scene_->sheet().on("veil", answers_.leave); });
}

void DrawReveal::showAnimal(const RecruitingShop& shop, int type) {
    const std::string name = shop.ware(type).name;
    scene_ = add<SheetScene>(ANIMAL, Value{{"name", name.substr(0, name.find(' '))}}, answers_.leave);
    hearTaps(0);
    const auto figure = scene_->sheet().find("figure")->add(OfferLooks::figure(shop, type));
    if (shop.whatIs(type) == Gain::HORSE) figure->scaleX = figure->scaleY = 2;
}

void DrawReveal::showGeneral(int type) {
    constexpr double DEAF = 0.3, ACTS = 2.9, ENDS = 6.4;  // seconds
    const Rule_general_text& rule = *Ini_Rules::ruleGeneralDict().find(type);
    scene_ = add<SheetScene>(GENERAL, Value{{"name", rule.strName}, {"letters", OfferLooks::upright(rule.strName)}});
    hearTaps(DEAF);
    Sheet& sheet = scene_->sheet();
    const auto portrait = sheet.find("portrait")->add<kit::Image>(nullptr);
    NPCTextureTool::getNpcTexture(rule.nHeadPic, *portrait);
    portrait->pivotX = portrait->width() / 2;
    const auto stars = sheet.find("stars")->add<StarBar>(SheetFile::picture("PATRONSAINT:star_bg"),
                                                         SheetFile::picture("PATRONSAINT:star"));
    stars->Ratings(rule.nStar);
    stars->tweenJump(3);
    const auto figure = sheet.find("figure")->add<WineBarGeneralView>(rule.nHeadPic, true);

    kit::Scheduler::current().delayedCall(life(), ACTS, [figure = figure.get()] { figure->ShowMC(); });
    kit::Scheduler::current().delayedCall(life(), ENDS, answers_.leave);
    sheet.find("figure")->on(WineBarGeneralView::SHOW_MOCIECLIP_COMPLETE, [this](const kit::Event&) {
        scene_->sheet().change({{"isOver", true}});
    });
    sheet.on("again", answers_.again);
    sheet.on("take", answers_.take);
    sheet.on("leave", answers_.leave);
}

}  // namespace game
