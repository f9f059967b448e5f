#include "features/town/Town.h"

#include <algorithm>

#include "features/town/TownCommand.h"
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
#include "game/view/Dialog.h"
#include "game/view/Newer.h"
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

TownSpot spotOf(const kit::Point& point) {
    return {static_cast<int>(point.x), static_cast<int>(point.y)};
}

}  // namespace

Town::Town() : BaseUI({AssetsConstant::TOWN, AssetsConstant::TOWN_BG, AssetsConstant::CHAT}) {
    waitsToBeTold = true;
    AppFacade& game = AppFacade::getInstance();
    game.hear(TownCommand::TOWN_ADD_OTHERPLAYERS, life(),
              [this](const Notification& news) { world_.addOtherPlayers(others(news.body)); });
    game.hear(notify::FORGET_PLAYER, life(), [this](const Notification&) { world_.forget(); });
}

void Town::construct() {
    backLayer_ = add<kit::Sprite>();
    playersLayer_ = add<kit::Sprite>();
    frontLayer_ = add<kit::Sprite>();
    operateLayer_ = add<kit::Sprite>();
    frontLayer_->touchable = false;
    layGround();
    addNpcs();
    addControls();
    hearGame();
    enterTown();
    fitLeft();
    restsSince_ = kit::Scheduler::current().clock().ticks();
    EnterFrameCall::add(scope(), [this] { frameScript(); });
}

void Town::enterTown() {
    world_.leave();
    world_.enter({.name = UserInfoModel::strNickName, .imgId = UserInfoModel::headPic}, assists());
    showPlayers();
    server().sendCommand(NET_COMM_TOWN_JOIN);
}

void Town::destroy() {
    if (constructed()) world_.leave();
    BaseUI::destroy();
    removeAll();
    backLayer_.reset(), playersLayer_.reset(), frontLayer_.reset(), operateLayer_.reset();
    joyStick_.reset(), talkButton_.reset(), walkTips_.reset();
}

// ---- what stands there

void Town::layGround() {
    float x = 0;
    for (const char* part : {"bg1", "bg2"}) {
        const auto ground = UIFactory::image(backLayer_.get(), {.source = picture(part), .x = x});
        x += ground->width();
    }
    UIFactory::image(backLayer_.get(), {.source = picture("inside"), .x = 120, .y = 160});
    UIFactory::image(backLayer_.get(), {.source = picture("outside"), .x = WIDTH - 280, .y = 160});
    addArrow(170, 140, false);
    addArrow(WIDTH - 120, WIDTH - 150, true);
    const auto grass = UIFactory::image(frontLayer_.get(), {.source = picture("front1")});
    grass->scaleX = grass->scaleY = 2;
    grass->x = (WIDTH - grass->width()) / 2, grass->y = Global::SCENE_HEIGHT - grass->height();
    backLayer_->onTap(scope(), [] {});
    backLayer_->onTouch(scope(), [this](const kit::Touch& touch) {
        constexpr int TOO_EARLY = 200;  // ms
        if (touch.phase != kit::TouchPhase::Ended || touch.taps == 0 || touch.time - lastClick_ < TOO_EARLY) return;
        lastClick_ = touch.time;
        const TownSpot spot = spotOf(touch.at(*backLayer_));
        if (spot.y >= TownConstant::TOWN_TOP && spot.y <= TownConstant::TOWN_BOTTOM) world_.moveTo(spot);
    });
}

void Town::addArrow(float x, float to, bool isMirrored) {
    const auto arrow = UIFactory::image(backLayer_.get(), {.source = picture("arrow"), .x = x, .y = 240});
    if (isMirrored) arrow->scaleX = -1;
    kit::animate(arrow, {.x = to}, {.seconds = 0.8, .repeats = -1, .yoyo = true});
}

void Town::addNpcs() {
    for (int id = 1; id <= TOWN_NPCS; ++id)
        playersLayer_->add<NpcView>(id)->onTap(scope(), [this, id] { world_.seekNpc(id); });
}

void Town::addControls() {
    const auto width = Global::sceneWidth(), height = static_cast<float>(Global::SCENE_HEIGHT);
    joyStick_ = operateLayer_->add<JoyStick>();
    joyStick_->x = joyStick_->width() - 40, joyStick_->y = height - joyStick_->height() + 60;
    talkButton_ =
        UIFactory::button(operateLayer_.get(), {.x = width - 220,
                                                .y = height - 220,
                                                .skins = {.normal = picture("talk"), .pressed = picture("talk_down")},
                                                .onTriggered = [this] { world_.stopToTalk(); }});
    talkButton_->visible = false;
}

// ---- what the game tells

void Town::hearGame() {
    hear("TOWN_SHOW_SPEECH", [this](const Notification& line) {
        for (const RoleVO& role : world_.players())
            if (role.name == line.body["nickname"].text() && (role.type == RoleVO::HERO || role.type == RoleVO::PLAYER))
                if (RoleView* speaker = viewOf(role)) speaker->showSpeech(line.body["msg"].text());
    });
    hear("TOWN_RETURN", [this](const Notification&) { enterTown(); });
    hear(notify::CAME_BACK, [](const Notification&) { server().sendCommand(NET_COMM_TOWN_JOIN); });
    hear("TOWN_CHANGE_ASSIST", [this](const Notification&) { world_.buildAssist(assists()); });
    hear("TOWN_CHANGE_CAPTAIN", [this](const Notification&) {
        world_.changeCaptain(UserInfoModel::headPic);
        world_.buildAssist(assists());
    });
    hear("TOWN_MOVETO_CITY", [this](const Notification&) { world_.moveTo({0, EDGE_Y}); });
    hear("TOWN_MOVETO_MAP", [this](const Notification&) { world_.moveTo({TownConstant::TOWN_WIDTH, EDGE_Y}); });
    hear("TOWN_SEEK_NPC", [this](const Notification& n) { world_.seekNpc(n.body.integer()); });
    hear("TOWN_QUESTION_INFO", [](const Notification&) { questionInfo(); });
    hear("TOWN_QUESTION_ANSWER", [](const Notification& n) { questionAnswer(n.body.integer()); });
}

// ---- a frame

void Town::frameScript() {
    steer();
    world_.frameScript(CacheObject::instance().hideOtherPlayer);
    showPlayers();
    for (const auto& layer : {backLayer_, playersLayer_, frontLayer_}) layer->x = static_cast<float>(-world_.left());
    talkButton_->visible = world_.talkNpc() != 0;
    if (const int npc = world_.takeTalk()) {
        joyStick_->rest();  // he stays, though a finger may still hold it
        talkTo(npc);
    }
    passExits();
}

void Town::steer() {
    world_.steer(joyStick_->velocityX(), joyStick_->velocityY());
    const std::int64_t now = kit::Scheduler::current().clock().ticks();
    constexpr int RESTS = 10'000;  // ms
    if (frontDialog()) {
        restsSince_ = now;  // he reads
    } else if (world_.hero().walking) {
        restsSince_ = now;
        if (walkTips_) walkTips_->removeFromParent();
        walkTips_.reset();
    } else if (!walkTips_ && now - restsSince_ > RESTS) {
        hintAtStick();
    }
}

void Town::hintAtStick() {
    walkTips_ =
        operateLayer_->add<newerTips>(Value{{"intro", Language::msg("townWalkTips")}, {"dir", 1}, {"tipsVisible", 1}});
    walkTips_->x = joyStick_->x - 75, walkTips_->y = joyStick_->y - 110;
    walkTips_->touchable = false;
}

// The menu leaves the town at once, unless it may not go there: then he turns back.
void Town::passExits() {
    const TownWorld::Exit exit = world_.exit();
    if (exit == TownWorld::Exit::NONE) return;
    const std::string_view way = exit == TownWorld::Exit::CITY ? MenuType::CITY : MenuType::MAP;
    sendNotification(notify::MENU_COMMAND, way, way);
    world_.passExit(exit, !constructed());
}

RoleView* Town::viewOf(const RoleVO& vo) const {
    for (const auto& child : playersLayer_->children())
        if (auto* view = dynamic_cast<RoleView*>(child.get()); view && view->shows(vo)) return view;
    return nullptr;
}

// A view for everybody who is to be seen, and for nobody else.
void Town::showPlayers() {
    std::vector<kit::DisplayObject*> seen;
    for (const RoleVO& role : world_.players()) {
        if (role.isOther() && CacheObject::instance().hideOtherPlayer) continue;
        RoleView* view = viewOf(role);
        if (!view) view = playersLayer_->add<RoleView>(role).get();
        view->follow(role);
        seen.push_back(view);
    }
    const auto children = playersLayer_->children();
    for (const auto& child : children)
        if (auto* view = dynamic_cast<RoleView*>(child.get());
            view && std::find(seen.begin(), seen.end(), view) == seen.end()) {
            view->destroy();
            view->removeFromParent();
        }
    if (world_.isTimeToSort()) playersLayer_->sort([](const auto& one, const auto& other) { return one.y < other.y; });
}

}  // namespace game
