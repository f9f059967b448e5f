#include "features/login/AccountForms.h"

#include "features/login/LoginCommand.h"
#include "features/login/ServerList.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/net/RetriedRequest.h"
#include "game/net/HttpRequstPool.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Say.h"
#include "game/view/MusicPlayer.h"
#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"
#include "shell/ShellConfig.h"

namespace game {
namespace {

constexpr float FIELD_X = 300, FIRST_ROW = 128, ROW = 122;  // what the game says floats between the rows
constexpr std::size_t LONGEST = 11;
constexpr std::string_view NAME_LETTERS = "0-9a-zA-Z", PASSWORD_LETTERS = "0-9a-zA-Z~!@#$%\\^&*()_+=";

std::function<std::string(std::string_view)> only(std::string_view letters) {
    return [letters](std::string_view text) { return StringUtil::restrict(text, letters); };
}

}  // namespace

AccountForm::AccountForm() : LoginScreen({AssetsConstant::LOGIN}) {}

std::shared_ptr<kit::Sprite> AccountForm::build(const Parts& parts) {
    addLandscape();
    const auto box = designBox();
    addBoard(*box, {110, 40, 780, 412}, Language::msg(parts.title));
    float y = FIRST_ROW;
    for (const char* caption : {"userName", "passWord", "server"}) {
        UIFactory::label(box.get(),
                         {.text = Language::msg(caption), .x = FIELD_X - 120, .y = y + 14, .theme = LABEL_NAME_WHITE});
        UIFactory::image(box.get(), {.source = picture("inputBg"), .x = FIELD_X, .y = y});
        y += ROW;
    }
    addInputs(*box, parts);
    addServerField(*box, parts.serverListOpener);
    const auto begin =
        UIFactory::button(box.get(), {.y = 460,
                                      .skins = {.normal = picture("beginGame"), .pressed = picture("beginGame_down")},
                                      .onTriggered = parts.begin});
    begin->name = "begin";
    begin->x = (WIDTH - begin->width()) / 2;
    backButton([] { sendNotification(notify::LOGIN_SHOW); });
    fit();
    return box;
}

void AccountForm::addInputs(kit::Sprite& box, const Parts& parts) {
    const auto input = [&](int row, const char* prompt, float width, std::string_view letters) {
        const auto made = UIFactory::textinput(&box, {.prompt = prompt ? Language::msg(prompt) : "",
                                                      .x = FIELD_X + 16,
                                                      .y = FIRST_ROW + row * ROW + 9,
                                                      .width = width,
                                                      .height = 43});
        made->setAllowed(only(letters));
        made->setLongest(LONGEST);
        return made;
    };
    usernameInput = input(0, "username_prompt", 365, NAME_LETTERS);
    passwordInput = input(1, parts.hidesPassword ? "password_prompt" : nullptr, parts.passwordWidth, PASSWORD_LETTERS);
    passwordInput->setPassword(parts.hidesPassword);
    usernameInput->name = "username";
    passwordInput->name = "password";
}

void AccountForm::addServerField(kit::Sprite& box, int opener) {
    const auto openServers = [opener] { sendNotification(LoginLayerMediator::SERVERLIST_SHOW, opener); };
    serverInput = UIFactory::label(
        &box, {.x = FIELD_X + 24, .y = FIRST_ROW + 2 * ROW + 14, .width = 350, .theme = LABEL_NAME_WHITE});
    serverInput->onTap(scope(), openServers);
    sideButton(box, 2, "server_change", "serverlist_nor", openServers);
}

std::shared_ptr<kit::Button> AccountForm::sideButton(kit::Sprite& box, int row, std::string_view text, const char* skin,
                                                     std::function<void()> tapped) {
    const std::string down = std::string(skin) == "serverlist_nor" ? "serverlist_down" : std::string(skin) + "_down";
    return UIFactory::button(&box, {.label = Language::msg(text),
                                    .x = FIELD_X + 410,
                                    .y = FIRST_ROW + row * ROW,
                                    .skins = {.normal = picture(skin), .pressed = picture(down)},
                                    .onTriggered = std::move(tapped)});
}

void LoginDialog::construct() {
    const auto box = build({.title = "login",
                            .serverListOpener = ServerList::FROM_LOGIN,
                            .hidesPassword = true,
                            .passwordWidth = 365,
                            .begin = [this] { begin(); }});
    fill(CacheObject::instance().username, CacheObject::instance().password);
    serverInput->setText(Global::CURRENT_SERVER_NAME);
    const auto openAccounts = [] { sendNotification(LoginLayerMediator::ACCOUNTLIST_SHOW); };
    sideButton(*box, 0, "server_change", "serverlist_nor", openAccounts)->name = "accountBtn";
    checkBtn_ = box->add<kit::Check>();
    checkBtn_->x = FIELD_X + 420, checkBtn_->y = FIRST_ROW + ROW + 6;
    checkBtn_->setSelected(true);
    UIFactory::label(box.get(), {.text = "记住密码",
                                 .x = checkBtn_->x + 56,
                                 .y = checkBtn_->y + 10,
                                 .textFormat = textFormat(Global::FONT_SIZE_SMALL, kit::WHITE)});
    hearOthers();
}

void LoginDialog::fill(const std::string& user, const std::string& password) {
    usernameInput->setText(user);
    passwordInput->setText(password);
}

void LoginDialog::hearOthers() {
    hear(LOGIN_UPDATE, [this](const Notification& n) { fill(n.body["userName"].text(), n.body["password"].text()); });
    hear(SERVER_UPDATE, [this](const Notification& n) { serverInput->setText(n.body.text()); });
    hear(ACCOUNT_UPDATE, [this](const Notification& n) {
        fill(n.body["username"].text(), n.body["password"].text());
        serverInput->setText(n.body["serverName"].text());
        Global::chooseServer(n.body["ip"].text(), n.body["serverName"].text(), n.body["serverId"].text());
    });
}

void LoginDialog::begin() {
    MusicPlayer::playEffect("btn");
    const auto refuse = [](const char* key, std::string_view logged) {
        CClog("login", "LoginDialog", logged);
        say(key);
    };
    if (serverInput->text().empty()) return refuse("regist_tip4", Language::text("regist_tip4"));
    if (usernameInput->text().empty() || passwordInput->text().empty())
        return refuse("regist_tip1", "请输入用户名和密码");
    sendNotification(
        LoginCommand::LOGIN_COMMAND,
        {{"username", usernameInput->text()}, {"password", passwordInput->text()}, {"remember", checkBtn_->selected()}},
        LoginCommand::LOGIN);
}

void Register::construct() {
    const auto box = build({.title = "regist",
                            .serverListOpener = ServerList::FROM_REGISTRATION,
                            .hidesPassword = false,
                            .passwordWidth = 260,
                            .begin = [this] { begin(); }});
    const auto reset = [](kit::TextInput* field, std::shared_ptr<kit::Button>& button) {
        return [field, &button] {
            field->focus();
            field->setText("");
            button->visible = false;
        };
    };
    resetName_ = sideButton(*box, 0, "regist_change", "changPassword", reset(usernameInput.get(), resetName_));
    resetPassword_ = sideButton(*box, 1, "regist_change", "changPassword", reset(passwordInput.get(), resetPassword_));
    hear(REGISTSERVER_UPDATE, [this](const Notification& n) { setServer(n.body); });
    setServer({{"server", Global::CURRENT_SERVER_NAME},
               {"ip", Global::CURRENT_SERVER},
               {"serverid", Global::CURRENT_SERVER_ID}});
    propose();
}

void Register::shown(const Value& data) {
    if (constructed() && data.integer(-1) == 0) propose();
}

void Register::setServer(const Value& server) {
    serverInput->setText(server["server"].text());
    ip_ = server["ip"].text();
    serverId_ = server["serverid"].text();
}

void Register::propose() {
    std::uniform_int_distribution<> number(10'000'000, 99'999'999), code(0x100000, 0xFFFFFE);
    char password[8];
    std::snprintf(password, sizeof password, "%x", static_cast<unsigned>(code(MathUtils::dice())));
    usernameInput->setText("kv" + std::to_string(number(MathUtils::dice())));
    passwordInput->setText(password);
    resetName_->visible = resetPassword_->visible = true;
}

void Register::begin() {
    MusicPlayer::playEffect("btn");
    const std::string name = kit::lowerCase(usernameInput->text()), password = passwordInput->text();
    const struct {
        bool isWrong;
        const char *told, *logged;
    } CHECKS[] = {
        {name.empty(), "regist_tip1", "请填写用户名."},
        {name.size() < 3, "regist_tip2", "请按照格式正确填写用户名。"},
        {password.empty(), "regist_tip3", "请填写密码."},
        {password.size() < 6, "regist_tip3", "请按照格式正确填写密码。."},
    };
    for (const auto& check : CHECKS) {
        if (!check.isWrong) continue;
        CClog("RegisterMediator", "RegisterMediator", check.logged);
        return say(check.told);
    }
    sendNotification(RegisterCommand::REGISTER_COMMAND,
                     {{"username", name},
                      {"password", password},
                      {"server", ip_},
                      {"serverName", serverInput->text()},
                      {"serverID", serverId_}},
                     RegisterCommand::REGISTER);
}

namespace {

RetriedRequest request;

std::string registerAddress(const Value& account) {
    std::string address = webAddress(Global::CURRENT_REGISTER_SERVER, "/role/reg",
                                     {{"username", account["username"].text()},
                                      {"password", kit::md5(account["password"].text())},
                                      {"time", deviceTime()},
                                      {"cp_name", std::string(Global::CP_NAME)}});
    CClog(LogTag::SERVER, "RegisterCommand", "regist request:{0}", address);
    return address;
}

void fail(const char* key) {
    HttpLoading::hide();
    say(key);
}

void registered(const Value& account, const std::string& text) {
    const int result = kit::json::read(text).value_or(Value())["result"].integer();
    CClog(LogTag::SERVER, "RegisterCommand", "regist result:{0}", result);
    if (result == -1) CClog("Register", "RegisterCommand", Language::text("register_tips_1"));
    if (result != 1) return fail(result == -1 ? "register_tips_1" : "registerFailed");
    HttpLoading::hide();  // the login covers the screen itself, if it can begin
    Global::chooseServer(account["server"].text(), account["serverName"].text(), account["serverID"].text());
    const std::string &name = account["username"].text(), &password = account["password"].text();
    sendNotification(LoginDialog::LOGIN_UPDATE, {{"userName", name}, {"password", password}});
    sendNotification(LoginCommand::LOGIN_COMMAND, {{"username", name}, {"password", password}, {"remember", true}},
                     LoginCommand::LOGIN);
}

}  // namespace

RegisterCommand::RegisterCommand() {
    on(REGISTER, [](const Value& account) {
        const shell::ShellConfig& settings = shell::ShellConfig::instance();
        const bool isDevelopment = !settings.developmentPrefix.empty() &&
                                   account["server"].text().find(settings.developmentPrefix) != std::string::npos;
        if (isDevelopment) Global::CURRENT_REGISTER_SERVER = settings.developmentAccountService;
        HttpLoading::show();
        request.start([account] { return registerAddress(account); },
                      [account](const std::string& text) { registered(account, text); },
                      [] {
                          CClog(LogTag::ERROR, "RegisterCommand", "regist failed");
                          sendNotification(LoginLayerMediator::REGISTER_SHOW, 0);
                          fail("registerFailed");
                      });
    });
}

}  // namespace game
