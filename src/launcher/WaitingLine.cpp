#include "launcher/WaitingLine.h"

#include <cmath>

#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"
#include "kit/display/TextField.h"
#include "launcher/AlertButton.h"
#include "launcher/Pictures.h"

namespace launcher {

WaitingLine::WaitingLine(const std::string& text, const std::string& label, std::function<void()> wayOut) {
    constexpr int PATIENCE = 1000;  // ms
    const auto band = add<kit::Image>(picture("band"));
    const auto line = add<kit::TextField>(text, kit::TextFormat{.size = 28, .colour = 0xEADFC4});
    const auto button = add<AlertButton>(label);
    line->x = std::floor((band->width() - line->width()) / 2);
    line->y = std::floor((band->height() - line->height()) / 2);
    button->x = (band->width() - button->width()) / 2;
    button->y = band->height() + 10;
    button->on(kit::Event::TRIGGERED, [wayOut = std::move(wayOut)](const kit::Event&) { wayOut(); });
    visible = false;
    kit::Scheduler::current().after(life(), PATIENCE, [this] { visible = true; });
}

}  // namespace launcher
