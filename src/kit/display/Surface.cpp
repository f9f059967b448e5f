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

std::size_t bytesOf(int width, int height, Surface::Format format) {
    const std::size_t pixels = static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
    if (format == Surface::Format::Colour) return pixels * 4;
    if (format == Surface::Format::Coverage) return pixels;
    return static_cast<std::size_t>((width + 3) / 4) * static_cast<std::size_t>((height + 3) / 4) * 16;
}

struct PackedTexture {
    int width, height;
    Surface::Format format;
    std::string_view pixels;
};

std::optional<PackedTexture> parsed(std::string_view bytes) {
    ByteReader reader(bytes);
    const bool marked = reader.take(4) == "CCTX";
    const int format = reader.read<std::uint8_t>();
    reader.take(3);
    const int width = reader.read<std::uint16_t>(), height = reader.read<std::uint16_t>();
    if (!marked || format > 1 || width < 1 || height < 1 || width > LARGEST_SIDE || height > LARGEST_SIDE) return {};
    const auto kind = format == 0 ? Surface::Format::Colour : Surface::Format::Etc2;
    const std::string_view pixels = reader.take(bytesOf(width, height, kind));
    if (!reader.ok()) return std::nullopt;
    return PackedTexture{width, height, kind, pixels};
}

}  // namespace

Surface::Surface(int width, int height, Format format, std::string pixels, Restore restore)
    : width_(width), height_(height), format_(format), pixels_(std::move(pixels)), restore_(std::move(restore)) {
    pixels_.resize(bytesOf(width, height, format));
    surfaces().insert(this);
}

Surface::Surface(int width, int height) : width_(width), height_(height), format_(Format::Colour), isCanvas_(true) {
    surfaces().insert(this);
}

Surface::~Surface() {
    surfaces().erase(this);
    if (id_) glDeleteTextures(1, &id_);
}

std::shared_ptr<Surface> Surface::read(std::string_view bytes, Restore restore) {
    const std::optional<PackedTexture> texture = parsed(bytes);
    if (!texture) return nullptr;
    Restore pixelsAgain;
    if (restore)
        pixelsAgain = [restore = std::move(restore)] {
            const std::string again = restore();
            const std::optional<PackedTexture> packed = parsed(again);
            return packed ? std::string(packed->pixels) : std::string();
        };
    return std::make_shared<Surface>(texture->width, texture->height, texture->format, std::string(texture->pixels),
                                     std::move(pixelsAgain));
}

void Surface::renew(std::string pixels, Restore restore) {
    pixels_ = std::move(pixels);
    pixels_.resize(bytesOf(width_, height_, format_));
    restore_ = std::move(restore);
    rows_ = 0;
}

unsigned Surface::id() {
    if (!id_) create();
    while (rows_ < height_) uploadSlice();
    return id_;
}

void Surface::create() {
    constexpr GLenum FORMATS[] = {GL_RGBA8, GL_COMPRESSED_RGBA8_ETC2_EAC, GL_R8};
    if (pixels_.empty() && restore_) pixels_ = restore_();
    if (!isCanvas_) pixels_.resize(bytesOf(width_, height_, format_));
    rows_ = isCanvas_ ? height_ : 0;
    ++changeCount;
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    for (const GLenum end : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, end, GL_LINEAR);
    if (format_ == Format::Coverage)
        for (const GLenum channel :
             {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    glTexStorage2D(GL_TEXTURE_2D, 1, FORMATS[static_cast<int>(format_)], width_, height_);
}

void Surface::uploadSlice() {
    constexpr int PIXELS = 1 << 18;                                                    // about a millisecond
    const int rows = std::min(height_ - rows_, std::max(PIXELS / width_ / 4 * 4, 4));  // packed ones go by fours
    const char* from = pixels_.data() + bytesOf(width_, rows_, format_);
    glBindTexture(GL_TEXTURE_2D, id_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (format_ == Format::Etc2)
        glCompressedTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows_, width_, rows, GL_COMPRESSED_RGBA8_ETC2_EAC,
                                  static_cast<GLsizei>(bytesOf(width_, rows, format_)), from);
    else
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows_, width_, rows, format_ == Format::Colour ? GL_RGBA : GL_RED,
                        GL_UNSIGNED_BYTE, from);
    rows_ += rows;
    ++changeCount;
    if (rows_ < height_) return;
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
        const bool waits = surface->rows_ < surface->height_ && !surface->pixels_.empty();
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
        pixels_.replace(static_cast<std::size_t>((y + row) * width_ + x), static_cast<std::size_t>(width), pixels,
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
