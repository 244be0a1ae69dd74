#include "platform/tween/TweenEngine.h"

#include "platform/base/Run.h"
#include "platform/runtime/Loop.h"

#include <algorithm>
#include <cmath>
#include <memory>

namespace quenbrook {

using tweens::Entry;
using tweens::Microseconds;

namespace {

std::unique_ptr<TweenEngine> newEngine()
{
    auto engine = std::make_unique<TweenEngine>();
    Loop::current().join(Phase::TWEENS,
                         Callback([engine = engine.get()](double seconds) { engine->advance(seconds); }));
    return engine;
}

PerRun<std::unique_ptr<TweenEngine>> present(newEngine);

}

TweenEngine& TweenEngine::current()
{
    return **present;
}

TweenEngine::~TweenEngine()
{
    for (const Ref<Entry>& entry : entries([](const Entry&) { return true; }))
        entry->stop();
}

bool TweenEngine::isLater(const Planned& a, const Planned& b)
{
    return a.at != b.at ? a.at > b.at : a.entry->place() > b.entry->place();
}

Microseconds TweenEngine::end() const
{
    return std::llround(until);
}

void TweenEngine::start(Entry& entry)
{
    isHolding = entry.length() == 0;
    entry.plan(++starts, moment);
    isHolding = false;
}

void TweenEngine::plan(Entry& entry, Microseconds at)
{
    Planned planned = {at, Ref<Entry>(&entry)};
    if (isHolding)
        held.push_back(std::move(planned));
    else if (at < tweens::ENDLESS)
        queue(std::move(planned));
}

void TweenEngine::queue(Planned planned)
{
    queued.push_back(std::move(planned));
    std::push_heap(queued.begin(), queued.end(), isLater);
}

void TweenEngine::run(Entry& entry, Microseconds end)
{
    // A later step of an old timeline does not outdo what was started since.
    auto isBefore = [](const tweens::Rank& rank, const Ref<Entry>& other) { return rank < other->place(); };
    running.insert(std::upper_bound(running.begin(), running.end(), entry.place(), isBefore),
                   Ref<Entry>(&entry));
    plan(entry, end);
}

void TweenEngine::callAfterFrames(Entry& entry, int frames)
{
    frameCalls.push_back({frames, Ref<Entry>(&entry)});
}

void TweenEngine::advance(double seconds)
{
    if (isAdvancing)
        return;
    isAdvancing = true;
    until += std::max(seconds, 0.0) * 1e6 * scale;
    for (Planned& planned : held)
        queue(std::move(planned));
    held.clear();
    size_t oldFrameCalls = frameCalls.size();

    runMoments();
    moment = end();
    runFrameCalls(oldFrameCalls);
    update();
    isAdvancing = false;
}

void TweenEngine::runMoments()
{
    while (!queued.empty() && queued.front().at <= end()) {
        std::pop_heap(queued.begin(), queued.end(), isLater);
        Planned due = std::move(queued.back());
        queued.pop_back();
        if (due.entry->isOver())
            continue;
        moment = due.at;
        if (due.entry->isForgotten())
            due.entry->stop();
        else
            guarded([&] { due.entry->onMoment(due.at); });
    }
}

void TweenEngine::runFrameCalls(size_t count)
{
    for (size_t i = 0; i < count; ++i) {
        Ref<Entry> entry = frameCalls[i].entry;
        if (!entry->isPaused() && --frameCalls[i].frames == 0 && !entry->isOver())
            guarded([&] { entry->onMoment(moment); });
    }
    std::erase_if(frameCalls, [](const FrameCall& call) { return call.entry->isOver(); });
}

void TweenEngine::update()
{
    size_t count = running.size();
    for (size_t i = 0; i < count; ++i) {
        Ref<Entry> entry = running[i];
        if (entry->isOver() || entry->isPaused())
            continue;
        if (entry->isForgotten())
            entry->stop();
        else
            guarded([&] { entry->update(moment); });
    }
    std::erase_if(running, [](const Ref<Entry>& entry) { return entry->isOver(); });
}

void TweenEngine::pauseAll()
{
    for (std::vector<Planned>* list : {&queued, &held}) {
        for (Planned& planned : *list) {
            planned.entry->pause(moment);
            sleeping.push_back(std::move(planned));
        }
        list->clear();
    }
    for (const Ref<Entry>& entry : running)
        entry->pause(moment);
    for (const FrameCall& call : frameCalls)
        call.entry->pause(moment);
}

void TweenEngine::resumeAll()
{
    for (Planned& planned : sleeping)
        planned.at += moment - planned.entry->pauseMoment();
    for (const Ref<Entry>& entry : entries([](const Entry& entry) { return entry.isPaused(); }))
        entry->resume(moment);
    for (Planned& planned : std::exchange(sleeping, {}))
        queue(std::move(planned));
}

void TweenEngine::setTimeScale(double value)
{
    // Standing still is what `pauseAll` is for.
    value = std::max(value, 0.001);
    double factor = value / scale;
    scale = value;
    until = static_cast<double>(moment) + (until - static_cast<double>(moment)) * factor;
    for (std::vector<Planned>* list : {&queued, &held, &sleeping})
        stretchRealTime(*list, factor);
    std::make_heap(queued.begin(), queued.end(), isLater);
}

void TweenEngine::stretchRealTime(std::vector<Planned>& list, double factor)
{
    for (Planned& planned : list) {
        if (!planned.entry->isInRealTime())
            continue;
        Microseconds from = planned.entry->isPaused() ? planned.entry->pauseMoment() : moment;
        planned.at = from + std::llround(static_cast<double>(planned.at - from) * factor);
    }
}

void TweenEngine::stopAll(const Counted& target)
{
    stopAll([&](const Counted& moved) { return &moved == &target; });
}

void TweenEngine::stopAll(const std::function<bool(const Counted&)>& condition)
{
    auto isMeant = [&](const Entry& entry) { return entry.target() && condition(*entry.target()); };
    // Closures that go may start and stop others.
    for (const Ref<Entry>& entry : entries(isMeant))
        entry->stop();
}

template <typename Condition>
std::vector<Ref<Entry>> TweenEngine::entries(Condition condition) const
{
    std::vector<Ref<Entry>> found;
    auto add = [&](const Ref<Entry>& entry) {
        if (condition(*entry))
            found.push_back(entry);
    };
    for (const std::vector<Planned>* list : {&queued, &held, &sleeping})
        for (const Planned& planned : *list)
            add(planned.entry);
    for (const Ref<Entry>& entry : running)
        add(entry);
    for (const FrameCall& call : frameCalls)
        add(call.entry);
    return found;
}

size_t TweenEngine::size() const
{
    auto found = entries([](const Entry& entry) { return !entry.isOver() && !entry.isForgotten(); });
    std::sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.get() < b.get(); });
    return static_cast<size_t>(std::unique(found.begin(), found.end()) - found.begin());
}

}
