#include "features/menu/OperatorLayer.h"

#include <algorithm>

#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/MenuFile.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Dialog.h"
#include "game/view/MenuCommand.h"
#include "game/view/Registry.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

constexpr float GLOW_RATE = 6;

}  // namespace

MenuItem::MenuItem(std::string_view type, bool glows)
    : BaseUI({AssetsConstant::OPERATOR}), menuType(type), selected_(type == MenuType::PALACE), glows_(glows) {
    name = menuType;
}

void MenuItem::construct() {
    const kit::TexturePtr normal = picture(menuType), down = picture(menuType + "_down");
    button_ = UIFactory::button(
        this, {.skins = {.normal = normal, .pressed = down, .selected = down}, .onTriggered = [this] { tapped(); }});
    if (menuType == MenuType::NEWER) badge_ = Sheet(*this, SheetFile::items("people/newcomers-badge"));
    select(selected_);
    if (!MenuCommand::isOpen(menuType)) return lock();
    if (glows_) showEffect();
}

void MenuItem::lock() {
    constexpr kit::Colour LAMP_OUT = 0x9E8C7A;
    button_->tint = LAMP_OUT;
    const auto padlock = kit::centred(UIFactory::image(this, {.source = picture("lock"), .x = 45, .y = 45}));
    padlock->touchable = false;
}

void MenuItem::tapped() {
    removeEffect();
    chooseMenu(menuType);
}

void MenuItem::select(bool selected) {
    selected_ = selected;
    if (button_) button_->setSelected(selected);
}

kit::Rect MenuItem::face() const {
    return {x, y, button_ ? button_->width() : 0, button_ ? button_->height() : 0};
}

void MenuItem::showEffect() {
    glows_ = true;
    if (effect_ || !constructed() || !MenuCommand::isOpen(menuType)) return;
    effect_ = add<kit::Clip>(pictures("btn_effect_1"), GLOW_RATE);
    effect_->touchable = false;
    effect_->x = (button_->width() - effect_->width()) / 2;
    effect_->y = (button_->height() - effect_->height()) / 2;
}

void MenuItem::removeEffect() {
    glows_ = false;
    if (effect_) effect_->removeFromParent();
    effect_.reset();
}

void MenuItem::updataNewerTip(bool isfinish, int len) {
    tell([this, isfinish, len] {
        badge_.fill({{"count", len}, {"state", isfinish ? "完  成" : "新任务"}, {"isNew", len != 0}});
    });
}

// Who the player is and what he has, along the top of the screen. A tap on the name opens the leaderboard.
class UserInfoBar : public BaseUI {
public:
    UserInfoBar() : BaseUI({AssetsConstant::HEAD}) {}

    void userInfoUpdata() {
        constexpr const char* FLAGS[] = {"UI:wei", "UI:wei", "UI:wu", "UI:shu"};  // by country
        const int title = UserInfoModel::getCurrentTitle(), wars = privileges(UserInfoModel::vipLv).battlesADay;
        sheet_.fill({{"name", UserInfoModel::strNickName},
                     {"level", std::to_string(title + 1) + "级"},
                     {"title", Ini_Rules::ruleTitleVec()[title].strTitle},
                     {"flag", FLAGS[UserInfoModel::country]},
                     {"gold", int(UserInfoModel::gold)},
                     {"money", int(UserInfoModel::money)},
                     {"wars", std::to_string(wars - UserInfoModel::warNum) + "/" + std::to_string(wars)},
                     {"vip", UserInfoModel::vipLv}});
    }

protected:
    void construct() override {
        sheet_ = Sheet(*this, SheetFile::items("people/player-bar"));
        sheet_.on("rank", [] { openDialog("Rank"); });
        hear(notify::USERINFO_UPDATA, [this](const Notification&) { userInfoUpdata(); });
        userInfoUpdata();
        server().fetch(NET_COMM_USER_WAR_INFO);
    }

private:
    Sheet sheet_;
};

OperatorLayer::OperatorLayer() : BaseUI({AssetsConstant::OPERATOR}) {
    waitsToBeTold = true;
}

void OperatorLayer::construct() {
    for (const MenuPlace& place : menuPlaces()) {
        const auto item = add<MenuItem>(place.key, place.glows);
        item->visible = !place.hidden;
        menusDic_.emplace(place.key, item);
    }
    add<UserInfoBar>();
    setMode(Mode::Palace);
    server().sendCommand(NET_COMM_UNREAD_MAIL_INFO, 1, 1);
    server().sendCommand(NET_COMM_TASK_FINISHINFO);
    fit();
}

MenuItem* OperatorLayer::item(std::string_view key) const {
    const auto found = menusDic_.find(key);
    return found == menusDic_.end() ? nullptr : found->second.get();
}

void OperatorLayer::setMode(Mode mode) {
    const bool atHome = mode == Mode::Palace;
    for (const MenuPlace& place : menuPlaces()) {
        MenuItem& button = *item(place.key);
        const std::vector<int>& at = atHome || place.elsewhere.empty() ? place.at : place.elsewhere;
        button.x = at[0] < 0 ? Global::SCENE_WIDTH + at[0] : at[0];
        button.y = at[1];
        if (place.palaceOnly) button.visible = atHome;
    }
    item(MenuType::BACK)->visible = !atHome;
    if (atHome) item(MenuType::PALACE)->visible = false;
    for (const auto& [key, button] : menusDic_)
        if (DisplayObject* lesson = find(std::string(key) + "NewerTips")) lesson->visible = button->visible;
    if (mode == Mode::Town) item(MenuType::COMPETE)->y = 292;  // above the stick
    MenuItem& tasks = *item(MenuType::NEWER);
    if (mode == Mode::War) tasks.x = -205, tasks.y = -200;
}

// The finger lies at the edge of the button's picture and the hand leaves its word free. The text stands towards the
// middle of the screen.
void OperatorLayer::addNewerTips(std::string_view key, std::string_view text) {
    const std::string name = std::string(key) + "NewerTips";
    const MenuItem* button = item(key);
    if (find(name) || !button) return;
    enum Direction { BELOW = 1, RIGHT = 2, LEFT = 4 };
    const Direction hand = key == MenuType::ATHLETICS ? BELOW : button->x < Global::SCENE_WIDTH / 2.F ? LEFT : RIGHT;
    const auto tip = std::make_shared<newerTips>(Value{{"intro", text}, {"dir", int(hand)}, {"tipsVisible", 1}});
    tip->name = name;
    tip->visible = button->visible;
    tip->on(CONSTRUCTED, [tip = tip.get(), face = button->face(), hand](const kit::Event&) {
        constexpr float LOWEST = 568;  // below it the hand would leave the screen
        const kit::Point finger = tip->finger();
        tip->x = face.x + (hand == RIGHT ? 14 : face.width - 18) - finger.x;
        tip->y = std::min(face.y + 40, LOWEST) - finger.y;
    });
    add(tip);
}

void OperatorLayer::removeNewerTips(std::string_view key) {
    if (DisplayObject* tip = find(std::string(key) + "NewerTips")) tip->removeFromParent();
}

void OperatorLayer::onMenusVisible(const Value& visible) {
    for (const auto& [key, isVisible] : visible.fields())
        if (MenuItem* button = item(key)) button->visible = isVisible.boolean();
}

void OperatorLayer::glowAsAtFirst() {
    for (const MenuPlace& place : menuPlaces())
        if (MenuItem* button = item(place.key)) place.glows ? button->showEffect() : button->removeEffect();
}

OperatorMediator::OperatorMediator(std::shared_ptr<OperatorLayer> layer) : Mediator(NAME), layer_(std::move(layer)) {
    hearGame();
    hearTutorial();
    hearNotices();
}

// What changes a button, or the bar above, waits until they stand.
void OperatorMediator::hear(std::string_view notification, Handler handler) {
    on(notification,
       [this, handler = std::move(handler)](const Notification& n) { layer_->tell([handler, n] { handler(n); }); });
}

void OperatorMediator::hearGame() {
    on(notify::OPERATOR_BTN_EFFECT, [this](const Notification& n) {
        if (MenuItem* button = layer_->item(n.body.text())) button->showEffect();
    });
    on(notify::OPERATOR_VISIBILE, [this](const Notification& n) { layer_->visible = n.body.boolean(); });
    on("OPERATOR_HIDE_MAP", [](const Notification&) {
        sendNotification(notify::SCENES_COMMAND, ScenesCommand::SCENES_COMMAND_CLOSE_HALVEX);
    });
    on(ScenesCommand::OPERATOR_SCENE_CHANGED, [this](const Notification&) { onSceneChanged(); });
    on(notify::FORGET_PLAYER, [this](const Notification&) { layer_->glowAsAtFirst(); });
}

void OperatorMediator::hearTutorial() {
    hear("OPERATOR_NEWERTIPS", [this](const Notification& n) { layer_->addNewerTips(n.type, n.body.text()); });
    hear("OPERATOR_NEWERTIPSREMOVE", [this](const Notification& n) { layer_->removeNewerTips(n.type); });
    hear("OPERATOR_MENUS_VISIBLE", [this](const Notification& n) { layer_->onMenusVisible(n.body); });
    hear("OPERATOR_UPDATA_NEWER", [this](const Notification& n) {
        MenuItem& tasks = *layer_->item(MenuType::NEWER);
        tasks.visible = true;
        tasks.updataNewerTip(n.body["isfinish"].boolean(), n.body["len"].integer());
    });
}

void OperatorMediator::hearNotices() {
    static constexpr std::tuple<std::string_view, std::string_view, bool> HEARD[] = {
        {"OPERATOR_SHOW_COMPETE_BEGIN_INFO", MenuType::COMPETE, true},
        {"OPERATOR_SHOW_COMPETE_END_INFO", MenuType::COMPETE, false},
        {"OPERATOR_HIDE_NEWER", MenuType::NEWER, false},
        {"OPERATOR_SHOW_OFFLINEWARED_INFO", MenuType::OFFLINEWARED, true},
        {"OPERATOR_HIDE_OFFLINEWARED_INFO", MenuType::OFFLINEWARED, false},
        {"OPERATOR_SHOW_MAIL_INFO", MenuType::MAILINFO, true},
        {"OPERATOR_HIDE_MAIL_INFO", MenuType::MAILINFO, false},
        {"OPERATOR_SHOW_TEAM_INFO", MenuType::TEAMINFO, true},
        {"OPERATOR_HIDE_TEAM_INFO", MenuType::TEAMINFO, false}};
    for (const auto& [notification, key, wanted] : HEARD)
        hear(notification, [this, key = key, wanted = wanted](const Notification&) { show(key, wanted); });
}

void OperatorMediator::show(std::string_view key, bool wanted) {
    // They share one place; the most urgent comes first.
    constexpr std::string_view NOTICES[] = {MenuType::OFFLINEWARED, MenuType::MAILINFO, MenuType::TEAMINFO};
    layer_->item(key)->visible = wanted_[key] = wanted;
    const auto* first = std::ranges::find_if(NOTICES, [this](std::string_view one) { return wanted_[one]; });
    for (const std::string_view& one : NOTICES) layer_->item(one)->visible = &one == first;
}

void OperatorMediator::onSceneChanged() {
    if (!layer_->constructed()) return;
    using Mode = OperatorLayer::Mode;
    static const std::map<std::string_view, Mode> MODES = {
        {MenuType::PALACE, Mode::Palace}, {MenuType::BACK, Mode::Palace}, {MenuType::TOWN, Mode::Town},
        {MenuType::MAP, Mode::Map},       {MenuType::CITY, Mode::City},   {MenuType::COUNTRY_WAR, Mode::War}};
    if (MenuItem* left = layer_->item(Global::PRE_SCENE)) left->select(false);
    if (MenuItem* entered = layer_->item(Global::CURRENT_SCENE)) entered->select(true);
    if (const auto mode = MODES.find(Global::CURRENT_SCENE); mode != MODES.end()) layer_->setMode(mode->second);
    if (Global::CURRENT_SCENE != MenuType::TOWN) return;
    for (const std::string_view way : {MenuType::MAP, MenuType::CITY})  // the street leads to both
        sendNotification(notify::OPERATOR_BTN_EFFECT, way);
}

void enterMenu(Registry& game) {
    const auto buttons = std::make_shared<OperatorLayer>();
    game.layer(Game::OPERATOR, buttons);
    game.mediator<OperatorMediator>(buttons);
}

}  // namespace game
