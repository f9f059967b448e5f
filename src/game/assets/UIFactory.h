#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/assets/ThemeNames.h"
#include "kit/controls/Button.h"
#include "kit/controls/ImageLoader.h"
#include "kit/controls/Label.h"
#include "kit/controls/LayoutGroup.h"
#include "kit/controls/List.h"
#include "kit/controls/Panel.h"
#include "kit/controls/ScrollContainer.h"
#include "kit/controls/TextInput.h"
#include "kit/display/Image.h"

namespace game {

// One call makes a control, gives it a look, places and sizes it and puts it in front of everything in its parent. A
// size that is left out is measured. `own` sets what has no field.
//
//     UIFactory::label(this, {.text = "赵云", .x = 40, .y = 96, .theme = LABEL_NAME_YELLOW});
//     UIFactory::button(this, {.label = "购买", .x = 300, .y = 420, .theme = BUTTON_NAME_GREEN, .onTriggered = buy});
namespace UIFactory {

template <class T>
using Own = std::function<void(T&)>;
using Length = std::optional<float>;

struct ImageOptions {
    kit::TexturePtr source;
    float x = 0, y = 0;
    Length width = {}, height = {};
    Own<kit::Image> own = {};
};
std::shared_ptr<kit::Image> image(kit::Sprite* parent, const ImageOptions& options);

struct ImageLoaderOptions {
    kit::TexturePtr source = {};
    std::string_view address = {};  // of a picture in the web: it is shown when it has come
    float x = 0, y = 0;
    Length width = {}, height = {};
    Own<kit::ImageLoader> own = {};
};
std::shared_ptr<kit::ImageLoader> imageLoader(kit::Sprite* parent, const ImageLoaderOptions& options = {});

struct ButtonOptions {
    std::string label = {};
    float x = 0, y = 0;
    Length width = {}, height = {};
    std::string_view theme = {};
    kit::PerState<kit::Skin> skins = {};
    std::function<void()> onTriggered = {};
    Own<kit::Button> own = {};
};
std::shared_ptr<kit::Button> button(kit::Sprite* parent, const ButtonOptions& options);
inline std::function<void()> click;  // what each of them does first when it is tapped

struct LabelOptions {
    std::string text = {};
    float x = 0, y = 0;
    Length width = {}, height = {};
    std::string_view theme = {};
    std::optional<kit::TextFormat> textFormat = {};  // in place of the look's own
    Own<kit::Label> own = {};
};
std::shared_ptr<kit::Label> label(kit::Sprite* parent, const LabelOptions& options);

struct TextInputOptions {
    std::string text = {}, prompt = {};
    float x = 0, y = 0;
    Length width = {}, height = {};
    std::string_view theme = {};
    std::optional<kit::TextFormat> promptTextFormat = {};
    Own<kit::TextInput> own = {};
};
std::shared_ptr<kit::TextInput> textinput(kit::Sprite* parent, const TextInputOptions& options);

struct QuadOptions {
    float x = 0, y = 0, width = 0, height = 0;
    kit::Colour color = kit::BLACK;
    Own<kit::Quad> own = {};
};
std::shared_ptr<kit::Quad> quad(kit::Sprite* parent, const QuadOptions& options);

std::shared_ptr<kit::Sprite> sprite(kit::Sprite* parent, float x = 0, float y = 0);

// Of these three, a size that is given here, or left open, counts before what `own` sets.
template <class T>
struct HolderOptions {
    float x = 0, y = 0;
    Length width = {}, height = {};
    std::string_view theme = {};
    Own<T> own = {};
};
std::shared_ptr<kit::Panel> panel(kit::Sprite* parent, const HolderOptions<kit::Panel>& options = {});
std::shared_ptr<kit::LayoutGroup> container(kit::Sprite* parent, const HolderOptions<kit::LayoutGroup>& options = {});
std::shared_ptr<kit::ScrollContainer> scrollContainer(kit::Sprite* parent,
                                                      const HolderOptions<kit::ScrollContainer>& options = {});

struct ListOptions {
    float x = 0, y = 0;
    Length width = {}, height = {};
    std::string_view theme = {};
    std::optional<kit::Layout> layout = {};
    std::function<void()> changeHandle = {};
    Own<kit::List> own = {};
};
void finishList(kit::Sprite* parent, const std::shared_ptr<kit::List>& list, const ListOptions& options);

// A list of entries, each shown by a row of its own class: list<Prop, PropRow>(this, {.width = 680, .height = 440}).
// Rows that need something to be made with, or come from a pool, are made by `makeRow`.
template <class Entry, class Row>
std::shared_ptr<kit::ListOf<Entry>> list(kit::Sprite* parent, const ListOptions& options,
                                         std::function<std::shared_ptr<Row>()> makeRow = {}) {
    auto made = std::make_shared<kit::ListOf<Entry>>();
    if (makeRow)
        made->useRow(std::move(makeRow));
    else if constexpr (std::is_default_constructible_v<Row>)
        made->template useRow<Row>();
    finishList(parent, made, options);
    return made;
}

}  // namespace UIFactory
}  // namespace game
