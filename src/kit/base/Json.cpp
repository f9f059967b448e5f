#include "kit/base/Json.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace kit::json {
namespace {

constexpr std::size_t DEEPEST = 64;

// Builds values while the text is read, so that a deeply nested text is refused before it hurts.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    bool build(std::string_view text, bool mayHoldComments) {
        return nlohmann::json::sax_parse(text, this, nlohmann::json::input_format_t::json, true, mayHoldComments);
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
    bool key(std::string& name) override { return open_.back().name = std::move(name), true; }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override {
        fault = error.what();
        return false;
    }

    std::string fault = "it is nested too deeply";

private:
    struct Open {
        bool isObject;
        std::string name;  // of the field that comes next
        Value::Object fields;
        Value::List items;
    };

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
        return open_.size() < DEEPEST;
    }
    bool close() {
        Open done = std::move(open_.back());
        open_.pop_back();
        return put(done.isObject ? Value::object(std::move(done.fields)) : Value(std::move(done.items)));
    }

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

}  // namespace

std::optional<Value> read(std::string_view text) {
    Builder builder;
    if (!builder.build(text, false)) return std::nullopt;
    return std::move(builder).take();
}

Value readOwn(std::string_view name, std::string_view text) {
    Builder builder;
    if (builder.build(text, true)) return std::move(builder).take();
    const std::size_t said = builder.fault.find("] ");  // behind the library's own number for it
    throw std::runtime_error(std::string(name) + ": " + builder.fault.substr(said == std::string::npos ? 0 : said + 2));
}

std::string write(const Value& value) {
    return converted(value).dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace kit::json
