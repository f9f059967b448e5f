#pragma once

#include <optional>
#include <set>
#include <utility>
#include <vector>

namespace game {

// A walk from city to city on the map of the countries. Each step is asked of the server when the figure is there, and
// the next one comes with the answer:
//
//     if (const auto step = walk.begin(way)) go(*step);
//     walk.ask();                                            // the figure stands at the gate
//     if (const auto step = walk.accepted(true)) go(*step);  // the server has let me in
class CountryWalk {
public:
    struct Step {
        int city = 0;
        bool givesUp = false;  // the city that I hold is left first
        bool operator==(const Step&) const = default;
    };

    int here() const { return here_; }                             // where the last accepted step has led
    int from() const { return state_ == ASKS ? target_ : here_; }  // where a new way begins
    bool isWalking() const { return state_ != STANDS; }            // or waits, because a step was refused

    void stand(int city);  // the server tells where I am. On the way that is old news, unless the last step has failed
    std::optional<Step> begin(const std::vector<int>& way);  // with both its ends; nothing: the step that is made holds
    void ask() { state_ = ASKS; }
    std::optional<Step> accepted(bool isTaken);  // not taken: I only pass. Nothing: I have arrived
    void refused() { state_ = WAITS; }           // the server tells where I stand
    void stop();

    std::optional<int> goal() const;    // to plan anew; none when no step follows this one
    std::vector<int> wayAhead() const;  // from here

private:
    std::optional<Step> next(bool givesUp);

    int here_ = 0, target_ = 0;
    std::vector<int> steps_;  // behind the one that is being made
    enum { STANDS, SETS_OUT, ASKS, WAITS } state_ = STANDS;
};

using Road = std::pair<int, int>;

// Where a player of that country can fight next: the cities that are not of his country, and the roads that lead there.
struct WarFront {
    std::set<int> cities;
    std::set<Road> roads;  // the lower number first
};
WarFront warFront(int from, int country);
std::set<Road> roadsOf(const std::vector<int>& way);

}  // namespace game
