#include "launcher/ShellAlert.h"

#include <cmath>

#include "kit/display/Image.h"
#include "kit/display/Stage.h"
#include "kit/display/TextField.h"
#include "launcher/Pictures.h"

namespace launcher {
namespace {

constexpr kit::Colour GOLD = 0xE8C87A, PAPER = 0xEADFC4;
constexpr float MESSAGE_WIDTH = 290, BUTTON_TOP = 230;

std::weak_ptr<kit::Sprite> open;
std::function<void()> leaveGame;  // set while the question is whether to leave

void close() {
    ShellAlert::okLabel = "确定";
    ShellAlert::cancelLabel = "取消";
    leaveGame = {};
    if (const auto alert = open.lock()) alert->removeFromParent();
    open.reset();
}

void addButton(kit::Sprite& alert, const std::string& label, float x, const std::function<void()>& handler) {
    const auto button = alert.add<AlertButton>(label);
    button->x = x;
    button->y = BUTTON_TOP;
    button->on(kit::Event::TRIGGERED, [handler](const kit::Event&) {
        const std::function<void()> call = handler;  // lives longer than the alert
        close();
        if (call) call();
    });
}

}  // namespace

AlertButton::AlertButton(const std::string& label) : Button(label) {
    setSize({WIDTH, HEIGHT});
    Look& look = restyle();
    look.skins.normal = picture("button");
    look.skins.pressed = picture("button_down");
    look.formats.normal = kit::TextFormat{.size = 30, .colour = 0xF6E7BE};
}

void ShellAlert::show(kit::Sprite& container, const std::string& message, const std::string& title,
                      std::function<void()> okHandler, std::function<void()> cancelHandler) {
    if (const auto before = open.lock()) before->removeFromParent();
    leaveGame = {};
    const auto alert = container.add<kit::Sprite>();
    open = alert;

    const float width = alert->add<kit::Image>(picture("alert"))->width();
    const auto heading =
        alert->add<kit::TextField>(title.empty() ? "提示信息" : title, kit::TextFormat{.size = 30, .colour = GOLD});
    heading->x = 30;
    heading->y = 20;
    const auto text = alert->add<kit::TextField>(message, kit::TextFormat{.size = 28, .colour = PAPER});
    text->setWrap(MESSAGE_WIDTH);
    text->x = 50;
    text->y = 100;

    if (cancelHandler) {
        addButton(*alert, okLabel, 30, okHandler);
        addButton(*alert, cancelLabel, 210, cancelHandler);
    } else {
        addButton(*alert, okLabel, (width - AlertButton::WIDTH) / 2, okHandler);
    }
    const kit::Stage& screen = *container.stage();
    alert->x = std::floor((screen.stageWidth() - width) / 2);
    alert->y = std::floor((screen.stageHeight() - alert->height()) / 2);
}

void ShellAlert::onKey(const kit::WindowEvent& event, kit::Sprite& container, std::function<void()> leave) {
    const bool isEscape = event.kind == kit::WindowEvent::Kind::Back;
    const bool isEnter = event.key == kit::WindowEvent::Key::Enter;
    if (open.expired()) {
        if (!isEscape) return;
        show(container, "确定退出游戏吗？", "退出游戏", leave, [] {});
        leaveGame = std::move(leave);
    } else if (leaveGame && (isEscape || isEnter)) {
        const std::function<void()> answer = leaveGame;
        close();
        if (isEnter) answer();
    }
}

}  // namespace launcher
