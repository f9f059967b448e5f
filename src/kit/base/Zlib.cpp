#include "kit/base/Zlib.h"

#include <zlib.h>

#include <algorithm>

namespace kit {
namespace {

Bytef* bytesOf(std::string_view text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
}

}  // namespace

std::optional<std::string> unpacked(std::string_view stream, std::size_t largest) {
    z_stream state{};
    state.next_in = bytesOf(stream);
    state.avail_in = static_cast<uInt>(stream.size());
    if (inflateInit(&state) != Z_OK) return std::nullopt;

    std::string bytes;
    int result = Z_OK;
    while (result == Z_OK && bytes.size() < largest) {
        const std::size_t before = bytes.size();
        const std::size_t room = std::max(before, stream.size() * 4 + 64);
        bytes.resize(before + std::min(room, largest - before));
        state.next_out = bytesOf(bytes) + before;
        state.avail_out = static_cast<uInt>(bytes.size() - before);
        result = inflate(&state, Z_NO_FLUSH);
        bytes.resize(bytes.size() - state.avail_out);
    }
    inflateEnd(&state);
    if (result != Z_STREAM_END) return std::nullopt;
    return bytes;
}

std::string packed(std::string_view bytes) {
    uLongf length = compressBound(bytes.size());
    std::string stream(length, '\0');
    compress2(bytesOf(stream), &length, bytesOf(bytes), bytes.size(), Z_DEFAULT_COMPRESSION);
    stream.resize(length);
    return stream;
}

}  // namespace kit
