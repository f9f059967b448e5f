#pragma once

#include <algorithm>
#include <bit>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <vector>

namespace kit {

// Reads numbers and texts from the front of some bytes. Past the end it gives zeros and `ok()` says no from then on, so
// a reader checks once at the end, not at every step.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes, std::endian order = std::endian::big) : bytes_(bytes), order_(order) {}

    template <class Number>
    Number read() {
        const std::string_view raw = take(sizeof(Number));
        if (raw.size() < sizeof(Number)) return {};
        char ordered[sizeof(Number)];
        for (std::size_t i = 0; i < sizeof(Number); ++i)
            ordered[i] = raw[order_ == std::endian::native ? i : sizeof(Number) - 1 - i];
        Number number;
        std::memcpy(&number, ordered, sizeof number);
        return number;
    }

    std::string_view take(std::size_t count) {  // empty when there are fewer
        if (count > bytes_.size()) {
            fail();
            return {};
        }
        const std::string_view taken = bytes_.substr(0, count);
        bytes_.remove_prefix(count);
        return taken;
    }

    // So many things, one after the other. Each takes a byte at least.
    template <class Read>
    auto many(std::size_t count, Read read) {
        std::vector<decltype(read())> things;
        if (count > left()) fail();
        things.reserve(ok_ ? count : 0);
        while (ok_ && things.size() < count) things.push_back(read());
        return things;
    }

    void fail() {
        ok_ = false;
        bytes_ = {};
    }
    bool ok() const { return ok_; }
    bool atEnd() const { return bytes_.empty(); }
    std::size_t left() const { return bytes_.size(); }
    std::string_view rest() const { return bytes_; }

private:
    std::string_view bytes_;
    std::endian order_;
    bool ok_ = true;
};

class ByteWriter {
public:
    explicit ByteWriter(std::endian order = std::endian::big) : order_(order) {}

    template <class Number>
    void write(std::type_identity_t<Number> number) {
        char raw[sizeof(Number)];
        std::memcpy(raw, &number, sizeof number);
        if (order_ != std::endian::native) std::reverse(raw, raw + sizeof raw);
        bytes_.append(raw, sizeof raw);
    }
    void append(std::string_view bytes) { bytes_.append(bytes); }

    const std::string& bytes() const& { return bytes_; }
    std::string bytes() && { return std::move(bytes_); }

private:
    std::string bytes_;
    std::endian order_;
};

}  // namespace kit
