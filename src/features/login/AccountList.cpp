/*
 * Lists the roles saved on this device and works in two modes: a tap picks an account for the
 * login form or, while deleting, only marks it to be forgotten. setDeleting() switches the mode
 * and refreshes the list from CacheObject and the words with it. Forgetting drops the stored
 * passwords first and the list entries last.
 */
#include "features/login/LoginLayer.h"
#include "game/core/Persistence.h"
#include "game/core/Prompts.h"
#include "game/rules/Language.h"
#include "kit/base/Record.h"

namespace game {
namespace {

// The roles that have played on this device: one to go on with, or some to forget.
class AccountList : public LoginScreen {
public:
    AccountList() : LoginScreen("login/accounts") {}
    void shown(const Value&) override {
        if (constructed()) setDeleting(false);
    }

protected:
    void construct() override;

private:
    Value wordsOf(const SavedAccount& account) const;
    void setDeleting(bool deleting);
    void back();
    void deleteTapped();

    bool deleting_ = false;
    std::shared_ptr<kit::ListOf<SavedAccount>> list_;
};

void AccountList::construct() {
    lay();
    list_ = sheet_.list<SavedAccount>("accounts", [this](const SavedAccount& account) { return wordsOf(account); });
    list_->setMultiple(true);
    list_->onTap([this](const SavedAccount& account) {
        if (deleting_) return;
        sendNotification(LoginLayerMediator::ACCOUNT_UPDATE, kit::toValue(account));
        back();
    });
    sheet_.on("delete", [this] { deleteTapped(); });
    sheet_.on("back", [this] { deleting_ ? deleteTapped() : back(); });
    // Also fills the list for the first time, so list_ must exist by now.
    setDeleting(false);
}

Value AccountList::wordsOf(const SavedAccount& account) const {
    return Value{{"role", Language::msg("login_nickName") + ":  " + account.roleName},
                 {"server", Language::msg("server") + ":" + account.serverName},
                 {"isDeleting", deleting_}};
}

void AccountList::setDeleting(bool deleting) {
    // wordsOf() reads the mode for each row, so it is set before the items are.
    deleting_ = deleting;
    list_->setItems(CacheObject::instance().userNameArr);
    sheet_.change({{"title", deleting ? "LOGIN:deletAccont" : "LOGIN:selectAccount"},
                   {"hint", Language::msg(deleting ? "accout_tips_2" : "accout_tips_1")},
                   {"delete", Language::msg(deleting ? "btn_delete_sure" : "btn_delete")}});
}

void AccountList::back() {
    sendNotification(LoginLayerMediator::LOGINDIALOG_SHOW);
}

void AccountList::deleteTapped() {
    if (!deleting_) return setDeleting(true);
    const auto forget = [this] {
        for (const int index : list_->selection()) forgetAccount(list_->items()[index]);
        // One save covers the whole selection; setDeleting() then shows the shortened list.
        CacheObject::instance().save();
        setDeleting(false);
    };
    GlobalAlert::show(Language::msg("sure_delete_tips"), {}, scope().guard(forget), [] {});
}

}  // namespace

void forgetAccount(const SavedAccount& account) {
    CacheObject& cache = CacheObject::instance();
    // Copies, since account may be an element of userNameArr itself, which erase_if moves about
    // while it still asks.
    const auto isIt = [name = account.roleName, ip = account.ip](const SavedAccount& other) {
        return other.roleName == name && other.ip == ip;
    };
    // The login kept for this address goes only if it has the same username; another account on
    // that server keeps its own.
    const auto login = cache.userIdDic.find(account.ip);
    if (login != cache.userIdDic.end() && login->second.username == account.username)
        Persistence::forget(login->second.password);
    if (cache.currentServer == account.ip && cache.username == account.username)
        for (std::string* secret : {&cache.password, &cache.passwordMD5}) Persistence::forget(*secret);
    // Every entry with this name and address goes, duplicates too, and its password has to be
    // forgotten while the entry still exists.
    for (SavedAccount& saved : cache.userNameArr)
        if (isIt(saved)) Persistence::forget(saved.password);
    std::erase_if(cache.userNameArr, isIt);
}

std::shared_ptr<LoginScreen> accountList() {
    return std::make_shared<AccountList>();
}

}  // namespace game
