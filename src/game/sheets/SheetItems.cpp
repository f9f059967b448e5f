#include "game/sheets/SheetItems.h"

#include <algorithm>
#include <cstdio>
#include <numbers>
#include <stdexcept>

#include "game/assets/HaveHtmlImageLabel.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/rules/Language.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/ButtonGlow.h"
#include "game/widgets/IntegratedResourceBar.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"
#include "kit/controls/NumericStepper.h"
#include "kit/controls/PageIndicator.h"
#include "kit/controls/Slider.h"
#include "kit/controls/TabBar.h"
#include "kit/controls/Tap.h"
#include "kit/display/Filter.h"

namespace game::SheetItems {
namespace {

using kit::DisplayObject;
using Made = std::shared_ptr<DisplayObject>;

constexpr std::pair<std::string_view, kit::Colour> COLOURS[] = {
    {"heading", SETTING_TITLE_TEXT_COLOR},  // and the name of what is chosen
    {"name", YELLOW_TEXT_COLOR},            // in lists, and words for things
    {"text", PRIMARY_TEXT_COLOR},           // what one reads
    {"bright", kit::WHITE},                 // the same on lit rows
    {"caption", 0xB5A48C},                  // and remarks
    {"price", 0xFFE9A8},                    // sums to pay, values of the next level
    {"gain", GAIN_COLOR},
    {"missing", LACKING_COLOR},
    {"waiting", WAITING_COLOR},
};

float number(const Value& item, std::string_view name, double otherwise = 0) {
    return static_cast<float>(item[name].real(otherwise));
}

UIFactory::Length length(const Value& item, std::string_view side) {
    return item[side].isNumber() ? UIFactory::Length(number(item, side)) : UIFactory::Length();
}

kit::Given size(const Value& item) {
    return {.width = length(item, "w"), .height = length(item, "h")};
}

kit::Colour colour(const Value& value, kit::Colour otherwise) {
    const std::string& text = value.text();
    if (text.starts_with('#')) return static_cast<kit::Colour>(std::stoul(text.substr(1), nullptr, 16));
    for (const auto& [name, known] : COLOURS)
        if (name == text) return known;
    return value.isNumber() ? static_cast<kit::Colour>(value.integer()) : otherwise;
}

kit::TextFormat format(const Value& item) {
    const std::string& align = item["align"].text();
    kit::TextFormat made = textFormat(number(item, "size", 24), colour(item["colour"], PRIMARY_TEXT_COLOR),
                                      align == "centre"  ? kit::Align::Centre
                                      : align == "right" ? kit::Align::Right
                                                         : kit::Align::Left);
    if (item["font"].isText()) made.font = item["font"].text();
    made.bold = item["bold"].boolean();
    made.leading = number(item, "leading");
    return made;
}

kit::Rect rectangle(const Value& sides) {
    const auto side = [&](int i) { return static_cast<float>(sides[i].real()); };
    return {side(0), side(1), side(2), side(3)};
}

// How far a wide scene goes on at either side of the design.
float margin() {
    return std::max(0.F, static_cast<float>(Global::SCENE_WIDTH - 960) / 2);
}

// ---- how each kind is made, and what of it can change

void showPressed(kit::Image& image, const Value& item) {
    image.onTouch(image.life(), [&image, item, tap = kit::Tap()](const kit::Touch& touch) mutable {
        tap.ended(touch, image);
        image.setTexture(SheetFile::picture(item[tap.isDown() ? "pressed" : "image"].text()));
    });
}
Made makeImage(const Value& item) {
    if (item.has("slice")) return std::make_shared<kit::SlicedImage>(nullptr, rectangle(item["slice"]));
    const auto image = std::make_shared<kit::Image>(nullptr);
    if (item.has("pressed")) showPressed(*image, item);
    return image;
}
void showImage(DisplayObject& object, const Value& item) {
    auto& image = static_cast<kit::Image&>(object);
    image.setTexture(SheetFile::picture(item["image"].text()));
    image.fitTexture();
    if (const auto width = length(item, "w")) image.setWidth(*width);
    if (const auto height = length(item, "h")) image.setHeight(*height);
}

void showGround(DisplayObject& object, const Value& item) {
    auto& image = static_cast<kit::Image&>(object);
    image.setTexture(SheetFile::picture(item["ground"].text()));
    image.setWidth(960 + 2 * margin()), image.setHeight(number(item, "h", 640));
    image.pivotX = margin();
}

Made makeLabel(const Value& item) {
    const auto label = std::make_shared<kit::Label>();
    label->addStyle(item["style"].isText() ? std::string_view(item["style"].text()) : "none");
    return label;
}
void showLabel(DisplayObject& object, const Value& item) {
    auto& label = static_cast<kit::Label&>(object);
    label.setSize(size(item));
    if (!item.has("style")) label.setFormat(format(item));
    if (item.has("wrap")) label.setWrap(item["wrap"].boolean());
    label.setShrinks(true);
    const bool hasRim = !item["rim"].isNull();
    label.setOutline(colour(item["rim"], kit::BLACK), number(item, "outline", hasRim ? 1 : 0));
    label.setText(item["label"].asText());
}

// <font color='caption'> names a colour as items do.
std::string withColours(std::string html) {
    for (const auto& [name, known] : COLOURS) {
        char number[16];
        std::snprintf(number, sizeof number, "color='#%06X'", known);
        html = kit::replaced(std::move(html), "color='" + std::string(name) + "'", number);
    }
    return html;
}

Made makeHtml(const Value&) {
    return std::make_shared<HaveHtmlImageLabel>();
}
void showHtml(DisplayObject& object, const Value& item) {
    auto& text = static_cast<HaveHtmlImageLabel&>(object);
    text.setFormat(format(item));
    text.setSize(size(item));
    text.setWrap(item.has("w"));
    text.setHtml(withColours(item["html"].asText()));
}

Made makeScroll(const Value&) {
    const auto view = std::make_shared<kit::ScrollContainer>();
    view->restyle().horizontal = false;
    view->contents().add<HaveHtmlImageLabel>();
    return view;
}
void showScroll(DisplayObject& object, const Value& item) {
    auto& view = static_cast<kit::ScrollContainer&>(object);
    view.setSize(size(item));
    Value text = item;
    text.remove("h");
    text.set("html", item["scroll"]);
    showHtml(*view.contents().children().front(), text);
    view.scrollTo({});
}

Made makeButton(const Value& item) {
    const auto button = std::make_shared<kit::Button>();
    button->addStyle(item["style"].isText() ? std::string_view(item["style"].text()) : BUTTON_NAME_GREEN);
    return button;
}
void showButton(DisplayObject& object, const Value& item) {
    auto& button = static_cast<kit::Button&>(object);
    button.setSize(size(item));
    button.setLabel(item["button"].asText());
    if (item.has("means")) button.setMeaning(item["means"].asText());
    if (item.has("selected")) button.setSelectedSilently(item["selected"].boolean());
    item["glow"].boolean() ? setEffForButton(button) : removeEffForButton(button);
}

Made makeInput(const Value& item) {
    const auto input = std::make_shared<kit::TextInput>();
    input->addStyle(item["style"].isText() ? std::string_view(item["style"].text()) : TEXTINPUT_NAME_GRAY);
    input->setText(item["input"].asText());
    return input;
}
void showInput(DisplayObject& object, const Value& item) {
    auto& input = static_cast<kit::TextInput&>(object);
    input.setSize(size(item));
    input.setPrompt(item["prompt"].asText());
}

Made makeTabs(const Value& item) {
    const auto tabs = std::make_shared<kit::TabBar>();
    tabs->restyle() = {.vertical = item["vertical"].boolean(),
                       .gap = number(item, "gap", -12),
                       .tabStyle = item["style"].isText() ? item["style"].text() : std::string(GEN_TAB),
                       .tabSize = {.width = length(item, "tabWidth"), .height = length(item, "tabHeight")}};
    std::vector<std::string> labels;
    for (const Value& label : item["tabs"].items()) labels.push_back(message(label).asText());
    tabs->setTabs(labels);
    for (std::size_t i = 0; i < labels.size(); ++i) tabs->tab(i).name = item["name"].text() + std::to_string(i);
    return tabs;
}
void showTabs(DisplayObject& object, const Value& item) {
    auto& tabs = static_cast<kit::TabBar&>(object);
    if (const auto width = length(item, "w")) tabs.setWidth(*width);
    if (item.has("selected")) tabs.selectSilently(item["selected"].integer());
}

Made makeSlider(const Value& item) {
    const auto slider = std::make_shared<kit::Slider>(number(item, "from"), number(item, "to", 100));
    slider->addStyle(SLIDER_NAME_GAMESET);
    return slider;
}
void showSlider(DisplayObject& object, const Value& item) {
    auto& slider = static_cast<kit::Slider&>(object);
    if (const auto width = length(item, "w")) slider.setWidth(*width);
    slider.setValue(item["slider"].real());
}

Made makeCheck(const Value&) {
    return std::make_shared<kit::Check>();
}
void showCheck(DisplayObject& object, const Value& item) {
    auto& check = static_cast<kit::Check&>(object);
    check.setLabel(item["check"].asText());
    check.setSelectedSilently(item["on"].boolean());
}

Made makeStepper(const Value&) {
    return std::make_shared<kit::NumericStepper>();
}
void showStepper(DisplayObject& object, const Value& item) {
    auto& stepper = static_cast<kit::NumericStepper&>(object);
    stepper.setRange(item["from"].integer(1), item["to"].integer(999));
    stepper.setSize(size(item));
    stepper.setTyped(item["typed"].boolean(true));
    stepper.setValue(item["stepper"].integer());
}

Made makeDots(const Value&) {
    return std::make_shared<kit::PageIndicator>();
}
void showDots(DisplayObject& object, const Value& item) {  // [pages, the shown one]
    auto& dots = static_cast<kit::PageIndicator&>(object);
    dots.setPages(item["dots"][0].integer());
    dots.setPage(item["dots"][1].integer());
}

Made makeQuad(const Value& item) {
    return std::make_shared<kit::Quad>(number(item, "w", 960), number(item, "h", 640));
}
void showQuad(DisplayObject& object, const Value& item) {
    object.tint = colour(item["quad"], kit::BLACK);
    object.setWidth(number(item, "w", 960)), object.setHeight(number(item, "h", 640));
}

Made makeHolder(const Value&) {
    return std::make_shared<kit::Sprite>();
}
void showHolder(DisplayObject& object, const Value& item) {
    if (item.has("clip")) static_cast<kit::Sprite&>(object).clip = rectangle(item["clip"]);
}

// One for the whole game each: the screen that shows it last has it.
void showTitle(DisplayObject& object, const Value& item) {
    TipTitleBar::addChileTitleBar(SheetFile::picture(item["title"].text()), static_cast<kit::Sprite&>(object));
}
void showPurse(DisplayObject& object, const Value& item) {
    IntegratedResourceBar::addchildResourceBar(static_cast<kit::Sprite&>(object), item["purse"].text(), {});
}

struct Kind {
    std::string_view name;
    Made (*make)(const Value& item);
    void (*show)(DisplayObject& object, const Value& item);
};

constexpr Kind KINDS[] = {
    {"image", makeImage, showImage},    {"label", makeLabel, showLabel},       {"html", makeHtml, showHtml},
    {"scroll", makeScroll, showScroll}, {"button", makeButton, showButton},    {"input", makeInput, showInput},
    {"tabs", makeTabs, showTabs},       {"slider", makeSlider, showSlider},    {"check", makeCheck, showCheck},
    {"dots", makeDots, showDots},       {"stepper", makeStepper, showStepper}, {"quad", makeQuad, showQuad},
    {"title", makeHolder, showTitle},   {"purse", makeHolder, showPurse},      {"group", makeHolder, showHolder},
    {"sheet", makeHolder, showHolder},  {"list", makeHolder, showHolder},      {"grid", makeHolder, showHolder},
    {"ground", makeImage, showGround},
};

const Kind& kindOf(const Value& item) {
    for (const Kind& kind : KINDS)
        if (item.has(kind.name)) return kind;
    throw std::runtime_error("a sheet holds something unknown: " + kit::json::write(item));
}

void anchor(DisplayObject& object, const std::string& where) {
    if (where.empty()) return;
    const kit::Rect own = object.bounds();
    object.pivotX = own.x + own.width / 2;
    if (where == "centre") object.pivotY = own.y + own.height / 2;
    if (where == "bottom") object.pivotY = own.y + own.height;
}

}  // namespace

Value message(const Value& written) {
    const std::string_view text = Language::text(written.text());
    return text.empty() ? written : Value(text);
}

Made make(kit::Sprite& parent, const Value& item) {
    Made made = kindOf(item).make(item);
    made->name = item["name"].text();
    if (auto* control = dynamic_cast<kit::Control*>(made.get()))
        QARNTheme::dress(*control);  // a list's rows join later
    return parent.add(std::move(made));
}

void show(DisplayObject& object, const Value& item) {
    kindOf(item).show(object, item);
    anchor(object, item["anchor"].text());
    object.x = number(item, "x"), object.y = number(item, "y");
    if (item.has("edge")) object.x += item["edge"].text() == "left" ? -margin() : margin();
    const float scale = number(item, "scale", 1);
    object.scaleX = item["flip"].boolean() ? -scale : scale, object.scaleY = scale;
    object.rotation = number(item, "turn") * std::numbers::pi_v<float> / 180;
    object.opacity = number(item, "alpha", 1);
    if (item.has("tint")) object.tint = colour(item["tint"], kit::WHITE);
    object.filter = item["grey"].boolean() ? kit::Filter::greyscale() : nullptr;
    if (item["add"].boolean()) object.blend = kit::Blend::Add;
    if (item.has("touchable")) object.touchable = item["touchable"].boolean();
    if (auto* control = dynamic_cast<kit::Control*>(&object); control && item.has("enabled"))
        control->setEnabled(item["enabled"].boolean());
}

void listen(DisplayObject& object, std::function<void(int)> call) {
    const auto whenChanged = [&](auto& control, auto value) {
        control.on(kit::Event::CHANGE, [&control, value, call](const kit::Event&) { call(value(control)); });
    };
    if (auto* check = dynamic_cast<kit::Check*>(&object))
        whenChanged(*check, [](const kit::Check& box) { return static_cast<int>(box.selected()); });
    else if (auto* tabs = dynamic_cast<kit::TabBar*>(&object))
        whenChanged(*tabs, [](const kit::TabBar& bar) { return bar.selected(); });
    else if (auto* slider = dynamic_cast<kit::Slider*>(&object))
        whenChanged(*slider, [](const kit::Slider& one) { return static_cast<int>(one.value()); });
    else if (auto* stepper = dynamic_cast<kit::NumericStepper*>(&object))
        whenChanged(*stepper, [](const kit::NumericStepper& one) { return one.value(); });
    else if (auto* dots = dynamic_cast<kit::PageIndicator*>(&object))
        whenChanged(*dots, [](const kit::PageIndicator& one) { return one.page(); });
}

}  // namespace game::SheetItems
