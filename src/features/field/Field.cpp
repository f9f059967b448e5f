#include "features/field/Field.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/view/MusicPlayer.h"
#include "game/widgets/DraggedGround.h"

namespace game {

// ---- one player

FieldPlayer::FieldPlayer(FieldData data) : BaseView(), vo_(std::move(data)) {
    setAtlases({CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(vo_.imgId))});
    stand();
    touchable = false;
}

void FieldPlayer::construct() {
    constexpr float SMALLER = 0.5f, PACE = 8;
    body_ = UIFactory::sprite(this);
    body_->scaleX = body_->scaleY = SMALLER;
    animate_ = body_->add<RoleAnimate>(standAndRun(), PACE);
    addName(vo_.strName, 0);
}

void FieldPlayer::look(bool isRight) {
    body_->scaleX = std::abs(body_->scaleX) * (isRight ? -1.f : 1.f);
}

// At the left edge he is seen whole.
void FieldPlayer::stand() {
    const double half = body_ ? body_->width() / 2 : 0;
    x = static_cast<float>(std::max(half, vo_.postion.x)), y = static_cast<float>(vo_.postion.y);
}

void FieldPlayer::lineUp(int side, int index) {
    vo_.nSide = side, vo_.index = index;
    walkTo(sidePlace(index));
}

void FieldPlayer::frameScript() {
    if (!constructed() || (!walking_ && vo_.isThere())) return;
    if (!walking_) {
        walking_ = true;
        animate_->changeState(STATUS_RUN);
        if (vo_.target.x != vo_.postion.x) look(vo_.target.x > vo_.postion.x);
    }
    vo_.step();
    stand();
    if (!vo_.isThere()) return;
    walking_ = false;
    animate_->changeState(STATUS_STAND);
    if (vo_.nSide) look(vo_.nSide == 1);
}

// ---- the ground

void FightField::construct() {
    const auto ground = add<DraggedGround>();
    const auto field = UIFactory::image(ground.get(), {.source = picture("fieldBg")});
    field->cover(std::max(field->width(), Global::sceneWidth()), Global::SCENE_HEIGHT);
    ground->setSize(field->width(), field->height());
    const double middle = (joinPlace(0).x + joinPlace(FIELD_PLACES - 1).x) / 2;  // of all who gather
    ground->x = static_cast<float>(Global::SCENE_WIDTH / 2 - middle);
    ground->keepInside();
    ground_ = UIFactory::sprite(ground.get());
    EnterFrameCall::add(scope(), [this] { frameScript(); });
    test();
}

void FightField::setFieldData(const std::vector<FieldData>& players) {
    ground_->removeAll();
    players_.clear();
    for (int place = 0; place < std::min(static_cast<int>(players.size()), FIELD_PLACES); ++place)
        addRole(players[static_cast<std::size_t>(place)], place);
}

void FightField::addRole(FieldData data, int place) {
    if (players_.contains(data.strName)) return;
    data.postion = data.target = joinPlace(place);
    const std::string name = data.strName;
    players_[name] = ground_->add<FieldPlayer>(std::move(data));
}

void FightField::addRole(const FieldData& data) {
    const auto isTaken = [this](int place) {
        return std::any_of(players_.begin(), players_.end(),
                           [place](const auto& one) { return one.second->vo().target == joinPlace(place); });
    };
    for (int place = 0; place < FIELD_PLACES; ++place)
        if (!isTaken(place)) return addRole(data, place);
}

void FightField::removeRole(const std::string& name) {
    const auto player = players_.find(name);
    if (player == players_.end()) return;
    player->second->removeFromParent();
    players_.erase(player);
}

void FightField::teamGroup(const std::map<std::string, int>& sides) {
    std::vector<int> places[2] = {std::vector<int>(FIELD_SIDE), std::vector<int>(FIELD_SIDE)};
    for (int side : {0, 1}) {
        std::iota(places[side].begin(), places[side].end(), side * FIELD_SIDE);
        MathUtils::randArr(places[side]);
    }
    for (const auto& [name, side] : sides) {
        const auto player = players_.find(name);
        std::vector<int>& free = places[side == 1 ? 0 : 1];
        if (player == players_.end() || free.empty()) continue;
        player->second->lineUp(side, free.back());
        free.pop_back();
    }
}

void FightField::fieldBattle(const std::string& name1, const std::string& name2) {
    const auto attacker = players_.find(name1), defender = players_.find(name2);
    if (attacker != players_.end() && defender != players_.end())
        attacker->second->walkTo(defender->second->vo().target);
}

// Who is lower stands in front.
void FightField::frameScript() {
    for (const auto& [name, player] : players_) player->frameScript();
    ground_->sort([](const auto& one, const auto& other) { return one.y < other.y; });
}

// They gather, line up, and two of them attack.
void FightField::test() {
    constexpr int FIGURE = 11, TYPE = 14, ARMS = 1000, GATHER = 3000, LINE_UP = 5000;  // ms
    const auto nameOf = [](int number) { return "壮士" + std::to_string(number); };
    std::vector<FieldData> players;
    std::map<std::string, int> sides;
    for (int number = 0; number < FIELD_PLACES; ++number) {
        players.push_back({.strName = nameOf(number), .imgId = FIGURE, .nType = TYPE, .nArms = ARMS});
        sides[nameOf(number)] = number < FIELD_SIDE ? 1 : 2;
    }
    setFieldData(players);
    kit::Scheduler::current().after(scope(), GATHER, [this, sides] { teamGroup(sides); });
    kit::Scheduler::current().after(scope(), GATHER + LINE_UP, [this, nameOf] {
        fieldBattle(nameOf(6), nameOf(24));
        fieldBattle(nameOf(20), nameOf(2));
    });
}

// ---- who tells it

void FieldMediator::test() {
    if (const auto field = field_.lock()) field->test();
}

void FieldMediator::fieldJoin(int, const std::vector<FieldData>& players, const std::vector<int>&) {
    if (const auto field = field_.lock()) field->setFieldData(players);
}

void FieldMediator::fieldTeam(const std::map<std::string, int>& sides) {
    if (const auto field = field_.lock()) field->teamGroup(sides);
}

void FieldMediator::fieldBattle(const std::string& name1, int, int, const std::string& name2, int, int) {
    if (const auto field = field_.lock()) field->fieldBattle(name1, name2);
}

void FieldMediator::fieldOtherNew(const std::string& name, int type, int troops) {
    const auto field = field_.lock();
    const Rule_general_text* person = Ini_Rules::ruleGeneralDict().find(type);
    if (field && person) field->addRole({.strName = name, .imgId = person->nHeadPic, .nType = type, .nArms = troops});
}

void FieldMediator::fieldOtherLeave(const std::string& name) {
    if (const auto field = field_.lock()) field->removeRole(name);
}

// ---- the scene

void Field::construct() {
    constexpr float FROM_EDGE = 90, Y = 10;
    AppFacade::getInstance().removeMediator(FieldMediator::NAME);  // of an earlier account's field
    AppFacade::getInstance().registerMediator(std::make_shared<FieldMediator>(add<FightField>()));
    const auto close = UIFactory::button(
        this, {.x = Global::sceneWidth() - FROM_EDGE, .y = Y, .theme = BUTTON_NAME_CLOSE, .onTriggered = [] {
                   MusicPlayer::playEffect("btn");
                   sendNotification(notify::SCENES_COMMAND, std::string(Global::PRE_SCENE));
                   sendNotification(notify::OPERATOR_VISIBILE, true);
               }});
    close->name = "close";
    fit();
}

}  // namespace game
