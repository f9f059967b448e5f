#include "game/net/Coding.h"

#include <algorithm>
#include <array>

#include "game/core/AppFacade.h"
#include "game/core/CClog.h"
#include "kit/base/Bytes.h"
#include "kit/base/MessagePack.h"
#include "kit/base/Resource.h"

namespace game {
namespace {

using Type = Schema::Type;
using Fields = std::vector<Schema::Field>;

constexpr std::string_view BARE = "object";

// The replies that lessons wait for, in number order.
constexpr std::array FOR_THE_TUTORIAL = {4,   6,   13,  15,  20,  23,  29,  30,  34,  35,  36,  37,  38,  41,
                                         43,  50,  51,  54,  55,  57,  61,  63,  71,  74,  85,  87,  154, 155,
                                         158, 159, 170, 171, 199, 200, 204, 212, 213, 214, 215, 217, 218, 220};

bool isTrue(const Value& value) {
    return value.isText() ? !value.text().empty() : value.boolean();
}

class Reader {
public:
    explicit Reader(std::string_view bytes) : in_(bytes) {}

    bool ok() const { return in_.ok(); }

    Value record(const Fields& fields, bool isMessage) {
        Value::Object object;
        object.reserve(fields.size() + 1);
        for (const Schema::Field& field : fields) {
            if (!field.data.empty()) {
                object.emplace_back(field.name, derived(field, Value::object(object)));
                continue;
            }
            Value value = read(field.type);
            if (!in_.ok()) return {};
            if (field.name == BARE) return value;
            const int count = field.array.empty() ? 0 : value.integer();
            const bool isRefusal = isMessage && field.name == "result" && value.integer() < 0;
            object.emplace_back(field.name, std::move(value));
            if (isRefusal) break;
            if (!field.array.empty())
                object.emplace_back(field.array, in_.many(count, [&] { return record(field.records, false); }));
        }
        return Value::object(std::move(object));
    }

private:
    static Value derived(const Schema::Field& field, const Value& record) {
        const Value& source = field.data == "CodingObject" ? record : record[field.data];
        switch (field.type) {
            case Type::Text:
                return source.asText();
            case Type::Short:
            case Type::Int:
                return source.integer();
            case Type::Float:
            case Type::Double:
                return source.real();
            case Type::Boolean:
                return isTrue(source);
            case Type::MessagePack:
                return source;
        }
        return {};
    }

    Value read(Type type) {
        switch (type) {
            case Type::Text:
                return in_.take(in_.read<std::uint16_t>());
            case Type::Short:
                return int{in_.read<std::int16_t>()};
            case Type::Int:
                return int{in_.read<std::int32_t>()};
            case Type::Float:
                return double{in_.read<float>()};
            case Type::Double:
                return in_.read<double>();
            case Type::Boolean:
                return in_.read<std::uint8_t>() != 0;
            case Type::MessagePack:
                return packed();
        }
        return {};
    }

    Value packed() {
        std::string_view rest = in_.rest();
        std::optional<Value> value = kit::messagepack::read(rest);
        if (!value)
            in_.fail();
        else
            in_.take(in_.left() - rest.size());
        return value.value_or(Value());
    }

    kit::ByteReader in_;
};

class Writer {
public:
    void field(const Schema::Field& field, const Value& value) {
        if (field.array.empty()) return single(field.type, value);
        single(field.type, static_cast<int>(value.size()));
        for (const Value& item : value.items()) record(field.records, item);
    }

    std::string bytes() && { return std::move(out_).bytes(); }

private:
    void record(const Fields& fields, const Value& item) {
        const Value::Object& members = item.fields();
        std::size_t next = 0;  // most senders write the members in the order of the wire
        for (const Schema::Field& field : fields) {
            const bool isNext = next < members.size() && members[next].first == field.name;
            this->field(field, isNext ? members[next].second : field.name == BARE ? item : item[field.name]);
            ++next;
        }
    }

    void single(Type type, const Value& value) {
        switch (type) {
            case Type::Text:
                return value.isText() ? text(value.text()) : text(value.asText());
            case Type::Short:
                return out_.write<std::int16_t>(static_cast<std::int16_t>(value.integer64()));
            case Type::Int:
                return out_.write<std::int32_t>(static_cast<std::int32_t>(value.integer64()));
            case Type::Float:
                return out_.write<float>(static_cast<float>(value.real()));
            case Type::Double:
                return out_.write<double>(value.real());
            case Type::Boolean:
                return out_.write<std::uint8_t>(isTrue(value));
            case Type::MessagePack:
                return out_.append(kit::messagepack::write(value));
        }
    }

    void text(std::string_view text) {
        const std::string_view fitting = text.substr(0, 0xFFFF);
        out_.write<std::uint16_t>(static_cast<std::uint16_t>(fitting.size()));
        out_.append(fitting);
    }

    kit::ByteWriter out_;
};

// What a field of the request takes from the arguments.
const Value& argument(const Value::List& arguments, const Schema::Field& field) {
    static const Value MISSING;
    const auto index = static_cast<std::size_t>(field.argument);
    const Value* value = index < arguments.size() ? &arguments[index] : &MISSING;
    for (const std::string& member : field.path) value = &(*value)[member];
    return *value;
}

}  // namespace

Coding& Coding::instance() {
    static Coding coding{Schema(kit::resource("coding.xml"))};
    return coding;
}

std::string Coding::encode(int id, const Value::List& arguments, bool isChat) const {
    const Schema::Message* message = schema_.find(isChat ? Schema::CHAT + id : id);
    if (!message) CClog(LogTag::ERROR, "Coding", "message {0} is not in the schema", id);
    if (!message || message->request.empty()) {
        kit::ByteWriter out;
        out.write<std::int16_t>(static_cast<std::int16_t>(id));
        return std::move(out).bytes();
    }
    Writer out;
    for (const Schema::Field& field : message->request) {
        const auto own = clientValues.find(field.name);
        if (own != clientValues.end())
            out.field(field, own->second());
        else
            out.field(field, argument(arguments, field));
    }
    return std::move(out).bytes();
}

std::optional<Value> Coding::decode(std::string_view body, bool isChat) const {
    kit::ByteReader head(body);
    const int id = head.read<std::int16_t>();
    const Schema::Message* message = schema_.find(isChat ? Schema::CHAT + id : id);
    if (!message) {
        CClog("net", "Coding", "message {0} is not in the schema", id);
        return std::nullopt;
    }
    if (message->reply.empty()) return Value();
    Reader reader(head.rest());
    Value reply = reader.record(message->reply, true);
    if (!reader.ok()) {
        CClog("net", "Coding", "message {0} is broken: {1} bytes", id, body.size());
        return std::nullopt;
    }
    if (!isChat) showTutorial(id, reply);
    return reply;
}

void Coding::showTutorial(int id, Value& reply) const {
    if (!tutorialRuns || !tutorialRuns()) return;
    if (!std::binary_search(FOR_THE_TUTORIAL.begin(), FOR_THE_TUTORIAL.end(), id)) return;
    reply.set("coms", id);
    if (reply["result"].integer() >= 0) sendNotification(NEWER_COMM, reply);
}

}  // namespace game
