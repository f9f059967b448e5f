#include "kit/controls/PickerList.h"

#include "kit/controls/Callout.h"

namespace kit {

PickerList::PickerList() {
    on(Event::TRIGGERED, [this](const Event&) { open(); });
}

void PickerList::setTexts(std::vector<std::string> texts) {
    texts_ = std::move(texts);
    picked_ = texts_.empty() ? -1 : 0;
    setLabel(texts_.empty() ? std::string() : texts_.front());
}

void PickerList::pick(int index) {
    if (index == picked_ || index < 0 || index >= static_cast<int>(texts_.size())) return;
    picked_ = index;
    setLabel(texts_[static_cast<std::size_t>(index)]);
    dispatch(Event::CHANGE);
}

void PickerList::open() {
    auto list = std::make_shared<TextList>();
    list->addStyle(LIST);
    list->useRow<TextRow>();
    std::vector<TextEntry> entries;
    for (const std::string& text : texts_) entries.push_back({.text = text});
    list->setItems(std::move(entries));
    list->select(picked_);
    list->on(Event::CHANGE, life(), [this, at = list.get()](const Event&) {
        pick(at->selected());
        if (const auto callout = opened_.lock()) callout->close();
    });
    opened_ = Callout::show(list, *this);
}

}  // namespace kit
