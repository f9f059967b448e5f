/*
 * Packs and unpacks zlib streams in memory. `unpacked` lets an `Unpacker` fill a growing buffer,
 * while `take` serves callers who know the size of the next part. The `Unpacker` reads the
 * caller's bytes in place, so they must outlive it.
 */
#include "kit/base/Zlib.h"

#include <zlib.h>

#include <algorithm>

namespace kit {
namespace {

constexpr std::size_t MOST_FOR_A_BYTE = 1032;  // zlib packs no tighter

Bytef* readable(std::string_view text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
}

}  // namespace

struct Unpacker::State : z_stream {
    // Zeroed fields make zlib use its own allocation, and let `inflateEnd` cope with a stream that
    // was not set up.
    State() : z_stream{} {}
    ~State() { inflateEnd(this); }
};

Unpacker::Unpacker(std::string_view stream)
    : state_(std::make_unique<State>()), most_(stream.size() * MOST_FOR_A_BYTE) {
    state_->next_in = readable(stream);
    state_->avail_in = static_cast<uInt>(stream.size());
    if (inflateInit(state_.get()) != Z_OK) most_ = 0;
}

Unpacker::~Unpacker() = default;

std::size_t Unpacker::read(char* room, std::size_t size) {
    state_->next_out = reinterpret_cast<Bytef*>(room);
    state_->avail_out = static_cast<uInt>(size);
    const int result = inflate(state_.get(), Z_SYNC_FLUSH);
    // zlib reports the end after the checksum has matched.
    atEnd_ = result == Z_STREAM_END;
    return size - state_->avail_out;
}

std::string Unpacker::take(std::size_t size) {
    // Refuses an impossible size before memory is taken: 10 packed bytes can't give more than
    // 10320.
    if (size > most_) return {};
    most_ -= size;
    std::string bytes(size, '\0');
    if (read(bytes.data(), size) < size) bytes.clear();
    return bytes;
}

std::optional<std::string> unpacked(std::string_view stream, std::size_t largest) {
    Unpacker unpacker(stream);
    std::string bytes;
    while (!unpacker.atEnd() && bytes.size() < largest) {
        const std::size_t before = bytes.size();
        // For 100 packed bytes the room is 464, 464, then 928: from there the buffer doubles, up
        // to `largest`.
        const std::size_t room = std::min(std::max(before, stream.size() * 4 + 64), largest - before);
        bytes.resize(before + room);
        const std::size_t length = unpacker.read(bytes.data() + before, room);
        bytes.resize(before + length);
        // Room left over means the end, damage or no more input; another turn would bring nothing.
        if (length < room) break;
    }
    if (!unpacker.atEnd()) return std::nullopt;
    return bytes;
}

std::string packed(std::string_view bytes) {
    uLongf length = compressBound(bytes.size());
    std::string stream(length, '\0');
    // `length` goes in as the room there is and comes out as the bytes written.
    compress2(readable(stream), &length, readable(bytes), bytes.size(), Z_DEFAULT_COMPRESSION);
    stream.resize(length);
    return stream;
}

}  // namespace kit
