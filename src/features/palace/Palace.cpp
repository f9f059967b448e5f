#include "features/palace/Palace.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/view/Newer.h"
#include "game/view/Registry.h"
#include "game/widgets/DraggedGround.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float WIDTH = 1600, HEIGHT = 640;     // also where the picture is lost
constexpr float FEET_Y = HEIGHT, NAME_Y = 512;  // names lie on the hems, crowns of every height stay free
constexpr kit::Colour IN_THE_SHADE = 0xA88C70;
constexpr std::array<float, 3> SLOTS = {800, 350, 1250};  // middle, left, right
constexpr float SKY = 80;                                 // the clouds keep to it
constexpr int CLOUDS = 10;
constexpr float SLOWEST = 0.5f, FASTEST = 2.5f;  // pixels a frame

float between(float least, float most) {
    return std::uniform_real_distribution<float>(least, most)(MathUtils::dice());
}

}  // namespace

// A general of the formation, in front of the palace. A tap on him opens the command room.
class PalaceItem : public BaseUI {
public:
    PalaceItem(const GeneralData& general, int slot) : isCaptain_(slot == 0) {
        const Rule_general_text* person = Ini_Rules::ruleGeneralDict().find(general.nType);
        setAtlases({CCpath(std::string(AssetsConstant::NPC) + twice(person ? person->nHeadPic : 1))});
        x = SLOTS[slot], y = FEET_Y;
    }

protected:
    void construct() override {
        constexpr float TAP_WIDTH = 400;
        const auto figure = UIFactory::image(this, {.source = picture("1_0_1")});
        figure->pivotX = figure->width() / 2, figure->pivotY = figure->height();
        figure->touchable = false;
        if (isCaptain_)
            kit::animate(figure, {.scaleX = 1.004F, .scaleY = 1.012F},  // he breathes
                         {.seconds = 1.9, .ease = kit::Ease::SineInOut, .repeats = -1, .yoyo = true});
        else
            figure->tint = IN_THE_SHADE;
        const auto area = UIFactory::quad(
            this, {.x = -TAP_WIDTH / 2, .y = -figure->height(), .width = TAP_WIDTH, .height = figure->height()});
        area->opacity = 0;
        area->onTap(scope(), [] { chooseMenu(MenuType::COMMAND); });
    }

private:
    bool isCaptain_;
};

Palace::Palace() : BaseUI({AssetsConstant::PALACE_BG}) {
    waitsToBeTold = true;
}

void Palace::construct() {
    const auto ground = add<DraggedGround>();
    UIFactory::image(ground.get(), {.source = picture("cloudBg")});
    const auto sky = ground->add<kit::Sprite>();
    UIFactory::image(ground.get(), {.source = picture("palaceBg")});
    figures_ = ground->add<kit::Sprite>();
    names_ = ground->add<kit::Sprite>();
    names_->touchable = false;
    ground->setSize(WIDTH, HEIGHT);
    addClouds(*sky);
    addCombatNum();
    buildPalace();
    fit();
    awaitTournament();
    for (const std::string_view news : {notify::BUILD_PALACE, std::string_view("PALACE_FRESH")})
        hear(news, [this](const Notification&) { buildPalace(); });
    hear(notify::REFRESH_COMBAT_NUM, [this](const Notification&) { freshCombatNum(); });
}

void Palace::addClouds(kit::Sprite& sky) {
    for (int i = 0; i < CLOUDS; ++i) {
        const std::string name = "cloud0" + std::to_string(std::uniform_int_distribution<>(1, 4)(MathUtils::dice()));
        kit::Image* const cloud = sky.add<kit::Image>(picture(name)).get();
        float speed = between(SLOWEST, FASTEST);
        cloud->x = between(0, WIDTH), cloud->y = between(0, SKY);
        EnterFrameCall::add(scope(), [cloud, speed]() mutable {
            cloud->x -= speed;
            if (cloud->x >= -cloud->width()) return;
            cloud->x = WIDTH, cloud->y = between(0, SKY);
            speed = between(SLOWEST, FASTEST);
        });
    }
}

void Palace::addCombatNum() {
    UIFactory::image(this, {.source = picture("forceGround"), .x = 8, .y = 91});
    const auto caption = UIFactory::image(this, {.source = picture("forceTotal"), .x = 18, .y = 94});
    caption->scaleX = caption->scaleY = 0.5f;
    combatNum_ =
        UIFactory::label(this, {.x = caption->x + caption->width() + 6,
                                .y = 98,
                                .width = 86,
                                .textFormat = kit::TextFormat{.font = "num3", .size = 22, .colour = kit::WHITE},
                                .own = [](kit::Label& label) { label.setShrinks(true); }});
}

// A tournament of the player calls him, also when he has left the palace by then.
void Palace::awaitTournament() {
    constexpr int IS_ON = 6, DELAY = 3000;  // ms
    static const kit::Scope wholeRun;
    if (UserInfoModel::war_status != IS_ON) return;
    kit::Scheduler::current().after(wholeRun, DELAY, [] {
        if (Global::GAME_STATUS != GameStatus::RESET) sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE);
    });
}

std::array<GeneralPtr, 3> Palace::standing() {
    std::vector<int> formation = UserInfoModel::generalFormation;
    std::swap(formation.at(0), formation.at(1));
    std::array<GeneralPtr, 3> result;
    auto slot = result.begin();
    for (const int id : formation)
        if (const GeneralPtr general = GeneralArrModel::getGeneralById(id); general && slot != result.end())
            *slot++ = general;
    return result;
}

void Palace::buildPalace() {
    if (GeneralArrModel::arrGenerals.empty()) return;
    figures_->removeAll();
    names_->removeAll();
    const std::array<GeneralPtr, 3> generals = standing();
    for (std::size_t slot = SLOTS.size(); slot-- > 0;) {
        if (!generals[slot]) continue;
        figures_->add<PalaceItem>(*generals[slot], static_cast<int>(slot));
        addName(generals[slot]->strName, SLOTS[slot]);
    }
    freshCombatNum();
}

// On a board, since robes of every colour lie behind it. While its general stands behind a menu, it lies beside that.
void Palace::addName(const std::string& name, float middle) {
    constexpr kit::Colour GOLD = 0xFFE9A8;
    constexpr float LEFT_MENU = 222, RIGHT_MENU = 182;
    const auto tag = names_->add<kit::Sprite>();
    const auto board = UIFactory::image(tag.get(), {.source = picture("nameBoard")});
    UIFactory::label(tag.get(), {.text = name,
                                 .y = 2,
                                 .width = board->width(),
                                 .textFormat = textFormat(Global::FONT_SIZE_SMALL, GOLD, kit::Align::Centre),
                                 .own = [](kit::Label& label) { label.setOutline(kit::BLACK, 2); }});
    tag->y = NAME_Y;
    tag->pivotX = board->width() / 2;
    const auto follow = [tag = tag.get(), middle] {
        const kit::DisplayObject *names = tag->parent(), *ground = names ? names->parent() : nullptr;
        if (!ground) return;  // the palace is being left
        const float onScreen = middle + ground->x, last = Global::sceneWidth() - RIGHT_MENU - tag->pivotX;
        tag->visible = onScreen >= 0 && onScreen <= Global::sceneWidth();
        tag->x = std::clamp(onScreen, LEFT_MENU + tag->pivotX, last) - ground->x;
    };
    follow();
    kit::Scheduler::current().everyFrame(tag->life(), follow);
}

void Palace::freshCombatNum() {
    if (!GeneralArrModel::arrGenerals.empty()) combatNum_->setText(std::to_string(UserInfoModel::battle()));
}

void enterPalace(Registry& game) {
    game.scene<Palace>({.key = MenuType::PALACE,
                        .otherKey = MenuType::BACK,
                        .whenLeft = SceneRow::Left::IsForgotten,
                        .song = "town",
                        .chatButton = "RETURN_CHAT_BTN_POINT"});
}

}  // namespace game
