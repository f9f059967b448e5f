#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "game/rules/Table.h"
#include "kit/base/Value.h"

namespace game {

// Names the file, the row and the field that is wrong.
struct RuleError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A table's file: a line of field names, then a row a line, tabs between the fields, \n and \\ inside texts. It has a
// column for each member of the row and no other.
class TableFile {
public:
    TableFile(std::string name, std::string_view text, std::string_view columns);

    std::size_t size() const { return rows_.size(); }
    void read(std::size_t row, std::size_t member, int& into) const;
    void read(std::size_t row, std::size_t member, double& into) const;
    void read(std::size_t row, std::size_t member, std::string& into) const;

private:
    struct Column {
        std::string_view name;
        std::size_t place;
    };

    [[noreturn]] void fail(const std::string& where, std::string_view field, const std::string& why) const;
    std::string rowName(std::size_t row) const;
    template <class Number>
    void readNumber(std::size_t row, std::size_t member, Number& into) const;

    std::string name_;
    std::vector<Column> columns_;
    std::vector<std::vector<std::string_view>> rows_;
};

template <class Row>
std::vector<Row> readRows(const std::string& name, std::string_view text) {
    const TableFile file(name, text, Row::columns);
    std::vector<Row> rows(file.size());
    for (std::size_t row = 0; row < rows.size(); ++row) {
        std::size_t member = 0;
        std::apply([&](auto&... members) { (file.read(row, member++, members), ...); }, rows[row].members());
    }
    return rows;
}

template <class Row>
Table<Row> readTable(const std::string& name, std::string_view text) {
    Table<Row> table(readRows<Row>(name, text));
    const auto twice = std::ranges::adjacent_find(table, {}, &Row::key);
    if (twice == table.end()) return table;
    throw RuleError(name + ": two rows have the key " + kit::Value(std::invoke(&Row::key, *twice)).asText());
}

}  // namespace game
