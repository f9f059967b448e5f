/*
 * Keeps the tutorial's waiting tips in one static table, by screen name and trigger id, and turns
 * them into hands and texts on a screen. showPending() takes the tips for its screen's name and
 * hands them to Newer(), which finds holder and target by name; report() goes the other way and
 * announces a tap that a waiting tip names. The table and the tips on show are separate:
 * deleteNewer() leaves the picture standing, and removeNewer() leaves the entry waiting.
 */
#include "game/widgets/Newer.h"

#include <algorithm>

#include "game/assets/UIFactory.h"
#include "game/core/AppFacade.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Utf8.h"
#include "kit/display/Clip.h"

namespace game {

void NewerArrModel::addNewer(std::string_view father, int trigId, const Value& tip) {
    // A second tip for the same screen and trigger id replaces the first.
    newerDic[std::string(father)][trigId] = tip;
}

void NewerArrModel::deleteNewer(std::string_view father, int trigId) {
    const auto tips = newerDic.find(father);
    if (tips == newerDic.end()) return;
    tips->second.erase(trigId);
    if (tips->second.empty()) newerDic.erase(tips);
}

NewerArrModel::Tips NewerArrModel::getNewerData(std::string_view father) {
    const auto tips = newerDic.find(father);
    return tips == newerDic.end() ? Tips{} : tips->second;
}

void NewerArrModel::report(std::string_view father, std::string_view tarName) {
    if (UserInfoModel::bTownTaskInti || tarName.empty()) return;
    // Several tips may name the same target; each of them sends its own notification.
    for (const auto& [trigId, tip] : getNewerData(father))
        if (tip["tarName"].text() == tarName) sendNotification(BTN_CLICK, tarName);
}

newerTips::newerTips(const Value& tip) : BaseUI({AssetsConstant::NEWER}), tip_(tip) {
    touchable = false;
}

void newerTips::construct() {
    const bool speaks = tip_["tipsVisible"].integer() != 0;
    const auto hand = std::make_shared<kit::Clip>(pictures(speaks ? "hand" : "effect"), 2);
    if (speaks) {
        std::string intro = kit::replaced(tip_["intro"].text(), "((", "<font color=\"#ffff1a\">");
        // Double brackets mark the highlighted words: "Tap ((here))" shows "here" in yellow.
        intro = kit::replaced(std::move(intro), "))", "</font>");
        const auto text = UIFactory::label(this, {.theme = LABEL_NAME_NEWER});
        text->setHtml("<font color=\"#daf9f9\">" + intro + "</font>");
        // The width is measured unwrapped first, so a short text keeps its own width and the
        // bubble fits it closely.
        if (text->width() > 400) text->setWrap(true), text->setWidth(400);
        place(*hand, *text);
        const auto bubble = std::make_shared<kit::SlicedImage>(picture("bg"), kit::Rect{7, 7, 33, 33});
        bubble->x = text->x - 3, bubble->y = text->y - 3;
        bubble->setWidth(text->width() + 6), bubble->setHeight(text->height() + 6);
        // The text is already a child, so the bubble must go in at 0 to lie behind it.
        insert(bubble, 0);
    }
    add(hand);
}

void newerTips::place(kit::DisplayObject& hand, kit::DisplayObject& text) const {
    const float w = std::max(hand.width(), text.width()), h = std::max(hand.height(), text.height());
    const int dir = tip_["dir"].integer();
    if (dir == 1 || dir == 3) {
        hand.x = (w - hand.width()) / 2, text.x = (w - text.width()) / 2;
        // With a hand 100 high and a text 40 high, the text starts at 35 and the hand at 75, right
        // below it.
        if (dir == 1) text.y = 0.35F * hand.height(), hand.y = text.y + text.height();
        if (dir == 3) text.y = hand.height();
    } else {
        hand.y = (h - hand.height()) / 2, text.y = (h - text.height()) / 2;
        if (dir == 2) hand.x = text.width();
        if (dir == 4) hand.x = 20, text.x = hand.x + hand.width() + 20;
    }
}

void NewerTips::showPending() {
    if (UserInfoModel::bTownTaskInti) return;
    for (const auto& [trigId, tip] : NewerArrModel::getNewerData(father_)) Newer(tip);
}

void NewerTips::Newer(const Value& tip) {
    const int trigId = tip["trigId"].integer();
    if (shown_.contains(trigId)) return;
    const std::string parent(tip["parent"].text()), tar(tip["tar"].text());
    auto* holder = parent == "this" ? &screen_ : dynamic_cast<kit::Sprite*>(screen_.find(parent));
    const kit::DisplayObject* target = tar.empty() ? nullptr : screen_.find(tar);
    // A tip that finds no holder or target isn't noted in shown_, so a later showPending() can try
    // it again.
    if (!holder || (!tar.empty() && !target)) return;
    const auto hand = std::make_shared<newerTips>(tip);
    hand->x = static_cast<float>(tip["tipsX"].integer()) + (target ? target->x : 0);
    hand->y = static_cast<float>(tip["tipsY"].integer()) + (target ? target->y : 0);
    shown_[trigId] = holder->add(hand);
}

void NewerTips::removeNewer(int trigId) {
    const auto tip = shown_.find(trigId);
    if (tip == shown_.end()) return;
    tip->second->removeFromParent();
    tip->second->destroy();
    shown_.erase(tip);
}

void NewerTips::clear() {
    while (!shown_.empty()) removeNewer(shown_.begin()->first);
}

}  // namespace game
