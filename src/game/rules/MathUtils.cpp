#include "game/rules/MathUtils.h"

#include <cmath>

#include "game/rules/Language.h"

namespace game {
namespace {

constexpr std::int64_t TEN_THOUSAND = 10'000, HUNDRED_MILLION = 100'000'000;

std::string shortened(std::int64_t num, std::int64_t unit, bool dot, const char* unitKey) {
    const std::int64_t tenth = num % unit / (unit / 10);
    return std::to_string(num / unit) + (dot && tenth ? "." + std::to_string(tenth) : "") + Language::msg(unitKey);
}

}  // namespace

std::string MathUtils::numToDotString(std::int64_t num, bool dot) {
    if (num >= HUNDRED_MILLION) return shortened(num, HUNDRED_MILLION, dot, "TessikInclude_HundredMillion");
    if (num >= TEN_THOUSAND) return shortened(num, TEN_THOUSAND, dot, "TessikInclude_TenThousand");
    return std::to_string(num);
}

int MathUtils::decideTheDirection(double targetX, double targetY, double originX, double originY) {
    static constexpr int BY_EIGHTH[] = {2, 5, 0, 4, 1, 6, 3, 7};  // clockwise from the right
    constexpr double EIGHTH = 45;
    const double angle = std::atan2(targetY - originY, targetX - originX) * 180 / M_PI;
    return BY_EIGHTH[(static_cast<int>(std::ceil((angle - EIGHTH / 2) / EIGHTH)) + 8) % 8];
}

std::mt19937& MathUtils::dice() {
    static std::mt19937 dice{std::random_device{}()};
    return dice;
}

}  // namespace game
