#include "kit/controls/TabBar.h"

namespace kit {

void TabBar::setTabs(const std::vector<std::string>& labels) {
    for (const auto& tab : tabs_) remove(*tab);
    tabs_.clear();
    for (const std::string& label : labels) {
        const int index = static_cast<int>(tabs_.size());
        auto tab = std::make_shared<Button>(label);
        tab->addStyle(look_.tabStyle);
        tab->setSize(look_.tabSize);
        tab->on(Event::TRIGGERED, [this, index](const Event&) { select(index); });
        tabs_.push_back(add(tab));
    }
    selected_ = -1;
    selectSilently(labels.empty() ? -1 : 0);
}

void TabBar::select(int index) {
    if (index == selected_) return;
    selectSilently(index);
    dispatch(Event::CHANGE);
}

void TabBar::selectSilently(int index) {
    selected_ = index >= 0 && index < static_cast<int>(tabs_.size()) ? index : -1;
    for (int i = 0; i < static_cast<int>(tabs_.size()); ++i)
        tabs_[static_cast<std::size_t>(i)]->setSelectedSilently(i == selected_);
    if (look_.gap < 0 && selected_ >= 0) moveTo(*tabs_[static_cast<std::size_t>(selected_)], count() - 1);
}

void TabBar::onEnabled() {
    for (const auto& tab : tabs_) tab->setEnabled(enabled());
}

void TabBar::prepare() {
    setLayout(
        {.kind = look_.vertical ? Layout::Kind::Column : Layout::Kind::Row, .gapX = look_.gap, .gapY = look_.gap});
}

std::vector<DisplayObject*> TabBar::laidOut() const {
    std::vector<DisplayObject*> tabs;
    for (const auto& tab : tabs_) tabs.push_back(tab.get());
    return tabs;
}

void TabBar::arrange(Size size) {
    const auto many = static_cast<float>(tabs_.size());
    const auto share = [&](float length) { return (length - look_.gap * (many - 1)) / many; };
    for (const auto& tab : tabs_) {
        Given tabSize = look_.tabSize;
        if (!tabSize.width && given().width) tabSize.width = look_.vertical ? size.width : share(size.width);
        if (!tabSize.height && given().height) tabSize.height = look_.vertical ? share(size.height) : size.height;
        tab->setSize(tabSize);
    }
    LayoutGroup::arrange(size);
}

}  // namespace kit
