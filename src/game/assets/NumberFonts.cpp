#include "game/assets/NumberFonts.h"

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/core/CClog.h"
#include "kit/display/Surface.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr std::string_view FONTS[] = {"num1", "num3", "num4", "num5", "num6", "num7", "num9"};

}  // namespace

void registerNumberFonts() {
    for (const std::string_view name : FONTS) {
        const std::string path = CCpath("/assets/images/fonts/" + std::string(name));
        const std::optional<PackedAtlas> font = CCloader::unpack(path);
        const auto restore = [path] { return CCloader::unpack(path).value_or(PackedAtlas{}).texture; };
        const auto surface = font ? kit::Surface::read(font->texture, restore) : nullptr;
        if (!surface) {
            CClog(LogTag::ERROR, "QARNTheme", "the number font {0} is missing", path);
            continue;
        }
        const kit::Texture::Region whole = {.pixels = font->surface, .frame = {}};
        kit::registerBitmapFont(std::string(name), std::make_shared<kit::Texture>(surface, whole, 1.f),
                                font->description);
    }
}

}  // namespace game
