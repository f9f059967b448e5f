#include "game/view/Newer.h"

#include <algorithm>
#include <charconv>

#include "game/assets/UIFactory.h"
#include "game/core/AppFacade.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/model/UserInfoModel.h"
#include "game/view/DialogLayer.h"
#include "kit/base/Utf8.h"
#include "kit/controls/Control.h"
#include "kit/display/Clip.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

constexpr kit::Point FINGERTIP = {24, 18};  // in the picture of the hand

std::string litWords(const std::string& text) {
    return kit::replaced(kit::replaced(text, "((", "<font color=\"#ffff1a\">"), "))", "</font>");
}

// A control of that name, wherever in the screen it stands, as long as it can be seen.
kit::DisplayObject* named(const kit::Sprite& screen, std::string_view name) {
    if (kit::DisplayObject* child = screen.find(name); child && child->visible) return child;
    for (const auto& child : screen.children())
        if (const auto* holder = dynamic_cast<const kit::Sprite*>(child.get()); holder && holder->visible)
            if (kit::DisplayObject* found = named(*holder, name)) return found;
    return nullptr;
}

}  // namespace

kit::Rect newerRectangle(std::string_view text) {
    float numbers[4] = {};
    for (float& number : numbers) {
        text.remove_prefix(std::min(text.find_first_of("0123456789"), text.size()));
        int read = 0;
        const char* end = std::from_chars(text.data(), text.data() + text.size(), read).ptr;
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
        number = static_cast<float>(read);
    }
    return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

kit::Point newerOrigin() {
    return {static_cast<float>((Global::SCENE_WIDTH - Dialog::defaultWidth) / 2), 0};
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
    return UserInfoModel::bTownTaskInti || (at < done.size() && done[at] == '1');
}

void NewerArrModel::report(std::string_view father, std::string_view tarName) {
    if (UserInfoModel::bTownTaskInti || tarName.empty()) return;
    const Tips tips = getNewerData(father);
    if (std::any_of(tips.begin(), tips.end(), [&](const auto& tip) { return tip.second["tarName"].text() == tarName; }))
        sendNotification(BTN_CLICK, tarName);
}

void NewerArrModel::reportMenu(std::string_view key) {
    if (!UserInfoModel::bTownTaskInti) sendNotification(MENU_CLICK, key);
}

newerTips::newerTips(const Value& tip) : BaseUI({AssetsConstant::NEWER}), tip_(tip) {
    touchable = false;
    all.push_back(this);
}

bool newerTips::isInReach() {
    return std::any_of(all.begin(), all.end(), [](const newerTips* hand) { return hand->reaches(); });
}

bool newerTips::reaches() const {
    if (!stage() || !visible || finger_ == kit::Point{}) return false;
    const kit::Sprite* screen = parent();
    while (screen->visible && !dynamic_cast<const BaseUI*>(screen)) screen = screen->parent();
    const kit::DisplayObject* target = stage()->hit(toStage(finger_));
    for (; target && target != screen; target = target->parent())
        if (const auto* control = dynamic_cast<const kit::Control*>(target); control && !control->enabled())
            return false;
    return target;
}

void newerTips::construct() {
    const std::string intro = litWords(tip_["intro"].text());
    CClog(LogTag::DEBUG, "newerTips", "添加引导:{0}", intro);
    scope().onEnd([intro] { CClog(LogTag::DEBUG, "newerTips", "移除引导:{0}", intro); });
    const bool speaks = tip_["tipsVisible"].integer() != 0;
    const auto hand = std::make_shared<kit::Clip>(pictures(speaks ? "hand" : "effect"), 2);
    if (speaks) {
        const auto text = UIFactory::label(this, {.theme = LABEL_NAME_NEWER});
        text->setHtml("<font color=\"#daf9f9\">" + intro + "</font>");
        if (text->width() > 400) text->setWrap(true), text->setWidth(400);
        place(*hand, *text);
        const auto bubble = std::make_shared<kit::SlicedImage>(picture("bg"), kit::Rect{7, 7, 33, 33});
        bubble->x = text->x - 3, bubble->y = text->y - 3;
        bubble->setWidth(text->width() + 6), bubble->setHeight(text->height() + 6);
        insert(bubble, 0);
        finger_ = {hand->x + FINGERTIP.x, hand->y + FINGERTIP.y};
    }
    add(hand);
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
    // Where the screen ends the text moves in; the hand stays at its target.
    const float left = fromStage({0, 0}).x, right = fromStage({static_cast<float>(Global::STAGE_WIDTH), 0}).x;
    text.x = std::max(left + 3, std::min(text.x, right - text.width() - 3));
}

NewerHost::NewerHost(BaseUI& screen, std::string_view father) : fathers{std::string(father)}, screen_(screen) {
    screen.on(BaseUI::CONSTRUCTED, [this](const kit::Event&) { showPending(); });
    screen.on(kit::Event::ADDED_TO_STAGE, [this](const kit::Event&) { showPending(); });  // a kept one opens again
}

NewerArrModel::Tips NewerHost::pending() const {
    NewerArrModel::Tips all;
    if (UserInfoModel::bTownTaskInti) return all;
    for (const std::string& father : fathers) all.merge(NewerArrModel::getNewerData(father));
    return all;
}

void NewerHost::report(std::string_view tarName) const {
    for (const std::string& father : fathers) NewerArrModel::report(father, tarName);
}

void NewerHost::showPending() {
    if (!screen_.constructed()) return;
    const NewerArrModel::Tips tips = pending();
    std::erase_if(shown_, [&](const auto& shown) {
        const auto tip = tips.find(shown.first);
        const std::string &tarName = shown.second->tarName(), &tar = shown.second->tar();
        const bool stays = screen_.contains(*shown.second) && tip != tips.end() && (!isThere || isThere(tarName)) &&
                           !(isPast && isPast(tarName)) && (tar.empty() || named(screen_, tar));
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
    const std::string &parent = tip["parent"].text(), &tar = tip["tar"].text();
    const kit::DisplayObject* target = tar.empty() ? nullptr : named(screen_, tar);
    const auto* control = dynamic_cast<const kit::Control*>(target);
    if ((isPast && isPast(tarName)) || (control && !control->enabled())) {
        kit::Scheduler::current().delayedCall(screen_.scope(), AS_IF_TAPPED,
                                              [tarName] { sendNotification(BTN_CLICK, tarName, IS_PAST); });
        return;
    }
    if (isThere && !tarName.empty() && !isThere(tarName)) return;
    auto* holder = parent == "this"           ? &screen_
                   : parent.empty() && target ? target->parent()
                                              : dynamic_cast<kit::Sprite*>(named(screen_, parent));
    if (!holder || (!tar.empty() && !target)) return;
    const auto hand = std::make_shared<newerTips>(tip);
    kit::Point at;
    if (target) {
        target->parent()->bounds();  // a control puts its children in order when somebody asks
        at = target->parent()->matrixTo(*holder) * kit::Point{target->x, target->y};
    } else if (holder == &screen_) {
        at = newerOrigin();
    }
    hand->x = at.x + static_cast<float>(tip["tipsX"].integer());
    hand->y = at.y + static_cast<float>(tip["tipsY"].integer());
    if (target && !tip.has("tipsX"))  // nobody has measured it: the finger goes to the middle
        hand->on(BaseUI::CONSTRUCTED, [hand = hand.get(), place = target->boundsIn(*holder)](const kit::Event&) {
            hand->x = place.x + place.width / 2 - hand->finger().x;
            hand->y = place.y + place.height / 2 - hand->finger().y;
        });
    shown_[trigId] = holder->add(hand);
}

void NewerHost::removeNewer(int trigId) {
    if (const auto tip = shown_.extract(trigId)) tip.mapped()->removeFromParent();
}

}  // namespace game
