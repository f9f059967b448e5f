#include "features/login/AccountList.h"

#include "features/login/AccountForms.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Persistence.h"
#include "game/core/Prompts.h"
#include "game/rules/Language.h"
#include "kit/base/Record.h"

namespace game {
namespace {

constexpr float TILE_WIDTH = 410, TILE_HEIGHT = 92, GAP = 12, LIST_Y = 144;

class AccountItem : public kit::RowOf<SavedAccount> {
public:
    AccountItem() {
        setSize({TILE_WIDTH, TILE_HEIGHT});
        const auto ground =
            UIFactory::button(this, {.width = 340, .height = TILE_HEIGHT, .theme = BUTTON_NAME_TOWNSHOP});
        ground->touchable = false;  // the row itself is tapped
        role_ = UIFactory::label(this, {.x = 20, .y = 14, .width = 304, .theme = LABEL_NAME_WHITE});
        role_->setCut(true);
        server_ = UIFactory::label(this, {.x = 20, .y = 46, .theme = LABEL_NAME_WHITE});
    }
    void show(const SavedAccount& account) override {
        role_->setText(Language::msg("login_nickName") + ":  " + account.roleName);
        server_->setText(Language::msg("server") + ":" + account.serverName);
    }

private:
    std::shared_ptr<kit::Label> role_, server_;
};

}  // namespace

AccountList::AccountList() : LoginScreen({AssetsConstant::LOGIN, AssetsConstant::UI}) {}

void AccountList::construct() {
    addLandscape();
    const auto box = designBox();
    addBoard(*box, {36, 28, 888, 544}, "");
    title_ = UIFactory::image(box.get(), {.source = picture("selectAccount"), .y = 40});
    title_->x = (WIDTH - title_->width()) / 2;
    hint_ = UIFactory::label(box.get(), {.x = 50, .y = 100, .width = 860, .theme = LABEL_CENTER_BIG});

    addAccounts(*box);
    addChecks(*box);
    deleteBtn_ = UIFactory::button(
        box.get(),
        {.x = 380, .y = 578, .width = 200, .theme = BUTTON_NAME_BLUE, .onTriggered = [this] { deleteTapped(); }});
    backButton([this] { deleting_ ? deleteTapped() : back(); });
    fit();
    shown({});
}

void AccountList::addAccounts(kit::Sprite& box) {
    list_ = UIFactory::list<SavedAccount, AccountItem>(
        &box, {.x = 50,
               .y = LIST_Y,
               .width = 860,
               .height = 4 * (TILE_HEIGHT + GAP),
               .layout = kit::Layout{
                   .kind = kit::Layout::Kind::TiledRows, .gapX = GAP, .gapY = GAP, .alignX = kit::Align::Centre}});
    list_->setSelectable(false);
    list_->onTap([this](const SavedAccount& account) {
        sendNotification(LoginDialog::ACCOUNT_UPDATE, kit::toValue(account));
        back();
    });
}

void AccountList::addChecks(kit::Sprite& box) {
    checks_.clear();
    for (std::size_t i = 0; i < CacheObject::MOST_ACCOUNTS; ++i) {
        const auto check = box.add<kit::Check>();
        check->name = "check" + std::to_string(i + 1);
        check->x = 410 + static_cast<float>(i % 2) * (TILE_WIDTH + GAP);
        check->y = LIST_Y + 21 + static_cast<float>(i / 2) * (TILE_HEIGHT + GAP);
        checks_.push_back(check);
    }
}

void AccountList::shown(const Value&) {
    if (!constructed()) return;
    list_->setItems(CacheObject::instance().userNameArr);
    setDeleting(false);
}

void AccountList::setDeleting(bool deleting) {
    deleting_ = deleting;
    list_->touchable = !deleting;
    for (std::size_t i = 0; i < checks_.size(); ++i) {
        checks_[i]->setSelected(false);
        checks_[i]->visible = deleting && i < list_->items().size();
    }
    title_->setTexture(picture(deleting ? "deletAccont" : "selectAccount"));
    hint_->setText(Language::msg(deleting ? "accout_tips_2" : "accout_tips_1"));
    deleteBtn_->setLabel(Language::msg(deleting ? "btn_delete_sure" : "btn_delete"));
    deleteBtn_->setMeaning(deleteBtn_->label());
}

void AccountList::back() {
    setDeleting(false);
    sendNotification(LoginLayerMediator::LOGINDIALOG_SHOW);
}

void AccountList::deleteTapped() {
    if (!deleting_) return setDeleting(true);
    GlobalAlert::show(Language::msg("sure_delete_tips"), {}, scope().guard([this] { deleteChecked(); }), [] {});
}

void AccountList::deleteChecked() {
    for (std::size_t i = 0; i < list_->items().size(); ++i)
        if (checks_[i]->selected()) forgetAccount(list_->items()[i]);
    CacheObject::instance().save();
    shown({});
}

void forgetAccount(const SavedAccount& account) {
    CacheObject& cache = CacheObject::instance();
    const auto isIt = [name = account.roleName, ip = account.ip](const SavedAccount& other) {
        return other.roleName == name && other.ip == ip;
    };
    const auto login = cache.userIdDic.find(account.ip);
    if (login != cache.userIdDic.end() && login->second.username == account.username)
        Persistence::forget(login->second.password);
    if (cache.currentServer == account.ip && cache.username == account.username)
        for (std::string* secret : {&cache.password, &cache.passwordMD5}) Persistence::forget(*secret);
    for (SavedAccount& saved : cache.userNameArr)
        if (isIt(saved)) Persistence::forget(saved.password);
    std::erase_if(cache.userNameArr, isIt);
}

}  // namespace game
