/*
 * Reads and writes PNG with libpng's simplified interface, always as four bytes per pixel: red,
 * green, blue, opacity. readPixels() leaves the colours as they are in the picture, while
 * readPng() multiplies them by the opacity before it makes a texture.
 */
#include "kit/display/Png.h"

#include <png.h>

namespace kit {

std::optional<Pixels> readPixels(std::string_view png) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, png.data(), png.size())) return std::nullopt;
    constexpr unsigned LARGEST_SIDE = 8192;
    // Tested before the buffer is made, which so takes at most 256 MiB. The image must be freed
    // here because the finishing call, which otherwise does it, is not reached.
    if (image.width > LARGEST_SIDE || image.height > LARGEST_SIDE) return png_image_free(&image), std::nullopt;
    image.format = PNG_FORMAT_RGBA;
    std::string rgba(PNG_IMAGE_SIZE(image), '\0');
    if (!png_image_finish_read(&image, nullptr, rgba.data(), 0, nullptr)) return std::nullopt;
    return Pixels{static_cast<int>(image.width), static_cast<int>(image.height), std::move(rgba)};
}

TexturePtr readPng(std::string_view bytes) {
    std::optional<Pixels> image = readPixels(bytes);
    if (!image) return nullptr;
    std::string& pixels = image->rgba;
    // A plain char may be signed, which would turn bright values negative in the product.
    const auto byte = [&](std::size_t at) { return static_cast<unsigned char>(pixels[at]); };
    // A colour of 200 at opacity 128 becomes 100.
    for (std::size_t at = 0; at < pixels.size(); at += 4)
        for (std::size_t colour = at; colour < at + 3; ++colour)
            pixels[colour] = static_cast<char>(byte(colour) * byte(at + 3) / 255);
    return Texture::fromPixels(image->width, image->height, std::move(pixels));
}

bool writePng(const std::string& file, int width, int height, const std::string& rgba) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    return png_image_write_to_file(&image, file.c_str(), 0, rgba.data(), 0, nullptr) != 0;
}

}  // namespace kit
