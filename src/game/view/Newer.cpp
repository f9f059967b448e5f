#include "game/view/Newer.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <limits>
#include <ranges>

#include "game/assets/UIFactory.h"
#include "game/core/AppFacade.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/view/Dialog.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Utf8.h"
#include "kit/controls/Button.h"
#include "kit/controls/List.h"
#include "kit/display/Clip.h"
#include "kit/display/Image.h"
#include "kit/display/Stage.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr kit::Point FINGERTIP = {24, 18};  // in the picture of the hand
constexpr kit::Point HAND = {84, 104};      // as far as it is seen

// What is written is lost when a part is hidden; a button or a sign is still known.
constexpr float WRITTEN = 4;

std::string litWords(const std::string& text) {
    return kit::replaced(kit::replaced(text, "((", "<font color=\"#ffff1a\">"), "))", "</font>");
}

bool isOneOf(const kit::DisplayObject* touched, const kit::DisplayObject& control) {
    const auto holds = [](const kit::DisplayObject& one, const kit::DisplayObject& other) {
        const auto* holder = dynamic_cast<const kit::Sprite*>(&one);
        return holder && holder->contains(other);
    };
    return touched && (touched == &control || holds(control, *touched) || holds(*touched, control));
}

// What the player taps of it: the first row of a list, which another object shows when the list has changed.
const kit::DisplayObject* partToTap(const kit::DisplayObject* control) {
    if (const auto* list = dynamic_cast<const kit::List*>(control)) return list->row(0);
    const auto* holder = dynamic_cast<const kit::Sprite*>(control);
    const auto* only = holder && holder->count() == 1 ? holder->children().front().get() : nullptr;
    return dynamic_cast<const kit::List*>(only) ? partToTap(only) : control;
}

// Whether something is written right below the middle, where the hand would lie.
bool hasCaption(const kit::DisplayObject& control, const kit::Sprite& part) {
    const kit::Rect hand = {control.width() / 2, control.height() / 2, HAND.x - FINGERTIP.x, HAND.y - FINGERTIP.y};
    return std::ranges::any_of(part.children(), [&](const auto& child) {
        if (!child->visible) return false;
        if (const auto* inner = dynamic_cast<const kit::Sprite*>(child.get())) return hasCaption(control, *inner);
        const auto* text = dynamic_cast<const kit::TextField*>(child.get());
        if (!text || text->text().empty()) return false;
        const kit::Rect words = text->matrixTo(control).around(text->textBounds());
        return words.y > hand.y && !words.intersected(hand).isEmpty();
    });
}

// Where the finger comes down: behind the word of a button, beside the caption of a picture, else in the middle.
kit::Point partToTouch(const kit::DisplayObject& control) {
    constexpr float BEHIND = 11, LOW = 0.6F;
    constexpr kit::Point MIDDLE = {0.5F, 0.5F}, CORNER = {0.75F, 0.25F};
    const auto* button = dynamic_cast<const kit::Button*>(&control);
    const auto* picture = dynamic_cast<const kit::Sprite*>(&control);
    if (!button) return picture && hasCaption(control, *picture) ? CORNER : MIDDLE;
    float part = 0.8F;
    for (const auto& child : button->children())
        if (const auto* word = dynamic_cast<const kit::TextField*>(child.get()); word && !word->text().empty())
            part = (word->matrixTo(*button).around(word->textBounds()).right() + BEHIND) / button->width();
    return {std::min(part, 0.95F), LOW};
}

}  // namespace

kit::DisplayObject* findControl(const kit::Sprite& screen, std::string_view name) {
    const auto isIt = [name](const std::shared_ptr<kit::DisplayObject>& child) {
        const auto* button = dynamic_cast<const kit::Button*>(child.get());
        return child->visible && (child->name == name || (button && button->label() == name));
    };
    const auto children = screen.children() | std::views::reverse;
    if (const auto child = std::ranges::find_if(children, isIt); child != children.end()) return child->get();
    for (const auto& child : children)
        if (const auto* holder = dynamic_cast<const kit::Sprite*>(child.get()); holder && holder->visible)
            if (kit::DisplayObject* found = findControl(*holder, name)) return found;
    return nullptr;
}

kit::Rect newerRectangle(const std::string& text) {
    int x = 0, y = 0, width = 0, height = 0;
    std::sscanf(text.c_str(), "%d.%d.%d.%d", &x, &y, &width, &height);
    return {float(x), float(y), float(width), float(height)};
}

kit::Point newerOrigin() {
    return {static_cast<float>((Global::SCENE_WIDTH - Dialog::defaultWidth) / 2), 0};
}

void chooseMenu(std::string_view key) {
    sendNotification(notify::MENU_COMMAND, key);
    NewerArrModel::reportMenu(key);
}

std::string_view buildingTarget(int type) {
    constexpr std::string_view TARGETS[] = {
        "cityInside_WineBar",    "cityInside_Barracks",         "cityInside_UniverSity",
        "cityInside_SkillsHall", "cityInside_BlacksmithShoop",  "cityInside_patronSaint",
        "cityInside_government", "cityInside_Dragontower",      "cityInside_Medical",
        "cityInside_Nuwa",       "cityInside_IntensifyFurnace", "cityInside_wisdomSprings",
        "cityInside_Stone"};
    return TARGETS[type - 1];
}

void enterBuilding(int type) {
    sendNotification("CITYINSIDE_COMMAND", {{"nType", type}});
    if (UserInfoModel::isLearning()) sendNotification(BTN_CLICK, buildingTarget(type));
}

void NewerArrModel::addNewer(std::string_view father, int trigId, const Value& tip) {
    newerDic[std::string(father)][trigId] = tip;
    for (const NewerScreen& screen : {CITY_TIPS, SHRINE_TIPS, SCENE_TIPS})
        if (screen.father == father) return sendNotification(screen.NEWERTIPS, tip);
    if (const auto dialog = openDialogOf(father)) dialog->Newer(tip);
}

void NewerArrModel::deleteNewer(std::string_view father, int trigId) {
    const auto tips = newerDic.find(father);
    if (tips == newerDic.end()) return;
    tips->second.erase(trigId);
    if (tips->second.empty()) newerDic.erase(tips);
    for (const NewerScreen& screen : {CITY_TIPS, SHRINE_TIPS, SCENE_TIPS})
        if (screen.father == father) return sendNotification(screen.NEWERTIPSREMOVE, trigId);
    if (const auto dialog = openDialogOf(father)) dialog->removeNewer(trigId);
}

NewerArrModel::Tips NewerArrModel::getNewerData(std::string_view father) {
    const auto tips = newerDic.find(father);
    return tips == newerDic.end() ? Tips{} : tips->second;
}

bool NewerArrModel::isLearnt(int trigId) {
    const std::string& done = UserInfoModel::newer_step;
    const auto at = static_cast<std::size_t>(trigId);
    return !UserInfoModel::isLearning() || (at < done.size() && done[at] == '1');
}

void NewerArrModel::report(std::string_view tarName) {
    if (UserInfoModel::isLearning() && !tarName.empty()) sendNotification(BTN_CLICK, tarName);
}

void NewerArrModel::reportMenu(std::string_view key) {
    if (UserInfoModel::isLearning()) sendNotification(MENU_CLICK, key);
}

newerTips::newerTips(const Value& tip, const kit::DisplayObject* control) : BaseUI({AssetsConstant::NEWER}), tip_(tip) {
    if (control) control_ = control->weak_from_this();
    touchable = false;
    all.push_back(this);
}

std::ptrdiff_t newerTips::inReach() {
    return std::count_if(all.begin(), all.end(), [](const newerTips* hand) { return hand->reaches(); });
}

bool newerTips::isCoveredIn(const kit::Sprite& screen) {
    return std::any_of(all.begin(), all.end(), [&](const newerTips* hand) {
        return hand->stage() && hand->visible && screen.contains(*hand) && !hand->reaches();
    });
}

bool newerTips::reaches() const {
    if (!stage() || !visible || finger_ == kit::Point{}) return false;
    const kit::Sprite* screen = parent();
    while (screen->visible && !dynamic_cast<const BaseUI*>(screen)) screen = screen->parent();
    const kit::DisplayObject* target = stage()->hit(toStage(finger_));
    const kit::DisplayObject* control = partToTap(control_.lock().get());
    if (control && control->touchable && !isOneOf(target, *control)) return false;
    for (; target && target != screen; target = target->parent())
        if (const auto* part = dynamic_cast<const kit::Control*>(target); part && !part->enabled()) return false;
    return target;
}

void newerTips::construct() {
    const std::string intro = litWords(tip_["intro"].text());
    CClog(LogTag::DEBUG, "newerTips", "添加引导:{0}", intro);
    scope().onEnd([intro] { CClog(LogTag::DEBUG, "newerTips", "移除引导:{0}", intro); });
    const bool speaks = tip_["tipsVisible"].integer() != 0;
    const auto hand = std::make_shared<kit::Clip>(pictures(speaks ? "hand" : "effect"), 2);
    if (speaks) {
        add(words_);
        const auto text = UIFactory::label(words_.get(), {.theme = LABEL_NAME_NEWER});
        text->setHtml("<font color=\"#daf9f9\">" + intro + "</font>");
        if (text->width() > 400) {
            text->setWrap(true);
            text->setWidth(400);
        }
        const auto bubble = std::make_shared<kit::SlicedImage>(picture("bg"), kit::Rect{7, 7, 33, 33});
        bubble->x = bubble->y = -3;
        bubble->setWidth(text->width() + 6), bubble->setHeight(text->height() + 6);
        if (!control_.lock()) place(*hand, *words_);
        words_->insert(bubble, 0);
        finger_ = {hand->x + FINGERTIP.x, hand->y + FINGERTIP.y};
    }
    add(hand);
    if (!control_.lock()) return;
    follow();
    kit::Scheduler::current().everyFrame(scope(), [this] { follow(); });
    constexpr int LOOK = 500;  // ms; another page may have come below the words
    kit::Scheduler::current().every(scope(), LOOK, [this] {
        if (stage() && visible) placeWords(pointsAt_);
    });
}

void newerTips::follow() {
    const kit::DisplayObject *control = partToTap(control_.lock().get()), *top = control;
    while (top && top->visible && top->parent()) top = top->parent();
    visible = top && top == stage() && parent();
    if (!visible) return;
    const kit::Rect screen = {0, 0, stage()->stageWidth(), stage()->stageHeight()};
    visible = !control->boundsIn(*stage()).intersected(screen).isEmpty();  // a map may have been dragged away from it
    if (!visible) return;
    const kit::Rect place = control->boundsIn(*parent());
    if (std::exchange(pointsAt_, place) == place) return;
    pointInto(place, partToTouch(*control));
    placeWords(place);
}

// The part counts from the corner. At the scene's edge the finger goes farther in, so that most of the hand is seen.
void newerTips::pointInto(const kit::Rect& control, kit::Point part) {
    constexpr float LEAST = 0.3F;
    constexpr kit::Point SEEN = {36, 76};  // behind the fingertip
    const kit::Point end = parent()->fromStage({stage()->stageWidth(), stage()->stageHeight()});
    const auto inside = [](float begin, float length, float wanted, float last) {
        return std::max(begin + length * LEAST, std::min(begin + length * wanted, last));
    };
    x = inside(control.x, control.width, part.x, end.x - SEEN.x) - finger_.x;
    y = inside(control.y, control.height, part.y, end.y - SEEN.y) - finger_.y;
}

// Round the control, where they hide the least. They don't move for little.
void newerTips::placeWords(const kit::Rect& control) {
    constexpr float GAP = 8, EDGE = 4, STEP = 20, FARTHEST = 4 * STEP, PRICE_OF_DISTANCE = 6, STAYS = 0.7F;
    const kit::Point corner = parent()->fromStage({0, 0});
    const kit::Point end = parent()->fromStage({stage()->stageWidth(), stage()->stageHeight()});
    const kit::Rect hand = {x, y, HAND.x, HAND.y},
                    middle = {control.x + control.width / 2, control.y + control.height / 2};
    const float width = words_->width(), height = words_->height();
    std::vector<Busy> busy = busyPlaces();
    busy.insert(busy.end(), {{control}, {hand, 2 * WRITTEN}});

    float least = std::numeric_limits<float>::max();
    const auto consider = [&](float left, float top, float share = 1) {
        const kit::Rect words = {left, top, width, height};
        if (left < corner.x + EDGE || top < corner.y + EDGE || words.right() > end.x - EDGE ||
            words.bottom() > end.y - EDGE)
            return;
        float cost = PRICE_OF_DISTANCE * std::hypot(left + width / 2 - middle.x, top + height / 2 - middle.y);
        for (const auto& [place, worth] : busy) {
            const kit::Rect both = words.intersected(place);
            if (!both.isEmpty()) cost += worth * both.width * both.height;
        }
        if (share * cost >= least) return;
        least = share * cost;
        words_->x = left - x, words_->y = top - y;
    };
    consider(x + words_->x, y + words_->y, STAYS);
    const float across = (control.width + width) / 2, along = (control.height + height) / 2;
    for (float away = GAP; away < FARTHEST; away += STEP) {
        for (float aside = -across; aside <= across; aside += STEP)
            for (const float top : {control.y - height - away, std::max(control.bottom(), hand.bottom()) + away})
                consider(middle.x + aside - width / 2, top);
        for (float aside = -along; aside <= along; aside += STEP)
            for (const float left : {control.x - width - away, std::max(control.right(), hand.right()) + away})
                consider(left, middle.y + aside - height / 2);
    }
}

// Words, prices and whatever can be tapped, as far as they can be seen.
std::vector<newerTips::Busy> newerTips::busyPlaces() const {
    constexpr float SIGN = 80;  // what is higher is ground or decoration
    std::vector<Busy> places;
    const auto look = [&](const auto& self, const kit::Sprite& holder) -> void {
        for (const auto& child : holder.children()) {
            if (!child->visible || child.get() == this) continue;
            const auto* text = dynamic_cast<const kit::TextField*>(child.get());
            const bool isButton = dynamic_cast<const kit::Button*>(child.get());
            const bool isSign = dynamic_cast<const kit::Image*>(child.get()) && child->height() < SIGN;
            if (text && !text->text().empty())
                places.push_back({text->matrixTo(*parent()).around(text->textBounds()), WRITTEN});
            else if (isButton || isSign)
                places.push_back({child->boundsIn(*parent())});
            else if (const auto* sprite = dynamic_cast<const kit::Sprite*>(child.get()))
                self(self, *sprite);
        }
    };
    look(look, *parent());
    return places;
}

void newerTips::place(kit::DisplayObject& hand, kit::DisplayObject& text) const {
    const float w = std::max(hand.width(), text.width()), h = std::max(hand.height(), text.height());
    const int dir = tip_["dir"].integer();
    if (dir == 1 || dir == 3) {
        hand.x = (w - hand.width()) / 2, text.x = (w - text.width()) / 2;
        if (dir == 1) text.y = 0.35F * hand.height(), hand.y = text.y + text.height();
        if (dir == 3) text.y = hand.height();
    } else {
        hand.y = (h - hand.height()) / 2, text.y = (h - text.height()) / 2;
        if (dir == 2) hand.x = text.width();
        if (dir == 4) hand.x = 20, text.x = hand.x + hand.width() + 20;
    }
    // Where the screen ends the text moves in; the hand stays at its target, also when a map hides both.
    const float left = fromStage({0, 0}).x, right = fromStage({static_cast<float>(Global::STAGE_WIDTH), 0}).x;
    if (hand.x + hand.width() < left || hand.x > right) return;
    text.x = std::max(left + 3, std::min(text.x, right - text.width() - 3));
}

NewerHost::NewerHost(BaseUI& screen, std::string_view father) : fathers{std::string(father)}, screen_(screen) {
    screen.on(BaseUI::CONSTRUCTED, [this](const kit::Event&) { showPending(); });
    screen.on(kit::Event::ADDED_TO_STAGE, [this](const kit::Event&) { showPending(); });  // a kept one opens again
}

NewerArrModel::Tips NewerHost::pending() const {
    NewerArrModel::Tips all;
    if (!UserInfoModel::isLearning()) return all;
    for (const std::string& father : fathers) all.merge(NewerArrModel::getNewerData(father));
    return all;
}

void NewerHost::showPending() {
    if (!screen_.constructed()) return;
    const NewerArrModel::Tips tips = pending();
    std::erase_if(shown_, [&](const auto& shown) {
        const auto tip = tips.find(shown.first);
        const std::string &tarName = shown.second->tarName(), &tar = shown.second->tar();
        const bool stays = screen_.contains(*shown.second) && tip != tips.end() && (!isThere || isThere(tarName)) &&
                           !(isPast && isPast(tarName)) && (tar.empty() || findControl(screen_, tar));
        if (!stays) shown.second->removeFromParent();
        return !stays;
    });
    for (const auto& [trigId, tip] : tips) Newer(tip);
}

void NewerHost::Newer(const Value& tip) {
    constexpr double AS_IF_TAPPED = 0.5;  // seconds
    const int trigId = tip["trigId"].integer();
    const std::string& tarName = tip["tarName"].text();
    if (!screen_.constructed() || shown_.contains(trigId)) return;
    const std::string& parent = tip["parent"].text();
    const std::string chosen = controlOf ? controlOf(tarName) : "";
    const std::string& tar = chosen.empty() ? tip["tar"].text() : chosen;
    kit::DisplayObject* target = tar.empty() ? nullptr : findControl(screen_, tar);
    const auto* control = dynamic_cast<const kit::Control*>(target);
    if ((isPast && isPast(tarName)) || (control && !control->enabled())) {
        kit::Scheduler::current().delayedCall(screen_.scope(), AS_IF_TAPPED,
                                              [tarName] { sendNotification(BTN_CLICK, tarName, IS_PAST); });
        return;
    }
    if (isThere && !tarName.empty() && !isThere(tarName)) return;
    const bool isMeasured = tip.has("tipsX");
    auto* holder =
        !isMeasured || parent == "this" ? &screen_ : dynamic_cast<kit::Sprite*>(findControl(screen_, parent));
    if (!holder || (!tar.empty() && !target)) return;
    const auto hand = std::make_shared<newerTips>(tip, isMeasured ? nullptr : target);
    if (target && tip["tells"].boolean()) target->onTap(hand->life(), [tarName] { NewerArrModel::report(tarName); });
    if (isMeasured) {
        kit::Point at = holder == &screen_ ? newerOrigin() : kit::Point{};
        if (target) {
            target->parent()->bounds();  // a control puts its children in order when somebody asks
            at = target->parent()->matrixTo(*holder) * kit::Point{target->x, target->y};
        }
        hand->x = at.x + static_cast<float>(tip["tipsX"].integer());
        hand->y = at.y + static_cast<float>(tip["tipsY"].integer());
    }
    shown_[trigId] = holder->add(hand);
}

void NewerHost::removeNewer(int trigId) {
    if (const auto tip = shown_.extract(trigId)) tip.mapped()->removeFromParent();
}

}  // namespace game
