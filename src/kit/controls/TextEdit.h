#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "kit/base/Utf8.h"
#include "kit/platform/Window.h"

namespace kit {

// A text under the keys: what they write, where the caret stands and what is selected. Places are in UTF-16 units.
class TextEdit {
public:
    std::function<std::string(std::string_view)> allowed = {};          // keeps what may be written; none: all
    std::size_t longest = 0;                                            // 0: any length
    std::function<std::size_t(std::string_view)> length = utf16Length;  // no character counts less than its units
    bool severalLines = false;

    const std::u16string& text() const { return text_; }
    std::size_t caret() const { return caret_; }
    std::size_t selectionBegin() const { return std::min(caret_, anchor_); }
    std::size_t selectionEnd() const { return std::max(caret_, anchor_); }
    std::u16string selectedText() const { return text_.substr(selectionBegin(), selectionEnd() - selectionBegin()); }

    // By code: nothing is refused. The caret goes to the end.
    void setText(std::u16string text);
    // What the input method has committed: refused characters are left out, and what is too long is cut.
    void write(std::string_view text);
    void press(WindowEvent::Key key, bool shift);  // all keys but those of the clipboard
    void moveTo(std::size_t place, bool selecting);

private:
    std::size_t before(std::size_t place) const;  // never between the halves of one character
    std::size_t after(std::size_t place) const;
    void erase(std::size_t begin, std::size_t end);
    std::string fitting(std::string fresh) const;

    std::u16string text_;
    std::size_t caret_ = 0, anchor_ = 0;
};

}  // namespace kit
