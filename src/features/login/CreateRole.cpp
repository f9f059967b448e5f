#include "features/login/CreateRole.h"

#include "features/login/LoginCommand.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/net/RetriedRequest.h"
#include "game/net/HttpRequstPool.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/rules/Player.h"
#include "game/session/Say.h"
#include "game/view/MusicPlayer.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"
#include "kit/display/Glyphs.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int FIRST_CHOICE = 1;  // 赵云
constexpr int HEAVIEST_NAME = 12;
constexpr float FIGURE_X = 260;
constexpr double CHANGE = 0.5;  // seconds

}  // namespace

int nicknameWeight(std::string_view name) {
    int weight = 0;
    for (const char16_t unit : kit::toUtf16(name))
        weight += unit < 0x80 && std::isalnum(static_cast<int>(unit)) ? 1 : 2;
    return weight;
}

void limitNickname(kit::TextInput& field) {
    field.setLongest(HEAVIEST_NAME, nicknameWeight);
    field.setAllowed([](std::string_view text) { return kit::drawable(text); });
}

CreateRole::CreateRole() : LoginScreen({AssetsConstant::CREATEROLE, AssetsConstant::LOGIN}) {
    CClog("randomName", "CreateRole", "NickName。xml加载成功");
}

void CreateRole::construct() {
    chosen_ = FIRST_CHOICE;
    changing_ = false;
    addLandscape();
    const auto box = designBox();
    const auto title = UIFactory::image(box.get(), {.source = picture("titleBg")});
    title->x = (WIDTH - title->width()) / 2;
    UIFactory::label(
        box.get(), {.text = Language::msg("createRole_lbl_1"), .y = 12, .width = WIDTH, .theme = LABEL_YELLOW_CENTER});
    figures_ = box->add<kit::Sprite>();
    figures_->touchable = false;
    addHeads(*box);
    addNameField(*box);
    UIFactory::button(box.get(), {.label = Language::msg("createRole_lbl_1"),
                                  .x = 590,
                                  .y = 500,
                                  .theme = BUTTON_NAME_CREATE,
                                  .onTriggered = [this] { create(); }});
    backButton([] { sendNotification(notify::LOGIN_SHOW); });
    fit();
    showCaptain(chosen_);
    rollName();
}

void CreateRole::addHeads(kit::Sprite& box) {
    heads_.clear();
    for (int i = 0; i < static_cast<int>(std::size(ConstantGlobal::CAPTAINS)); ++i) {
        const auto head =
            UIFactory::image(&box, {.source = picture("head" + std::to_string(i + 1)), .x = 24, .y = 84 + i * 104.F});
        head->onTap(scope(), [this, i] { choose(i); });
        head->name = "head" + std::to_string(i + 1);
        heads_.push_back(head);
    }
    highlight_ = UIFactory::image(&box, {.source = picture("headSelect")});
    highlight_->touchable = false;
    namePicture_ = UIFactory::image(&box, {.source = picture("name1"), .x = 640, .y = 116});
    UIFactory::image(&box, {.source = picture("nameBg"), .x = 590, .y = 224});
    intro_ = UIFactory::label(&box, {.x = 615, .y = 252, .width = 290, .theme = LABEL_NAME_WORDWRAP});
}

void CreateRole::addNameField(kit::Sprite& box) {
    UIFactory::image(&box, {.source = picture("inputBg"), .x = 580, .y = 410});
    roleNameInput_ = UIFactory::textinput(&box, {.x = 596, .y = 420, .width = 220, .height = 42});
    roleNameInput_->name = "nickname";
    limitNickname(*roleNameInput_);
    dice_ = kit::centred(UIFactory::image(&box, {.source = picture("saizi"), .x = 870, .y = 440}));
    dice_->onTap(scope(), [this] { rollName(); });
}

void CreateRole::choose(int head) {
    if (head == chosen_ || changing_) return;
    changing_ = true;
    chosen_ = head;
    leaving_ = figure_;
    kit::animate(leaving_, {.x = 0, .opacity = 0},
                 {.seconds = CHANGE, .onEnd = [this] { leaving_->removeFromParent(); }});
    showCaptain(head);
}

void CreateRole::showCaptain(int head) {
    const std::string number = std::to_string(head + 1);
    figure_ = figures_->add<kit::Image>(picture("role" + number));
    figure_->y = Global::SCENE_HEIGHT - figure_->height();
    figure_->pivotX = figure_->width() / 2 - 160;  // its middle stands between the heads and the names
    figure_->opacity = 0;
    kit::animate(figure_, {.x = FIGURE_X, .opacity = 1}, {.seconds = CHANGE, .onEnd = [this] { changing_ = false; }});

    highlight_->x = heads_[head]->x + (heads_[head]->width() - highlight_->width()) / 2;
    highlight_->y = heads_[head]->y + (heads_[head]->height() - highlight_->height()) / 2;
    namePicture_->setTexture(picture("name" + number));
    namePicture_->fitTexture();
    intro_->setText(Language::msg("createRole_roleIntre_" + number));
}

void CreateRole::rollName() {
    dice_->rotation = 0;
    kit::animate(dice_, {.rotation = 6.2832f}, {.seconds = 0.8, .ease = kit::Ease::ElasticOut});
    const std::string name = randomNickname([] { return std::uniform_real_distribution<>()(MathUtils::dice()); });
    if (nicknameWeight(name) <= HEAVIEST_NAME) roleNameInput_->setText(name);
}

void CreateRole::create() {
    MusicPlayer::playEffect("btn");
    const std::string& name = roleNameInput_->text();
    if (name.empty()) return say("createRole_tips_4");
    if (name.find(' ') != std::string::npos || CommonFunctions::checkIllegal(name)) return say("createRole_tips_3");
    sendNotification(CreateRoleCommand::CREATEROLE_COMMAND,
                     {{"roleName", name}, {"genCaptain", ConstantGlobal::CAPTAINS[chosen_]}},
                     CreateRoleCommand::CREATE);
}

namespace {

RetriedRequest creation;

std::string createAddress() {
    std::string address = webAddress(Global::CURRENT_SERVER, "/entry/create",
                                     {{"servid", Global::CURRENT_SERVER_ID},
                                      {"username", UserInfoModel::strUserName},
                                      {"password", UserInfoModel::strMD5},
                                      {"nickname", UserInfoModel::strNickName},
                                      {"gtype", std::to_string(UserInfoModel::captainType)},
                                      {"cp_name", std::string(Global::CP_NAME)},
                                      {"time", deviceTime()}});
    CClog(LogTag::SERVER, "CreateRoleCommand", "createRole request:{0}", address);
    return address;
}

void refuse(std::string_view key) {
    HttpLoading::hide();
    CClog("createRole", "CreateRoleCommand", Language::text(key));
    say(key);
}

void enter() {
    sendNotification(LoginCommand::LOGIN_COMMAND, {}, LoginCommand::ENTER_GAME);
}

// He may have a role already, whose making was never answered: then he plays with that.
void enterOwnRole(std::string_view otherwise) {
    const auto address = [] { return loginAddress(UserInfoModel::strUserNameWithoutServer, UserInfoModel::strMD5); };
    const auto known = [otherwise](const std::string& text) {
        const Value login = kit::json::read(text).value_or(Value());
        login["role_exist"].integer() == 1 ? enter() : refuse(otherwise);
    };
    creation.start(address, known, [otherwise] { refuse(otherwise); });
}

void answered(const std::string& text) {
    constexpr int REFUSED_NAME = -2, TAKEN_NAME = -6;
    const Value code = kit::json::read(text).value_or(Value())["result"];
    const int result = code.isNumber() ? code.integer() : 0;
    CClog(LogTag::SERVER, "CreateRoleCommand", "createRole result：{0}", result);
    if (result == REFUSED_NAME) return refuse("createRole_tips_3");
    if (result != 1) return enterOwnRole(result == TAKEN_NAME ? "createRole_tips_5" : "createRole_tips_2");
    CClog("createRole", "CreateRoleCommand", Language::text("createRole_tips_1"));
    enter();
}

}  // namespace

CreateRoleCommand::CreateRoleCommand() {
    on(CREATE, [](const Value& role) {
        UserInfoModel::strNickName = role["roleName"].text();
        UserInfoModel::captainType = role["genCaptain"].integer();
        HttpLoading::show();
        creation.start(createAddress, answered, [] {
            CClog(LogTag::SERVER, "CreateRoleCommand", "createRole failed");
            refuse("createRole_tips_6");
        });
    });
}

}  // namespace game
