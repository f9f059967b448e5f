#pragma once

#include "kit/base/Scheduler.h"
#include "kit/controls/Control.h"
#include "kit/controls/Tap.h"
#include "kit/controls/TextEdit.h"

namespace kit {

// A field to write in. It sends CHANGE when the text changes, also by code, FOCUS_IN and FOCUS_OUT, and ENTER.
class TextInput : public Control {
public:
    struct Look {
        Skin background = {};
        TextFormat format = {}, promptFormat = {};
        Paddings padding = {};
    };

    explicit TextInput(std::string text = {});

    Look& restyle() { return invalidate(), look_; }

    const std::string& text() const { return text_; }
    void setText(std::string text);
    void setPrompt(std::string prompt);  // shown while nothing is written
    void setAllowed(std::function<std::string(std::string_view)> allowed) { edit_.allowed = std::move(allowed); }
    // 0: any length. Others count than UTF-16 units where `length` says so.
    void setLongest(std::size_t longest, std::function<std::size_t(std::string_view)> length = utf16Length);
    void setPassword(bool password) { change(password_, password); }
    void setSeveralLines(bool several) { change(edit_.severalLines, several); }

    void focus();  // opens the keyboard
    bool isFocused() const;
    Rect caretOnStage();
    // What the keyboard and the input method send while this has the focus.
    void take(const WindowEvent& event);

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;
    void onRemovedFromStage() override;

private:
    void touched(const Touch& touch);
    void focusChanged(bool focused);
    void press(WindowEvent::Key key, bool shift);
    void handOn(bool back);
    void moveLine(const Rect& caret, int lines, bool shift);
    void moveToEdge(const Rect& caret, bool isEnd, bool shift);
    Rect caretBounds() const;
    void copy(bool cut);
    void edited();  // tells of it when the text has changed
    std::u16string shown() const;
    void markSelection();

    Look look_;
    TextEdit edit_;
    std::string text_;
    std::u16string composing_;  // what the input method has not committed yet
    std::shared_ptr<Sprite> window_, page_, marks_;
    std::shared_ptr<TextField> field_, prompt_;
    std::shared_ptr<DisplayObject> caret_;
    Scope focused_;
    std::optional<int> finger_;
    bool password_ = false;
    bool endsLine_ = false;  // the caret: where a line is broken, it may stand there or before the next one
};

}  // namespace kit
