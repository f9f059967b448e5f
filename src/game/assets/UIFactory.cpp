/*
 * Makes controls and pictures from option structs and puts them into their parent. A maker
 * constructs the object, dresses it with its theme, applies what the options set in place of the
 * look, and leaves position, size, the `own` callback and the adding to one of two shared endings.
 * These endings, finished and holder, differ in whether `own` or the size has the last word.
 * Dressing has to come before the other settings, which would otherwise be overwritten by the
 * look.
 */
#include "game/assets/UIFactory.h"

#include "game/assets/QARNTheme.h"
#include "kit/display/Png.h"
#include "kit/platform/Http.h"

namespace game {
namespace {

// A length of nothing or less leaves what the control has.
void size(kit::Control& control, const auto& options) {
    kit::Given given = control.given();
    // An absent length is passed on as absent and so wipes an earlier one. For a control with a
    // given width of 200, options of 300 make it 300, 0 keeps 200, and a left out width goes back
    // to measuring.
    if (!options.width || *options.width > 0) given.width = options.width;
    if (!options.height || *options.height > 0) given.height = options.height;
    control.setSize(given);
}
void size(kit::Image& image, const UIFactory::ImageOptions& options) {
    // Unlike with controls, a left out length keeps the picture's own, and a 0 is really set.
    if (options.width) image.setWidth(*options.width);
    if (options.height) image.setHeight(*options.height);
}
void size(kit::Quad&, const UIFactory::QuadOptions&) {}  // it was made so

// First of all, so that whatever a screen sets counts before it.
void dress(kit::Control& control, std::string_view theme) {
    // The style has to be on the control before the theme dresses it, since the look goes by the
    // style's name.
    if (!theme.empty()) control.addStyle(theme);
    QARNTheme::dress(control);
}

void listen(kit::Control& control, std::string_view event, const std::function<void()>& call) {
    // The handler holds a copy of the function as it is now. A click sound or action assigned to
    // UIFactory::click later therefore reaches only buttons made after that, and an empty function
    // adds no handler.
    if (call) control.on(event, [call](const kit::Event&) { call(); });
}

template <class T>
std::shared_ptr<T> addTo(kit::Sprite* parent, std::shared_ptr<T> child) {
    if (!parent) return child;
    // A control takes children into its contents(), a plain sprite takes them directly. Without a
    // parent the child goes back to the caller, who then has to keep it.
    auto* control = dynamic_cast<kit::Control*>(parent);
    return (control ? control->contents() : *parent).add(std::move(child));
}

// `own` runs after position and size and can therefore change both, but it runs before the object
// is in its parent, so it can't rely on having one.
template <class T>
std::shared_ptr<T> finished(kit::Sprite* parent, std::shared_ptr<T> made, const auto& options) {
    made->x = options.x;
    made->y = options.y;
    size(*made, options);
    if (options.own) options.own(*made);
    return addTo(parent, std::move(made));
}

// Here the size comes after `own`. If `own` sets a width of 300 and the options leave the width
// out, the 300 is wiped and the width measured; a width of 0 in the options would keep it.
template <class T>
std::shared_ptr<T> holder(kit::Sprite* parent, const UIFactory::HolderOptions<T>& options) {
    auto made = std::make_shared<T>();
    dress(*made, options.theme);
    made->x = options.x;
    made->y = options.y;
    if (options.own) options.own(*made);
    size(*made, options);
    return addTo(parent, std::move(made));
}

}  // namespace

std::shared_ptr<kit::Image> UIFactory::image(kit::Sprite* parent, const ImageOptions& options) {
    return finished(parent, std::make_shared<kit::Image>(options.source), options);
}

std::shared_ptr<kit::ImageLoader> UIFactory::imageLoader(kit::Sprite* parent, const ImageLoaderOptions& options) {
    const auto made = std::make_shared<kit::ImageLoader>(options.source);
    // The handler holds a bare pointer and does not keep the loader alive, which is why the
    // request is given the loader's life(). The address is copied because the options only view
    // it.
    if (!options.address.empty())
        kit::httpGet(made->life(), std::string(options.address), [it = made.get()](const kit::HttpReply& reply) {
            // After a failed reply or an unreadable picture, options.source stays on show.
            if (const kit::TexturePtr picture = reply.ok ? kit::readPng(reply.body) : nullptr) it->setSource(picture);
        });
    return finished(parent, made, options);
}

std::shared_ptr<kit::Button> UIFactory::button(kit::Sprite* parent, const ButtonOptions& options) {
    const auto made = std::make_shared<kit::Button>(options.label);
    dress(*made, options.theme);
    // The normal skin decides: without it the other states' skins are ignored and the theme's
    // stay; with it the whole set is replaced.
    if (options.skins.normal) made->restyle().skins = options.skins;
    // Registered ahead of onTriggered because the shared click is to come first.
    listen(*made, kit::Event::TRIGGERED, click);
    listen(*made, kit::Event::TRIGGERED, options.onTriggered);
    return finished(parent, made, options);
}

std::shared_ptr<kit::Label> UIFactory::label(kit::Sprite* parent, const LabelOptions& options) {
    const auto made = std::make_shared<kit::Label>(options.text);
    dress(*made, options.theme);
    // Has to follow dress, whose format it replaces.
    if (options.textFormat) made->setFormat(*options.textFormat);
    return finished(parent, made, options);
}

std::shared_ptr<kit::TextInput> UIFactory::textinput(kit::Sprite* parent, const TextInputOptions& options) {
    const auto made = std::make_shared<kit::TextInput>(options.text);
    dress(*made, options.theme);
    if (options.promptTextFormat) made->restyle().promptFormat = *options.promptTextFormat;
    made->setPrompt(options.prompt);
    return finished(parent, made, options);
}

std::shared_ptr<kit::Quad> UIFactory::quad(kit::Sprite* parent, const QuadOptions& options) {
    return finished(parent, std::make_shared<kit::Quad>(options.width, options.height, options.color), options);
}

std::shared_ptr<kit::Sprite> UIFactory::sprite(kit::Sprite* parent, float x, float y) {
    const auto made = addTo(parent, std::make_shared<kit::Sprite>());
    made->x = x;
    made->y = y;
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

// The part of list() that does not depend on the entry type, so it can stay out of the template.
// The caller has already chosen the row class. changeHandle is attached before `own` runs and so
// also hears changes that `own` sets off.
void UIFactory::finishList(kit::Sprite* parent, const std::shared_ptr<kit::List>& list, const ListOptions& options) {
    dress(*list, options.theme);
    if (options.layout) list->setLayout(*options.layout);
    listen(*list, kit::Event::CHANGE, options.changeHandle);
    finished(parent, list, options);
}

}  // namespace game
