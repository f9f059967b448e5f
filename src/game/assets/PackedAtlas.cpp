#include "game/assets/PackedAtlas.h"

#include "kit/base/Bytes.h"
#include "kit/base/Xml.h"
#include "kit/base/Zlib.h"

namespace game {
namespace {

constexpr std::size_t LARGEST = (4096 * 4096 * 4) + (4 << 20);  // the largest texture and a long list
constexpr std::string_view TEXTURE_MARK = "CCTX";

std::string_view part(kit::ByteReader& reader) {
    const auto length = reader.read<std::int32_t>();
    if (length < 0) reader.fail();
    return reader.take(static_cast<std::size_t>(std::max(length, 0)));
}

// The texture's own header: mark, format, flags, two empty bytes, width, height.
kit::Rect surfaceOf(std::string_view texture) {
    kit::ByteReader reader(texture);
    if (reader.take(TEXTURE_MARK.size()) != TEXTURE_MARK) return {};
    reader.take(4);
    const auto width = reader.read<std::uint16_t>(), height = reader.read<std::uint16_t>();
    return reader.ok() ? kit::Rect{0, 0, static_cast<float>(width), static_cast<float>(height)} : kit::Rect{};
}

kit::Atlas::Frame frameOf(const kit::Xml& row) {
    const kit::Rect pixels = {row.real("x"), row.real("y"), row.real("w"), row.real("h")};
    const kit::Rect full = {-row.real("left"), -row.real("top"), row.real("fullW"), row.real("fullH")};
    return {row.attribute("name"), {pixels, full}};
}

}  // namespace

std::optional<PackedAtlas> unpackAtlas(std::string_view file) {
    const std::optional<std::string> bytes = kit::unpacked(file, LARGEST);
    if (!bytes) return {};
    kit::ByteReader reader(*bytes);
    const std::string_view texture = part(reader), description = part(reader);
    const kit::Xml list = reader.ok() ? kit::Xml::read(description) : kit::Xml();
    const kit::Rect surface = surfaceOf(texture);
    if (!list || surface.isEmpty()) return {};

    PackedAtlas atlas{std::string(texture), surface, {}, std::string(description)};
    for (const kit::Xml& row : list.children("frame")) {
        atlas.frames.push_back(frameOf(row));
        const kit::Rect& pixels = atlas.frames.back().region.pixels;
        const bool inside = pixels.x >= 0 && pixels.y >= 0 && pixels.width >= 0 && pixels.height >= 0 &&
                            pixels.right() <= surface.width && pixels.bottom() <= surface.height;
        if (!inside) return {};
    }
    return atlas;
}

}  // namespace game
