/*
 * Takes an entry from made through waiting to over. `start` and `plan` act only on a fresh entry,
 * so none plays twice. `stop` leaves through `end`, as do the `complete` methods of calls and
 * timelines, and there the owner's link is cut and closures are dropped.
 */
#include "platform/tween/Entry.h"

#include "platform/tween/TweenEngine.h"
#include "platform/tween/TweenEntry.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::tweens {

Microseconds microseconds(double seconds)
{
    // The cap at 1e9 seconds keeps the product within 64 bits; a NaN fails the comparison and
    // gives 0.
    return seconds > 0 ? std::llround(std::min(seconds, 1e9) * 1e6) : 0;
}

void Entry::setOwner(Disposable& disposable)
{
    // Without a link nothing would end the entry together with its owner, so it ends now.
    if (!owner.linkTo(disposable))
        stop();
}

void Entry::start()
{
    if (state != MADE)
        return;
    Ref<Entry> keep(this);
    showGivenStarts();
    TweenEngine& engine = TweenEngine::current();
    if (!happensAtOnce())
        return engine.start(*this);
    // An entry that takes no time skips the engine's clock and has its moment inside this call.
    state = WAITING;
    onMoment(engine.now());
}

void Entry::plan(uint64_t start, Microseconds at)
{
    if (state != MADE)
        return;
    state = WAITING;
    TweenEngine& engine = TweenEngine::current();
    // The number decides between entries with the same start and place: the one planned first
    // comes first.
    rank = {start, at, engine.nextNumber()};
    endsAt = at + length();
    engine.plan(*this, at + delay);
}

void Entry::stop()
{
    if (state != OVER)
        end();
}

void Entry::end()
{
    // Set first, so that a `stop` that comes back from the lines below does nothing.
    state = OVER;
    Ref<Entry> keep(this);
    owner.cut();
    letGo();
}

void Entry::pause(Microseconds now)
{
    // A second pause must not move the moment, or `resume` would shift by too little.
    if (!isPaused())
        pausedAt = now;
}

void Entry::resume(Microseconds now)
{
    // Paused at 2 s and resumed at 5 s, everything moves by 3 s.
    if (isPaused())
        shift(now - std::exchange(pausedAt, -1));
}

// Given start values show at once, unless an earlier step moves the same property.
void Entry::showGivenStarts()
{
    std::vector<std::pair<Microseconds, TweenEntry*>> inOrder;
    collectTweens(0, inOrder);
    // Stable, so tweens that begin at the same moment keep the order in which they were collected.
    std::stable_sort(inOrder.begin(), inOrder.end(),
                     [](const auto& a, const auto& b) { return a.first < b.first; });
    std::vector<const TweenEntry*> earlier;
    for (auto [moment, tween] : inOrder) {
        tween->showStarts(earlier);
        earlier.push_back(tween);
    }
}

}
