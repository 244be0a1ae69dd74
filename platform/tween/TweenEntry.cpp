#include "platform/tween/TweenEntry.h"

#include "platform/base/Run.h"
#include "platform/tween/TweenEngine.h"

#include <algorithm>

namespace quenbrook::tweens {

void TweenEntry::watch(const Counted* target, const Disposable* asDisposable)
{
    watched = target;
    disposable = asDisposable;
    hasTarget = true;
}

bool TweenEntry::canWrite() const
{
    if (!hasTarget)
        return true;
    return watched && !(disposable && disposable->isDisposed());
}

void TweenEntry::showStarts(const std::vector<const TweenEntry*>& earlier)
{
    auto isMovedBefore = [&](const Property& property) {
        return std::any_of(earlier.begin(), earlier.end(), [&](const TweenEntry* tween) {
            return std::any_of(tween->properties.begin(), tween->properties.end(),
                               [&](const Property& other) { return other.isSameAs(property); });
        });
    };
    for (const Property& property : properties)
        if (property.isStartGiven && canWrite() && !isMovedBefore(property))
            property.set(property.object, property.start);
}

Microseconds TweenEntry::length() const
{
    if (duration == 0)
        return delay;
    return passes == 0 ? ENDLESS : delay + duration * passes;
}

bool TweenEntry::isForgotten() const
{
    return hasCallbacks && !onStart && !onUpdate && !onComplete;
}

void TweenEntry::collectTweens(Microseconds start, std::vector<std::pair<Microseconds, TweenEntry*>>& found)
{
    found.emplace_back(start + delay, this);
}

void TweenEntry::onMoment(Microseconds moment)
{
    if (state == WAITING)
        begin(moment);
    else
        complete();
}

void TweenEntry::begin(Microseconds moment)
{
    state = RUNNING;
    beganAt = moment;
    if (duration > 0)
        TweenEngine::current().run(*this, passes == 0 ? ENDLESS : moment + duration * passes);
    guarded([this] { onStart(); });
    if (state != RUNNING)
        return;
    readStarts();
    if (duration == 0)
        complete();
}

void TweenEntry::readStarts()
{
    if (!canWrite())
        return;
    for (Property& property : properties)
        if (!property.isStartGiven)
            property.start = property.get(property.object);
}

void TweenEntry::update(Microseconds now)
{
    Microseconds passed = now - beganAt;
    double part = static_cast<double>(passed % duration) / static_cast<double>(duration);
    bool isBack = isBackAndForth && passed / duration % 2 == 1;
    show(ease(isBack ? 1 - part : part));
}

// Setters and callbacks may stop this tween.
void TweenEntry::show(double progress)
{
    auto between = [progress](double start, double end) {
        if (progress == 0 || progress == 1)
            return progress == 0 ? start : end;
        return start + (end - start) * progress;
    };
    guarded([&] {
        for (size_t i = 0; i < properties.size() && canWrite(); ++i) {
            const Property property = properties[i];
            property.set(property.object, between(property.start, property.end));
        }
    });
    guarded([&] { onUpdate(between(from, to)); });
}

void TweenEntry::complete()
{
    state = ENDING;
    show(isBackAndForth && passes % 2 == 0 ? 0 : 1);
    if (state == OVER)
        return;
    Callback<> done = std::exchange(onComplete, {});
    end();
    guarded([&] { done(); });
}

void TweenEntry::finish()
{
    if (!isPending())
        return;
    Ref<Entry> keep(this);
    if (state == WAITING) {
        state = RUNNING;
        guarded([this] { onStart(); });
        if (state != RUNNING)
            return;
        readStarts();
    }
    complete();
}

void TweenEntry::shift(Microseconds time)
{
    Entry::shift(time);
    beganAt += time;
}

void TweenEntry::letGo()
{
    auto start = std::exchange(onStart, {});
    auto step = std::exchange(onUpdate, {});
    auto done = std::exchange(onComplete, {});
    properties.clear();
}

}
