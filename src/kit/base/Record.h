#pragma once

#include <concepts>
#include <string>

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
inline constexpr auto anyVisitor = [](const char*, auto&) {};
template <class T>
concept Record = requires(T& object) {
    object.members(anyVisitor);
};

// Any of these may hold any other, and whatever a Value can be.
template <class T>
Value toValue(const T& thing) {
    if constexpr (std::convertible_to<T, Value>) {
        return thing;
    } else if constexpr (Record<T>) {
        Value fields = Value::object();
        const auto write = [&](const char* name, const auto& member) { fields.set(name, toValue(member)); };
        const_cast<T&>(thing).members(write);  // members() lists for readers and writers alike; this one only reads
        return fields;
    } else if constexpr (requires { thing.has_value(); }) {
        return thing ? toValue(*thing) : Value();
    } else if constexpr (requires { typename T::mapped_type; }) {
        Value table = amf3::typed(amf3::DICTIONARY, {});
        for (const auto& [key, entry] : thing) table.set(key, toValue(entry));
        return table;
    } else {
        Value list = Value::list();
        for (const auto& item : thing) list.add(toValue(item));
        return list;
    }
}

inline void fromValue(const Value& value, bool& into) {
    into = value.boolean(into);
}
inline void fromValue(const Value& value, int& into) {
    into = value.integer(into);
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

template <class T>
void fromValue(const Value& value, T& into) {
    if constexpr (Record<T>) {
        const auto read = [&](const char* name, auto& member) { fromValue(value[name], member); };
        into.members(read);
    } else if constexpr (requires { into.has_value(); }) {
        if (!value.isNull()) fromValue(value, into.emplace());
    } else if constexpr (requires { typename T::mapped_type; }) {
        if (!value.isObject()) return;
        into.clear();
        for (const auto& [key, entry] : value.fields())
            if (key != amf3::TYPE) fromValue(entry, into[key]);
    } else {
        if (!value.isList()) return;
        into.clear();
        for (const Value& item : value.items()) fromValue(item, into.emplace_back());
    }
}

}  // namespace kit
