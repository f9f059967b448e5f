#include "features/country_war/CountryWalk.h"

#include <algorithm>

#include "game/model/CountryWarPointModel.h"

namespace game {

void CountryWalk::stand(int city) {
    if (state_ == SETS_OUT || state_ == ASKS) return;
    here_ = target_ = city;
    state_ = steps_.empty() ? STANDS : WAITS;
}

void CountryWalk::stop() {
    steps_.clear();
    state_ = STANDS;
}

std::optional<CountryWalk::Step> CountryWalk::begin(const std::vector<int>& way) {
    steps_.assign(way.begin() + 1, way.end());
    if (state_ == ASKS) return std::nullopt;  // it goes on with that answer
    if (state_ == SETS_OUT && !steps_.empty() && steps_.front() == target_) {
        steps_.erase(steps_.begin());
        return std::nullopt;
    }
    target_ = here_;
    return next(true);
}

std::optional<CountryWalk::Step> CountryWalk::accepted(bool isTaken) {
    here_ = target_;
    return next(isTaken);
}

std::optional<CountryWalk::Step> CountryWalk::next(bool givesUp) {
    state_ = steps_.empty() ? STANDS : SETS_OUT;
    if (steps_.empty()) return std::nullopt;
    target_ = steps_.front();
    steps_.erase(steps_.begin());
    return Step{target_, givesUp};
}

std::optional<int> CountryWalk::goal() const {
    return steps_.empty() ? std::nullopt : std::optional(steps_.back());
}

std::vector<int> CountryWalk::wayAhead() const {
    if (!isWalking()) return {};
    std::vector<int> way{here_, target_};
    way.insert(way.end(), steps_.begin(), steps_.end());
    return way;
}

std::set<Road> roadsOf(const std::vector<int>& way) {
    std::set<Road> roads;
    for (std::size_t i = 1; i < way.size(); ++i) roads.insert(std::minmax(way[i - 1], way[i]));
    return roads;
}

WarFront warFront(int from, int country) {
    WarFront front;
    std::set<int> seen{from};
    std::vector<int> own{from};
    for (std::size_t i = 0; i < own.size(); ++i)
        for (const int next : roadsFrom(own[i])) {
            const CityPtr city = CountryWarPointModel::find(next);
            if (city->isCapital()) continue;
            front.roads.insert(std::minmax(own[i], next));
            if (!seen.insert(next).second) continue;
            const bool isOurs = city->play_capture_bl && city->play_country == country;
            if (isOurs)
                own.push_back(next);
            else
                front.cities.insert(next);
        }
    return front;
}

}  // namespace game
