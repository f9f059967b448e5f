#include "game/rules/Table.h"

#include <algorithm>
#include <charconv>

#include "kit/base/Utf8.h"

namespace game {
namespace {

std::string unescaped(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool escape = text[i] == '\\' && i + 1 < text.size();
        plain += !escape ? text[i] : text[++i] == 'n' ? '\n' : text[i];
    }
    return plain;
}

}  // namespace

TableFile::TableFile(std::string name, std::string_view text, std::string_view columns) : name_(std::move(name)) {
    std::vector<std::string_view> lines = kit::split(text, "\n");
    if (lines.back().empty()) lines.pop_back();
    if (lines.empty()) throw std::runtime_error(name_ + ": there is no such table");
    const auto refuse = [&](std::string_view what, const char* why) {
        const auto found =
            std::ranges::find_if(lines, [&](std::string_view line) { return line.find(what) != line.npos; });
        if (found == lines.end()) return;
        throw std::runtime_error(name_ + ", line " + std::to_string(found - lines.begin() + 1) + ": " + why);
    };
    refuse("\xEF\xBB\xBF", "save it as UTF-8 without a byte order mark (BOM)");
    refuse("\r", "lines end with LF alone, not with CR LF as on Windows");
    refuse("\"", "a straight double quote, which spreadsheets double and add to: write ' or “ ”");

    const std::vector<std::string_view> head = kit::split(lines[0], "\t"), members = kit::split(columns, ", ");
    for (const std::string_view member : members) {
        const auto column = std::ranges::find(head, member);
        if (column == head.end()) fail("the first line", member, "has no column");
        columns_.push_back({member, static_cast<std::size_t>(column - head.begin())});
    }
    for (const std::string_view column : head)
        if (std::ranges::find(members, column) == members.end())
            fail("the first line", column, "is no field of the row");

    for (std::size_t line = 1; line < lines.size(); ++line) {
        rows_.push_back(kit::split(lines[line], "\t"));
        const std::size_t found = rows_.back().size();
        if (found < head.size()) fail(rowName(line - 1), head[found], "is missing");
        if (found > head.size())
            fail(rowName(line - 1), head.back(), "is followed by more texts than the table has fields");
    }
}

void TableFile::fail(const std::string& where, std::string_view field, const std::string& why) const {
    throw std::runtime_error(name_ + ", " + where + ": " + std::string(field) + " " + why);
}

std::string TableFile::rowName(std::size_t row) const {
    return "row " + std::to_string(row + 1) + " (" + std::string(rows_[row][0]) + ")";
}

template <class Member>
void TableFile::read(std::size_t row, std::size_t member, Member& into) const {
    const auto& [name, place] = columns_[member];
    const std::string_view text = rows_[row][place];
    if constexpr (std::is_same_v<Member, std::string>) {
        into = unescaped(text);
    } else {
        const auto [stopped, error] = std::from_chars(text.data(), text.data() + text.size(), into);
        if (error == std::errc() && stopped == text.data() + text.size()) return;
        const char* expected = std::is_integral_v<Member> ? "a whole number" : "a number";
        fail(rowName(row), name, "is \"" + std::string(text) + "\" and should be " + expected);
    }
}
template void TableFile::read(std::size_t, std::size_t, int&) const;
template void TableFile::read(std::size_t, std::size_t, double&) const;
template void TableFile::read(std::size_t, std::size_t, std::string&) const;

}  // namespace game
