#include "kit/base/MessagePack.h"

#include "kit/base/Bytes.h"

namespace kit::messagepack {
namespace {

constexpr int DEEPEST = 64;

class Reader {
public:
    explicit Reader(std::string_view bytes) : in_(bytes) {}

    bool ok() const { return in_.ok(); }
    std::string_view rest() const { return in_.rest(); }

    Value value() {
        if (++depth_ > DEEPEST) in_.fail();
        Value result = in_.ok() ? marked(in_.read<std::uint8_t>()) : Value();
        --depth_;
        return result;
    }

private:
    Value marked(std::uint8_t marker) {
        if (marker < 0x80) return int{marker};
        if (marker < 0x90) return map(marker & 0x0F);
        if (marker < 0xA0) return list(marker & 0x0F);
        if (marker < 0xC0) return in_.take(marker & 0x1F);
        if (marker >= 0xE0) return int{static_cast<std::int8_t>(marker)};
        switch (marker) {
            case 0xC0:
                return {};
            case 0xC2:
                return false;
            case 0xC3:
                return true;
            case 0xCA:
                return double{in_.read<float>()};
            case 0xCB:
                return in_.read<double>();
            case 0xCC:
                return int{in_.read<std::uint8_t>()};
            case 0xCD:
                return int{in_.read<std::uint16_t>()};
            case 0xCE:
                return in_.read<std::uint32_t>();
            case 0xCF:
                return in_.read<std::uint64_t>();
            case 0xD0:
                return int{in_.read<std::int8_t>()};
            case 0xD1:
                return int{in_.read<std::int16_t>()};
            case 0xD2:
                return int{in_.read<std::int32_t>()};
            case 0xD3:
                return in_.read<std::int64_t>();
            case 0xDA:
                return in_.take(in_.read<std::uint16_t>());
            case 0xDB:
                return in_.take(in_.read<std::uint32_t>());
            case 0xDC:
                return list(in_.read<std::uint16_t>());
            case 0xDD:
                return list(in_.read<std::uint32_t>());
            case 0xDE:
                return map(in_.read<std::uint16_t>());
            case 0xDF:
                return map(in_.read<std::uint32_t>());
            default:
                in_.fail();
                return {};
        }
    }

    Value list(std::size_t count) {
        if (count > in_.left()) in_.fail();  // each entry takes a byte at least
        Value::List list;
        list.reserve(in_.ok() ? count : 0);
        for (std::size_t i = 0; i < count && in_.ok(); ++i) list.push_back(value());
        return list;
    }

    Value map(std::size_t count) {
        if (count > in_.left()) in_.fail();
        Value::Object fields;
        fields.reserve(in_.ok() ? count : 0);
        for (std::size_t i = 0; i < count && in_.ok(); ++i) {
            std::string name = value().asText();
            fields.emplace_back(std::move(name), value());
        }
        return Value::object(std::move(fields));
    }

    ByteReader in_;
    int depth_ = 0;
};

class Writer {
public:
    std::string bytes() && { return std::move(out_).bytes(); }

    void value(const Value& value) {
        if (value.isBoolean()) return byte(value.boolean() ? 0xC3 : 0xC2);
        if (value.isInteger()) return integer(value.integer64());
        if (value.isReal()) return byte(0xCB), out_.write<double>(value.real());
        if (value.isText()) return raw(value.text());
        if (value.isList()) return list(value);
        if (value.isObject()) return map(value);
        byte(0xC0);
    }

private:
    void byte(int value) { out_.write<std::uint8_t>(static_cast<std::uint8_t>(value)); }

    void integer(std::int64_t number) {
        if (number >= -32 && number < 128) return byte(static_cast<int>(number & 0xFF));
        if (number != static_cast<std::int32_t>(number)) return byte(0xD3), out_.write<std::int64_t>(number);
        byte(0xD2);
        out_.write<std::int32_t>(static_cast<std::int32_t>(number));
    }

    void count(std::size_t count, int shortMarker, std::size_t shortest, int marker16) {
        if (count < shortest) return byte(shortMarker | static_cast<int>(count));
        if (count <= 0xFFFF) return byte(marker16), out_.write<std::uint16_t>(static_cast<std::uint16_t>(count));
        byte(marker16 + 1);
        out_.write<std::uint32_t>(static_cast<std::uint32_t>(count));
    }

    void raw(const std::string& text) {
        count(text.size(), 0xA0, 32, 0xDA);
        out_.append(text);
    }

    void list(const Value& list) {
        count(list.size(), 0x90, 16, 0xDC);
        for (const Value& item : list.items()) value(item);
    }

    void map(const Value& object) {
        count(object.size(), 0x80, 16, 0xDE);
        for (const auto& [name, field] : object.fields()) raw(name), value(field);
    }

    ByteWriter out_;
};

}  // namespace

std::optional<Value> read(std::string_view& bytes) {
    Reader reader(bytes);
    Value value = reader.value();
    if (!reader.ok()) return std::nullopt;
    bytes = reader.rest();
    return value;
}

std::string write(const Value& value) {
    Writer writer;
    writer.value(value);
    return std::move(writer).bytes();
}

}  // namespace kit::messagepack
