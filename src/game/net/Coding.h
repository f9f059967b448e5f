#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "game/net/Schema.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// Turns arguments into the bytes of a message and a message's bytes into an object, by the schema.
class Coding {
public:
    static Coding& instance();
    explicit Coding(Schema schema) : schema_(std::move(schema)) {}

    // The fields behind the id. A request without any repeats its id.
    std::string encode(int id, const Value::List& arguments, bool isChat = false) const;

    // What a body holds: an object, or null when the message has no fields. Nothing: it is broken, and the log says so.
    // A negative `result` ends the reading: the server sends nothing behind it.
    std::optional<Value> decode(std::string_view body, bool isChat = false) const;

    // Requests may name values of the client itself, such as "…UserInfoModel[strMD5]".
    std::map<std::string, std::function<std::string()>> clientValues;

    // While it says yes, the replies that lessons wait for go to the tutorial first.
    std::function<bool()> tutorialRuns;
    static constexpr std::string_view NEWER_COMM = "NEWER_COMM";

    const Schema& schema() const { return schema_; }

private:
    void showTutorial(int id, Value& reply) const;

    Schema schema_;
};

}  // namespace game
