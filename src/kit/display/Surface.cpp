#include "kit/display/Surface.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <optional>
#include <set>
#include <utility>

#include "kit/base/Bytes.h"
#include "kit/base/Scheduler.h"

namespace kit {
namespace {

constexpr int LARGEST_SIDE = 8192;

int changeCount = 0;

std::set<Surface*>& surfaces() {
    static auto* all = new std::set<Surface*>;  // the last picture may go after everything static
    return *all;
}

}  // namespace

std::size_t Surface::Size::bytes() const {
    const auto wide = static_cast<std::size_t>(width), high = static_cast<std::size_t>(height);
    if (format == Format::Colour) return wide * high * 4;
    if (format == Format::Coverage) return wide * high;
    return (wide + 3) / 4 * ((high + 3) / 4) * 16;
}

bool Surface::Size::isOpaque(std::string_view pixels, const Rect& part) const {
    if (format != Format::Colour) return false;
    for (auto y = static_cast<std::size_t>(part.y); y < static_cast<std::size_t>(part.bottom()); ++y)
        for (auto x = static_cast<std::size_t>(part.x); x < static_cast<std::size_t>(part.right()); ++x)
            if (pixels[(y * static_cast<std::size_t>(width) + x) * 4 + 3] != '\xFF') return false;
    return true;
}

std::optional<Surface::Size> Surface::readSize(std::string_view header) {
    ByteReader reader(header);
    const bool marked = reader.take(4) == "CCTX";
    const int format = reader.read<std::uint8_t>();
    reader.take(3);
    const int width = reader.read<std::uint16_t>(), height = reader.read<std::uint16_t>();
    if (!marked || format > 1 || width < 1 || height < 1 || width > LARGEST_SIDE || height > LARGEST_SIDE) return {};
    return Size{width, height, format == 0 ? Format::Colour : Format::Etc2};
}

Surface::Surface(const Size& size, std::string pixels, Restore restore)
    : size_(size), pixels_(std::move(pixels)), restore_(std::move(restore)) {
    pixels_.resize(size.bytes());
    surfaces().insert(this);
}

Surface::~Surface() {
    surfaces().erase(this);
    if (id_) glDeleteTextures(1, &id_);
}

void Surface::renew(std::string pixels, Restore restore) {
    pixels_ = std::move(pixels);
    pixels_.resize(size_.bytes());
    restore_ = std::move(restore);
    rows_ = 0;
}

unsigned Surface::id() {
    if (!id_) create();
    while (rows_ < size_.height) uploadSlice();
    return id_;
}

void Surface::create() {
    constexpr GLenum FORMATS[] = {GL_RGBA8, GL_COMPRESSED_RGBA8_ETC2_EAC, GL_R8};
    if (pixels_.empty() && restore_) pixels_ = restore_();
    pixels_.resize(size_.bytes());
    rows_ = 0;
    ++changeCount;
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    if (size_.format == Format::Coverage)
        for (const GLenum channel :
             {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    glTexStorage2D(GL_TEXTURE_2D, 1, FORMATS[static_cast<int>(size_.format)], size_.width, size_.height);
}

void Surface::uploadSlice() {
    constexpr int PIXELS = 1 << 18;  // about a millisecond
    const int rows =
        std::min(size_.height - rows_, std::max(PIXELS / size_.width / 4 * 4, 4));  // packed ones go by fours
    const char* from = pixels_.data() + Size{size_.width, rows_, size_.format}.bytes();
    glBindTexture(GL_TEXTURE_2D, id_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (size_.format == Format::Etc2)
        glCompressedTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows_, size_.width, rows, GL_COMPRESSED_RGBA8_ETC2_EAC,
                                  static_cast<GLsizei>(Size{size_.width, rows, size_.format}.bytes()), from);
    else
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows_, size_.width, rows,
                        size_.format == Format::Colour ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, from);
    rows_ += rows;
    ++changeCount;
    if (rows_ < size_.height) return;
    if (restore_) std::string().swap(pixels_);  // the file keeps them for us
    tellLoaded();
}

void Surface::whenLoaded(Life owner, std::function<void()> call) {
    waiting_.push_back({std::move(owner), std::move(call)});
    if (isLoaded()) tellLoaded();
}

// Not at once: the picture may just be drawn for the first time, and the tree must not change meanwhile.
void Surface::tellLoaded() {
    for (Waiting& one : std::exchange(waiting_, {}))
        Scheduler::current().after(std::move(one.owner), 0, std::move(one.call));
}

bool Surface::uploadNext() {
    for (Surface* surface : surfaces()) {
        const bool waits = surface->rows_ < surface->size_.height && !surface->pixels_.empty();
        if (!waits) continue;
        if (!surface->id_) surface->create();
        if (!surface->id_) return true;  // no window is open
        surface->uploadSlice();
        return false;
    }
    return true;
}

void Surface::write(int x, int y, int width, int height, const std::string& pixels) {
    for (int row = 0; row < height; ++row)
        pixels_.replace(static_cast<std::size_t>((y + row) * size_.width + x), static_cast<std::size_t>(width), pixels,
                        static_cast<std::size_t>(row * width), static_cast<std::size_t>(width));
    if (!id_) return;  // goes there with the rest
    ++changeCount;
    glBindTexture(GL_TEXTURE_2D, id_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RED, GL_UNSIGNED_BYTE, pixels.data());
}

void Surface::contextLost() {
    for (Surface* surface : surfaces()) surface->id_ = 0, surface->rows_ = 0;
}

int Surface::changes() {
    return changeCount;
}

}  // namespace kit
