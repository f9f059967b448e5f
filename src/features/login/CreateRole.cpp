/*
 * Lets the player pick a captain and a nickname and asks for the role by a CREATEROLE_COMMAND. A
 * tap on another head fades the old figure out while showCaptain() brings the new one in, and
 * changing_ holds back further choices until that has ended. The nickname field is limited by
 * weight, not by length, and the dice propose a random name that keeps to the same limit.
 */
#include "features/login/LoginCommand.h"
#include "features/login/LoginLayer.h"
#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/ConstantGlobal.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/rules/Player.h"
#include "game/session/Say.h"
#include "kit/base/Utf8.h"
#include "kit/display/Glyphs.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr std::size_t HEAVIEST_NAME = 12;
constexpr double CHANGE = 0.5;  // seconds from one figure to the next

// Weighs UTF-16 units: 赵云a1 comes to 2 + 2 + 1 + 1 = 6, and a character that needs two units
// counts 4. The test for ASCII stands first because isalnum() is not defined for every value a
// unit can have.
std::size_t nicknameWeight(std::string_view name) {
    std::size_t weight = 0;
    for (const char16_t unit : kit::toUtf16(name))
        weight += unit < 0x80 && std::isalnum(static_cast<int>(unit)) ? 1 : 2;
    return weight;
}

// Who shall lead the player's generals, and under which name he plays.
class CreateRole : public LoginScreen {
public:
    CreateRole() : LoginScreen("login/role") { CClog("randomName", "CreateRole", "NickName。xml加载成功"); }

protected:
    void construct() override;

private:
    void choose(int head);
    void showCaptain();
    void rollName();
    void create();

    // An index into CAPTAINS, from 0; the sheet and the pictures count from 1.
    int chosen_ = 1;  // 赵云
    bool changing_ = false;
    std::shared_ptr<kit::Image> figure_;
    std::shared_ptr<kit::TextInput> roleNameInput_;
};

void CreateRole::construct() {
    lay();
    for (int head = 0; head < std::ssize(ConstantGlobal::CAPTAINS); ++head)
        sheet_.on("head" + std::to_string(head + 1), [this, head] { choose(head); });
    sheet_.on("dice", [this] { rollName(); });
    sheet_.on("create", [this] { create(); });
    sheet_.on("back", [] { sendNotification(notify::LOGIN_SHOW); });
    roleNameInput_ = sheet_.find<kit::TextInput>("nickname");
    limitNickname(*roleNameInput_);
    showCaptain();
    rollName();
}

void CreateRole::choose(int head) {
    if (head == chosen_ || changing_) return;
    changing_ = true;
    chosen_ = head;
    // The leaving figure is captured now, because showCaptain() puts another into figure_ before
    // the fade ends.
    kit::animate(figure_, {.x = 0, .opacity = 0},
                 {.seconds = CHANGE, .onEnd = [leaving = figure_.get()] { leaving->removeFromParent(); }});
    showCaptain();
}

void CreateRole::showCaptain() {
    constexpr float FIGURE_X = 260, FIRST_HEAD = 134, NEXT_HEAD = 104;
    const std::string number = std::to_string(chosen_ + 1);
    figure_ = sheet_.find("figures")->add<kit::Image>(picture("role" + number));
    figure_->y = Global::SCENE_HEIGHT - figure_->height();
    // With the pivot 160 left of the middle, a figure that stops at x 260 has its middle at 420,
    // whatever its width.
    figure_->pivotX = figure_->width() / 2 - 160;  // its middle stands between the heads and the names
    figure_->opacity = 0;
    kit::animate(figure_, {.x = FIGURE_X, .opacity = 1}, {.seconds = CHANGE, .onEnd = [this] { changing_ = false; }});
    sheet_.change({{"markY", FIRST_HEAD + NEXT_HEAD * static_cast<float>(chosen_)},
                   {"name", "CREATEROLE:name" + number},
                   {"intro", Language::msg("createRole_roleIntre_" + number)}});
}

void CreateRole::rollName() {
    const auto dice = sheet_.find<kit::Image>("dice");
    // The last roll left a full turn behind, from which there would be nothing to animate.
    dice->rotation = 0;
    kit::animate(dice, {.rotation = 6.2832f}, {.seconds = 0.8, .ease = kit::Ease::ElasticOut});
    const std::string name = randomNickname([] { return std::uniform_real_distribution<>()(MathUtils::dice()); });
    // A name that is too heavy is dropped, and the field keeps what it had.
    if (nicknameWeight(name) <= HEAVIEST_NAME) roleNameInput_->setText(name);
}

void CreateRole::create() {
    const std::string& name = roleNameInput_->text();
    if (name.empty()) return say("createRole_tips_4");
    if (name.find(' ') != std::string::npos || CommonFunctions::checkIllegal(name)) return say("createRole_tips_3");
    sendNotification(CreateRoleCommand::CREATEROLE_COMMAND,
                     {{"roleName", name}, {"genCaptain", ConstantGlobal::CAPTAINS[chosen_]}},
                     CreateRoleCommand::CREATE);
}

}  // namespace

void limitNickname(kit::TextInput& field) {
    // The weight function makes the limit 12 Latin letters or 6 Chinese characters.
    field.setLongest(HEAVIEST_NAME, nicknameWeight);
    field.setAllowed([](std::string_view text) { return kit::drawable(text); });
}

std::shared_ptr<LoginScreen> roleCreation() {
    return std::make_shared<CreateRole>();
}

}  // namespace game
