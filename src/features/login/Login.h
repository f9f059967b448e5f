#pragma once

#include "features/login/LoginLayer.h"

namespace kit {
class Image;
class Label;
}  // namespace kit

namespace game {

// The title screen: who may play says the channel, where says the player.
class Login : public LoginScreen {
public:
    Login();
    void shown(const Value&) override { showServer(); }
    void destroy() override;

protected:
    void construct() override;

private:
    void addBackdrop();
    void addControls(kit::Sprite& box);
    void addServerBox(kit::Sprite& box);
    void startChannelLogin();
    void enter();
    void logIn();
    void showServer();
    void changePortrait();
    void showAfterimage();  // flies off the one that has just come
    void showPortrait(int who);

    std::shared_ptr<kit::Label> serverInput_;
    std::shared_ptr<kit::Image> portrait_, afterimage_;
    int who_ = 0;
};

}  // namespace game
