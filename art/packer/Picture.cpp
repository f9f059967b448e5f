#include "Picture.h"

#include <png.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace packer {

Area Picture::seen() const {
    int left = width, top = height, right = 0, bottom = 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            if (!pixels[static_cast<std::size_t>(y) * width + x]) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    if (right == 0) return {0, 0, 1, 1};
    return {left, top, right - left, bottom - top};
}

Pixel Picture::at(int x, int y) const {
    x = std::clamp(x, 0, width - 1), y = std::clamp(y, 0, height - 1);
    return pixels[static_cast<std::size_t>(y) * width + x];
}

Picture readPng(const std::string& file) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, file.c_str())) throw std::runtime_error(file + ": " + image.message);
    image.format = PNG_FORMAT_RGBA;
    std::vector<std::uint8_t> bytes(PNG_IMAGE_SIZE(image));
    if (!png_image_finish_read(&image, nullptr, bytes.data(), 0, nullptr))
        throw std::runtime_error(file + ": " + image.message);

    for (std::size_t i = 0; i < bytes.size(); i += 4)
        for (std::size_t colour = 0; colour < 3; ++colour)
            bytes[i + colour] = static_cast<std::uint8_t>((bytes[i + colour] * bytes[i + 3] + 127) / 255);
    Picture picture = {static_cast<int>(image.width), static_cast<int>(image.height), {}};
    picture.pixels.resize(bytes.size() / 4);
    std::memcpy(picture.pixels.data(), bytes.data(), bytes.size());
    return picture;
}

}  // namespace packer
