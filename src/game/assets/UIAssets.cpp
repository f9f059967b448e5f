/*
 * Looks up pictures in the shared interface atlas and builds from them the coin images and the
 * dark panels behind dialogs. The builders get their texture through getTexture, which asks
 * CCAssets for the atlas again on each call, so nothing is kept here and a missing atlas shows as
 * a null texture. Given a parent, a builder also sets position and pivot and adds the result on
 * top of it; the two panel builders that can do without one hand back an unplaced picture.
 */
#include "game/assets/UIAssets.h"

#include "game/assets/CCAssets.h"
#include "game/assets/UIFactory.h"

namespace game {
namespace {

constexpr kit::Rect BLACK_BG_GRID = {1, 1, 54, 54}, BACKGROUND_GRID = {10, 10, 36, 36};

AtlasPtr atlas() {
    return CCAssets::instance().getAtlas(CCpath(AssetsConstant::UI));
}

// Cuts the fraction first and then halves in whole numbers, so 55 and 55.9 both give 27. Pivots
// and positions made with it fall on whole pixels.
float half(float length) {
    return static_cast<float>(static_cast<int>(length) / 2);
}

std::shared_ptr<kit::Image> panel(std::string_view name, const kit::Rect& grid, float width, float height) {
    auto image = std::make_shared<kit::SlicedImage>(UIAssets::getTexture(name), grid);
    if (width != 0) image->setWidth(width);
    if (height != 0) image->setHeight(height);
    return image;
}

}  // namespace

kit::TexturePtr UIAssets::getTexture(std::string_view name) {
    const AtlasPtr shared = atlas();
    return shared ? shared->texture(name) : nullptr;
}

std::vector<kit::TexturePtr> UIAssets::getTextures(std::string_view name) {
    const AtlasPtr shared = atlas();
    return shared ? shared->textures(name) : std::vector<kit::TexturePtr>();
}

std::shared_ptr<kit::Image> UIAssets::getGoldImage(float x, float y, kit::Sprite* parent, float scale) {
    auto image = UIFactory::image(parent, {.source = getTexture("gold"), .x = x, .y = y});
    // The pivot is taken before the scale is set, so it is half of the unscaled picture.
    image->pivotX = half(image->width());
    image->pivotY = half(image->height());
    image->scaleX = image->scaleY = scale;
    return image;
}

std::shared_ptr<kit::Image> UIAssets::getMoneyImage(float x, float y, kit::Sprite* parent, float scale) {
    auto image = UIFactory::image(parent, {.source = getTexture("money"), .x = x, .y = y});
    // Changes the size itself and not the scale, so the pivot has to be taken afterwards, from the
    // new size. With the default scale of 1.3 the height becomes 1.3 * 1.25 = 1.625 times the
    // picture's.
    image->setWidth(image->width() * scale);
    image->setHeight(image->height() * scale * 1.25f);  // taller than it is drawn
    image->pivotX = half(image->width());
    image->pivotY = half(image->height());
    return image;
}

std::shared_ptr<kit::Image> UIAssets::getBlackBgImage(int width, int height, kit::Sprite* parent) {
    auto image = panel("blackBG", BLACK_BG_GRID, static_cast<float>(width), static_cast<float>(height) * 0.88f);
    if (!parent) return image;
    image->x = image->pivotX = static_cast<float>(width / 2);
    image->y = static_cast<float>(height / 2 + 25);
    image->pivotY = half(image->height());
    return parent->add(image);
}

std::shared_ptr<kit::Sprite> UIAssets::getCombinationBG(int width, int height, kit::Sprite* parent) {
    const auto across = static_cast<float>(width), upright = static_cast<float>(height);
    const auto both = std::make_shared<kit::Sprite>();
    // For a height of 470 the upper part runs from 47 to about 405.6 and the lower from about
    // 406.6 to 458.3, which leaves a hairline between them.
    both->add(panel("blackBG", BLACK_BG_GRID, across, upright * 0.763f))->y = upright * 0.1f;
    const auto lower = both->add(panel("blackBG", BLACK_BG_GRID, across, upright * 0.11f));
    lower->y = upright * 0.865f;
    if (width != 0) {
        // Mirrors the lower part. With the pivot on its right edge the flipped picture still
        // covers 0 to width; without it, it would lie left of 0.
        lower->pivotX = lower->width();
        lower->scaleX = -1;
    }
    if (!parent) return both;
    // Position and pivot are equal, so nothing moves, but later scaling goes about the middle.
    both->x = both->pivotX = static_cast<float>(width / 2);
    both->y = both->pivotY = static_cast<float>(height / 2);
    return parent->add(both);
}

std::shared_ptr<kit::Image> UIAssets::getBlackBackGround(kit::Sprite& parent, int width, int height) {
    auto image = panel("backGround", BACKGROUND_GRID, static_cast<float>(width), static_cast<float>(height));
    image->pivotX = static_cast<float>(width / 2);
    image->pivotY = static_cast<float>(height / 2);
    // The parent is measured once, before the panel joins it; the panel does not follow a later
    // resize.
    image->x = half(parent.width());
    image->y = half(parent.height());
    return parent.add(image);
}

}  // namespace game
