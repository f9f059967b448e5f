#pragma once

#include "features/login/LoginLayer.h"
#include "game/core/CacheObject.h"
#include "kit/controls/List.h"

namespace kit {
class Button;
class Check;
class Image;
class Label;
}  // namespace kit

namespace game {

// Takes a role off the list with every password of the account on this device, also that of the login which the game
// would offer again.
void forgetAccount(const SavedAccount& account);

// The roles that have played on this device: one to go on with, or some to forget.
class AccountList : public LoginScreen {
public:
    AccountList();
    void shown(const Value&) override;

protected:
    void construct() override;

private:
    void addAccounts(kit::Sprite& box);
    void addChecks(kit::Sprite& box);  // one beside each, for what is to be forgotten
    void setDeleting(bool deleting);
    void back();
    void deleteTapped();
    void deleteChecked();

    bool deleting_ = false;
    std::shared_ptr<kit::ListOf<SavedAccount>> list_;
    std::vector<std::shared_ptr<kit::Check>> checks_;
    std::shared_ptr<kit::Button> deleteBtn_;
    std::shared_ptr<kit::Image> title_;
    std::shared_ptr<kit::Label> hint_;
};

}  // namespace game
