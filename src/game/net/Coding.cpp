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

class Reader : public kit::ByteReader {
public:
    using kit::ByteReader::ByteReader;

    Value record(const Fields& fields, bool isMessage) {
        Value::Object object;
        object.reserve(fields.size() + 1);
        for (const Schema::Field& field : fields) {
            if (!field.data.empty()) {
                object.emplace_back(field.name, derived(field, Value::object(object)));
                continue;
            }
            Value value = single(field.type);
            if (!ok()) return {};
            if (field.name == BARE) return value;
            const int count = field.array.empty() ? 0 : value.integer();
            const bool isRefusal = isMessage && field.name == "result" && value.integer() < 0;
            object.emplace_back(field.name, std::move(value));
            if (isRefusal) break;
            if (!field.array.empty())
                object.emplace_back(field.array, many(count, [&] { return record(field.records, false); }));
        }
        return Value::object(std::move(object));
    }

private:
    static Value derived(const Schema::Field& field, const Value& record) {
        const Value& source = field.data == "CodingObject" ? record : record[field.data];
        if (field.type == Type::Text) return source.asText();
        if (field.type == Type::Short || field.type == Type::Int) return source.integer();
        if (field.type == Type::Float || field.type == Type::Double) return source.real();
        return field.type == Type::Boolean ? isTrue(source) : source;
    }

    Value single(Type type) {
        if (type == Type::Text) return take(read<std::uint16_t>());
        if (type == Type::Short) return int{read<std::int16_t>()};
        if (type == Type::Int) return int{read<std::int32_t>()};
        if (type == Type::Float) return double{read<float>()};
        if (type == Type::Double) return read<double>();
        if (type == Type::Boolean) return read<std::uint8_t>() != 0;
        return packed();
    }

    Value packed() {
        std::string_view behind = rest();
        const std::optional<Value> value = kit::messagepack::read(behind);
        if (value)
            take(left() - behind.size());
        else
            fail();
        return value.value_or(Value());
    }
};

class Writer : public kit::ByteWriter {
public:
    void field(const Schema::Field& field, const Value& value) {
        if (field.array.empty()) return single(field.type, value);
        single(field.type, static_cast<int>(value.size()));
        for (const Value& item : value.items()) record(field.records, item);
    }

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
        if (type == Type::Text) return text(value.asText());
        if (type == Type::Short) return write<std::int16_t>(value.integer64());
        if (type == Type::Int) return write<std::int32_t>(value.integer64());
        if (type == Type::Float) return write<float>(value.real());
        if (type == Type::Double) return write<double>(value.real());
        if (type == Type::Boolean) return write<std::uint8_t>(isTrue(value));
        append(kit::messagepack::write(value));
    }

    void text(std::string_view text) {
        const std::string_view fitting = text.substr(0, 0xFFFF);
        write<std::uint16_t>(fitting.size());
        append(fitting);
    }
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
    Writer out;
    if (!message || message->request.empty()) {
        out.write<std::int16_t>(id);
        return std::move(out).bytes();
    }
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
