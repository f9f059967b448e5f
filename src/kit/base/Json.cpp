#include "kit/base/Json.h"

#include <nlohmann/json.hpp>

namespace kit::json {
namespace {

constexpr std::size_t DEEPEST = 64;

// Builds values while the text is read, so that a deeply nested text is refused before it hurts.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Value take() && { return std::move(root_); }

    bool null() override { return put({}); }
    bool boolean(bool value) override { return put(value); }
    bool number_integer(std::int64_t value) override { return put(value); }
    bool number_unsigned(std::uint64_t value) override {
        return put(value <= INT64_MAX ? Value(static_cast<std::int64_t>(value)) : Value(static_cast<double>(value)));
    }
    bool number_float(double value, const std::string&) override { return put(value); }
    bool string(std::string& value) override { return put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) override { return false; }
    bool start_object(std::size_t) override { return open(Value::object()); }
    bool start_array(std::size_t) override { return open(Value::list()); }
    bool end_object() override { return open_.pop_back(), true; }
    bool end_array() override { return open_.pop_back(), true; }
    bool key(std::string& name) override { return name_ = std::move(name), true; }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
    Value* place(Value value) {
        if (open_.empty()) return &(root_ = std::move(value));
        Value& parent = *open_.back();
        return parent.isObject() ? &parent.set(name_, std::move(value)) : &parent.add(std::move(value));
    }
    bool put(Value value) { return place(std::move(value)), true; }
    bool open(Value value) {
        open_.push_back(place(std::move(value)));
        return open_.size() < DEEPEST;
    }

    Value root_;
    std::vector<Value*> open_;  // from the root to where values go now
    std::string name_;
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
        auto object = nlohmann::ordered_json::object();
        for (const auto& [name, field] : value.fields()) object[name] = converted(field);
        return object;
    }
    return nullptr;
}

}  // namespace

std::optional<Value> read(std::string_view text, Comments comments) {
    Builder builder;
    constexpr auto FORMAT = nlohmann::json::input_format_t::json;
    if (!nlohmann::json::sax_parse(text, &builder, FORMAT, true, comments == Comments::Allowed)) return std::nullopt;
    return std::move(builder).take();
}

std::string write(const Value& value) {
    return converted(value).dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace kit::json
