/*
 * Reads JSON into Value trees and writes them back. The parser reports what it meets to a Builder,
 * which keeps a stack of the objects and lists that are still open: a finished value goes into the
 * innermost one, or becomes the root when none is open. A closed container leaves the stack and is
 * then put into its parent in the same way. A callback that returns false ends the parsing; read()
 * then gives nothing, while readOwn() throws with the reason.
 */
#include "kit/base/Json.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "kit/base/Utf8.h"

namespace kit::json {
namespace {

constexpr std::size_t DEEPEST = 64;

// Builds values while the text is read, so that a deeply nested text is refused before it hurts.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    explicit Builder(bool isOwn = false) : isOwn_(isOwn) {}

    bool build(std::string_view text) {
        // `true` demands that nothing follows the value; the last argument lets comments be
        // skipped.
        return nlohmann::json::sax_parse(text, this, nlohmann::json::input_format_t::json, true, isOwn_);
    }
    Value take() && { return std::move(root_); }

    bool null() override { return put({}); }
    bool boolean(bool value) override { return put(value); }
    bool number_integer(std::int64_t value) override { return put(value); }
    bool number_unsigned(std::uint64_t value) override { return put(value); }
    bool number_float(double value, const std::string&) override { return put(value); }
    bool string(std::string& value) override { return put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) override { return false; }
    bool start_object(std::size_t) override { return open(true); }
    bool start_array(std::size_t) override { return open(false); }
    bool end_object() override { return close(); }
    bool end_array() override { return close(); }
    bool key(std::string& name) override {
        // Kept until the value arrives, which may be a whole container later; put() then moves it
        // into the field.
        open_.back().name = std::move(name);
        return !isOwn_ || isNew(open_.back());
    }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override {
        fault = error.what();
        return false;
    }

    // Stands when open() refuses, since the parser then stops without calling parse_error().
    std::string fault = "it is nested too deeply";

private:
    struct Open {
        bool isObject;
        std::string name;  // of the field that comes next
        Value::Object fields;
        Value::List items;
    };

    // The parser gives no line for this fault, so the message quotes the field just before the
    // repeated name. {"a":1,"b":2,"a":3} reports "a" behind {"b":2}. A match means that there is
    // at least one field, so back() is valid.
    bool isNew(const Open& open) {
        if (std::ranges::find(open.fields, open.name, &Value::Field::first) == open.fields.end()) return true;
        fault = '"' + open.name + "\" is written twice, the second time behind " +
                write(Value::object({open.fields.back()}));
        return false;
    }
    bool put(Value value) {
        if (open_.empty())
            root_ = std::move(value);
        else if (Open& parent = open_.back(); parent.isObject)
            parent.fields.emplace_back(std::move(parent.name), std::move(value));
        else
            parent.items.push_back(std::move(value));
        return true;
    }
    bool open(bool isObject) {
        open_.push_back({.isObject = isObject});
        // The 64th open container is refused, so 63 levels pass.
        return open_.size() < DEEPEST;
    }
    bool close() {
        // Off the stack before put(), or the container would be added to itself instead of to its
        // parent.
        Open done = std::move(open_.back());
        open_.pop_back();
        return put(done.isObject ? Value::object(std::move(done.fields)) : Value(std::move(done.items)));
    }

    const bool isOwn_;  // of the program: with comments, and nothing written twice
    Value root_;
    std::vector<Open> open_;  // from the root to where values go now
};

nlohmann::ordered_json converted(const Value& value) {
    if (value.isBoolean()) return value.boolean();
    if (value.isInteger()) return value.integer64();
    if (value.isReal()) return value.real();
    if (value.isText()) return value.text();
    if (value.isList()) {
        auto list = nlohmann::ordered_json::array();
        for (const Value& item : value.items()) list.push_back(converted(item));
        return list;
    }
    if (value.isObject()) {
        nlohmann::ordered_json::object_t object;  // its own way to add a field looks through all others
        for (const auto& [name, field] : value.fields()) object.emplace_back(name, converted(field));
        return object;
    }
    return nullptr;
}

// "[…101] parse error at line 4, column 20: syntax error while parsing object - unexpected '['; expected '}'"
std::string explained(const std::string& fault) {
    // With no place in the text, the later searches start at npos and find nothing either, so
    // their order does no harm.
    const std::size_t place = fault.find(" at line "), what = fault.find(": ", place), reason = fault.find(" - ", what);
    if (place == fault.npos) return ": " + fault;
    std::string why = reason == fault.npos ? fault.substr(what + 2) : fault.substr(reason + 3);
    for (const char* end : {"'}'", "']'"})  // where a comma may stand as well, and is what has been forgotten
        why = replaced(std::move(why), std::string("; expected ") + end, std::string("; expected ',' or ") + end);
    return ", " + fault.substr(place + 4, what - place - 4) + ": " + why;
}

}  // namespace

std::optional<Value> read(std::string_view text) {
    Builder builder;
    if (!builder.build(text)) return std::nullopt;
    return std::move(builder).take();
}

Value readOwn(std::string_view name, std::string_view text) {
    Builder builder(true);
    if (builder.build(text)) return std::move(builder).take();
    throw std::runtime_error(std::string(name) + explained(builder.fault));
}

std::string write(const Value& value) {
    // One line, with letters beyond ASCII left as they are. The default error handler would throw
    // on broken UTF-8. NaN and infinity come out as null, since JSON has no notation for them.
    return converted(value).dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace kit::json
