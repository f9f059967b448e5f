#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace kit {

// Whole zlib streams. Unpacking stops at `largest` bytes, so that a small file can't fill the memory.
std::optional<std::string> unpacked(std::string_view stream, std::size_t largest = 256 << 20);
std::string packed(std::string_view bytes);

// Unpacks a stream part by part, each straight into room of its size.
class Unpacker {
public:
    explicit Unpacker(std::string_view stream);
    ~Unpacker();

    std::string take(std::size_t size);              // empty when the stream is damaged or has less
    std::size_t read(char* room, std::size_t size);  // how much it was: less at the end, or where damage begins
    bool atEnd() const { return atEnd_; }            // the last byte was read, and all were sound

private:
    struct State;
    std::unique_ptr<State> state_;
    std::size_t most_;  // that can still come
    bool atEnd_ = false;
};

}  // namespace kit
