#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// What every message holds, in the order of the wire. The game's server reads the same document.
class Schema {
public:
    enum class Type : std::uint8_t { Text, Short, Int, Float, Double, Boolean, MessagePack };

    struct Field {
        std::string name;  // "object": the record is the bare value
        Type type;
        std::string array = {};  // not empty: this is a count, and records of that name follow
        std::vector<Field> records = {};
        int argument = -1;                   // of a request named "nArg1.id": 1, and "id" below
        std::vector<std::string> path = {};  // the members that lead to the value
        std::string data = {};               // of a reply: not on the wire, but this field of the record once more
    };

    struct Message {
        std::vector<Field> request, reply;  // empty: nothing but the id
    };

    static constexpr int CHAT = 10000;  // added to the ids of chat messages

    // Throws std::runtime_error that names the message and field which can't be understood.
    explicit Schema(std::string_view document);

    const Message* find(int id) const;
    const std::map<int, Message>& messages() const { return messages_; }

private:
    std::map<int, Message> messages_;
};

}  // namespace game
