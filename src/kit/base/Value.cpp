/*
 * Reads and changes a value that holds one kind at a time. The readers try the kinds in turn and
 * end at the caller's default, while lookups end at one shared null value, so that they can be
 * chained without checks. `set` and `add` first turn the value into an object or a list, which
 * drops whatever else it held.
 */
#include "kit/base/Value.h"

#include <algorithm>
#include <charconv>
#include <climits>
#include <cmath>

namespace kit {
namespace {

// Failed lookups return a reference to this very object. `has` compares addresses, so a field that
// is there but null still counts as present.
const Value NOTHING;

// The whole text must be the number: "12px", " 7" and an empty text all fail.
template <class Number>
bool parse(const std::string& text, Number& number) {
    const char* end = text.data() + text.size();
    const auto [stopped, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stopped == end;
}

std::int64_t cut(double number, std::int64_t otherwise) {
    constexpr double LIMIT = 9223372036854775808.0;  // 2^63
    // A cast from outside the range is undefined. 2^63 is exact as a double, the largest integer
    // is not, hence the "less than". NaN fails both comparisons and gives the default.
    return number >= -LIMIT && number < LIMIT ? static_cast<std::int64_t>(number) : otherwise;
}

// As players read numbers: 5000000, not 5e+06.
std::string written(double number) {
    // Room enough: the longest plain form has a sign, "0.", five zeros and 17 digits. NaN and
    // infinity take the general format.
    char text[32];
    const double size = std::abs(number);
    const bool plain = size == 0 || (size >= 1e-6 && size < 1e21);
    const auto format = plain ? std::chars_format::fixed : std::chars_format::general;
    return std::string(text, std::to_chars(text, text + sizeof text, number, format).ptr);
}

}  // namespace

Value::Value(std::uint64_t value) {
    if (value <= INT64_MAX)
        data_ = static_cast<std::int64_t>(value);
    else
        data_ = static_cast<double>(value);
}

Value Value::object(Object fields) {
    Value value;
    value.data_ = std::move(fields);
    return value;
}

// Texts are not parsed here: even "true" gives the default.
bool Value::boolean(bool otherwise) const {
    if (const bool* value = std::get_if<bool>(&data_)) return *value;
    return isNumber() ? real() != 0 : otherwise;
}

int Value::integer(int otherwise) const {
    return static_cast<int>(std::clamp<std::int64_t>(integer64(otherwise), INT_MIN, INT_MAX));
}

std::int64_t Value::integer64(std::int64_t otherwise) const {
    if (const std::int64_t* value = std::get_if<std::int64_t>(&data_)) return *value;
    if (const double* value = std::get_if<double>(&data_)) return cut(*value, otherwise);
    if (const bool* value = std::get_if<bool>(&data_)) return *value;
    // Whole numbers come first because a double would round long ones, such as 9007199254740993.
    // "2.9" fails here and is cut to 2 below.
    if (std::int64_t value = 0; isText() && parse(text(), value)) return value;
    if (double value = 0; isText() && parse(text(), value)) return cut(value, otherwise);
    return otherwise;
}

double Value::real(double otherwise) const {
    if (const double* value = std::get_if<double>(&data_)) return *value;
    if (const std::int64_t* value = std::get_if<std::int64_t>(&data_)) return static_cast<double>(*value);
    if (const bool* value = std::get_if<bool>(&data_)) return *value;
    if (double value = 0; isText() && parse(text(), value)) return value;
    return otherwise;
}

std::string Value::asText() const {
    if (const std::int64_t* value = std::get_if<std::int64_t>(&data_)) return std::to_string(*value);
    if (const double* value = std::get_if<double>(&data_)) return written(*value);
    if (const bool* value = std::get_if<bool>(&data_)) return *value ? "true" : "false";
    return text();
}

std::size_t Value::size() const {
    return isObject() ? fields().size() : items().size();
}

bool Value::has(std::string_view name) const {
    return &(*this)[name] != &NOTHING;
}

const Value& Value::operator[](std::string_view name) const {
    for (const Field& field : fields())
        if (field.first == name) return field.second;
    return NOTHING;
}

const Value& Value::operator[](std::size_t index) const {
    // A negative `int` index arrives here as a huge one and so gives null as well.
    return index < items().size() ? items()[index] : NOTHING;
}

// A field that exists keeps its place in the order. The returned reference holds until fields are
// next added or removed.
Value& Value::set(std::string_view name, Value value) {
    if (!isObject()) data_ = Object();
    Object& fields = std::get<Object>(data_);
    for (Field& field : fields)
        if (field.first == name) return field.second = std::move(value);
    return fields.emplace_back(std::string(name), std::move(value)).second;
}

Value& Value::add(Value value) {
    if (!isList()) data_ = List();
    return std::get<List>(data_).emplace_back(std::move(value));
}

void Value::remove(std::string_view name) {
    // Takes out all fields of the name; otherwise a later duplicate would come to light.
    if (Object* fields = std::get_if<Object>(&data_))
        std::erase_if(*fields, [&](const Field& field) { return field.first == name; });
}

}  // namespace kit
