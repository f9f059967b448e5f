#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <variant>
#include <vector>

namespace kit {

// What comes from outside or passes between features: a decoded message, a notification's body, JSON, stored state.
// Reading never fails: a missing field, an index past the end and a value of another kind all give the default.
//
//     Value offer = {{"id", 7}, {"name", "赵云"}};
//     offer["id"].integer();      // 7
//     offer["price"].integer(5);  // 5
class Value {
public:
    using List = std::vector<Value>;
    using Field = std::pair<std::string, Value>;
    using Object = std::vector<Field>;  // in the order of writing; the first field of a name counts

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool value) : data_(value) {}
    Value(int value) : data_(std::int64_t{value}) {}
    Value(unsigned value) : data_(std::int64_t{value}) {}
    Value(std::int64_t value) : data_(value) {}
    Value(std::uint64_t value);  // real when it is too large for the other kind
    Value(double value) : data_(value) {}
    Value(std::string value) : data_(std::move(value)) {}
    Value(std::string_view value) : data_(std::string(value)) {}
    Value(const char* value) : data_(std::string(value)) {}
    Value(List value) : data_(std::move(value)) {}
    Value(std::initializer_list<Field> fields) : data_(Object(fields)) {}

    static Value list(std::initializer_list<Value> items = {}) { return Value(List(items)); }
    static Value object(Object fields = {});

    // A living thing of the game, such as the dialog that a notification asks to open.
    template <class T>
    static Value thing(std::shared_ptr<T> pointer) {
        Value value;
        value.data_ = Thing{std::move(pointer), typeid(T)};
        return value;
    }

    bool isNull() const { return std::holds_alternative<std::monostate>(data_); }
    bool isBoolean() const { return std::holds_alternative<bool>(data_); }
    bool isInteger() const { return std::holds_alternative<std::int64_t>(data_); }
    bool isReal() const { return std::holds_alternative<double>(data_); }
    bool isNumber() const { return isInteger() || isReal(); }
    bool isText() const { return std::holds_alternative<std::string>(data_); }
    bool isList() const { return std::holds_alternative<List>(data_); }
    bool isObject() const { return std::holds_alternative<Object>(data_); }

    bool boolean(bool otherwise = false) const;
    int integer(int otherwise = 0) const;  // cut towards zero and held within 32 bits
    std::int64_t integer64(std::int64_t otherwise = 0) const;
    double real(double otherwise = 0) const;
    std::string asText() const;  // a text, or a number or boolean written out
    const std::string& text() const { return held<std::string>(); }
    const List& items() const { return held<List>(); }
    const Object& fields() const { return held<Object>(); }

    template <class T>
    std::shared_ptr<T> thing() const {
        const Thing* held = std::get_if<Thing>(&data_);
        return held && held->type == typeid(T) ? std::static_pointer_cast<T>(held->pointer) : nullptr;
    }

    std::size_t size() const;
    bool has(std::string_view name) const;
    const Value& operator[](std::string_view name) const;
    const Value& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    const Value& operator[](std::size_t index) const;
    const Value& operator[](int index) const { return (*this)[static_cast<std::size_t>(index)]; }

    Value& set(std::string_view name, Value value);  // makes this an object if it is none
    Value& add(Value value);                         // makes this a list if it is none
    void remove(std::string_view name);

    bool operator==(const Value& other) const = default;

private:
    struct Thing {
        std::shared_ptr<void> pointer;
        std::type_index type;
        bool operator==(const Thing&) const = default;
    };

    template <class Kind>
    const Kind& held() const {
        static const Kind NONE;
        const Kind* value = std::get_if<Kind>(&data_);
        return value ? *value : NONE;
    }

    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object, Thing> data_;
};

}  // namespace kit
