#include "game/net/Coding.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "game/core/AppFacade.h"
#include "game/core/CClog.h"
#include "game/net/CommunicatorConstant.h"
#include "kit/base/Bytes.h"
#include "kit/base/MessagePack.h"
#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

using Type = Schema::Type;
using Fields = std::vector<Schema::Field>;

constexpr std::string_view BARE = "object";

// The replies that lessons wait for, in number order.
constexpr std::array FOR_THE_TUTORIAL = {4,   6,   13,  15,  20,  23,  29,  30,  34,  35,  36,  37,  38,  41,
                                         43,  50,  51,  54,  55,  57,  61,  63,  71,  74,  85,  87,  154, 155,
                                         158, 159, 170, 171, 199, 200, 204, 212, 213, 214, 215, 217, 218, 220};

class Reader {
public:
    explicit Reader(std::string_view bytes) : in_(bytes) {}

    bool ok() const { return in_.ok(); }

    Value record(const Fields& fields, bool isMessage) {
        Value::Object object;
        object.reserve(fields.size() + 1);
        for (const Schema::Field& field : fields) {
            Value value = read(field.type);
            if (!in_.ok()) return {};
            if (field.name == BARE) return value;
            const int count = field.array.empty() ? 0 : value.integer();
            const bool isRefusal = isMessage && field.name == "result" && value.integer() < 0;
            object.emplace_back(field.name, std::move(value));
            if (isRefusal) break;
            if (!field.array.empty()) object.emplace_back(field.array, records(field.records, count));
        }
        return Value::fromFields(std::move(object));
    }

private:
    Value records(const Fields& fields, int count) {
        if (count < 0 || static_cast<std::size_t>(count) > in_.left()) in_.fail();  // each takes a byte at least
        Value::List list;
        if (!in_.ok()) return list;
        list.reserve(count);
        for (int i = 0; i < count && in_.ok(); ++i) list.push_back(record(fields, false));
        return list;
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

bool isTrue(const Value& value) {
    return value.isText() ? !value.text().empty() : value.boolean();
}

void writeText(kit::ByteWriter& out, const std::string& text) {
    const std::string fitting = text.substr(0, 0xFFFF);
    out.write<std::uint16_t>(static_cast<std::uint16_t>(fitting.size()));
    out.append(fitting);
}

void writeValue(kit::ByteWriter& out, Type type, const Value& value) {
    switch (type) {
        case Type::Text:
            return writeText(out, value.asText());
        case Type::Short:
            return out.write<std::int16_t>(static_cast<std::int16_t>(value.integer64()));
        case Type::Int:
            return out.write<std::int32_t>(static_cast<std::int32_t>(value.integer64()));
        case Type::Float:
            return out.write<float>(static_cast<float>(value.real()));
        case Type::Double:
            return out.write<double>(value.real());
        case Type::Boolean:
            return out.write<std::uint8_t>(isTrue(value));
        case Type::MessagePack:
            return out.append(kit::messagepack::write(value));
    }
}

// Finds a field's value by its name: among the arguments, or in one element of a list.
using Find = std::function<Value(const std::string& name)>;

void writeFields(kit::ByteWriter& out, const Fields& fields, const Find& find) {
    for (const Schema::Field& field : fields) {
        const Value value = find(field.name);
        if (field.array.empty()) {
            writeValue(out, field.type, value);
            continue;
        }
        writeValue(out, field.type, static_cast<int>(value.size()));
        for (const Value& item : value.items())
            writeFields(out, field.records, [&](const std::string& name) { return name == BARE ? item : item[name]; });
    }
}

// "nArg1" or "nArg1.id"
Value argument(const Value::List& arguments, std::string_view name) {
    constexpr std::string_view PREFIX = "nArg";
    const std::vector<std::string_view> path = kit::split(name, ".");
    const std::string_view number = path[0].substr(PREFIX.size());
    std::size_t index = 0;
    std::from_chars(number.data(), number.data() + number.size(), index);
    Value value = index < arguments.size() ? arguments[index] : Value();
    for (std::size_t i = 1; i < path.size(); ++i) value = Value(value[kit::trimmed(path[i])]);
    return value;
}

}  // namespace

Coding& Coding::instance() {
    static Coding coding{Schema(kit::resource("coding.xml"))};
    return coding;
}

std::string Coding::encode(int id, const Value::List& arguments, bool isChat) const {
    const Schema::Message* message = schema_.find(isChat ? Schema::CHAT + id : id);
    kit::ByteWriter out;
    if (!message) CClog(LogTag::ERROR, "Coding", "message {0} is not in the schema", id);
    if (!message || message->request.empty()) {
        out.write<std::int16_t>(static_cast<std::int16_t>(id));
        return std::move(out).bytes();
    }
    writeFields(out, message->request, [&](const std::string& name) {
        const auto own = clientValues.find(name);
        return own == clientValues.end() ? argument(arguments, name) : Value(own->second());
    });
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
