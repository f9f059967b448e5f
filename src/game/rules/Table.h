#pragma once

#include <algorithm>
#include <functional>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

#include "kit/base/Resource.h"
#include "kit/base/Value.h"

namespace game {

// The members of a row that its table's file fills, one column each under the member's own name. Rows are known by the
// first of them, or by what their `key()` says.
//
//     struct Rule_war {
//         int nType, nAttack;
//         COLUMNS(nType, nAttack)
//     };
#define COLUMNS(...)                                          \
    static constexpr std::string_view columns = #__VA_ARGS__; \
    auto members() {                                          \
        return std::tie(__VA_ARGS__);                         \
    }                                                         \
    auto members() const {                                    \
        return std::tie(__VA_ARGS__);                         \
    }

template <class Row>
decltype(auto) keyOf(const Row& row) {
    if constexpr (requires { row.key(); })
        return row.key();
    else
        return std::get<0>(row.members());
}

// The rows of a rule table in the order of their keys. Rows stay where they are for as long as the program runs.
template <class Row>
class Table {
public:
    explicit Table(std::vector<Row> rows) : rows_(std::move(rows)) { std::ranges::sort(rows_, {}, keyOf<Row>); }

    const Row* find(const auto& key) const {  // null when no row has the key
        const auto row = std::ranges::lower_bound(rows_, key, {}, keyOf<Row>);
        return row != rows_.end() && keyOf(*row) == key ? &*row : nullptr;
    }

    std::string nameOf(const auto& key) const {  // empty when no row has the key
        const Row* row = find(key);
        return row ? row->strName : "";
    }

    const std::vector<Row>& rows() const { return rows_; }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }
    std::size_t size() const { return rows_.size(); }

private:
    std::vector<Row> rows_;
};

// A table's file: a line of field names, then a row a line, tabs between the fields, \n and \\ inside texts. It has a
// column for each member of the row and no other; else an error names the file, the row and the field that is wrong.
class TableFile {
public:
    TableFile(std::string name, std::string_view text, std::string_view columns);

    std::size_t size() const { return rows_.size(); }
    template <class Member>  // a text, or a number of either kind
    void read(std::size_t row, std::size_t member, Member& into) const;

private:
    struct Column {
        std::string_view name;
        std::size_t place;
    };

    [[noreturn]] void fail(const std::string& where, std::string_view field, const std::string& why) const;
    std::string rowName(std::size_t row) const;

    std::string name_;
    std::vector<Column> columns_;
    std::vector<std::vector<std::string_view>> rows_;
};

template <class Row>
Table<Row> readTable(const std::string& name, std::string_view text) {
    const TableFile file(name, text, Row::columns);
    std::vector<Row> rows(file.size());
    for (std::size_t row = 0; row < rows.size(); ++row) {
        std::size_t member = 0;
        std::apply([&](auto&... members) { (file.read(row, member++, members), ...); }, rows[row].members());
    }
    Table<Row> table(std::move(rows));
    const auto twice = std::ranges::adjacent_find(table, {}, keyOf<Row>);
    if (twice == table.end()) return table;
    throw std::runtime_error(name + ": two rows have the key " + kit::Value(keyOf(*twice)).asText());
}

// Reads each table of data/, for whoever looks for faults.
inline std::vector<std::function<void()>>& readersOfTables() {
    static std::vector<std::function<void()>> readers;
    return readers;
}

// A table of data/, read when it is first called.
template <class Row>
class DataTable {
public:
    explicit DataTable(const char* file) : file_(file), read_(readTable<Row>) {
        readersOfTables().push_back([this] { (*this)(); });
    }

    const Table<Row>& operator()() const {
        std::call_once(isRead_, [this] { rows_ = read_(file_, kit::resource(file_)); });
        return *rows_;
    }

private:
    const char* file_;
    Table<Row> (*read_)(const std::string& name, std::string_view text);  // compiled once, beside the table
    mutable std::once_flag isRead_;                                       // simulated battles run side by side
    mutable std::optional<Table<Row>> rows_;
};

}  // namespace game
