#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <random>
#include <regex>
#include <set>

#include "game/core/AppFacade.h"
#include "game/net/Coding.h"
#include "game/net/Schema.h"
#include "kit/base/Resource.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Utf8.h"
#include "kit/platform/Files.h"

namespace game {
namespace {

// A side of a message as messages.txt writes it. Arguments go by their order, so their names don't count.
std::string written(const std::vector<Schema::Field>& fields, bool isRequest, int depth = 0) {
    constexpr std::string_view TYPES = "tsifdbm";
    std::string text;
    for (const Schema::Field& field : fields) {
        if (!text.empty()) text += ' ';
        const bool hasName = !isRequest || depth > 0 || field.name.find('.') != std::string::npos;
        if (hasName) text += field.name + ":";
        text += TYPES[static_cast<std::size_t>(field.type)];
        if (field.array.empty()) continue;
        const std::string records = written(field.records, isRequest, depth + 1);
        text += isRequest ? "[" + records + "]" : "[" + field.array + ": " + records + "]";
    }
    return text;
}

// The contract between client and server. A message that has changed on purpose is changed there, too.
TEST(Schema, SaysWhatTheContractSays) {
    const Schema schema(kit::resource("coding.xml"));
    const std::string contract = kit::readFile("tests/game/net/messages.txt").value_or("");
    std::set<int> agreed;
    for (const std::string_view line : kit::split(contract, "\n")) {
        if (line.empty()) continue;
        const int id = std::atoi(std::string(line).c_str());
        EXPECT_TRUE(agreed.insert(id).second) << line;
        const Schema::Message* message = schema.find(id);
        ASSERT_TRUE(message) << line;
        const std::vector<std::string_view> sides = kit::split(line.substr(line.find("→") + 3), "←");
        EXPECT_EQ(written(message->request, true), kit::trimmed(sides.at(0))) << line;
        EXPECT_EQ(written(message->reply, false), kit::trimmed(sides.at(1))) << line;
    }
    for (const auto& [id, message] : schema.messages())
        EXPECT_TRUE(agreed.contains(id)) << "The contract lacks a line: " << id << " NAME → "
                                         << written(message.request, true) << " ← " << written(message.reply, false);
}

using Names = std::set<std::string>;

void collect(const std::vector<Schema::Field>& fields, Names& names) {
    for (const Schema::Field& field : fields) {
        names.insert({field.name, field.array});
        collect(field.records, names);
    }
}

std::vector<std::smatch> all(const std::string& text, const std::regex& pattern) {
    return {std::sregex_iterator(text.begin(), text.end(), pattern), {}};
}

// A misspelt field reads 0, and the player wonders. Held against the messages that the handler's file names.
TEST(Schema, HasEveryFieldThatAHandlerReads) {
    const Schema schema(kit::resource("coding.xml"));
    std::map<std::string, Names> fields;
    const std::string document(kit::resource("coding.xml"));
    for (const std::smatch& constant : all(document, std::regex(R"re("(NET_COMM_\w+)">\s*<nID>(\d+))re")))
        if (const Schema::Message* message = schema.find(std::stoi(constant[2])))
            collect(message->reply, fields[constant[1]]);
    ASSERT_GT(fields.size(), 200U);

    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string code = kit::readFile(file.path()).value_or("");
        Names known, replies = {"reply", "push", "news"};
        for (const std::smatch& message : all(code, std::regex(R"(NET_COMM_\w+)")))
            known.merge(Names(fields[message[0]]));
        for (const std::smatch& record : all(code, std::regex(R"(Value& (\w+) : reply\[)"))) replies.insert(record[1]);
        if (known.empty()) continue;  // it reads pages
        for (const std::smatch& read : all(code, std::regex(R"re((\w+)\["(\w+)"\])re")))
            EXPECT_TRUE(!replies.contains(read[1]) || known.contains(read[2])) << read[0] << " in " << file.path();
    }
}

TEST(Schema, LetsNoBytesDoHarm) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    const Coding coding{Schema(kit::resource("coding.xml"))};
    std::mt19937 random(20);
    std::string body;
    for (int round = 0; round < 60; ++round) {
        for (const auto& [id, message] : coding.schema().messages()) {
            const bool isChat = id >= Schema::CHAT;
            const int number = isChat ? id - Schema::CHAT : id;
            body = {static_cast<char>(number >> 8), static_cast<char>(number)};
            const bool small = round % 2;  // small numbers make counts that can be read
            for (auto left = random() % 80; left > 0; --left)
                body += static_cast<char>(small ? random() % 4 : random());
            coding.decode(body, isChat);
        }
    }
}

}  // namespace
}  // namespace game
