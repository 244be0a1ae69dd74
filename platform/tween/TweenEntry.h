#pragma once

#include "platform/base/Callback.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Entry.h"

#include <string_view>

namespace quenbrook::tweens {

// One number that a tween moves, read and written through its object.
struct Property {
    void* object;
    std::string_view name;
    double (*get)(void* object);
    void (*set)(void* object, double value);
    double start;
    double end;
    bool isStartGiven;

    bool isSameAs(const Property& other) const { return object == other.object && name == other.name; }
};

class TweenEntry : public Entry {
public:
    explicit TweenEntry(double seconds) : duration(microseconds(seconds)) {}

    // From then on nothing is written once the target is gone or disposed.
    void watch(const Counted* target, const Disposable* disposable);
    void showStarts(const std::vector<const TweenEntry*>& earlier);

    Microseconds length() const override;
    bool isForgotten() const override;
    const Counted* target() const override { return watched.get(); }
    void onMoment(Microseconds moment) override;
    void update(Microseconds now) override;
    void finish() override;

    std::vector<Property> properties;
    double from = 0;
    double to = 1;
    Ease ease = quadOut;
    // 0 is for ever.
    int passes = 1;
    bool isBackAndForth = false;
    Callback<> onStart;
    Callback<double> onUpdate;
    Callback<> onComplete;
    bool hasCallbacks = false;

protected:
    bool happensAtOnce() const override { return delay == 0 && duration == 0; }
    void complete() override;
    void letGo() override;
    void shift(Microseconds time) override;
    void collectTweens(Microseconds start, std::vector<std::pair<Microseconds, TweenEntry*>>& found) override;

private:
    void begin(Microseconds moment);
    void readStarts();
    void show(double progress);
    bool canWrite() const;

    Microseconds duration;
    Microseconds beganAt = 0;
    Weak<const Counted> watched;
    const Disposable* disposable = nullptr;
    bool hasTarget = false;
};

}
