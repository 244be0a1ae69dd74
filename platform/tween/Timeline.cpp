/*
 * Collects steps with their moments and puts them on the engine's clock. Planning a timeline plans
 * each step at its absolute moment and the timeline itself at its end, where it only has to
 * complete. Steps may be timelines too, so lengths, planning and finishing work down through all
 * levels. When a timeline ends, it stops its steps that are not over yet.
 */
#include "platform/tween/Timeline.h"

#include "platform/base/Run.h"
#include "platform/tween/CallEntry.h"
#include "platform/tween/TweenEngine.h"

#include <algorithm>
#include <stdexcept>

namespace quenbrook {

namespace tweens {

class TimelineEntry : public Entry {
public:
    void insert(Ref<Entry> entry, Microseconds at)
    {
        if (state != MADE)
            throw std::logic_error("a timeline that was started takes no more steps");
        // A step that would begin before the timeline does begins with it.
        steps.push_back({std::move(entry), std::max<Microseconds>(at, 0)});
    }

    // Steps may still grow after they were added.
    Microseconds stepsEnd() const
    {
        Microseconds end = 0;
        // `ENDLESS` is a quarter of the 64-bit range, which leaves room for sums; the cap keeps
        // nested endless steps from adding up beyond it.
        for (const Step& step : steps)
            end = std::max(end, std::min(step.at + step.entry->length(), ENDLESS));
        return end;
    }
    Microseconds length() const override { return std::min(delay + stepsEnd(), ENDLESS); }
    void plan(uint64_t start, Microseconds at) override;
    void finish() override;

    Callback<> onComplete;

protected:
    void complete() override;
    void letGo() override;
    void collectTweens(Microseconds from, std::vector<std::pair<Microseconds, TweenEntry*>>& found) override
    {
        // The same sum as in `plan`: with a delay of 1 s, a step at 2 s begins 3 s after `from`.
        for (const Step& step : steps)
            step.entry->collectTweens(from + delay + step.at, found);
    }

private:
    struct Step {
        Ref<Entry> entry;
        Microseconds at;
    };

    void collectPending(std::vector<Ref<Entry>>& found) const;

    std::vector<Step> steps;
};

void TimelineEntry::plan(uint64_t start, Microseconds at)
{
    if (state != MADE)
        return;
    state = WAITING;
    // The steps draw their numbers before the timeline does. A call at the very end has the same
    // place as the timeline, and only the lower number puts it first.
    for (const Step& step : steps)
        step.entry->plan(start, at + delay + step.at);
    TweenEngine& engine = TweenEngine::current();
    endsAt = at + length();
    // Its end comes after all that ends at the same moment inside it.
    rank = {start, endsAt, engine.nextNumber()};
    engine.plan(*this, endsAt);
}

void TimelineEntry::complete()
{
    // Taken out before `end`, whose `letGo` would drop it.
    Callback<> done = std::exchange(onComplete, {});
    end();
    guarded([&] { done(); });
}

void TimelineEntry::finish()
{
    Ref<Entry> keep(this);
    std::vector<Ref<Entry>> pending;
    // A list apart from `steps`, since a callback may end the timeline and empty those midway.
    collectPending(pending);
    // In the order of their ends, as on the clock: a step that ends at 1 s is finished before one
    // that ends at 2 s, whichever was added first.
    std::stable_sort(pending.begin(), pending.end(), [](const Ref<Entry>& a, const Ref<Entry>& b) {
        return std::tie(a->endsAt, a->rank) < std::tie(b->endsAt, b->rank);
    });
    for (const Ref<Entry>& entry : pending) {
        // A callback just run may have stopped the whole timeline; then the remaining ones must
        // not be heard.
        if (!isPending())
            return;
        if (!entry->isPending())
            continue;
        // One whose callbacks have all lost their owners stops where it is. An inner timeline only
        // completes, because its steps stand in this list themselves.
        if (entry->isForgotten())
            entry->stop();
        else if (dynamic_cast<TimelineEntry*>(entry.get()))
            entry->complete();
        else
            entry->finish();
    }
    if (isPending())
        complete();
}

// Gathers the steps of all levels, whatever their state, each inner timeline after its own steps;
// `finish` passes over those that are not pending.
void TimelineEntry::collectPending(std::vector<Ref<Entry>>& found) const
{
    for (const Step& step : steps) {
        if (auto* inner = dynamic_cast<TimelineEntry*>(step.entry.get()))
            inner->collectPending(found);
        found.push_back(step.entry);
    }
}

void TimelineEntry::letGo()
{
    // Both members are emptied before any step is stopped, so whatever comes back to this timeline
    // meanwhile finds nothing left to do.
    auto done = std::exchange(onComplete, {});
    for (const Step& step : std::exchange(steps, {}))
        step.entry->stop();
}

}

namespace {

tweens::TimelineEntry& timelineOf(const Ref<tweens::Entry>& entry)
{
    // Relies on `entry` being the `TimelineEntry` that the constructor of `Timeline` puts there.
    return static_cast<tweens::TimelineEntry&>(*entry);
}

}

Timeline::Timeline() : TweenStep(Ref<tweens::Entry>::adopt(new tweens::TimelineEntry)) {}

Timeline& Timeline::append(const TweenStep& step, double gap)
{
    // `microseconds` turns negatives into 0, so the sign is handled here. With steps up to 1 s, a
    // gap of -0.25 starts the next one at 0.75 s, overlapping the last.
    tweens::Microseconds distance = gap < 0 ? -tweens::microseconds(-gap) : tweens::microseconds(gap);
    timelineOf(entry).insert(step.entry, timelineOf(entry).stepsEnd() + distance);
    return *this;
}

Timeline& Timeline::insert(const TweenStep& step, double at)
{
    timelineOf(entry).insert(step.entry, tweens::microseconds(at));
    return *this;
}

Timeline& Timeline::call(Callback<> callback)
{
    // The call has no length, so a step appended next begins at the same moment.
    timelineOf(entry).insert(tweens::newCall(0, std::move(callback)), timelineOf(entry).stepsEnd());
    return *this;
}

Timeline& Timeline::delay(double seconds)
{
    // Comes before all steps: their moments are counted from the end of this delay.
    entry->setDelay(seconds);
    return *this;
}

Timeline& Timeline::onComplete(Callback<> callback)
{
    timelineOf(entry).onComplete = std::move(callback);
    return *this;
}

Timeline& Timeline::owner(Disposable* owner)
{
    entry->setOwner(*owner);
    return *this;
}

double Timeline::length() const
{
    // An endless timeline gives a finite number, about 2.3e12 seconds.
    return static_cast<double>(entry->length()) * 1e-6;
}

}
