/*
 * Defines the tables that the header declares, from the same TABLES list, and reads the two
 * sources that aren't tables: nickname words and tutorial triggers. Each of these is a function's
 * static, so the first call reads the files; if that throws, the next call tries again.
 */
#include "game/rules/Ini_Rules.h"

#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

std::vector<std::string> words(const std::string& file) {
    std::vector<std::string> words;
    for (const std::string_view line : kit::split(kit::resource(file), "\n"))
        if (const std::string_view word = kit::trimmed(line); !word.empty()) words.emplace_back(word);
    // Blank lines don't count, so a list that gets through has at least one word.
    if (words.empty()) throw std::runtime_error(file + ": there is no such list");
    return words;
}

}  // namespace

namespace Ini_Rules {
#define DEFINE(Row, name, file) const DataTable<Row> name(file);
TABLES(DEFINE)
#undef DEFINE
}  // namespace Ini_Rules

const Rule_nickName& Ini_Rules::ruleNickNameArr() {
    static const Rule_nickName lists = {words("words/nickname_first.txt"), words("words/nickname_second.txt"),
                                        words("words/nickname_ornaments.txt"), words("words/nickname_whole.txt")};
    return lists;
}

const std::map<int, kit::Xml>& Ini_Rules::ruleNewerDict() {
    static const std::map<int, kit::Xml> triggers = [] {
        std::map<int, kit::Xml> byId;
        // The number must be unique after atoi: ids that don't begin with a number become 0, so
        // two of them clash as well.
        for (const kit::Xml& trigger : kit::Xml::readOwn("newer.xml", kit::resource("newer.xml")).children())
            if (const std::string id = trigger.child("trigId").text();
                !byId.emplace(std::atoi(id.c_str()), trigger).second)
                throw std::runtime_error("newer.xml: two lessons have the number " + id);
        return byId;
    }();
    return triggers;
}

}  // namespace game
