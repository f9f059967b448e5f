#pragma once

#include "kit/controls/Label.h"

namespace game {

// What people say: text with runs of colour and size, and links that can be tapped. A link to "event:…" sends LINK with
// the command behind it; any other address opens in the player's browser. Its screen sets the format.
class HaveHtmlImageLabel : public kit::Label {
public:
    static constexpr std::string_view LINK = "link";  // bubbles; its data is the command

    void setHtml(std::string html);

protected:
    void arrange(kit::Size size) override;

private:
    void cover(const kit::TextField::Link& link);
    void follow(const std::string& address);

    std::vector<std::shared_ptr<kit::DisplayObject>> areas_;  // invisible, over the letters of the links
};

}  // namespace game
