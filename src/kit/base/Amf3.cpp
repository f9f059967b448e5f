/*
 * Turns AMF3 bytes into Values and back. The Reader calls itself for nested things and fills three
 * tables, of strings, objects and traits, to which later bytes refer by number; everything must
 * therefore be read in the order of the bytes, even what is then dropped. An error is noted by
 * fail(), loops stop on ok(), and read() turns it into an empty result. The Writer uses no
 * references. Both keep the name of a class as a field called TYPE, and mark a dictionary by the
 * type DICTIONARY.
 */
#include "kit/base/Amf3.h"

#include <deque>
#include <ranges>

#include "kit/base/Bytes.h"

namespace kit::amf3 {
namespace {

// The position is the marker byte itself, from 0 for Undefined to 17 for Dictionary, so the order
// must not change.
enum Marker : std::uint8_t {
    Undefined,
    Null,
    False,
    True,
    Integer,
    Double,
    String,
    XmlDocument,
    Date,
    Array,
    Object,
    Xml,
    ByteArray,
    VectorInt,
    VectorUint,
    VectorDouble,
    VectorObject,
    Dictionary,
};

// Nested values use the call stack; a limit on the depth keeps a small, deeply nested input from
// exhausting it.
constexpr int DEEPEST = 64;
constexpr std::size_t MOST_REPEATED = 2 << 20;  // a small file may refer to a large text a million times,
constexpr std::size_t REPEATED_A_BYTE = 32;     // a large one to a small text
// Integers have 29 bits with the sign: from -268435456 to 268435455.
constexpr std::int64_t LARGEST_INTEGER = (1 << 28) - 1, SMALLEST_INTEGER = -(1 << 28);
constexpr std::uint32_t INLINE = 1;  // lowest bit of a reference: the thing itself follows

// Estimates what a copy of the value costs: one for each value, plus the lengths of texts and
// field names.
std::size_t weight(const Value& value) {
    std::size_t sum = 1 + value.text().size();
    for (const Value& item : value.items()) sum += weight(item);
    for (const auto& [name, field] : value.fields()) sum += name.size() + weight(field);
    return sum;
}

struct Traits {
    std::string type;
    std::vector<std::string> members;
    bool dynamic = false;
};

class Reader : public ByteReader {
public:
    explicit Reader(std::string_view bytes)
        : ByteReader(bytes), mostRepeated_(MOST_REPEATED + REPEATED_A_BYTE * bytes.size()) {}

    Value value() {
        if (++depth_ > DEEPEST) fail();
        Value result = ok() ? marked(read<std::uint8_t>()) : Value();
        --depth_;
        return result;
    }

private:
    Value marked(std::uint8_t marker) {
        if (marker == Undefined || marker == Null) return {};
        if (marker == False) return false;
        if (marker == True) return true;
        // Shifting up and back spreads the sign: 0x1FFFFFFF becomes 0xFFFFFFF8 and then -1.
        if (marker == Integer) return static_cast<std::int32_t>(u29() << 3) >> 3;  // bit 29 is the sign
        if (marker == Double) return read<double>();
        if (marker == String) return string();
        return complex(marker);
    }

    // Everything that can be referred to again.
    Value complex(std::uint8_t marker) {
        // The lowest bit tells a reference from the thing itself: 4 refers to entry 2, while 5
        // opens a new thing whose length, count or flags are 2.
        const std::uint32_t head = u29();
        if (!(head & INLINE)) return known(head >> 1);
        // The place is taken before the contents are read, because an outer thing is numbered
        // before those inside it.
        const std::size_t place = objects_.size();
        objects_.emplace_back();  // a thing that holds itself is refused: it reads as null inside
        Value result = inlined(marker, head >> 1);
        // Reached by index again, since nested things may have made the vector grow and move.
        if (place < objects_.size()) objects_[place] = result;
        return result;
    }

    Value inlined(std::uint8_t marker, std::uint32_t head) {
        if (marker == XmlDocument || marker == Xml || marker == ByteArray) return take(head);
        if (marker == Date) return read<double>();
        if (marker == Array) return array(head);
        if (marker == Object) return object(head);
        read<std::uint8_t>();  // whether a vector's length is fixed, or a dictionary's keys are held weakly
        if (marker == VectorInt) return many(head, [this] { return Value(read<std::int32_t>()); });
        if (marker == VectorUint) return many(head, [this] { return Value(read<std::uint32_t>()); });
        if (marker == VectorDouble) return many(head, [this] { return Value(read<double>()); });
        // The class name isn't kept in the result, but string() must still read it, to step past
        // it and to enter it in the string table.
        if (marker == VectorObject) return string(), values(head);  // behind the class of its entries
        if (marker == Dictionary) return dictionary(head);
        fail();
        return {};
    }

    Value known(std::size_t index) {
        if (index >= objects_.size()) fail();
        return ok() && mayRepeat(weight(objects_[index])) ? objects_[index] : Value();
    }

    bool mayRepeat(std::size_t bytes) {
        // The sum runs over the whole input and is charged before the copy is made, so many small
        // repeats count as much as one large one.
        repeated_ += bytes;
        if (repeated_ > mostRepeated_) fail();
        return ok();
    }

    std::uint32_t u29() {
        std::uint32_t number = 0;
        for (int i = 0; i < 3; ++i) {
            const std::uint8_t byte = read<std::uint8_t>();
            number = number << 7 | (byte & 0x7F);
            if (!(byte & 0x80)) return number;
        }
        // The fourth byte gives all its 8 bits, which makes 3 * 7 + 8 = 29. A shorter number ends
        // earlier: 0x82 0x2C is 2 * 128 + 44 = 300.
        return number << 8 | read<std::uint8_t>();
    }

    std::string string() {
        const std::uint32_t head = u29();
        if (head & INLINE) {
            std::string text(take(head >> 1));
            // Empty texts get no number in the format; entering one here would shift every later
            // reference.
            if (!text.empty()) strings_.push_back(text);
            return text;
        }
        const std::size_t index = head >> 1;
        if (index >= strings_.size()) fail();
        return ok() && mayRepeat(strings_[index].size()) ? strings_[index] : std::string();
    }

    // An array has named entries, up to an empty name, and then the counted ones.
    Value array(std::uint32_t count) {
        Value named = fieldsUntilEmptyName({});
        if (named.size() == 0) return values(count);
        // With named entries present, the counted ones join them as fields "0", "1" and so on;
        // without any, the result is a plain list.
        for (std::uint32_t i = 0; i < count && ok(); ++i) named.set(std::to_string(i), value());
        return named;
    }
    Value values(std::uint32_t count) {
        return many(count, [this] { return value(); });
    }

    Value dictionary(std::uint32_t count) {
        return typed(DICTIONARY, Value::object(many(count, [this] {
                         // Braces evaluate from left to right, so the key is read before its
                         // entry. Keys of other types become text.
                         return Value::Field{value().asText(), value()};
                     })));
    }

    Value object(std::uint32_t head) {
        // This reference is held while value() may add further traits; a deque's emplace_back
        // leaves it valid, where a vector's could not promise that.
        const Traits& traits = this->traits(head);
        Value::Object fields;
        if (!traits.type.empty()) fields.emplace_back(TYPE, traits.type);
        for (const std::string& member : traits.members) {
            // Member names are stored once but copied into every object of the class, so they
            // count as repeats too.
            if (!mayRepeat(member.size())) break;
            fields.emplace_back(member, value());
        }
        return traits.dynamic ? fieldsUntilEmptyName(std::move(fields)) : Value::object(std::move(fields));
    }

    const Traits& traits(std::uint32_t head) {
        static const Traits NONE;
        if (!(head & 1)) {
            if (head >> 1 < traits_.size()) return traits_[head >> 1];
            fail();
            return NONE;
        }
        if (head & 2) fail();  // classes that write themselves: none of ours does
        // Here bit 0 means new traits, bit 2 means dynamic, and the number of members starts at
        // bit 3.
        Traits traits{.type = string(), .dynamic = (head & 4) != 0};
        traits.members = many(head >> 3, [this] { return string(); });
        return traits_.emplace_back(std::move(traits));
    }

    Value fieldsUntilEmptyName(Value::Object fields) {
        // The check on ok() also ends the loop when the input breaks off before the empty name.
        while (ok()) {
            std::string name = string();
            if (name.empty()) break;
            fields.emplace_back(std::move(name), value());
        }
        return Value::object(std::move(fields));
    }

    int depth_ = 0;
    const std::size_t mostRepeated_;
    std::size_t repeated_ = 0;
    std::vector<std::string> strings_;
    std::vector<Value> objects_;
    std::deque<Traits> traits_;  // an object may meet new ones before it is done with its own
};

// Writes everything in full: nothing of ours repeats enough to be worth references.
class Writer : public ByteWriter {
public:
    void value(const Value& value) {
        if (value.isBoolean()) return marker(value.boolean() ? True : False);
        if (value.isInteger()) return integer(value.integer64());
        if (value.isReal()) return real(value.real());
        if (value.isText()) return marker(String), string(value.text());
        if (value.isList()) return list(value);
        if (value.isObject()) return value[TYPE].text() == DICTIONARY ? dictionary(value) : object(value);
        marker(Null);
    }

private:
    void marker(Marker marker) { write<std::uint8_t>(marker); }

    void u29(std::uint32_t number) {
        if (number >= 1 << 21) {
            // The long form has its last byte whole, so the shifts are 22, 15 and 8 rather than
            // multiples of 7: 1 << 21 becomes 80 C0 80 00.
            for (const int shift : {22, 15, 8}) byte(0x80 | (number >> shift & 0x7F));
            return byte(number & 0xFF);
        }
        if (number >= 1 << 14) byte(0x80 | number >> 14);
        if (number >= 1 << 7) byte(0x80 | (number >> 7 & 0x7F));
        byte(number & 0x7F);
    }
    void byte(std::uint32_t value) { write<std::uint8_t>(value); }

    void integer(std::int64_t number) {
        // An integer out of range travels as a double: it comes back as a real, and beyond 53 bits
        // it may lose its last digits.
        if (number < SMALLEST_INTEGER || number > LARGEST_INTEGER) return real(static_cast<double>(number));
        marker(Integer);
        // The mask keeps the low 29 bits of a negative number: -1 goes out as 0x1FFFFFFF, which
        // the Reader extends again.
        u29(static_cast<std::uint32_t>(number) & 0x1FFFFFFF);
    }

    void real(double number) {
        marker(Double);
        write<double>(number);
    }

    void string(std::string_view text) {
        u29(static_cast<std::uint32_t>(text.size()) << 1 | INLINE);
        append(text);
    }

    void list(const Value& list) {
        marker(Array);
        u29(static_cast<std::uint32_t>(list.size()) << 1 | INLINE);
        // The empty name closes the part for named entries; without it, a reader would take the
        // first item for a name.
        string("");
        for (const Value& item : list.items()) value(item);
    }

    // The fields without the name of the class.
    static auto members(const Value& object) {
        return object.fields() | std::views::filter([](const Value::Field& field) { return field.first != TYPE; });
    }
    static std::uint32_t countMembers(const Value& object) {
        return static_cast<std::uint32_t>(std::ranges::distance(members(object)));
    }

    void dictionary(const Value& dictionary) {
        marker(Dictionary);
        u29(countMembers(dictionary) << 1 | INLINE);
        // Stands for the flag on weakly held keys, which the Reader steps over.
        byte(0);
        for (const auto& [name, entry] : members(dictionary)) {
            marker(String);
            string(name);
            value(entry);
        }
    }

    // A class lists its members; a nameless object writes them one by one.
    void object(const Value& object) {
        marker(Object);
        const std::string& type = object[TYPE].text();
        constexpr std::uint32_t DYNAMIC = 0b1011, SEALED = 0b0011;
        // The two low bits say that both object and traits follow in full. A class with two
        // members gives 2 << 4 | 3 = 35.
        u29(type.empty() ? DYNAMIC : countMembers(object) << 4 | SEALED);
        string(type);
        if (type.empty()) {
            for (const auto& [name, entry] : object.fields()) string(name), value(entry);
            return string("");
        }
        // All names come first and then all values in the same order, as a reader pairs them by
        // position alone.
        for (const auto& [name, entry] : members(object)) string(name);
        for (const auto& [name, entry] : members(object)) value(entry);
    }
};

}  // namespace

std::optional<Value> read(std::string_view& bytes) {
    Reader reader(bytes);
    Value value = reader.value();
    if (!reader.ok()) return std::nullopt;
    // Moved on only after success, so a caller can read several values in a row and still has all
    // the bytes after a failure.
    bytes = reader.rest();
    return value;
}

std::string write(const Value& value) {
    Writer writer;
    writer.value(value);
    return std::move(writer).bytes();
}

Value typed(std::string_view type, Value object) {
    // The type goes in front of the fields, where the Reader also puts it for objects of a class.
    Value::Object fields{{std::string(TYPE), type}};
    fields.insert(fields.end(), object.fields().begin(), object.fields().end());
    return Value::object(std::move(fields));
}

}  // namespace kit::amf3
