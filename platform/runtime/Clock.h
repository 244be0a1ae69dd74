#pragma once

#include <chrono>
#include <cstdint>

namespace quenbrook {

// The only source of time. The loop tells it how long each turn was.
class Clock {
public:
    virtual ~Clock() = default;

    // Of the present run.
    static Clock& current();

    // Since the start of the run.
    virtual int64_t microseconds() const = 0;
    uint32_t milliseconds() const { return static_cast<uint32_t>(microseconds() / 1000); }

    // Milliseconds since 1970.
    virtual int64_t wallTime() const = 0;
    // UTC minus local time in minutes: -180 for UTC+3.
    virtual int zoneOffset() const = 0;

    virtual void onTurn(double seconds) {}
};

class SystemClock : public Clock {
public:
    int64_t microseconds() const override;
    int64_t wallTime() const override;
    int zoneOffset() const override;

private:
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
};

// Goes on by the loop's turns alone.
class SteppedClock : public Clock {
public:
    int64_t microseconds() const override;
    int64_t wallTime() const override;
    int zoneOffset() const override { return zone; }

    void setWallTime(int64_t millisecondsSince1970);
    void setZoneOffset(int minutes) { zone = minutes; }

    void onTurn(double seconds) override { passed += seconds; }

private:
    double passed = 0;
    int64_t wallTimeAtStart = 1'750'000'000'000;
    int zone = 0;
};

}
