#include "game/net/Schema.h"

#include <cstdlib>
#include <stdexcept>

#include "kit/base/Utf8.h"
#include "kit/base/Value.h"
#include "kit/base/Xml.h"

namespace game {
namespace {

using Type = Schema::Type;
using Field = Schema::Field;

// The type codes of each side, as the document writes them.
struct Operation {
    std::string_view name;  // what "fun" may call it
    Type type;
};
using Operations = std::vector<Operation>;
const Operations REPLY_TYPES = {
    {"getString", Type::Text},        {"getShort", Type::Short},   {"getInt", Type::Int},
    {"getNumber", Type::Float},       {"getDouble", Type::Double}, {"getBoolean", Type::Boolean},
    {"getMsgpack", Type::MessagePack}};
const Operations REQUEST_TYPES = {{"pushString", Type::Text},
                                  {"pushShort", Type::Short},
                                  {"pushInt", Type::Int},
                                  {"pushNumber", Type::Float},
                                  {"pushBoolean", Type::Boolean}};

// "nArg1" or "nArg1.id", with blanks round the dots if it likes.
void readArgument(Field& field) {
    constexpr std::string_view PREFIX = "nArg";
    if (!field.name.starts_with(PREFIX)) return;
    const std::vector<std::string_view> path = kit::split(field.name, ".");
    field.argument = std::atoi(field.name.c_str() + PREFIX.size());
    for (std::size_t i = 1; i < path.size(); ++i) field.path.emplace_back(kit::trimmed(path[i]));
}

Type typeOf(const kit::Xml& element, const Operations& types) {
    const std::string name = element.attribute("fun");
    const int code = element.integer("type", -1);
    for (int i = 0; i < static_cast<int>(types.size()); ++i)
        if (name.empty() ? i == code : types[i].name == name) return types[i].type;
    throw std::runtime_error("there is no type " + element.attribute("type") + name + " for field " +
                             element.attribute("name"));
}

Field fieldOf(const kit::Xml& element, const Operations& types, const char* arrayMark) {
    Field field{.name = element.attribute("name"), .type = typeOf(element, types)};
    if (field.name.empty()) throw std::runtime_error("a field has no name");
    if (!element.attribute("fun").empty()) field.data = element.attribute("data");
    if (field.data.empty()) field.array = element.attribute(arrayMark);
    readArgument(field);
    return field;
}

// The records of an array follow its count, one `arrNum` deeper.
std::vector<Field> fieldsOf(const std::vector<kit::Xml>& elements, std::size_t& next, int depth,
                            const Operations& types, const char* arrayMark) {
    std::vector<Field> fields;
    while (next < elements.size()) {
        const int own = elements[next].integer("arrNum");
        if (own < depth) break;
        if (own == depth) {
            fields.push_back(fieldOf(elements[next++], types, arrayMark));
            continue;
        }
        if (own > depth + 1 || fields.empty() || fields.back().array.empty())
            throw std::runtime_error("there is no array for field " + elements[next].attribute("name"));
        fields.back().records = fieldsOf(elements, next, own, types, arrayMark);
    }
    return fields;
}

std::vector<Field> sideOf(const kit::Xml& side, const Operations& types, const char* arrayMark) {
    std::size_t next = 0;
    return fieldsOf(side.children(), next, 0, types, arrayMark);
}

}  // namespace

Schema::Schema(std::string_view document) {
    for (const kit::Xml& message : kit::Xml::readOwn("coding.xml", document).children()) {
        const int id = std::atoi(message.child("nID").text().c_str());
        try {
            if (messages_.contains(id)) throw std::runtime_error("another one has that number");
            messages_[id] = {.request = sideOf(message.child("cs"), REQUEST_TYPES, "dataType"),
                             .reply = sideOf(message.child("sc"), REPLY_TYPES, "arr")};
        } catch (const std::runtime_error& error) {
            throw std::runtime_error("coding.xml, message " + std::to_string(id) + ": " + error.what());
        }
    }
}

const Schema::Message* Schema::find(int id) const {
    const auto found = messages_.find(id);
    return found == messages_.end() ? nullptr : &found->second;
}

}  // namespace game
