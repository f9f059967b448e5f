#pragma once

#include "features/login/LoginLayer.h"

namespace kit {
class Image;
class Label;
class TextInput;
}  // namespace kit

namespace game {

// A nickname weighs one for each Latin letter and digit and two for everything else.
int nicknameWeight(std::string_view name);
// It takes only what can be drawn, and of that as much as is not too heavy.
void limitNickname(kit::TextInput& field);

// Who shall lead the player's generals, and under which name he plays.
class CreateRole : public LoginScreen {
public:
    CreateRole();

protected:
    void construct() override;

private:
    void addHeads(kit::Sprite& box);
    void addNameField(kit::Sprite& box);
    void choose(int head);
    void showCaptain(int head);
    void rollName();
    void create();

    int chosen_ = 0;
    bool changing_ = false;
    std::shared_ptr<kit::Sprite> figures_;
    std::shared_ptr<kit::Image> figure_, leaving_, highlight_, namePicture_, dice_;
    std::shared_ptr<kit::Label> intro_;
    std::shared_ptr<kit::TextInput> roleNameInput_;
    std::vector<std::shared_ptr<kit::Image>> heads_;
};

// Asks the server for the role.
class CreateRoleCommand : public Command {
public:
    static constexpr std::string_view CREATEROLE_COMMAND = "CREATEROLE_COMMAND", CREATE = "CREATE";
    CreateRoleCommand();
};

}  // namespace game
