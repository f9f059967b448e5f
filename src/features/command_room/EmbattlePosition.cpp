#include "features/command_room/EmbattlePosition.h"

#include <algorithm>

#include "features/command_room/Formation.h"
#include "game/assets/UIFactory.h"
#include "game/figures/GeneralView.h"
#include "game/rules/Ini_Rules.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Utf8.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int BADGES = 5;  // the first places are numbered

// Of a plate with this text on it.
int widthOf(const std::string& text) {
    int width = 16;
    for (const char32_t letter : kit::toUtf32(text)) width += letter < 0x80 ? 14 : 24;
    return width;
}

}  // namespace

EmbattlePosition::EmbattlePosition(int posNum, kit::Sprite& plates) : posNum(posNum) {
    constexpr float WIDTH = 100, HEIGHT = 220, BELOW_FEET = 20;
    const auto looks = add<kit::Sprite>();
    looks->touchable = false;
    sheet_ = Sheet(*looks, SheetFile::items("generals/formation-place"));
    hitArea_ = UIFactory::quad(this, {.x = -WIDTH / 2, .y = BELOW_FEET - HEIGHT, .width = WIDTH, .height = HEIGHT});
    hitArea_->opacity = 0;
    const auto plate = sheet_.find("plate");
    plates.add(plate);
    kit::Scheduler::current().animate(life(), [this, plate](double) {  // it goes where he goes
        plate->x = x, plate->y = y;
        return true;
    });
    const bool isPiece = posNum == Formation::PLACES;  // it floats over its dish
    if (isPiece) kit::animate(sheet_.find("goods"), {.y = -20}, {.seconds = 2, .repeats = -1, .yoyo = true});
}

void EmbattlePosition::standInPlace() {
    const kit::Point feet = Formation::feetOf(posNum);
    kit::stopTweens(*this);
    x = feet.x, y = feet.y;
}

void EmbattlePosition::fill(const Value& words) {
    sheet_.find("figure")->removeAll();
    sheet_.fill(words);
}

void EmbattlePosition::stand(int type, int horse) {
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(type);
    if (!rule) return;
    const auto state = horse > 0 ? TrainGeneralView::RIDES : TrainGeneralView::STANDS;
    sheet_.find("figure")->add<TrainGeneralView>(rule->nHeadPic, state, horse)->scaleX = -1;
}

void EmbattlePosition::show(const GeneralPtr& general, bool onHorse) {
    genData_ = general;
    if (!general) return fill({});
    fill({{"general", true},
          {"ground", "EMBATTLE:foot"},
          {"lv", general->nLv},
          {"force", general->battle()},
          {"name", general->strName},
          {"badge", posNum < BADGES ? "EMBATTLE:go_" + std::to_string(posNum + 1) : ""},
          {"canLv", Formation::canRaise(*general)}});
    stand(general->nType, onHorse ? general->horse_type_id : 0);
}

Value EmbattlePosition::goods() const {
    if (offer_->nKind == Offers::HORSE)
        return Value{{"goods", "Horse:" + std::to_string(offer_->nType)},
                     {"ground", "EMBATTLE:foot"},
                     {"isHorse", true},
                     {"scale", 1.2}};
    const Rule_prop* item = Ini_Rules::rulePropDict().find(offer_->nType);
    return Value{{"goods", "PALACE_ITEMS:" + std::to_string(item ? item->nPic : 0)},
                 {"ground", "PALACE_ITEMS:chassis"},
                 {"scale", 1}};
}

void EmbattlePosition::show(const Rule_good_buy* offer) {
    offer_ = offer;
    hitArea_->visible = offer != nullptr;
    if (!offer) return fill({});
    const bool isPiece = offer->nKind == Offers::EQUIPMENT, isGeneral = offer->nKind == Offers::GENERAL;
    const std::string text = offer->strName + (isPiece ? "" : " ") + Offers::priceOf(*offer);
    const int width = widthOf(text);
    Value words = isGeneral ? Value{{"ground", "EMBATTLE:foot"}} : goods();
    words.set("offer", text);
    words.set("w", width);
    // Things lie behind generals, whose heads would hide the left of a plate; the screen may end soon after the horse.
    words.set("left", isGeneral ? -width / 2 : isPiece ? -14 : std::min(-26, 110 - width));
    words.set("plateY", offer->nKind == Offers::HORSE ? -58 : -25);  // over the head of the general before it
    fill(words);
    if (isGeneral) stand(offer->nType, 0);
}

}  // namespace game
