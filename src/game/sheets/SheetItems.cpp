#include "game/sheets/SheetItems.h"

#include <algorithm>
#include <numbers>
#include <stdexcept>

#include "game/assets/HaveHtmlImageLabel.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/assets/Written.h"
#include "game/core/Global.h"
#include "game/rules/Language.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/ButtonGlow.h"
#include "game/widgets/IntegratedResourceBar.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Json.h"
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

UIFactory::Length length(const Value& item, std::string_view side) {
    return item[side].isNumber() ? UIFactory::Length(number(item, side)) : UIFactory::Length();
}

kit::Given size(const Value& item) {
    return {.width = length(item, "w"), .height = length(item, "h")};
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
    if (item.has("slice")) return std::make_shared<kit::SlicedImage>(nullptr, writtenRect(item["slice"]));
    const auto image = std::make_shared<kit::Image>(nullptr);
    if (item.has("pressed")) showPressed(*image, item);
    return image;
}
void showImage(kit::Image& image, const Value& item) {
    image.setTexture(SheetFile::picture(item["image"].text()));
    image.fitTexture();
    if (const auto width = length(item, "w")) image.setWidth(*width);
    if (const auto height = length(item, "h")) image.setHeight(*height);
}

void showGround(kit::Image& image, const Value& item) {
    image.setTexture(SheetFile::picture(item["ground"].text()));
    image.setWidth(960 + 2 * margin()), image.setHeight(number(item, "h", 640));
    image.pivotX = margin();
}

void showLabel(kit::Label& label, const Value& item) {
    label.setSize(size(item));
    if (!item.has("style")) label.setFormat(writtenFormat(item));
    if (item.has("wrap")) label.setWrap(item["wrap"].boolean());
    label.setShrinks(true);
    const bool hasRim = !item["rim"].isNull();
    label.setOutline(writtenColour(item["rim"], kit::BLACK), number(item, "outline", hasRim ? 1 : 0));
    label.setText(item["label"].asText());
}

void showHtml(HaveHtmlImageLabel& text, const Value& item) {
    text.setFormat(writtenFormat(item));
    text.setSize(size(item));
    text.setWrap(item.has("w") && item["wrap"].boolean(true));
    text.setShrinks(true);
    text.setHtml(withColours(item["html"].asText()));
}

Made makeScroll(const Value&) {
    const auto view = std::make_shared<kit::ScrollContainer>();
    view->restyle().horizontal = false;
    view->contents().add<HaveHtmlImageLabel>();
    return view;
}
void showScroll(kit::ScrollContainer& view, const Value& item) {
    view.setSize(size(item));
    Value text = item;
    text.remove("h");
    text.set("html", item["scroll"]);
    showHtml(static_cast<HaveHtmlImageLabel&>(*view.contents().children().front()), text);
    view.scrollTo({});
}

void showButton(kit::Button& button, const Value& item) {
    if (item.has("skin"))
        button.restyle().skins = {.normal = SheetFile::picture(item["skin"].text()),
                                  .pressed = SheetFile::picture(item["pressed"].text())};
    button.setSize(size(item));
    button.setLabel(item["button"].asText());
    if (item.has("means")) button.setMeaning(item["means"].asText());
    if (item.has("selected")) button.setSelectedSilently(item["selected"].boolean());
    item["glow"].boolean() ? setEffForButton(button) : removeEffForButton(button);
}

Made makeInput(const Value& item) {
    return std::make_shared<kit::TextInput>(item["input"].asText());
}
void showInput(kit::TextInput& input, const Value& item) {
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
void showTabs(kit::TabBar& tabs, const Value& item) {
    if (const auto width = length(item, "w")) tabs.setWidth(*width);
    if (item.has("selected")) tabs.selectSilently(item["selected"].integer());
}

void showSlider(kit::Slider& slider, const Value& item) {
    if (const auto width = length(item, "w")) slider.setWidth(*width);
    slider.setRange(number(item, "from"), number(item, "to", 100));
    slider.setValue(item["slider"].real());
}

void showCheck(kit::Check& check, const Value& item) {
    check.setLabel(item["check"].asText());
    check.setSelectedSilently(item["on"].boolean());
}

void showStepper(kit::NumericStepper& stepper, const Value& item) {
    stepper.setRange(item["from"].integer(1), item["to"].integer(999));
    stepper.setSize(size(item));
    stepper.setTyped(item["typed"].boolean(true));
    stepper.setValue(item["stepper"].integer());
}

void showDots(kit::PageIndicator& dots, const Value& item) {  // [pages, the shown one]
    dots.setPages(item["dots"][0].integer());
    dots.setPage(item["dots"][1].integer());
}

void showQuad(kit::Quad& quad, const Value& item) {
    quad.tint = writtenColour(item["quad"], kit::BLACK);
    quad.setWidth(number(item, "w", 960)), quad.setHeight(number(item, "h", 640));
}

void showHolder(kit::Sprite& holder, const Value& item) {
    if (item.has("clip")) holder.clip = writtenRect(item["clip"]);
}

// One for the whole game each: the screen that shows it last has it.
void showTitle(kit::Sprite& holder, const Value& item) {
    TipTitleBar::addChileTitleBar(SheetFile::picture(item["title"].text()), holder);
}
void showPurse(kit::Sprite& holder, const Value& item) {
    IntegratedResourceBar::addchildResourceBar(holder, item["purse"].text(), {});
}

// What a kind has of its own, beside how it is shown.
template <class T>
struct Own {
    Made (*make)(const Value& item) = [](const Value&) -> Made { return std::make_shared<T>(); };
    std::string_view style = {};
    std::function<int(const T& control)> tells = {};
};

template <class T>
Kind kind(std::string_view name, std::string takes, void (*show)(T& object, const Value& item), Own<T> own = {}) {
    Kind made = {name, std::move(takes),
                 [show](DisplayObject& object, const Value& item) { show(static_cast<T&>(object), item); }, own.make,
                 own.style};
    if (own.tells)
        made.tells = [tells = own.tells](const DisplayObject& object) { return tells(static_cast<const T&>(object)); };
    return made;
}

const std::string CELLS = "for dx dy columns clip", TEXT = "w h size colour align font bold leading ";

const Kind KINDS[] = {
    kind("group", CELLS, showHolder),
    kind("sheet", CELLS, showHolder),
    kind("list", "w h dx dy columns gap gapX gapY sideways", showHolder),
    kind("grid", "dx dy columns rows lastGap draggable blanks flips dotted perDot", showHolder),
    kind("image", "w h slice pressed", showImage, {.make = makeImage}),
    kind("ground", "h", showGround, {.make = makeImage}),
    kind("label", TEXT + "wrap outline rim style", showLabel, {.style = "none"}),
    kind("html", TEXT + "wrap", showHtml),
    kind("scroll", TEXT, showScroll, {.make = makeScroll}),
    kind("button", "w h style skin pressed glow selected", showButton, {.style = BUTTON_NAME_GREEN}),
    kind("input", "w h style prompt", showInput, {.make = makeInput, .style = TEXTINPUT_NAME_GRAY}),
    kind("tabs", "w style selected vertical gap tabWidth tabHeight", showTabs,
         {.make = makeTabs, .tells = &kit::TabBar::selected}),
    kind("slider", "w from to", showSlider, {.style = SLIDER_NAME_GAMESET, .tells = &kit::Slider::value}),
    kind("check", "on", showCheck, {.tells = &kit::Check::selected}),
    kind("stepper", "w h from to typed", showStepper, {.tells = &kit::NumericStepper::value}),
    kind("dots", "", showDots, {.tells = &kit::PageIndicator::page}),
    kind("quad", "w h", showQuad,
         {.make = [](const Value&) -> Made { return std::make_shared<kit::Quad>(960.F, 640.F); }}),
    kind("title", "", showTitle),
    kind("purse", "", showPurse),
};

void anchor(DisplayObject& object, const std::string& where) {
    if (where.empty()) return;
    const kit::Rect own = object.bounds();
    object.pivotX = own.x + own.width / 2;
    if (where == "centre") object.pivotY = own.y + own.height / 2;
    if (where == "bottom") object.pivotY = own.y + own.height;
}

}  // namespace

const Kind& kindOf(const Value& item) {
    const auto isIt = [&](const Kind& kind) { return item.has(kind.name); };
    if (std::ranges::count_if(KINDS, isIt) != 1)
        throw std::runtime_error("a sheet holds something of no kind, or of two: " + kit::json::write(item));
    return *std::ranges::find_if(KINDS, isIt);
}

float number(const Value& item, std::string_view name, double otherwise) {
    return static_cast<float>(item[name].real(otherwise));
}

Value message(const Value& written) {
    const std::string_view text = Language::text(written.text());
    return text.empty() ? written : Value(text);
}

Made make(kit::Sprite& parent, const Value& item) {
    const Kind& kind = kindOf(item);
    Made made = kind.make(item);
    made->name = item["name"].text();
    if (auto* control = dynamic_cast<kit::Control*>(made.get())) {
        if (!kind.style.empty()) control->addStyle(item["style"].isText() ? item["style"].text() : kind.style);
        QARNTheme::dress(*control);  // a list's rows join later
    }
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
    if (item.has("tint")) object.tint = writtenColour(item["tint"], kit::WHITE);
    object.filter = item["grey"].boolean() ? kit::Filter::greyscale() : nullptr;
    if (item["add"].boolean()) object.blend = kit::Blend::Add;
    if (item.has("touchable")) object.touchable = item["touchable"].boolean();
    if (auto* control = dynamic_cast<kit::Control*>(&object); control && item.has("enabled"))
        control->setEnabled(item["enabled"].boolean());
}

void listen(DisplayObject& object, const Value& item, std::function<void(int)> call) {
    if (const auto& tells = kindOf(item).tells)
        object.on(kit::Event::CHANGE, [&object, &tells, call](const kit::Event&) { call(tells(object)); });
}

}  // namespace game::SheetItems
