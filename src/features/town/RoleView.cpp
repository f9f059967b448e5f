#include "features/town/RoleView.h"

#include <algorithm>

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/widgets/FaceText.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

std::string figure(bool isSoldier, int imgId) {
    return CCpath(std::string(isSoldier ? AssetsConstant::SOLDIER : AssetsConstant::GENERALS_RUN) + twice(imgId));
}

void addShadow(kit::Sprite& under, int x = 0, int y = 0) {
    const auto shadow = kit::centred(under.add<kit::Image>(UIAssets::getTexture("shadow")));
    shadow->x = static_cast<float>(x), shadow->y = static_cast<float>(y);
}

kit::Colour nameColour(RoleVO::Type type) {
    if (type == RoleVO::HERO) return 0xFFFF00;
    return type == RoleVO::ASSIST || type == RoleVO::PLAYERASSIST ? 0x00FF00 : kit::WHITE;
}

}  // namespace

RoleView::RoleView(const RoleVO& vo) : type_(vo.type), id_(vo.id), name_(vo.name), imgId_(vo.imgId) {
    setAtlases({figure(type_ == RoleVO::PATROL, imgId_), CCpath(AssetsConstant::TOWN)});
    touchable = false;
}

void RoleView::construct() {
    constexpr float NAME_Y = -290;
    container_ = add<kit::Sprite>();
    addShadow(*container_);
    animate_ = container_->add<RoleAnimate>(standAndRun());
    changeState(state_);
    addName(name_, NAME_Y, nameColour(type_));
    if (type_ == RoleVO::HERO) addFlag();
}

void RoleView::addFlag() {
    constexpr float Y = -360, RISES = 20;
    const auto flag = UIFactory::image(this, {.source = picture("role_flag"), .y = Y});
    flag->x = -flag->width() / 2;
    kit::animate(flag, {.y = Y - RISES}, {.seconds = 0.75, .repeats = -1, .yoyo = true});
}

void RoleView::changeState(int state) {
    constexpr float STANDS = 4, RUNS = 12, MARCHES = 6;  // pictures a second
    state_ = state;
    animate_->setRate(type_ == RoleVO::PATROL ? MARCHES : state == STATUS_STAND ? STANDS : RUNS);
    animate_->changeState(state);
}

void RoleView::follow(const RoleVO& vo) {
    x = static_cast<float>(vo.position.x), y = static_cast<float>(vo.position.y);
    opacity = vo.opacity();
    if (!constructed()) return;
    container_->scaleX = static_cast<float>(vo.direction);
    if (vo.state != state_) changeState(vo.state);
}

void RoleView::showSpeech(const std::string& text) {
    constexpr float WIDEST = 350, LEAST = 200, EDGE = 10, STAYS = 3, HIGHEST = 86;  // below the menu
    if (!constructed()) return;
    if (speech_) speech_->removeFromParent();
    speech_ = add<kit::Sprite>();
    nameLabel->visible = false;  // it would shine through
    const auto panel = speech_->add<kit::SlicedImage>(picture("speech"), kit::Rect{EDGE, EDGE, EDGE, EDGE});
    const auto words = speech_->add<FaceText>(
        XQtextField::Options{.text = text, .width = WIDEST, .colour = Global::FONT_COLOR_CHATALL, .bold = true});
    const kit::Rect written = words->written();
    panel->setWidth(std::max(LEAST, written.width + 2 * EDGE));
    panel->setHeight(written.height + 4 * EDGE);
    panel->x = panel->y = -EDGE;
    const auto tip = speech_->add<kit::Image>(picture("speech_tip"));
    speech_->x = std::max(EDGE + 100 - panel->width(), 2 * EDGE - x);  // the street begins there
    speech_->y = std::max(-animate_->height() - panel->height(), HIGHEST + EDGE - y);
    tip->x = -speech_->x - tip->width() / 2, tip->y = panel->height() - EDGE - 2;
    kit::animate(speech_, {.opacity = 0.f}, {.seconds = 1, .delay = STAYS, .onEnd = [this] {
                                                 speech_->removeFromParent();
                                                 speech_.reset();
                                                 nameLabel->visible = true;
                                             }});
}

// ---- those who trade

NpcView::NpcView(int id) : id(id) {
    const TownNpc& npc = townNpc(id);
    setAtlases({figure(npc.isSold, npc.imgId), CCpath(AssetsConstant::TOWNNAME)});
    x = static_cast<float>(npc.x), y = static_cast<float>(npc.y);
}

void NpcView::construct() {
    constexpr float PACE = 4, NAME_ABOVE = 30;
    addShadow(*this, townNpc(id).shawX, townNpc(id).shawY);
    const auto figure = add<RoleAnimate>(standAndRun(), PACE);
    const auto plate = UIFactory::image(this, {.source = picture(std::to_string(id))});
    plate->x = -plate->width() / 2, plate->y = -figure->height() - NAME_ABOVE;
}

}  // namespace game
