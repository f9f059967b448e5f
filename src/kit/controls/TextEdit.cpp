#include "kit/controls/TextEdit.h"

#include <algorithm>

namespace kit {
namespace {

bool isSecondHalf(char16_t unit) {
    return unit >= 0xDC00 && unit < 0xE000;
}

// Signs without a picture, which a text copied from elsewhere brings along. Whoever reads them sees boxes.
constexpr std::pair<char32_t, char32_t> UNSEEN[] = {{0, '\n' - 1},    {'\n' + 1, ' ' - 1}, {0x7F, 0x9F},
                                                    {0xAD, 0xAD},     {0x200B, 0x200F},    {0x2028, 0x202E},
                                                    {0x2060, 0x206F}, {0xFE00, 0xFE0F},    {0xFEFF, 0xFEFF}};

std::string withoutUnseen(std::string_view text) {
    std::u32string seen = toUtf32(text);
    std::erase_if(seen, [](char32_t one) {
        return std::ranges::any_of(UNSEEN,
                                   [one](const auto& range) { return range.first <= one && one <= range.second; });
    });
    return toUtf8(seen);
}

// "１２" as "12"
std::string narrow(std::string_view wide) {
    std::u16string text = toUtf16(wide);
    for (char16_t& unit : text)
        if (unit >= u'！' && unit <= u'～') unit = static_cast<char16_t>(unit - u'！' + u'!');
    return toUtf8(text);
}

}  // namespace

void TextEdit::setText(std::u16string text) {
    text_ = std::move(text);
    caret_ = anchor_ = text_.size();
}

void TextEdit::write(std::string_view written) {
    const std::string seen = withoutUnseen(written);
    std::string kept = seen;
    if (allowed) {
        kept = allowed(seen);
        // A Chinese keyboard may write digits and letters as wide as its signs.
        if (std::string more = allowed(narrow(seen)); utf16Length(more) > utf16Length(kept)) kept = std::move(more);
    }
    if (!severalLines) std::erase(kept, '\n');
    if (kept.empty()) return;
    erase(selectionBegin(), selectionEnd());
    const std::u16string fresh = toUtf16(longest ? fitting(std::move(kept)) : kept);
    text_.insert(caret_, fresh);
    moveTo(caret_ + fresh.size(), false);
}

std::string TextEdit::fitting(std::string fresh) const {
    const std::size_t room = longest - std::min(longest, length(toUtf8(text_)));
    for (std::size_t units = room; fresh = utf16Prefix(fresh, units), length(fresh) > room;) --units;
    return fresh;
}

void TextEdit::press(WindowEvent::Key key, bool shift) {
    using Key = WindowEvent::Key;
    const bool selecting = caret_ != anchor_;
    switch (key) {
        case Key::Backspace:
            return selecting ? erase(selectionBegin(), selectionEnd()) : erase(before(caret_), caret_);
        case Key::Delete:
            return selecting ? erase(selectionBegin(), selectionEnd()) : erase(caret_, after(caret_));
        case Key::Left:
            return moveTo(selecting && !shift ? selectionBegin() : before(caret_), shift);
        case Key::Right:
            return moveTo(selecting && !shift ? selectionEnd() : after(caret_), shift);
        case Key::Home:
        case Key::Top:
            return moveTo(0, shift);
        case Key::End:
        case Key::Bottom:
            return moveTo(text_.size(), shift);
        case Key::Enter:
            return write("\n");
        case Key::SelectAll:
            anchor_ = 0;
            caret_ = text_.size();
            return;
        default:
            return;
    }
}

void TextEdit::moveTo(std::size_t place, bool selecting) {
    caret_ = std::min(place, text_.size());
    if (!selecting) anchor_ = caret_;
}

std::size_t TextEdit::before(std::size_t place) const {
    if (place == 0) return 0;
    return place >= 2 && isSecondHalf(text_[place - 1]) ? place - 2 : place - 1;
}

std::size_t TextEdit::after(std::size_t place) const {
    if (place >= text_.size()) return text_.size();
    return place + 1 < text_.size() && isSecondHalf(text_[place + 1]) ? place + 2 : place + 1;
}

void TextEdit::erase(std::size_t begin, std::size_t end) {
    text_.erase(begin, end - begin);
    moveTo(begin, false);
}

}  // namespace kit
