#include "game/assets/UIFactory.h"

#include "game/assets/QARNTheme.h"
#include "kit/display/Png.h"
#include "kit/platform/Http.h"

namespace game {
namespace {

void addTo(kit::Sprite* parent, const std::shared_ptr<kit::DisplayObject>& child) {
    if (!parent) return;
    auto* control = dynamic_cast<kit::Control*>(parent);
    (control ? control->contents() : *parent).add(child);
}

template <class T>
void place(T& object, const auto& options) {
    object.x = options.x;
    object.y = options.y;
}

// A length of nothing or less leaves what the control has.
void size(kit::Control& control, const auto& options) {
    kit::Given given = control.given();
    if (!options.width || *options.width > 0) given.width = options.width;
    if (!options.height || *options.height > 0) given.height = options.height;
    control.setSize(given);
}

// First of all, so that whatever a screen sets counts before it.
void dress(kit::Control& control, std::string_view theme) {
    if (!theme.empty()) control.addStyle(theme);
    QARNTheme::dress(control);
}

void own(auto& object, const auto& options) {
    if (options.own) options.own(object);
}

template <class T>
std::shared_ptr<T> holder(kit::Sprite* parent, const UIFactory::HolderOptions<T>& options) {
    auto made = std::make_shared<T>();
    dress(*made, options.theme);
    place(*made, options);
    own(*made, options);
    size(*made, options);
    addTo(parent, made);
    return made;
}

void listen(kit::Control& control, std::string_view event, const std::function<void()>& call) {
    if (call) control.on(event, [call](const kit::Event&) { call(); });
}

}  // namespace

std::shared_ptr<kit::Image> UIFactory::image(kit::Sprite* parent, const ImageOptions& options) {
    auto made = std::make_shared<kit::Image>(options.source);
    place(*made, options);
    if (options.width) made->setWidth(*options.width);
    if (options.height) made->setHeight(*options.height);
    own(*made, options);
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::ImageLoader> UIFactory::imageLoader(kit::Sprite* parent, const ImageLoaderOptions& options) {
    auto made = std::make_shared<kit::ImageLoader>(options.source);
    place(*made, options);
    size(*made, options);
    own(*made, options);
    if (!options.address.empty())
        kit::httpGet(made->life(), std::string(options.address), [it = made.get()](const kit::HttpReply& reply) {
            if (const kit::TexturePtr picture = reply.ok ? kit::readPng(reply.body) : nullptr) it->setSource(picture);
        });
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::Button> UIFactory::button(kit::Sprite* parent, const ButtonOptions& options) {
    auto made = std::make_shared<kit::Button>(options.label);
    dress(*made, options.theme);
    place(*made, options);
    size(*made, options);
    if (options.skins.normal) made->restyle().skins = options.skins;
    own(*made, options);
    listen(*made, kit::Event::TRIGGERED, options.onTriggered);
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::Label> UIFactory::label(kit::Sprite* parent, const LabelOptions& options) {
    auto made = std::make_shared<kit::Label>(options.text);
    dress(*made, options.theme);
    if (options.textFormat) made->setFormat(*options.textFormat);
    place(*made, options);
    size(*made, options);
    own(*made, options);
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::TextInput> UIFactory::textinput(kit::Sprite* parent, const TextInputOptions& options) {
    auto made = std::make_shared<kit::TextInput>(options.text);
    dress(*made, options.theme);
    if (options.promptTextFormat) made->restyle().promptFormat = *options.promptTextFormat;
    made->setPrompt(options.prompt);
    place(*made, options);
    size(*made, options);
    own(*made, options);
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::Quad> UIFactory::quad(kit::Sprite* parent, const QuadOptions& options) {
    auto made = std::make_shared<kit::Quad>(options.width, options.height, options.color);
    place(*made, options);
    own(*made, options);
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::Sprite> UIFactory::sprite(kit::Sprite* parent, float x, float y) {
    auto made = std::make_shared<kit::Sprite>();
    made->x = x;
    made->y = y;
    addTo(parent, made);
    return made;
}

std::shared_ptr<kit::Panel> UIFactory::panel(kit::Sprite* parent, const HolderOptions<kit::Panel>& options) {
    return holder(parent, options);
}

std::shared_ptr<kit::LayoutGroup> UIFactory::container(kit::Sprite* parent,
                                                       const HolderOptions<kit::LayoutGroup>& options) {
    return holder(parent, options);
}

std::shared_ptr<kit::ScrollContainer> UIFactory::scrollContainer(kit::Sprite* parent,
                                                                 const HolderOptions<kit::ScrollContainer>& options) {
    return holder(parent, options);
}

void UIFactory::finishList(kit::Sprite* parent, const std::shared_ptr<kit::List>& list, const ListOptions& options) {
    dress(*list, options.theme);
    place(*list, options);
    if (options.layout) list->setLayout(*options.layout);
    size(*list, options);
    own(*list, options);
    listen(*list, kit::Event::CHANGE, options.changeHandle);
    addTo(parent, list);
}

}  // namespace game
