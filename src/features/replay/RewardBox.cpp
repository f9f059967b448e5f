#include "features/replay/RewardBox.h"

#include "game/assets/CCAssets.h"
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
constexpr float TIP_Y = 94, TIP_SMALL = 18, TIP_LARGE = 22;
constexpr float PRIZE_SIZE = 100;

std::vector<kit::TexturePtr> clipPictures(std::string_view prefix) {
    std::vector<kit::TexturePtr> all;
    const std::string atlas(prefix.substr(0, prefix.find(':')));
    if (const AtlasPtr found = CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::named(atlas))))
        all = found->textures(prefix.substr(prefix.find(':') + 1));
    return all;
}

void placeMiddle(kit::DisplayObject& picture, kit::Point at = {}) {
    picture.centrePivot();
    picture.x = at.x, picture.y = at.y;
}

// Before it is known what the box holds, one sees what the enemy had dropped.
std::string droppedPicture(int dropped, int won) {
    constexpr int PEARL = 120, STONE = 22, FIRST_CRYSTAL = 5001, LAST_CRYSTAL = 5005;
    const std::string number = std::to_string(dropped);
    if (dropped == 0) return prizePicture(won);
    if (dropped == PEARL) return "GOOD:12";
    if (dropped == STONE) return "GOOD:22";
    const bool isCrystal = dropped >= FIRST_CRYSTAL && dropped <= LAST_CRYSTAL;
    return (isCrystal ? "UI:" : "STATUSBAR:prop_") + number;
}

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

// An empty box answers with none.
bool isPrize(const Value& reply) {
    return reply["result"].integer(1) == 1 && reply["pnum"].integer() > 0;
}

std::string silverPicture(int amount) {
    return amount < 500 ? "STATUSBAR:141" : amount <= 1000 ? "STATUSBAR:142" : "STATUSBAR:143";
}

}  // namespace

std::string prizeName(int ptype) {
    return ptype == 0 ? "银子" : nameOf({.what = Gain::ITEM, .type = ptype});
}

std::string prizePicture(int ptype) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(ptype);
    return "GOOD:" + std::to_string(item ? item->nPic : 10);
}

// ---- closed

RewardBox::RewardBox(const Options& options)
    : kind_(options.kind), dropped_(options.dropped), isOpen_(!options.showEffect) {
    light_ = add<kit::Clip>(clipPictures("FINALRESULT:light_"), SLOW_RATE);
    placeMiddle(*light_, {0, -16});
    light_->visible = false;
    const bool isChest = kind_ == GOLD_BOX || kind_ == EQUIP_BOX;
    if (!isChest) {
        const auto ground = add<kit::Image>(SheetFile::picture("FINALRESULT:broad"));
        placeMiddle(*ground);
    }
    picture_ = add<kit::Image>(SheetFile::picture(kind_ == GEN_BOX ? portrait(headOf(options.enemy.general))
                                                  : isChest        ? "FINALRESULT:" + std::to_string(kind_)
                                                                   : prizePicture(options.prize)));
    if (kind_ == GEN_BOX) picture_->setWidth(90), picture_->setHeight(90);
    placeMiddle(*picture_);
    const bool isBox = isChest && options.showEffect;
    sparkle_ = add<kit::Clip>(clipPictures(isBox ? "FINALRESULT:box_" : "FINALRESULT:prop_"), SPARKLE_RATE);
    sparkle_->visible = options.showEffect || kind_ != GEN_BOX;
    placeMiddle(*sparkle_);
    plate_ = add<kit::SlicedImage>(SheetFile::picture("ROLERESULT:propBg"), kit::Rect{7, 7, 33, 33});
    tip_ = add<kit::TextField>();
    tip(tipOf(options), TIP_SMALL);
    count_ = add<kit::TextField>("", kit::TextFormat{.size = 28, .colour = kit::WHITE, .bold = true});
    count_->setOutline(kit::BLACK, 3);
    hand_ = add<kit::Clip>(clipPictures("STATUSBAR:hand_"), SLOW_RATE);
    hand_->scaleX = hand_->scaleY = 0.62F;
    placeMiddle(*hand_, {56, 42});
}

void RewardBox::tip(const std::string& text, float size) {
    tip_->setFormat({.size = size, .colour = TIP_COLOUR});
    tip_->setText(text);
    tip_->visible = plate_->visible = !text.empty();
    const kit::Rect words = tip_->textBounds();
    tip_->pivotX = words.width / 2, tip_->pivotY = words.height / 2;
    plate_->setWidth(words.width + 16), plate_->setHeight(words.height + 10);
    plate_->x = -plate_->width() / 2, plate_->y = TIP_Y - plate_->height() / 2;
    tip_->y = TIP_Y;
}

void RewardBox::onOpen(std::function<bool()> mayOpen) {
    onTap(life(), [this, mayOpen = std::move(mayOpen)] {
        if (!isOpen_ && mayOpen()) open();
    });
}

void RewardBox::offer(int message, Value::List arguments) {
    askFor_ = [message, arguments = std::move(arguments)](Comm::Heard heard) {
        server().fetch(message, arguments, std::move(heard));  // nobody can tap it again
    };
    onOpen([this] {
        if (kind_ == GOLD_BOX) CClog(LogTag::SERVER, "ResultPanelBase", "玩家打开免费宝箱");
        askFor_([this, life = life()](const Value& reply) {
            const int ptype = reply["ptype"].integer();
            if (life.expired() || !isPrize(reply)) return;
            if (kind_ != ATHLETICS_BOX) return changePropImg(ptype, reply["pnum"].integer());
            picture_->setTexture(SheetFile::picture(prizePicture(ptype)));
            changeMessage(prizeName(ptype), reply["pnum"].asText());
        });
        return true;
    });
}

// ---- open

void RewardBox::open() {
    if (std::exchange(isOpen_, true)) return;
    touchable = false;
    sparkle_->visible = hand_->visible = false;
    if (kind_ == ATHLETICS_BOX) return;
    tip({}, TIP_SMALL);
    picture_->visible = kind_ != GEN_BOX;  // he is seen again when he joins
    if (kind_ == GEN_BOX) return;
    picture_->setTexture(SheetFile::picture(kind_ == GOLD_BOX ? "FINALRESULT:wood_box" : "FINALRESULT:gold_box"));
    light_->visible = true;
}

void RewardBox::changePropImg(int ptype, int pnum) {
    constexpr double GROWS = 0.5, STAYS = 1;
    const kit::Point middle = {(kind_ == GOLD_BOX ? 400 : 530) - x, -98};
    const auto prize = add<kit::Image>(SheetFile::picture(kind_ == EQUIP_BOX ? droppedPicture(dropped_, ptype)
                                                          : ptype == 0       ? silverPicture(pnum)
                                                                             : prizePicture(ptype)));
    prize->setWidth(PRIZE_SIZE), prize->setHeight(PRIZE_SIZE);
    placeMiddle(*prize);
    const float scaleX = prize->scaleX, scaleY = prize->scaleY;
    prize->scaleX = prize->scaleY = 0;
    kit::animate(prize, {.x = middle.x, .y = middle.y, .scaleX = scaleX, .scaleY = scaleY}, {.seconds = GROWS});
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
    count_->x = PRIZE_SIZE / 2 - words.width, count_->y = PRIZE_SIZE / 2 - words.height;
    moveTo(*count_, this->count() - 1);
}

void RewardBox::changeGenImg(int gtype) {
    picture_->visible = gtype != 0;
    if (gtype == 0) return tip({}, TIP_LARGE);
    picture_->setTexture(SheetFile::picture(portrait(headOf(gtype))));
    tip(Ini_Rules::ruleGeneralDict().nameOf(gtype), TIP_LARGE);
}

void RewardBox::changEffect() {
    constexpr float RATE = 6;
    placeMiddle(*add<kit::Clip>(clipPictures("FINALRESULT:prop_"), RATE));
}

// ---- side by side

RewardBox& RewardBoxes::add(kit::Sprite& ground, const RewardBox::Options& options) {
    constexpr float FIRST_X = 500, PITCH = 180;
    const auto box = ground.add<RewardBox>(options);
    box->name = "box" + std::to_string(boxes_.size());
    box->x = FIRST_X + PITCH * static_cast<float>(boxes_.size());
    boxes_.push_back(box);
    return *box;
}

// One word names it all, as the answers come.
void RewardBoxes::takeAlong() const {
    const auto won = std::make_shared<std::string>();
    for (const auto& box : boxes_) {
        if (!box->askFor_ || std::exchange(box->isOpen_, true)) continue;
        box->askFor_([won](const Value& reply) {
            if (!isPrize(reply)) return;
            *won += (won->empty() ? "" : ",") + prizeName(reply["ptype"].integer()) + "X" + reply["pnum"].asText();
            GlobalMessage::showMsgOntop(Language::msg("prop_tips_openBag") + *won);  // over no general who rises
        });
    }
}

}  // namespace game
