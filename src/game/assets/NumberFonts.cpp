/*
 * Registers the fonts that texts can name: the text font from its regular and bold files on disk,
 * and the picture fonts, each unpacked from an atlas of its own. A picture font that can't be
 * unpacked is logged and skipped, so the ones after it still load.
 */
#include "game/assets/NumberFonts.h"

#include <filesystem>

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "kit/display/Surface.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

// Each entry is both the atlas name under images/fonts and the name a text format uses.
constexpr std::string_view FONTS[] = {"num1", "num3", "num4", "num5", "num6", "num7", "num8", "num9", "skill"};

}  // namespace

void registerTextFont() {
    const auto isThere = [](const std::string& file) { return std::filesystem::exists(file); };
    kit::registerFont(std::string(Global::FONT_NAME), CCloader::onDisk("/assets/fonts/SimHei.otf", isThere),
                      CCloader::onDisk("/assets/fonts/SimHei-Bold.otf", isThere));
}

void registerNumberFonts() {
    for (const std::string_view name : FONTS) {
        const std::string path = CCpath("/assets/images/fonts/" + std::string(name));
        std::optional<PackedAtlas> font = CCloader::unpack(path);
        if (!font) {
            CClog(LogTag::ERROR, "QARNTheme", "the number font {0} is missing", path);
            continue;
        }
        kit::registerBitmapFont(std::string(name), CCloader::surfaceOf(*font, path), font->description);
    }
}

}  // namespace game
