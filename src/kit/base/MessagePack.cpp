/*
 * Converts between Value trees and MessagePack bytes, most significant byte first. The reader
 * takes a marker byte, chooses by its range what follows, and calls itself for the contents of
 * lists and maps. The writer mirrors this with the shortest header for a length, but with fewer
 * kinds of numbers. A fault while reading sticks and empties the input, so enclosing loops end by
 * themselves and read() checks once at the end.
 */
#include "kit/base/MessagePack.h"

#include "kit/base/Bytes.h"

namespace kit::messagepack {
namespace {

constexpr int DEEPEST = 64;

class Reader : public ByteReader {
public:
    using ByteReader::ByteReader;

    Value value() {
        // Depth counts the value itself: 64 levels pass, the 65th fails. This bounds the recursion
        // through marked(), list() and map().
        if (++depth_ > DEEPEST) fail();
        Value result = ok() ? marked(read<std::uint8_t>()) : Value();
        --depth_;
        return result;
    }

private:
    Value marked(std::uint8_t marker) {
        // The tests go upwards and each relies on those before it. In the short forms the low bits
        // hold the count: 0x93 is a list of 3, 0xA5 a text of 5 bytes.
        if (marker < 0x80) return int{marker};
        if (marker < 0x90) return map(marker & 0x0F);
        if (marker < 0xA0) return list(marker & 0x0F);
        if (marker < 0xC0) return take(marker & 0x1F);
        if (marker == 0xC0) return {};
        if (marker == 0xC2) return false;
        if (marker == 0xC3) return true;
        if (marker == 0xCA) return double{read<float>()};
        if (marker == 0xCB) return read<double>();
        if (marker == 0xCC) return int{read<std::uint8_t>()};
        if (marker == 0xCD) return int{read<std::uint16_t>()};
        if (marker == 0xCE) return read<std::uint32_t>();
        if (marker == 0xCF) return read<std::uint64_t>();
        if (marker == 0xD0) return int{read<std::int8_t>()};
        if (marker == 0xD1) return int{read<std::int16_t>()};
        if (marker == 0xD2) return int{read<std::int32_t>()};
        if (marker == 0xD3) return read<std::int64_t>();
        if (marker == 0xDA) return take(read<std::uint16_t>());
        if (marker == 0xDB) return take(read<std::uint32_t>());
        if (marker == 0xDC) return list(read<std::uint16_t>());
        if (marker == 0xDD) return list(read<std::uint32_t>());
        if (marker == 0xDE) return map(read<std::uint16_t>());
        if (marker == 0xDF) return map(read<std::uint32_t>());
        // The marker is itself the number: 0xFF is -1, 0xE0 is -32.
        if (marker >= 0xE0) return int{static_cast<std::int8_t>(marker)};
        // Left are 0xC1, 0xC4 to 0xC9 and 0xD4 to 0xD9. Their length is not known here, so reading
        // cannot go on behind them.
        fail();
        return {};
    }

    Value list(std::size_t count) {
        // many() compares the count with the bytes left before it reserves memory, so a short
        // input that announces billions of items just fails.
        return many(count, [this] { return value(); });
    }
    Value map(std::size_t count) {
        // Braces fix the order of evaluation, so the name is read before its value; as arguments
        // in round brackets they could be swapped.
        return Value::object(many(count, [this] { return Value::Field{value().asText(), value()}; }));
    }

    int depth_ = 0;
};

class Writer : public ByteWriter {
public:
    void value(const Value& value) {
        if (value.isBoolean()) return byte(value.boolean() ? 0xC3 : 0xC2);
        if (value.isInteger()) return integer(value.integer64());
        if (value.isReal()) return byte(0xCB), write<double>(value.real());
        if (value.isText()) return raw(value.text());
        if (value.isList()) return list(value);
        if (value.isObject()) return map(value);
        byte(0xC0);
    }

private:
    void byte(int value) { write<std::uint8_t>(value); }

    void integer(std::int64_t number) {
        // The low byte alone is the short form: 5 gives 0x05, -1 gives 0xFF.
        if (number >= -32 && number < 128) return byte(static_cast<int>(number & 0xFF));
        // A number that changes when cut to 32 bits needs 64. The rest take 32, even 200, which
        // would fit into fewer.
        if (number != static_cast<std::int32_t>(number)) return byte(0xD3), write<std::int64_t>(number);
        byte(0xD2), write<std::int32_t>(number);
    }

    // `shortest` is the first count too large for the short marker, and the 32-bit marker directly
    // follows the 16-bit one. A list of 3 starts with 0x93, one of 20 with 0xDC 0x00 0x14.
    void count(std::size_t count, int shortMarker, std::size_t shortest, int marker16) {
        if (count < shortest) return byte(shortMarker | static_cast<int>(count));
        if (count <= 0xFFFF) return byte(marker16), write<std::uint16_t>(count);
        byte(marker16 + 1), write<std::uint32_t>(count);
    }

    void raw(const std::string& text) {
        count(text.size(), 0xA0, 32, 0xDA);
        append(text);
    }

    void list(const Value& list) {
        count(list.size(), 0x90, 16, 0xDC);
        for (const Value& item : list.items()) value(item);
    }

    void map(const Value& object) {
        count(object.size(), 0x80, 16, 0xDE);
        for (const auto& [name, field] : object.fields()) raw(name), value(field);
    }
};

}  // namespace

std::optional<Value> read(std::string_view& bytes) {
    Reader reader(bytes);
    Value value = reader.value();
    if (!reader.ok()) return std::nullopt;
    // Moved on only after success; a failed read leaves the caller's bytes as they were.
    bytes = reader.rest();
    return value;
}

std::string write(const Value& value) {
    Writer writer;
    writer.value(value);
    return std::move(writer).bytes();
}

}  // namespace kit::messagepack
