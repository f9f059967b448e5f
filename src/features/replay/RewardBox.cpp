/*
 * Draws a reward box in its closed state and carries it through opening to showing the prize. A
 * tap runs either the owner's function from onOpen() or, after offer(), a request to the server;
 * takeAlong() sends the same request for a box left closed. isOpen_ goes from false to true once
 * and never back, which keeps a prize from being asked for twice. Answers become visible through
 * changePropImg(), changeMessage() or, for generals, changeGenImg().
 */
#include "features/replay/RewardBox.h"

#include "game/core/BattleGlobal.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "game/model/Gains.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/Portrait.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float SPARKLE_RATE = 8, SLOW_RATE = 3;
constexpr kit::Colour TIP_COLOUR = 0xFFE9C4;
// TIP_Y is measured from the middle of the box. The small size is for the closed box, the large
// one for what was won.
constexpr float TIP_Y = 94, TIP_SMALL = 18, TIP_LARGE = 22;
constexpr float PRIZE_SIZE = 100;

// Before it is known what the box holds, one sees what the enemy had dropped.
std::string droppedPicture(int dropped, int won) {
    constexpr int PEARL = 120, STONE = 22, FIRST_CRYSTAL = 5001, LAST_CRYSTAL = 5005;
    const std::string number = std::to_string(dropped);
    // Nothing was dropped, so the prize itself is shown from the start. Otherwise 5003 gives
    // "UI:5003", and 77 gives "STATUSBAR:prop_77".
    if (dropped == 0) return prizePicture(won);
    if (dropped == PEARL) return "GOOD:12";
    if (dropped == STONE) return "GOOD:22";
    const bool isCrystal = dropped >= FIRST_CRYSTAL && dropped <= LAST_CRYSTAL;
    return (isCrystal ? "UI:" : "STATUSBAR:prop_") + number;
}

// Only the general's box names a chance, four times captivePercent: 12 is shown as 48%. The
// arena's box takes the default text.
std::string tipOf(const RewardBox::Options& box) {
    switch (box.kind) {
        case RewardBox::GOLD_BOX:
            return Language::msg("rewordBox_tips_1");
        case RewardBox::EQUIP_BOX:
            return Language::msg("rewordBox_tips_2");
        case RewardBox::GEN_BOX:
            return "点击俘虏成功率" + std::to_string(box.enemy.captivePercent * 4) + "%";
        default:
            return "点击获取";
    }
}

// 499 gives the first picture, 500 and 1000 the second, 1001 the third.
std::string silverPicture(int amount) {
    return amount < 500 ? "STATUSBAR:141" : amount <= 1000 ? "STATUSBAR:142" : "STATUSBAR:143";
}

}  // namespace

// Type 0 stands for silver, which is no item, so it is handled before the lookup.
std::string prizeName(int ptype) {
    return ptype == 0 ? "银子" : nameOf({.what = Gain::ITEM, .type = ptype});
}

// A type that has no rule gets picture 10, so there is always a name to load.
std::string prizePicture(int ptype) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(ptype);
    return "GOOD:" + std::to_string(item ? item->nPic : 10);
}

// ---- closed

RewardBox::RewardBox(const Options& options)
    : kind_(options.kind), dropped_(options.dropped), isOpen_(!options.showEffect) {
    // Stays hidden until open() shows it, and that happens for the two chests only.
    light_ = centred(add<kit::Clip>(SheetFile::frames("FINALRESULT:light_"), SLOW_RATE));
    light_->y = -16;
    light_->visible = false;
    const bool isChest = kind_ == GOLD_BOX || kind_ == EQUIP_BOX;
    if (!isChest) centred(add<kit::Image>(SheetFile::picture("FINALRESULT:broad")));
    // The number of the kind is part of the picture's name, "FINALRESULT:1" for gold and
    // "FINALRESULT:2" for equipment, so renumbering Kind would change the pictures.
    picture_ = add<kit::Image>(SheetFile::picture(kind_ == GEN_BOX ? portrait(headOf(options.enemy.general))
                                                  : isChest        ? "FINALRESULT:" + std::to_string(kind_)
                                                                   : prizePicture(options.prize)));
    if (kind_ == GEN_BOX) picture_->setWidth(90), picture_->setHeight(90);
    picture_->centrePivot();
    const bool isBox = isChest && options.showEffect;
    sparkle_ =
        centred(add<kit::Clip>(SheetFile::frames(isBox ? "FINALRESULT:box_" : "FINALRESULT:prop_"), SPARKLE_RATE));
    // Without showEffect only the general's box loses its sparkle; the other kinds keep it.
    sparkle_->visible = options.showEffect || kind_ != GEN_BOX;
    plate_ = add<kit::SlicedImage>(SheetFile::picture("ROLERESULT:propBg"), kit::Rect{7, 7, 33, 33});
    tip_ = add<kit::TextField>();
    tip(tipOf(options), TIP_SMALL);
    count_ = add<kit::TextField>("", kit::TextFormat{.size = 28, .colour = kit::WHITE, .bold = true});
    count_->setOutline(kit::BLACK, 3);
    hand_ = centred(add<kit::Clip>(SheetFile::frames("STATUSBAR:hand_"), SLOW_RATE));
    hand_->scaleX = hand_->scaleY = 0.62F;
    hand_->x = 56, hand_->y = 42;
    if (options.price) showPrice(options.price);
    // Has to come last: showOnly() hides the hand and replaces the tip, both of which are made
    // above.
    if (kind_ == GEN_BOX && !BattleGlobal::showGenCard) showOnly(options.enemy.general);
}

// Nobody can be won: who has answered rightly just reads the general's name.
void RewardBox::showOnly(int general) {
    touchable = hand_->visible = false;
    visible = BattleGlobal::answerRight;
    tip(Ini_Rules::ruleGeneralDict().nameOf(general), TIP_SMALL);
}

void RewardBox::showPrice(int ingots) {
    price_ = add<kit::Sprite>();
    price_->x = -46, price_->y = 46;
    const auto coin = centred(price_->add<kit::Image>(SheetFile::picture("UI:money")));
    coin->scaleX = coin->scaleY = 0.7F;
    const auto number = price_->add<kit::TextField>(std::to_string(ingots),
                                                    kit::TextFormat{.size = 26, .colour = TIP_COLOUR, .bold = true});
    number->setOutline(kit::BLACK, 3);
    number->x = 20, number->y = -number->textBounds().height / 2;
}

// An empty text hides the words together with their plate.
void RewardBox::tip(const std::string& text, float size) {
    tip_->setFormat({.size = size, .colour = TIP_COLOUR});
    tip_->setText(text);
    tip_->visible = plate_->visible = !text.empty();
    // Measured after format and text are set, since the plate is fitted to the result. Words of 80
    // by 20 get a plate of 96 by 30, at x -48 and y 79, so that both share the middle at TIP_Y.
    const kit::Rect words = tip_->textBounds();
    tip_->pivotX = words.width / 2, tip_->pivotY = words.height / 2;
    plate_->setWidth(words.width + 16), plate_->setHeight(words.height + 10);
    plate_->x = -plate_->width() / 2, plate_->y = TIP_Y - plate_->height() / 2;
    tip_->y = TIP_Y;
}

// isOpen_ is looked at when the tap comes, not when this is called. The box does not open by
// itself: tapped has to call open(), or the next tap runs it again.
void RewardBox::onOpen(std::function<void()> tapped) {
    onTap(life(), [this, tapped = std::move(tapped)] {
        if (!isOpen_) tapped();
    });
}

// message also serves as the mark that the box is free; at 0, takeAlong() passes it over.
void RewardBox::offer(int message, Value::List arguments) {
    message_ = message, arguments_ = std::move(arguments);
    onOpen([this] {
        // Opened before asking, so that a second tap can't send the request again while the answer
        // is on its way.
        open();
        if (kind_ == GOLD_BOX) CClog(LogTag::SERVER, "ResultPanelBase", "玩家打开免费宝箱");
        // The panel may be closed before the answer comes, so life is checked before any member is
        // touched. The arena's box changes its picture on the spot; the others let the prize fly.
        askFor([this, life = life()](int ptype, int pnum) {
            if (life.expired()) return;
            if (kind_ != ATHLETICS_BOX) return changePropImg(ptype, pnum);
            picture_->setTexture(SheetFile::picture(prizePicture(ptype)));
            changeMessage(prizeName(ptype), std::to_string(pnum));
        });
    });
}

void RewardBox::takeAlong(const std::shared_ptr<std::string>& won) {
    // Passes over boxes without a message, those already opened, and those built without
    // showEffect, which count as open from the beginning. The exchange marks this one as taken in
    // the same step.
    if (!message_ || std::exchange(isOpen_, true)) return;
    // Holds the shared string and not the box, which may be gone by the time of the answer. Boxes
    // given the same string add to it in turn, so each message repeats what came before: first
    // "AX1", then "AX1,BX2".
    askFor([won](int ptype, int pnum) {
        *won += (won->empty() ? "" : ",") + prizeName(ptype) + "X" + std::to_string(pnum);
        GlobalMessage::showMsgOntop(Language::msg("prop_tips_openBag") + *won);  // over no general who rises
    });
}

// Nobody can tap it again. An empty box answers with none.
void RewardBox::askFor(std::function<void(int ptype, int pnum)> heard) const {
    // heard runs only for result 1 with a pnum above 0; after any other answer nothing happens.
    // There is no check here that the box still exists, so a heard that uses it must check for
    // itself.
    server().fetch(message_, arguments_, [heard = std::move(heard)](const Value& reply) {
        const int pnum = reply["pnum"].integer();
        if (reply["result"].integer(1) == 1 && pnum > 0) heard(reply["ptype"].integer(), pnum);
    });
}

// ---- open

void RewardBox::open() {
    if (std::exchange(isOpen_, true)) return;
    touchable = false;
    sparkle_->visible = hand_->visible = false;
    if (price_) price_->visible = false;
    // The arena's box keeps its picture and tip until the answer replaces them.
    if (kind_ == ATHLETICS_BOX) return;
    tip({}, TIP_SMALL);
    picture_->visible = kind_ != GEN_BOX;  // he is seen again when he joins
    // Only the chests go on from here, to their opened picture and the light.
    if (kind_ == GEN_BOX) return;
    picture_->setTexture(SheetFile::picture(kind_ == GOLD_BOX ? "FINALRESULT:wood_box" : "FINALRESULT:gold_box"));
    light_->visible = true;
}

// The prize grows while it flies to the middle for half a second, stays for one, and then returns
// to the box, where its name and count appear.
void RewardBox::changePropImg(int ptype, int pnum) {
    constexpr double GROWS = 0.5, STAYS = 1;
    // Taking off x turns a place in the panel into one relative to this box: for the gold chest at
    // x 300 the target is 100. If the box were moved during the flight, the target would be off.
    const kit::Point middle = {(kind_ == GOLD_BOX ? 400 : 530) - x, -98};
    // The equipment chest first shows what the enemy had dropped; the real prize replaces it on
    // the way back. Silver gets a picture by its amount here, unlike in prizePicture().
    const auto prize = add<kit::Image>(SheetFile::picture(kind_ == EQUIP_BOX ? droppedPicture(dropped_, ptype)
                                                          : ptype == 0       ? silverPicture(pnum)
                                                                             : prizePicture(ptype)));
    prize->setWidth(PRIZE_SIZE), prize->setHeight(PRIZE_SIZE);
    prize->centrePivot();
    prize->scaleX = prize->scaleY = 0;
    kit::animate(prize, {.x = middle.x, .y = middle.y, .scaleX = 1, .scaleY = 1}, {.seconds = GROWS});
    // 1.5 seconds in all, so the way back starts only after the first flight and the pause are
    // over.
    kit::Scheduler::current().delayedCall(life(), GROWS + STAYS, [this, prize, ptype, pnum] {
        light_->visible = picture_->visible = false;
        if (kind_ == EQUIP_BOX) prize->setTexture(SheetFile::picture(prizePicture(ptype)));
        kit::animate(prize, {.x = 0, .y = 0}, {.seconds = GROWS});
        changeMessage(prizeName(ptype), std::to_string(pnum));
    });
}

void RewardBox::changeMessage(const std::string& name, const std::string& count) {
    tip(name, TIP_LARGE);
    count_->setText(count);
    const kit::Rect words = count_->textBounds();
    // Puts the number's lower right corner at (50, 50): a text 30 wide starts at x 20.
    count_->x = PRIZE_SIZE / 2 - words.width, count_->y = PRIZE_SIZE / 2 - words.height;
    // The prize's image was added after count_, so the number is moved to the last place among the
    // children. this-> is needed because the parameter is called count as well.
    moveTo(*count_, this->count() - 1);
}

// Ends what open() began by hiding the head: a general who joins is shown again with his name,
// while 0 leaves neither picture nor tip.
void RewardBox::changeGenImg(int gtype) {
    picture_->visible = gtype != 0;
    if (gtype == 0) return tip({}, TIP_LARGE);
    picture_->setTexture(SheetFile::picture(portrait(headOf(gtype))));
    tip(Ini_Rules::ruleGeneralDict().nameOf(gtype), TIP_LARGE);
}

// Adds a further clip beside sparkle_ with each call. No member keeps it, so open() does not hide
// it.
void RewardBox::changEffect() {
    constexpr float RATE = 6;
    centred(add<kit::Clip>(SheetFile::frames("FINALRESULT:prop_"), RATE));
}

}  // namespace game
