/*
 * Unpacks an atlas in the fixed order of its stream: a length, the surface header with its pixels,
 * a second length and an XML list of frames. Each part is checked before the next relies on it,
 * and a failure gives nothing rather than half an atlas.
 */
#include "game/assets/PackedAtlas.h"

#include "kit/base/Bytes.h"
#include "kit/base/Xml.h"
#include "kit/base/Zlib.h"

namespace game {
namespace {

constexpr std::size_t LONGEST_LIST = 4 << 20;

// A negative length becomes 0; the cast would otherwise turn it into a huge size.
std::size_t readLength(kit::Unpacker& file) {
    const std::string bytes = file.take(sizeof(std::int32_t));
    return static_cast<std::size_t>(std::max(kit::ByteReader(bytes).read<std::int32_t>(), 0));
}

kit::Atlas::Frame frameOf(const kit::Xml& row) {
    const kit::Rect pixels = {row.real("x"), row.real("y"), row.real("w"), row.real("h")};
    // The offsets change sign: left 3 gives x -3, a full picture that begins 3 before its pixels.
    const kit::Rect full = {-row.real("left"), -row.real("top"), row.real("fullW"), row.real("fullH")};
    return {row.attribute("name"), {.pixels = pixels, .frame = full}};
}

bool isInside(const kit::Rect& part, const kit::Surface::Size& size) {
    return part.x >= 0 && part.y >= 0 && part.width >= 0 && part.height >= 0 &&
           part.right() <= static_cast<float>(size.width) && part.bottom() <= static_cast<float>(size.height);
}

}  // namespace

std::optional<PackedAtlas> unpackAtlas(std::string_view bytes) {
    kit::Unpacker file(bytes);
    const std::size_t length = readLength(file);
    const auto size = kit::Surface::readSize(file.take(kit::Surface::HEADER));
    if (!size || length != kit::Surface::HEADER + size->bytes()) return {};
    PackedAtlas atlas{.size = *size, .pixels = file.take(size->bytes()), .frames = {}, .description = {}};
    const std::size_t listLength = readLength(file);
    if (listLength > LONGEST_LIST) return {};
    atlas.description = file.take(listLength);
    // Bytes left over after the list leave it empty, and the file is refused below.
    const kit::Xml list = file.atEnd() ? kit::Xml::read(atlas.description) : kit::Xml();
    if (!list) return {};

    for (const kit::Xml& row : list.children("frame")) {
        kit::Atlas::Frame& frame = atlas.frames.emplace_back(frameOf(row));
        // Checked first, because isOpaque looks at the pixels in this rectangle.
        if (!isInside(frame.region.pixels, *size)) return {};
        frame.region.isOpaque = size->isOpaque(atlas.pixels, frame.region.pixels);
    }
    return atlas;
}

}  // namespace game
