#include "game/assets/HaveHtmlImageLabel.h"

#include "kit/display/Image.h"
#include "kit/platform/Device.h"

namespace game {

void HaveHtmlImageLabel::arrange(kit::Size size) {
    Label::arrange(size);
    for (const auto& area : areas_) remove(*area);
    areas_.clear();
    for (const kit::TextField::Link& link : field().links()) cover(link);
}

// One area for each line that the link runs over.
void HaveHtmlImageLabel::cover(const kit::TextField::Link& link) {
    kit::Rect line;
    const auto lay = [&] {
        if (line.isEmpty()) return;
        const auto area = add<kit::Quad>(line.width, line.height);
        area->x = field().x + line.x;
        area->y = field().y + line.y;
        area->opacity = 0;
        area->onTap(life(), [this, href = link.href] { follow(href); });
        areas_.push_back(area);
    };
    for (std::size_t i = link.begin; i < link.end; ++i) {
        const kit::Rect letter = field().characterBounds(i);
        if (!line.isEmpty() && letter.y != line.y) {
            lay();
            line = {};
        }
        line = line.united(letter);
    }
    lay();
}

void HaveHtmlImageLabel::follow(const std::string& address) {
    constexpr std::string_view COMMAND = "event:";
    const std::size_t command = address.find(COMMAND);
    if (command == std::string::npos)
        kit::openInBrowser(address);
    else
        dispatch(LINK, address.substr(command + COMMAND.size()), true);
}

}  // namespace game
