#include "game/rules/Language.h"

#include "game/rules/Table.h"
#include "game/rules/TableReader.h"
#include "kit/base/Resource.h"

namespace game {
namespace {

struct Message {
    std::string key, text;

    COLUMNS(key, text)
};

}  // namespace

std::string_view Language::text(std::string_view key) {
    static const Table<Message> messages(readRows<Message>("texts/messages.tsv", kit::resource("texts/messages.tsv")));
    const Message* message = messages.find(key);
    return message ? message->text : std::string_view();
}

}  // namespace game
