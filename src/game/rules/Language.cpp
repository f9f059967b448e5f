#include "game/rules/Language.h"

namespace game {

const DataTable<Language::Message> Language::messages("texts/messages.tsv");

std::string_view Language::text(std::string_view key) {
    const Message* message = messages().find(key);
    return message ? std::string_view(message->text) : "";
}

}  // namespace game
