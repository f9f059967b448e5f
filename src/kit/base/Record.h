#pragma once

#include <concepts>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/base/Amf3.h"
#include "kit/base/Value.h"

namespace kit {

// A struct that lists its members once can be stored and read back by their names:
//
//     struct Server {
//         std::string id, ip;
//         void members(auto& visit) { visit("id", id), visit("ip", ip); }
//     };
//     Value stored = toValue(server);
//     fromValue(stored, server);  // a member that is missing, or of another kind, keeps what it has
namespace record {

struct AnyVisitor {
    template <class T>
    void operator()(const char*, T&) {}
};

template <class T>
concept Listed = requires(T& object, AnyVisitor visit) {
    object.members(visit);
};

}  // namespace record

inline Value toValue(bool value) {
    return value;
}
inline Value toValue(int value) {
    return value;
}
inline Value toValue(std::int64_t value) {
    return value;
}
inline Value toValue(double value) {
    return value;
}
inline Value toValue(const std::string& value) {
    return value;
}
inline Value toValue(const Value& value) {
    return value;
}

// Any of these may hold any other.
template <record::Listed T>
Value toValue(const T& object);
template <class T>
Value toValue(const std::vector<T>& items);
template <class T>
Value toValue(const std::map<std::string, T>& entries);
template <record::Listed T>
void fromValue(const Value& fields, T& into);
template <class T>
void fromValue(const Value& list, std::vector<T>& into);
template <class T>
void fromValue(const Value& table, std::map<std::string, T>& into);

template <class T>
Value toValue(const std::optional<T>& value) {
    return value ? toValue(*value) : Value();
}

template <class T>
Value toValue(const std::vector<T>& items) {
    Value list = Value::list();
    for (const T& item : items) list.add(toValue(item));
    return list;
}

template <class T>
Value toValue(const std::map<std::string, T>& entries) {
    Value table = amf3::typed(amf3::DICTIONARY, {});
    for (const auto& [key, entry] : entries) table.set(key, toValue(entry));
    return table;
}

template <record::Listed T>
Value toValue(const T& object) {
    Value fields = Value::object();
    const auto write = [&](const char* name, const auto& member) { fields.set(name, toValue(member)); };
    const_cast<T&>(object).members(write);  // members() lists for readers and writers alike; this one only reads
    return fields;
}

inline void fromValue(const Value& value, bool& into) {
    into = value.boolean(into);
}
inline void fromValue(const Value& value, int& into) {
    into = value.integer(into);
}
inline void fromValue(const Value& value, std::int64_t& into) {
    into = value.integer64(into);
}
inline void fromValue(const Value& value, double& into) {
    into = value.real(into);
}
inline void fromValue(const Value& value, std::string& into) {
    if (value.isText() || value.isNumber()) into = value.asText();  // ids come as either
}
inline void fromValue(const Value& value, Value& into) {
    if (!value.isNull()) into = value;
}

template <record::Listed T>
void fromValue(const Value& fields, T& into) {
    const auto read = [&](const char* name, auto& member) { fromValue(fields[name], member); };
    into.members(read);
}

template <class T>
void fromValue(const Value& value, std::optional<T>& into) {
    if (!value.isNull()) fromValue(value, into.emplace());
}

template <class T>
void fromValue(const Value& list, std::vector<T>& into) {
    if (!list.isList()) return;
    into.clear();
    for (const Value& item : list.items()) fromValue(item, into.emplace_back());
}

template <class T>
void fromValue(const Value& table, std::map<std::string, T>& into) {
    if (!table.isObject()) return;
    into.clear();
    for (const auto& [key, entry] : table.fields())
        if (key != amf3::TYPE) fromValue(entry, into[key]);
}

}  // namespace kit
