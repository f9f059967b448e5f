#include "ControlsPage.h"
#include "Player.h"
#include "game/assets/CCAssets.h"
#include "game/assets/HaveHtmlImageLabel.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/widgets/IntegratedResourceBar.h"
#include "game/widgets/NPCTextureTool.h"
#include "game/widgets/StarBar.h"
#include "game/widgets/TipTitleBar.h"

using namespace game;

namespace {

void addStars(kit::Sprite& page) {
    const std::string hall = CCpath(AssetsConstant::SKILL_HALL);
    CCAssets::instance().loadAssets(page.life(), {hall}, [&page, hall] {
        const AtlasPtr atlas = CCAssets::instance().getAtlas(hall);
        const auto stars = page.add<StarBar>(atlas->texture("star_bg"), atlas->texture("star"));
        stars->x = 400, stars->y = 170;
        stars->Ratings(8);
        stars->tweenJump();
    });
}

}  // namespace

// What many screens show: the title on its board, what the player owns, people, and what they say.
void sharedWidgets(kit::Sprite& page) {
    constexpr float SMALLER = 0.8F;
    UIFactory::quad(&page, {.width = 960, .height = 640, .color = 0x35231A});
    float x = -80;
    for (const int npc : {6, 102}) {
        const auto person = UIFactory::image(&page, {.x = x});
        NPCTextureTool::getNpcTexture(npc, *person);
        person->scaleX = person->scaleY = SMALLER;
        person->y = 640 - person->height();
        x += 520;
    }
    TipTitleBar::addChileTitleBarAndAutoUpLv(UIAssets::getTexture("gamesetTitle"), page, 1);
    IntegratedResourceBar::addchildResourceBar(page, IntegratedResourceBar::inviteTalentChart_type);

    addStars(page);

    const auto bubble = page.add<kit::SlicedImage>(UIAssets::getTexture("cityBg"), kit::Rect{70, 68, 80, 25});
    bubble->x = 300, bubble->y = 440;
    bubble->setWidth(360), bubble->setHeight(170);
    const auto speech = page.add<HaveHtmlImageLabel>();
    speech->x = 350, speech->y = 470;
    speech->setWidth(280);
    speech->setWrap(true);
    speech->setFormat(textFormat(28, WHITE_TEXT_COLOR));
    speech->setHtml("主公，貂蝉在<a href='event:winebar'><u>城中的<font color='#FFFF33'>酒馆</font>里</u></a>等您。");
}

void seeNewLevel(Player& player) {
    TipTitleBar::upLv();
    player.wait(0.75);
    player.picture("controls-new-level");
}
