#include "game/rules/Language.h"

#include "game/rules/TableReader.h"
#include "kit/base/Resource.h"

namespace game {

const Table<Language::Message>& Language::messages() {
    constexpr const char* FILE_NAME = "texts/messages.tsv";
    static const auto messages = readTable<Message>(FILE_NAME, kit::resource(FILE_NAME));
    return messages;
}

std::string_view Language::text(std::string_view key) {
    const Message* message = messages().find(key);
    return message ? message->text : std::string_view();
}

}  // namespace game
