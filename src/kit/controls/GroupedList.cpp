#include "kit/controls/GroupedList.h"

namespace kit {

GroupLine::GroupLine(std::string text) : text_(add<TextField>(std::move(text))) {}

void GroupLine::prepare() {
    setBackground(look_.background);
    text_->setFormat(look_.format);
}

Size GroupLine::measured(const Given&) {
    const Rect text = text_->textBounds();
    return {text.width + look_.padding.across(), text.height + look_.padding.upright()};
}

void GroupLine::arrange(Size size) {
    const Rect text = text_->textBounds();
    text_->x = look_.padding.left + aligned(look_.format.align, size.width - look_.padding.across(), text.width);
    text_->y = (size.height - text.height) / 2;
}

GroupedList::GroupedList() {
    setLayout({.kind = Layout::Kind::Column});
}

void GroupedList::addLine(const std::string& text, std::string_view style) {
    if (text.empty()) return;
    auto line = std::make_shared<GroupLine>(text);
    if (!style.empty()) line->addStyle(style);
    contents().add(line);
}

void GroupedList::setGroups(const std::vector<Group>& groups, bool inset) {
    contents().removeAll();
    selected_ = {};
    for (int i = 0; i < static_cast<int>(groups.size()); ++i) {
        const Group& group = groups[static_cast<std::size_t>(i)];
        addLine(group.header, inset ? GroupLine::INSET_HEADER : "");
        for (int j = 0; j < static_cast<int>(group.rows.size()); ++j) {
            auto row = contents().add<TextRow>();
            row->show(group.rows[static_cast<std::size_t>(j)]);
            row->onTap(life(), [this, i, j] { select({i, j}); });
        }
        addLine(group.footer, inset ? GroupLine::INSET_FOOTER : GroupLine::FOOTER);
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
