/*
 * Keeps the row of names without gaps behind the captain: newcomers take the first free place, and
 * a leaver's emptied place is rotated to the end.
 */
#include "features/teams/SeatRow.h"

#include <algorithm>
#include <utility>

namespace game {

std::size_t SeatRow::find(const std::string& name) const {
    return static_cast<std::size_t>(std::ranges::find(names_, name) - names_.begin());
}

void SeatRow::fill(const std::vector<std::string>& names) {
    names_ = {};
    std::copy_n(names.begin(), std::min(names.size(), SIZE), names_.begin());
}

void SeatRow::join(const std::string& name) {
    if (const std::size_t free = find(""); free < SIZE) names_[free] = name;
}

void SeatRow::leave(const std::string& name) {
    const std::size_t seat = find(name);
    if (name.empty() || seat == SIZE) return;
    names_[seat].clear();
    // A, B, C, D without B becomes A, C, D. Without A the first place stays empty.
    if (seat > 0)
        std::rotate(names_.begin() + static_cast<std::ptrdiff_t>(seat),
                    names_.begin() + static_cast<std::ptrdiff_t>(seat) + 1, names_.end());
}

void SeatRow::move(const std::string& name, int by) {
    // From seat 0, seat - 1 wraps round to a huge number, which the test against SIZE then
    // refuses.
    const std::size_t seat = find(name), other = by < 0 ? seat - 1 : seat + 1;
    if (seat < SIZE && other < SIZE && !names_[other].empty()) std::swap(names_[seat], names_[other]);
}

}  // namespace game
