#include "game/assets/HaveHtmlImageLabel.h"

#include <algorithm>

#include "kit/base/Utf8.h"
#include "kit/display/Image.h"
#include "kit/platform/Device.h"

namespace game {

// A picture near the end of a text hangs below its line, and needs the room of two more.
void HaveHtmlImageLabel::setHtml(std::string html) {
    constexpr std::size_t END = 30;  // characters
    const std::u16string text = kit::toUtf16(html);
    if (text.find(u"/img>", text.size() - std::min(END, text.size())) != std::u16string::npos) html += "<br><br>";
    Label::setHtml(std::move(html));
}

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
