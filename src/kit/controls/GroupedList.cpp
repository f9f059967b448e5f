#include "kit/controls/GroupedList.h"

#include <algorithm>

namespace kit {

GroupLine::GroupLine(std::string text, TexturePtr picture)
    : picture_(add<ImageLoader>(std::move(picture))), text_(add<TextField>(std::move(text))) {}

void GroupLine::prepare() {
    setBackground(look_.background);
    text_->setFormat(look_.format);
}

Size GroupLine::measured(const Given&) {
    const Rect text = text_->textBounds();
    return {picture_->width() + text.width + look_.padding.across(),
            std::max(picture_->height(), text.height) + look_.padding.upright()};
}

void GroupLine::arrange(Size size) {
    const Rect text = text_->textBounds();
    const float width = picture_->width() + text.width;
    picture_->x = look_.padding.left + aligned(look_.format.align, size.width - look_.padding.across(), width);
    picture_->y = (size.height - picture_->height()) / 2;
    text_->x = picture_->x + picture_->width();
    text_->y = (size.height - text.height) / 2;
}

GroupedList::GroupedList() {
    setLayout({.kind = Layout::Kind::Column});
}

void GroupedList::addLine(const std::string& text, const TexturePtr& picture, std::string_view style) {
    if (text.empty() && !picture) return;
    auto line = std::make_shared<GroupLine>(text, picture);
    if (!style.empty()) line->addStyle(style);
    contents().add(line);
}

void GroupedList::setGroups(const std::vector<Group>& groups, bool inset) {
    contents().removeAll();
    selected_ = {};
    for (int i = 0; i < static_cast<int>(groups.size()); ++i) {
        const Group& group = groups[static_cast<std::size_t>(i)];
        addLine(group.header, group.headerPicture, inset ? GroupLine::INSET_HEADER : "");
        for (int j = 0; j < static_cast<int>(group.rows.size()); ++j) {
            auto row = contents().add<TextRow>();
            row->show(group.rows[static_cast<std::size_t>(j)]);
            row->onTap(life(), [this, i, j] { select({i, j}); });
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
