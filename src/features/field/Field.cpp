#include "features/field/Field.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/assets/UIFactory.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/rules/Generals.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/view/Registry.h"
#include "game/walking/BaseView.h"
#include "game/widgets/DraggedGround.h"

namespace game {
namespace {

Vector2D inRows(int place, int columns, int left) {
    constexpr int TOP = 240, ROW = 140, COLUMN = 100;
    return {.x = left + COLUMN * (place % columns) * 1.0, .y = TOP + ROW * (place / columns) * 1.0};
}

}  // namespace

Vector2D joinPlace(int place) {
    return inRows(place, 10, 150);
}

Vector2D sidePlace(int place) {
    return inRows(place % FIELD_SIDE, 5, place < FIELD_SIDE ? 140 : 850);
}

// ---- one player

class FieldPlayer : public BaseView {
public:
    explicit FieldPlayer(FieldData data) : vo(std::move(data)) {
        setAtlases({CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(vo.imgId))});
        stand();
        touchable = false;
    }

    FieldData vo;

    void frameScript();

protected:
    void construct() override {
        constexpr float SMALLER = 0.5f, PACE = 8;
        body_ = UIFactory::sprite(this);
        body_->scaleX = body_->scaleY = SMALLER;
        animate_ = body_->add<RoleAnimate>(actions(), PACE);
        addName(vo.strName, 0);
    }

private:
    void look(bool isRight) { body_->scaleX = std::abs(body_->scaleX) * (isRight ? -1.f : 1.f); }
    void stand();

    bool walking_ = false;
    std::shared_ptr<kit::Sprite> body_;
    std::shared_ptr<RoleAnimate> animate_;
};

// At the left edge he is seen whole.
void FieldPlayer::stand() {
    const double half = body_ ? body_->width() / 2 : 0;
    x = static_cast<float>(std::max(half, vo.postion.x)), y = static_cast<float>(vo.postion.y);
}

void FieldPlayer::frameScript() {
    if (!constructed() || (!walking_ && vo.isThere())) return;
    if (!walking_) {
        walking_ = true;
        animate_->changeState(STATUS_RUN);
        if (vo.target.x != vo.postion.x) look(vo.target.x > vo.postion.x);
    }
    vo.step();
    stand();
    if (!vo.isThere()) return;
    walking_ = false;
    animate_->changeState(STATUS_STAND);
    if (vo.nSide) look(vo.nSide == 1);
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
        return std::ranges::any_of(players_,
                                   [&](const auto& one) { return one.second->vo.target == joinPlace(place); });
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
    std::vector<int> left(FIELD_SIDE), right(FIELD_SIDE);
    std::iota(left.begin(), left.end(), 0), std::iota(right.begin(), right.end(), FIELD_SIDE);
    MathUtils::randArr(left), MathUtils::randArr(right);
    for (const auto& [name, side] : sides) {
        const auto player = players_.find(name);
        std::vector<int>& free = side == 1 ? left : right;
        if (player == players_.end() || free.empty()) continue;
        FieldData& vo = player->second->vo;
        vo.nSide = side, vo.index = free.back(), vo.target = sidePlace(vo.index);
        free.pop_back();
    }
}

void FightField::fieldBattle(const std::string& name1, const std::string& name2) {
    const auto attacker = players_.find(name1), defender = players_.find(name2);
    if (attacker != players_.end() && defender != players_.end())
        attacker->second->vo.target = defender->second->vo.target;
}

// Who is lower stands in front.
void FightField::frameScript() {
    for (const auto& [name, player] : players_) player->frameScript();
    ground_->sort();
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

void FieldMediator::fieldOtherNew(const std::string& name, int type, int troops) {
    if (const Rule_general_text* person = Ini_Rules::ruleGeneralDict().find(type))
        field_.addRole({.strName = name, .imgId = person->nHeadPic, .nType = type, .nArms = troops});
}

// ---- the scene

// Nobody sends players yet, so it shows thirty of its own.
class Field : public BaseUI {
public:
    Field() : BaseUI({AssetsConstant::FIELD}) {}

    void destroy() override {
        AppFacade::getInstance().removeMediator(FieldMediator::NAME);
        BaseUI::destroy();
    }

protected:
    void construct() override;
};

void Field::construct() {
    constexpr float FROM_EDGE = 90, Y = 10;
    AppFacade::getInstance().registerMediator(std::make_shared<FieldMediator>(*add<FightField>()));
    const auto close = UIFactory::button(
        this, {.x = Global::sceneWidth() - FROM_EDGE, .y = Y, .theme = BUTTON_NAME_CLOSE, .onTriggered = [] {
                   sendNotification(notify::SCENES_COMMAND, std::string(Global::PRE_SCENE));
                   sendNotification(notify::OPERATOR_VISIBILE, true);
               }});
    close->name = "close";
    fit();
}

void enterField(Registry& game) {
    game.scene<Field>({.key = MenuType::FIELD, .bar = SceneRow::Bar::Hidden});
}

}  // namespace game
