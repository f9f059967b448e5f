#pragma once

#include <cstdint>

namespace kit {

// Where all time comes from, so that a test can move it by hand.
class Clock {
public:
    virtual ~Clock() = default;
    virtual std::int64_t ticks() const = 0;                // ms since some start; never goes back
    virtual std::int64_t wall() const = 0;                 // ms since 1970 UTC; the player may change it
    virtual int zoneMinutes(std::int64_t wall) const = 0;  // local time minus UTC at that moment
};

class SystemClock : public Clock {
public:
    std::int64_t ticks() const override;
    std::int64_t wall() const override;
    int zoneMinutes(std::int64_t wall) const override;
};

// For tests: stands still until somebody moves it.
class ManualClock : public Clock {
public:
    std::int64_t ticks() const override { return ticks_; }
    std::int64_t wall() const override { return ticks_ + wallOffset; }
    int zoneMinutes(std::int64_t) const override { return zone; }
    void pass(std::int64_t milliseconds) { ticks_ += milliseconds; }

    std::int64_t wallOffset = 1'000'000'000'000;
    int zone = 8 * 60;

private:
    std::int64_t ticks_ = 0;
};

}  // namespace kit
