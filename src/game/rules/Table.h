#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

namespace game {

// The members of a row that its table's file fills, one column each under the member's own name.
//
//     struct Rule_war {
//         int nType, nAttack;
//         COLUMNS(nType, nAttack)
//         int key() const { return nType; }
//     };
#define COLUMNS(...)                                          \
    static constexpr std::string_view columns = #__VA_ARGS__; \
    auto members() {                                          \
        return std::tie(__VA_ARGS__);                         \
    }

// The rows of a rule table in the order of their keys. Rows stay where they are for as long as the program runs.
template <class Row>
class Table {
public:
    explicit Table(std::vector<Row> rows) : rows_(std::move(rows)) { std::ranges::sort(rows_, {}, &Row::key); }

    const Row* find(const auto& key) const {  // null when no row has the key
        const auto row = std::ranges::lower_bound(rows_, key, {}, &Row::key);
        return row != rows_.end() && std::invoke(&Row::key, *row) == key ? &*row : nullptr;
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

}  // namespace game
