/*
 * Two forms that ask for a name, a password and a server: one logs in, the other makes a new
 * account. The shared base lays out the sheet, finds the two inputs and wires the buttons; each
 * form adds its own opening text and its own begin(). What the player picks in other lists comes
 * back as notifications and is written into the sheet. begin() checks the input and hands it on,
 * by logIn() or as a REGISTER_COMMAND.
 */
#include "features/login/LoginCommand.h"
#include "features/login/LoginLayer.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/StringUtil.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Say.h"
#include "kit/base/Utf8.h"

namespace game {

// A name, a password and a server to fill in.
class AccountForm : public LoginScreen {
public:
    AccountForm(std::string_view sheet, ServerListOpener opener) : LoginScreen(sheet), opener_(opener) {}

protected:
    void construct() override;
    // Runs on a tap of the sheet's begin button; a form checks its input here before it sends
    // anything on.
    virtual void begin() = 0;
    void fill(const std::string& name, const std::string& password);

    std::shared_ptr<kit::TextInput> usernameInput, passwordInput;

private:
    ServerListOpener opener_;
};

// A subclass calls this first in its own construct(), because the inputs are null until the sheet
// is laid and searched.
void AccountForm::construct() {
    constexpr std::size_t LONGEST = 11;
    lay();
    usernameInput = sheet_.find<kit::TextInput>("username");
    passwordInput = sheet_.find<kit::TextInput>("password");
    usernameInput->setAllowed([](std::string_view text) { return StringUtil::restrict(text, "0-9a-zA-Z"); });
    passwordInput->setAllowed(
        [](std::string_view text) { return StringUtil::restrict(text, "0-9a-zA-Z~!@#$%\\^&*()_+="); });
    for (const auto& input : {usernameInput, passwordInput}) input->setLongest(LONGEST);
    for (const char* way : {"server", "servers"})
        sheet_.on(way, [this] { sendNotification(LoginLayerMediator::SERVERLIST_SHOW, opener_); });
    sheet_.on("begin", [this] { begin(); });
    sheet_.on("back", [] { sendNotification(notify::LOGIN_SHOW); });
}

void AccountForm::fill(const std::string& name, const std::string& password) {
    usernameInput->setText(name);
    passwordInput->setText(password);
}

// Log in with an account. It comes up when a login has failed.
class LoginDialog : public AccountForm {
public:
    LoginDialog() : AccountForm("login/account", FROM_LOGIN) {}

protected:
    void construct() override;
    void begin() override;
};

void LoginDialog::construct() {
    using News = LoginLayerMediator;
    AccountForm::construct();
    passwordInput->setPassword(true);
    fill(CacheObject::instance().username, CacheObject::instance().password);
    sheet_.change({{"server", Global::CURRENT_SERVER_NAME}});
    sheet_.on("accountBtn", [] { sendNotification(News::ACCOUNTLIST_SHOW); });
    hear(News::LOGIN_UPDATE,
         [this](const Notification& n) { fill(n.body["userName"].text(), n.body["password"].text()); });
    hear(News::SERVER_UPDATE, [this](const Notification& n) { sheet_.change({{"server", n.body}}); });
    // A role picked in the account list brings its server along, so the current server changes
    // with the name and password.
    hear(News::ACCOUNT_UPDATE, [this](const Notification& n) {
        fill(n.body["username"].text(), n.body["password"].text());
        sheet_.change({{"server", n.body["serverName"]}});
        Global::chooseServer(n.body["ip"].text(), n.body["serverName"].text(), n.body["serverId"].text());
    });
}

void LoginDialog::begin() {
    const auto refuse = [](const char* key, std::string_view logged) {
        CClog("login", "LoginDialog", logged);
        say(key);
    };
    if (sheet_.words()["server"].text().empty()) return refuse("regist_tip4", Language::text("regist_tip4"));
    if (usernameInput->text().empty() || passwordInput->text().empty())
        return refuse("regist_tip1", "请输入用户名和密码");
    logIn(usernameInput->text(), passwordInput->text(), sheet_.find<kit::Check>("remember")->selected());
}

// An account of one's own, with a name and a password proposed.
class Register : public AccountForm {
public:
    Register() : AccountForm("login/registration", FROM_REGISTRATION) {}
    // A body of 0, which RegisterCommand sends when its request fails, brings a fresh proposal.
    // Before construct() there are no inputs to fill, hence the first test.
    void shown(const Value& data) override {
        if (constructed() && data.integer(-1) == 0) propose();
    }

protected:
    void construct() override;
    void begin() override;

private:
    void propose();

    Value server_;  // server, ip, serverid
};

void Register::construct() {
    AccountForm::construct();
    // Empties one field for the player's own text and takes down its mark as proposed. The raw
    // pointer stays good because the form holds the input, and word views a literal that outlives
    // the call.
    const auto clear = [this](std::string_view button, kit::TextInput* field, std::string_view word) {
        sheet_.on(button, [this, field, word] {
            field->focus();
            field->setText("");
            sheet_.change(Value::object({{std::string(word), false}}));
        });
    };
    clear("otherName", usernameInput.get(), "proposesName");
    clear("otherPassword", passwordInput.get(), "proposesPassword");
    const auto choose = [this](const Value& server) {
        server_ = server;
        sheet_.change({{"server", server["server"]}});
    };
    // choose is copied into the handler, as the local one is gone when the news arrives.
    hear(LoginLayerMediator::REGISTSERVER_UPDATE, [choose](const Notification& n) { choose(n.body); });
    choose({{"server", Global::CURRENT_SERVER_NAME},
            {"ip", Global::CURRENT_SERVER},
            {"serverid", Global::CURRENT_SERVER_ID}});
    propose();
}

// Both proposals pass begin() unchanged: kv12345678 has 10 characters, within the limit of 11 and
// above the minimum of 3, and a password from 100000 to fffffe has exactly 6 hex digits, the least
// allowed. With the closing zero that takes 7 of the buffer's 8 bytes.
void Register::propose() {
    std::uniform_int_distribution<> number(10'000'000, 99'999'999), code(0x100000, 0xFFFFFE);
    char password[8];
    std::snprintf(password, sizeof password, "%x", static_cast<unsigned>(code(MathUtils::dice())));
    fill("kv" + std::to_string(number(MathUtils::dice())), password);
    sheet_.change({{"proposesName", true}, {"proposesPassword", true}});
}

void Register::begin() {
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
    // The first wrong row ends it, so the rows go from empty to too short: the name ab passes the
    // first and is refused by the second with regist_tip2.
    for (const auto& check : CHECKS) {
        if (!check.isWrong) continue;
        CClog("RegisterMediator", "RegisterMediator", check.logged);
        return say(check.told);
    }
    // The keys shift here: server_ has the name under server and the address under ip, while the
    // command expects the address under server.
    sendNotification(RegisterCommand::REGISTER_COMMAND,
                     {{"username", name},
                      {"password", password},
                      {"server", server_["ip"]},
                      {"serverName", server_["server"]},
                      {"serverID", server_["serverid"]}},
                     RegisterCommand::REGISTER);
}

std::shared_ptr<LoginScreen> loginForm() {
    return std::make_shared<LoginDialog>();
}

std::shared_ptr<LoginScreen> registration() {
    return std::make_shared<Register>();
}

}  // namespace game
