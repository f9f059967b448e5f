#include "kit/controls/TextInput.h"

#include <algorithm>

#include "kit/base/Utf8.h"
#include "kit/display/Image.h"
#include "kit/display/Stage.h"

namespace kit {
namespace {

constexpr int BLINK = 530;  // ms
constexpr float CARET_WIDTH = 2;

// All that a finger can reach, in their order.
void findFields(const Sprite& within, std::vector<TextInput*>& found) {
    for (const auto& child : within.children()) {
        auto* field = dynamic_cast<TextInput*>(child.get());
        if (const auto* inner = dynamic_cast<const Sprite*>(child.get()); inner && !field) findFields(*inner, found);
        if (!field || !field->enabled()) continue;
        const Rect place = field->boundsIn(*field->stage());
        const DisplayObject* top = field->stage()->hit({place.x + place.width / 2, place.y + place.height / 2});
        if (top && field->contains(*top)) found.push_back(field);
    }
}

}  // namespace

TextInput::TextInput(std::string text)
    : window_(add<Sprite>()),
      page_(window_->add<Sprite>()),
      marks_(page_->add<Sprite>()),
      field_(page_->add<TextField>()),
      prompt_(window_->add<TextField>()),
      caret_(page_->add<Quad>(CARET_WIDTH, 1.f)) {
    solid = true;
    window_->touchable = false;
    caret_->visible = false;
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
    on(Event::FOCUS_IN, [this](const Event&) { focusChanged(true); });
    on(Event::FOCUS_OUT, [this](const Event&) { focusChanged(false); });
    edit_.setText(toUtf16(text));
    text_ = std::move(text);
}

void TextInput::setText(std::string text) {
    if (text == text_) return;
    endsLine_ = false;
    edit_.setText(toUtf16(text));
    composing_.clear();
    edited();
}

void TextInput::setPrompt(std::string prompt) {
    prompt_->setText(std::move(prompt));
    invalidate();
}

void TextInput::setLongest(std::size_t longest, std::function<std::size_t(std::string_view)> length) {
    edit_.longest = longest;
    edit_.length = std::move(length);
}

void TextInput::focus() {
    if (stage() && enabled()) stage()->focus(shared_from_this());
}

bool TextInput::isFocused() const {
    return stage() && stage()->focused().get() == this;
}

void TextInput::onRemovedFromStage() {
    focusChanged(false);
}

void TextInput::focusChanged(bool focused) {
    focused_.end();
    edit_.write(toUtf8(std::exchange(composing_, {})));  // what the player sees in the field counts
    finger_.reset();
    edited();
    caret_->visible = focused;
    if (!focused) return;
    focused_.onEnd([this, at = stage()] {
        if (at->focused().get() == this) at->focus(nullptr);  // it leaves the stage
    });
    Scheduler::current().every(focused_, BLINK, [this] { caret_->visible = !caret_->visible; });
    stage()->onTouch(focused_, [this](const Touch& touch) {
        if (touch.phase == TouchPhase::Began && touch.target && !contains(*touch.target)) stage()->focus(nullptr);
    });
}

void TextInput::touched(const Touch& touch) {
    if (!enabled() || touch.phase == TouchPhase::Hover) return;
    if (touch.phase == TouchPhase::Began && !finger_) {
        if (!isFocused()) focus();
        finger_ = touch.id;
    }
    if (finger_ != touch.id || !composing_.empty()) return;
    endsLine_ = false;
    const std::size_t place = field_->characterAt(touch.at(*field_));
    edit_.moveTo(place, touch.phase != TouchPhase::Began);
    if (touch.phase == TouchPhase::Ended && touch.taps == 2) edit_.press(WindowEvent::Key::SelectAll, false);
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled) finger_.reset();
    invalidate();
}

void TextInput::take(const WindowEvent& event) {
    if (!enabled()) return;
    if (event.kind != WindowEvent::Kind::Key) endsLine_ = false;
    if (event.kind == WindowEvent::Kind::Composing) {
        composing_ = toUtf16(event.text);
    } else if (event.kind == WindowEvent::Kind::Text) {
        composing_.clear();
        edit_.write(event.text);
    } else if (event.kind == WindowEvent::Kind::Key && composing_.empty()) {
        press(event.key, event.shift);
    }
    edited();
}

void TextInput::press(WindowEvent::Key key, bool shift) {
    using Key = WindowEvent::Key;
    validate();
    const Rect caret = caretBounds();
    endsLine_ = false;
    switch (key) {
        case Key::Home:
        case Key::End:
            return moveToEdge(caret, key == Key::End, shift);
        case Key::Copy:
            return copy(false);
        case Key::Cut:
            return copy(true);
        case Key::Paste:
            return edit_.write(clipboard());
        case Key::Up:
            return moveLine(caret, -1, shift);
        case Key::Down:
            return moveLine(caret, 1, shift);
        case Key::Enter:
            if (edit_.severalLines) return edit_.press(key, shift);
            return dispatch(Event::ENTER);
        case Key::Tab:
            return handOn(shift);
        default:
            return edit_.press(key, shift);
    }
}

void TextInput::handOn(bool back) {
    std::vector<TextInput*> fields;
    findFields(*stage(), fields);
    if (back) std::ranges::reverse(fields);
    const auto own = std::ranges::find(fields, this);
    if (own == fields.end()) return;
    (own + 1 == fields.end() ? fields.front() : own[1])->focus();
}

void TextInput::moveLine(const Rect& caret, int lines, bool shift) {
    const float level = caret.y + caret.height * (0.5f + static_cast<float>(lines));
    if (level >= 0) edit_.moveTo(field_->characterAt({caret.x, level}), shift);
}

void TextInput::moveToEdge(const Rect& caret, bool isEnd, bool shift) {
    constexpr float FAR = 1e6f;
    const std::size_t outermost = field_->characterAt({isEnd ? FAR : -FAR, caret.y + caret.height / 2});
    edit_.moveTo(outermost, shift);
    endsLine_ = isEnd && outermost < edit_.text().size() && edit_.text()[outermost] != u'\n';
    if (endsLine_) edit_.press(WindowEvent::Key::Right, shift);
}

Rect TextInput::caretBounds() const {
    const std::size_t at = edit_.caret() + composing_.size();
    if (!endsLine_) return field_->characterBounds(at);
    const Rect last = field_->characterBounds(at - 1);
    return {last.right(), last.y, 0, last.height};
}

Rect TextInput::caretOnStage() {
    validate();
    return caret_->boundsIn(*stage());
}

void TextInput::copy(bool cut) {
    if (password_ || edit_.selectedText().empty()) return;
    setClipboard(toUtf8(edit_.selectedText()));
    if (cut) edit_.press(WindowEvent::Key::Delete, false);
}

void TextInput::edited() {
    invalidate();
    if (isFocused()) caret_->visible = true;
    std::string now = toUtf8(edit_.text());
    if (now == text_) return;
    text_ = std::move(now);
    dispatch(Event::CHANGE);
}

std::u16string TextInput::shown() const {
    std::u16string all = edit_.text();
    if (password_) all.assign(all.size(), u'●');
    return all.insert(edit_.caret(), composing_);
}

void TextInput::prepare() {
    setBackground(look_.background);
    field_->setFormat(look_.format);
    field_->setText(toUtf8(shown()));
    prompt_->setFormat(look_.promptFormat);
    prompt_->visible = shown().empty();
    caret_->tint = look_.format.colour;
}

Size TextInput::measured(const Given&) {
    const Rect text = (shown().empty() ? prompt_ : field_)->textBounds();
    return Size{text.width + look_.padding.across(), text.height + look_.padding.upright()}.atLeast(backgroundSize());
}

void TextInput::arrange(Size size) {
    const Size room = {size.width - look_.padding.across(), size.height - look_.padding.upright()};
    const std::optional<float> wrap = edit_.severalLines ? std::optional(room.width) : std::nullopt;
    field_->setWrap(wrap);
    prompt_->setWrap(wrap);
    window_->x = look_.padding.left;
    window_->y = look_.padding.top;
    window_->clip = Rect{0, 0, room.width, room.height};

    const Rect caret = caretBounds();
    caret_->x = caret.x;
    caret_->y = caret.y;
    caret_->setHeight(caret.height);
    markSelection();

    // The written text moves so far that the caret can be seen, and leaves no room free that it could fill.
    const auto follow = [](float now, float begin, float end, float text, float view) {
        const float least = view - std::max(text, end);
        return std::min(0.f, std::max({std::min(now, view - end), -begin, least}));
    };
    const Rect text = field_->textBounds();
    const float free = room.width - text.right() - CARET_WIDTH;
    page_->x = look_.format.align == Align::Centre && free > 0
                   ? free / 2
                   : follow(page_->x, caret.x, caret.x + CARET_WIDTH, text.right() + CARET_WIDTH, room.width);
    page_->y = edit_.severalLines ? follow(page_->y, caret.y, caret.bottom(), text.bottom(), room.height)
                                  : (room.height - caret.height) / 2;
    prompt_->y = edit_.severalLines ? 0 : (room.height - prompt_->textBounds().bottom()) / 2;
}

// The selection as a pale ground, what is being composed with a line below it.
void TextInput::markSelection() {
    marks_->removeAll();
    const bool composing = !composing_.empty();
    const std::size_t begin = composing ? edit_.caret() : edit_.selectionBegin();
    const std::size_t end = composing ? begin + composing_.size() : edit_.selectionEnd();
    if (!isFocused()) return;
    for (std::size_t i = begin; i < end; ++i) {
        const Rect place = field_->characterBounds(i);
        auto mark = marks_->add<Quad>(place.width, composing ? 1.f : place.height, look_.format.colour);
        mark->opacity = composing ? 1 : 0.3f;
        mark->x = place.x;
        mark->y = composing ? place.bottom() : place.y;
    }
}

}  // namespace kit
