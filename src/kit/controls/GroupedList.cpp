/*
 * Rebuilds a scrolling column of header, rows and footer for each group and tracks which row is
 * selected. Each row's tap listener carries its own place and hands it to select, which reports
 * only a real change. Before the contents are laid out, every line takes the view's width if that
 * is given.
 */
#include "kit/controls/GroupedList.h"

#include "kit/display/Image.h"

namespace kit {

GroupLine::GroupLine(std::string text, TexturePtr picture) {
    // Added before the text, so the picture comes first in the row.
    if (picture) add<Image>(std::move(picture));
    text_ = add<TextField>(std::move(text));
}

void GroupLine::setFormat(const TextFormat& format, const Paddings& padding) {
    text_->setFormat(format);
    setLayout({.kind = Layout::Kind::Row, .padding = padding, .alignX = format.align, .alignY = VerticalAlign::Middle});
}

GroupedList::GroupedList() {
    setLayout({.kind = Layout::Kind::Column});
}

void GroupedList::addLine(const std::string& text, const TexturePtr& picture, std::string_view style) {
    // A header or footer with neither words nor picture takes up no line.
    if (text.empty() && !picture) return;
    auto line = std::make_shared<GroupLine>(text, picture);
    if (!style.empty()) line->addStyle(style);
    contents().add(line);
}

void GroupedList::setGroups(const std::vector<Group>& groups, bool inset) {
    contents().removeAll();
    // Cleared without CHANGE; the old place may not exist among the new groups.
    selected_ = {};
    Place place;
    for (const Group& group : groups) {
        // Starts one before the first row, so the increment below gives rows 0, 1, 2 in each
        // group.
        place = {place.group + 1, -1};
        addLine(group.header, group.headerPicture, inset ? GroupLine::INSET_HEADER : "");
        for (const TextEntry& entry : group.rows) {
            ++place.row;
            const auto row = contents().add<TextRow>();
            row->show(entry);
            row->onTap(life(), [this, place] { select(place); });
        }
        addLine(group.footer, group.footerPicture, inset ? GroupLine::INSET_FOOTER : GroupLine::FOOTER);
    }
    rewind();
}

void GroupedList::select(Place place) {
    if (place == selected_) return;
    selected_ = place;
    dispatch(Event::CHANGE);
}

Size GroupedList::layContents(const Given& view) {
    if (view.width)
        for (const auto& line : contents().children()) line->setWidth(*view.width);
    return ScrollContainer::layContents(view);
}

}  // namespace kit
