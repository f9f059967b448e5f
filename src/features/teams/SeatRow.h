#pragma once

#include <array>
#include <string>
#include <vector>

namespace game {

// Five places side by side, the captain's first. Whoever sits there is known by his name; an empty one has none.
class SeatRow {
public:
    static constexpr std::size_t SIZE = 5;
    using Names = std::array<std::string, SIZE>;

    void fill(const std::vector<std::string>& names);
    void join(const std::string& name);          // the first free place; when all are taken, nothing
    void leave(const std::string& name);         // those behind him move up, but nobody onto the captain's place
    void move(const std::string& name, int by);  // changes places with his neighbour, if he has one

    const Names& names() const { return names_; }
    std::size_t find(const std::string& name) const;  // SIZE: he isn't here

private:
    Names names_;
};

}  // namespace game
