#include "kit/controls/Skin.h"

#include "kit/display/Image.h"

namespace kit {

Skin::Skin(Recipe recipe) : recipe_(std::make_shared<Recipe>(std::move(recipe))) {}

Skin::Skin(TexturePtr picture) {
    if (picture) *this = Skin([picture] { return std::make_shared<Image>(picture); });
}

Skin::Skin(TexturePtr picture, const Rect& grid) {
    if (picture) *this = Skin([picture, grid] { return std::make_shared<SlicedImage>(picture, grid); });
}

Skin::Skin(std::shared_ptr<DisplayObject> object) {
    if (object) *this = Skin([object] { return object; });
}

Skin Skin::tiled(TexturePtr picture) {
    if (!picture) return {};
    return Skin([picture] { return std::make_shared<TiledImage>(picture); });
}

Skin Skin::colour(Colour colour, float opacity) {
    return Skin([colour, opacity] {
        auto quad = std::make_shared<Quad>(1.f, 1.f, colour);
        quad->opacity = opacity;
        return quad;
    });
}

std::shared_ptr<DisplayObject> Skin::make() const {
    return recipe_ ? (*recipe_)() : nullptr;
}

}  // namespace kit
