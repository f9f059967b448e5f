#include <algorithm>

#include "features/town/JoyStick.h"
#include "features/town/Market.h"
#include "features/town/TownCommand.h"
#include "features/town/TownNpcs.h"
#include "features/town/TownWorld.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/CacheObject.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/view/Newer.h"
#include "game/view/Registry.h"
#include "game/walking/BaseView.h"
#include "game/widgets/FaceText.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr auto WIDTH = static_cast<float>(TownConstant::TOWN_WIDTH);
constexpr int EDGE_Y = 500;

// Who follows the captain, in the order of the formation.
std::vector<TownWorld::Person> assists() {
    std::vector<TownWorld::Person> all;
    for (const int id : UserInfoModel::generalQueue)
        if (const GeneralPtr general = GeneralArrModel::getGeneralById(id); general && id != UserInfoModel::genCaptain)
            if (const Rule_general_text* person = Ini_Rules::ruleGeneralDict().find(general->nType))
                all.push_back({.name = general->strName, .id = std::to_string(id), .imgId = person->nHeadPic});
    return all;
}

// Those with a picture that this version doesn't know stay away.
std::vector<TownWorld::Person> others(const Value& players) {
    const auto isKnown = [](int picture) {
        const auto& people = Ini_Rules::ruleGeneralDict();
        return std::any_of(people.begin(), people.end(), [&](const auto& one) { return one.nHeadPic == picture; });
    };
    std::vector<TownWorld::Person> all;
    for (const Value& one : players.items())
        if (const int picture = one["gen_pic"].integer(); isKnown(picture))
            all.push_back({.name = one["nickname"].text(), .imgId = picture});
    return all;
}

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

// Somebody who walks in the street, as the world has him.
class RoleView : public BaseView {
public:
    explicit RoleView(const RoleVO& vo) : vo_(vo) {
        setAtlases({figure(vo.type == RoleVO::PATROL, vo.imgId), CCpath(AssetsConstant::TOWN)});
        touchable = false;
    }

    bool shows(const RoleVO& vo) const { return vo.type == vo_.type && vo.id == vo_.id && vo.imgId == vo_.imgId; }
    void follow(const RoleVO& vo);  // after each of his steps
    void showSpeech(const std::string& text);

protected:
    void construct() override;

private:
    void changeState(int state);

    RoleVO vo_;
    std::shared_ptr<kit::Sprite> container_, speech_;
    std::shared_ptr<RoleAnimate> animate_;
};

void RoleView::construct() {
    constexpr float NAME_Y = -290, FLAG_Y = -360, RISES = 20;
    container_ = add<kit::Sprite>();
    addShadow(*container_);
    animate_ = container_->add<RoleAnimate>(actions());
    changeState(vo_.state);
    addName(vo_.name, NAME_Y, nameColour(vo_.type));
    if (vo_.type != RoleVO::HERO) return;
    const auto flag = UIFactory::image(this, {.source = picture("role_flag"), .y = FLAG_Y});
    flag->x = -flag->width() / 2;
    kit::animate(flag, {.y = FLAG_Y - RISES}, {.seconds = 0.75, .repeats = -1, .yoyo = true});
}

void RoleView::changeState(int state) {
    constexpr float STANDS = 4, RUNS = 12, MARCHES = 6;  // pictures a second
    vo_.state = state;
    animate_->setRate(vo_.type == RoleVO::PATROL ? MARCHES : state == STATUS_STAND ? STANDS : RUNS);
    animate_->changeState(state);
}

void RoleView::follow(const RoleVO& vo) {
    x = static_cast<float>(vo.position.x), y = static_cast<float>(vo.position.y);
    opacity = vo.opacity();
    if (!constructed()) return;
    container_->scaleX = static_cast<float>(vo.direction);
    if (vo.state != vo_.state) changeState(vo.state);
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

// One of those who trade.
class NpcView : public BaseView {
public:
    explicit NpcView(int id) : id_(id) {
        const TownNpc& npc = townNpc(id);
        setAtlases({figure(npc.isSold, npc.imgId), CCpath(AssetsConstant::TOWNNAME)});
        x = static_cast<float>(npc.x), y = static_cast<float>(npc.y);
    }

protected:
    void construct() override {
        constexpr float PACE = 4, NAME_ABOVE = 30;
        addShadow(*this, townNpc(id_).shawX, townNpc(id_).shawY);
        const auto figure = add<RoleAnimate>(actions(), PACE);
        const auto plate = UIFactory::image(this, {.source = picture(std::to_string(id_))});
        plate->x = -plate->width() / 2, plate->y = -figure->height() - NAME_ABOVE;
    }

private:
    int id_;
};

// ---- the street

TownWorld world;  // goes on where the player has left it

// The street between the city and the world: who has something to offer stands there, everybody else walks.
class Town : public BaseUI {
public:
    Town() : BaseUI({AssetsConstant::TOWN, AssetsConstant::TOWN_BG, AssetsConstant::CHAT}) { waitsToBeTold = true; }

protected:
    void construct() override;

private:
    void layGround();
    void addArrow(kit::Sprite& ground, float x, float to, bool isMirrored);
    void addControls();
    void hearGame();
    void enterTown();

    void frameScript();
    void steer();
    void hintAtStick();
    void passExits();
    void showPlayers();
    std::shared_ptr<RoleView> viewOf(const RoleVO& vo) const;

    std::shared_ptr<kit::Sprite> street_, people_;
    std::vector<std::shared_ptr<RoleView>> views_;
    std::shared_ptr<JoyStick> joyStick_;
    std::shared_ptr<kit::DisplayObject> talkButton_, walkTips_;
    std::int64_t lastClick_ = 0, restsSince_ = 0;  // ticks
};

void Town::construct() {
    street_ = add<kit::Sprite>();
    layGround();
    people_ = street_->add<kit::Sprite>();
    for (int id = 1; id <= TOWN_NPCS; ++id) people_->add<NpcView>(id)->onTap(scope(), [id] { world.seekNpc(id); });
    const auto grass = UIFactory::image(street_.get(), {.source = picture("front1")});
    grass->scaleX = grass->scaleY = 2;
    grass->x = (WIDTH - grass->width()) / 2, grass->y = Global::SCENE_HEIGHT - grass->height();
    grass->touchable = false;
    addControls();
    hearGame();
    enterTown();
    fitLeft();
    restsSince_ = kit::Scheduler::current().clock().ticks();
    EnterFrameCall::add(scope(), [this] { frameScript(); });
}

void Town::enterTown() {
    world.leave();
    world.enter({.name = UserInfoModel::strNickName, .imgId = UserInfoModel::headPic}, assists());
    showPlayers();
    street_->x = static_cast<float>(-world.left());
    server().sendCommand(NET_COMM_TOWN_JOIN);
}

// ---- what stands there

void Town::layGround() {
    const auto ground = street_->add<kit::Sprite>();
    const auto first = UIFactory::image(ground.get(), {.source = picture("bg1")});
    UIFactory::image(ground.get(), {.source = picture("bg2"), .x = first->width()});
    UIFactory::image(ground.get(), {.source = picture("inside"), .x = 120, .y = 160});
    UIFactory::image(ground.get(), {.source = picture("outside"), .x = WIDTH - 280, .y = 160});
    addArrow(*ground, 170, 140, false);
    addArrow(*ground, WIDTH - 120, WIDTH - 150, true);
    ground->onTap(scope(), [] {});
    ground->onTouch(scope(), [this](const kit::Touch& touch) {
        constexpr int TOO_EARLY = 200;  // ms
        if (touch.phase != kit::TouchPhase::Ended || touch.taps == 0 || touch.time - lastClick_ < TOO_EARLY) return;
        lastClick_ = touch.time;
        const kit::Point at = touch.at(*street_);
        const TownSpot spot = {static_cast<int>(at.x), static_cast<int>(at.y)};
        if (spot.y >= TownConstant::TOWN_TOP && spot.y <= TownConstant::TOWN_BOTTOM) world.moveTo(spot);
    });
}

void Town::addArrow(kit::Sprite& ground, float x, float to, bool isMirrored) {
    const auto arrow = UIFactory::image(&ground, {.source = picture("arrow"), .x = x, .y = 240});
    if (isMirrored) arrow->scaleX = -1;
    kit::animate(arrow, {.x = to}, {.seconds = 0.8, .repeats = -1, .yoyo = true});
}

void Town::addControls() {
    joyStick_ = add<JoyStick>();
    joyStick_->x = joyStick_->width() - 40, joyStick_->y = Global::SCENE_HEIGHT - joyStick_->height() + 60;
    talkButton_ = UIFactory::button(this, {.x = Global::sceneWidth() - 220,
                                           .y = Global::SCENE_HEIGHT - 220,
                                           .skins = {.normal = picture("talk"), .pressed = picture("talk_down")},
                                           .onTriggered = [] { world.stopToTalk(); }});
    talkButton_->visible = false;
}

// ---- what the game tells

void Town::hearGame() {
    hear("TOWN_SHOW_SPEECH", [this](const Notification& line) {
        for (const RoleVO& role : world.players())
            if (role.name == line.body["nickname"].text() && (role.type == RoleVO::HERO || role.type == RoleVO::PLAYER))
                if (const auto speaker = viewOf(role)) speaker->showSpeech(line.body["msg"].text());
    });
    hear(notify::CAME_BACK, [](const Notification&) { server().sendCommand(NET_COMM_TOWN_JOIN); });
    hear(TownCommand::TOWN_ADD_OTHERPLAYERS, [](const Notification& n) { world.addOtherPlayers(others(n.body)); });
    hear("TOWN_CHANGE_ASSIST", [](const Notification&) { world.buildAssist(assists()); });
    hear("TOWN_CHANGE_CAPTAIN", [](const Notification&) {
        world.changeCaptain(UserInfoModel::headPic);
        world.buildAssist(assists());
    });
    hear("TOWN_SEEK_NPC", [](const Notification& n) { world.seekNpc(n.body.integer()); });
    hear("TOWN_QUESTION_INFO", [](const Notification&) { questionInfo(); });
    hear("TOWN_QUESTION_ANSWER", [](const Notification& n) { questionAnswer(n.body.integer()); });
}

// ---- a frame

void Town::frameScript() {
    steer();
    world.frameScript(CacheObject::instance().hideOtherPlayer);
    showPlayers();
    street_->x = static_cast<float>(-world.left());
    talkButton_->visible = world.talkNpc() != 0;
    if (const int npc = world.takeTalk()) {
        joyStick_->rest();  // he stays, though a finger may still hold it
        talkTo(npc);
    }
    passExits();
}

void Town::steer() {
    world.steer(joyStick_->velocityX(), joyStick_->velocityY());
    const std::int64_t now = kit::Scheduler::current().clock().ticks();
    constexpr int RESTS = 10'000;  // ms
    if (frontDialog()) {
        restsSince_ = now;  // he reads
    } else if (world.hero().walking) {
        restsSince_ = now;
        if (walkTips_) walkTips_->removeFromParent();
        walkTips_.reset();
    } else if (!walkTips_ && now - restsSince_ > RESTS) {
        hintAtStick();
    }
}

void Town::hintAtStick() {
    walkTips_ = add<newerTips>(Value{{"intro", Language::msg("townWalkTips")}, {"dir", 1}, {"tipsVisible", 1}});
    walkTips_->x = joyStick_->x - 75, walkTips_->y = joyStick_->y - 110;
    walkTips_->touchable = false;
}

// The menu leaves the town at once, unless it may not go there: then he turns back.
void Town::passExits() {
    const TownWorld::Exit exit = world.exit();
    if (exit == TownWorld::Exit::NONE) return;
    const std::string_view way = exit == TownWorld::Exit::CITY ? MenuType::CITY : MenuType::MAP;
    sendNotification(notify::MENU_COMMAND, way, way);
    world.passExit(exit, !constructed());
}

std::shared_ptr<RoleView> Town::viewOf(const RoleVO& vo) const {
    const auto found = std::ranges::find_if(views_, [&](const auto& view) { return view->shows(vo); });
    return found == views_.end() ? nullptr : *found;
}

// A view for everybody who is to be seen, and for nobody else.
void Town::showPlayers() {
    std::vector<std::shared_ptr<RoleView>> seen;
    for (const RoleVO& role : world.players()) {
        if (role.isOther() && CacheObject::instance().hideOtherPlayer) continue;
        const auto view = viewOf(role);
        seen.push_back(view ? view : people_->add<RoleView>(role));
        seen.back()->follow(role);
    }
    for (const auto& view : std::exchange(views_, seen))
        if (std::ranges::find(seen, view) == seen.end()) view->removeFromParent();
    if (world.isTimeToSort()) people_->sort();
}

namespace {

// To the city and to the world he walks; the street's end asks again.
bool leaveTown(std::string_view next, bool atOnce) {
    if (Global::inTeach) return true;
    const bool toCity = next == MenuType::CITY;
    if (!atOnce && (toCity || next == MenuType::MAP)) {
        world.moveTo({toCity ? 0 : TownConstant::TOWN_WIDTH, EDGE_Y});
        return false;
    }
    server().sendCommand(NET_COMM_TOWN_LEAVE);
    return true;
}

}  // namespace

void enterStreet(Registry& game) {
    game.scene<Town>(
        {.key = MenuType::TOWN, .whenLeft = SceneRow::Left::IsForgotten, .song = "town", .leave = leaveTown});
    game.onReset([] { world.forget(); });
}

}  // namespace game
