#include "Skyline.h"

#include <algorithm>
#include <numeric>

namespace packer {

std::optional<int> Skyline::restingOn(std::size_t first, int width) const {
    if (steps_[first].x + width > width_) return {};
    int y = 0;
    for (std::size_t i = first; width > 0; width -= steps_[i++].width) y = std::max(y, steps_[i].y);
    return y;
}

Area Skyline::place(int width, int height) {
    std::size_t best = 0;
    int top = -1;
    for (std::size_t i = 0; i < steps_.size(); ++i)
        if (const auto y = restingOn(i, width); y && (top < 0 || *y < top)) best = i, top = *y;

    const Area area = {steps_[best].x, top, width, height};
    auto next = steps_.insert(steps_.begin() + static_cast<std::ptrdiff_t>(best), {area.x, top + height, width}) + 1;
    while (next != steps_.end() && next->x < area.x + width) {
        const int covered = area.x + width - next->x;
        if (covered < next->width) {
            next->x += covered, next->width -= covered;
            break;
        }
        next = steps_.erase(next);
    }
    height_ = std::max(height_, top + height);
    return area;
}

std::optional<Packing> packed(const std::vector<Area>& sizes, int limit) {
    std::vector<std::size_t> order(sizes.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](std::size_t a, std::size_t b) {
        return std::pair(sizes[a].height, sizes[a].width) > std::pair(sizes[b].height, sizes[b].width);
    });
    int widest = 1;
    for (const Area& size : sizes) widest = std::max(widest, size.width);

    std::optional<Packing> best;
    for (int width = widest; width <= limit; width += std::max(16, width / 32)) {
        Skyline skyline(width);
        Packing packing = {width, 0, std::vector<Area>(sizes.size())};
        for (const std::size_t i : order) packing.places[i] = skyline.place(sizes[i].width, sizes[i].height);
        packing.height = skyline.height();
        const bool smaller =
            !best || static_cast<long>(width) * packing.height < static_cast<long>(best->width) * best->height;
        if (packing.height <= limit && smaller) best = std::move(packing);
    }
    return best;
}

}  // namespace packer
