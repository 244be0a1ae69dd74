/*
 * Hands each frame's seconds, scaled, to a list of members that may change while it is walked. A
 * member that leaves during a pass has its entry blanked, and the list shrinks once the outermost
 * pass has ended.
 */
#include "platform/display/Clock.h"

#include "platform/base/Run.h"

#include <algorithm>

namespace quenbrook {

void FrameClock::add(Animatable& member, Disposable& object)
{
    if (!contains(member) && !object.isDisposed())
        entries.push_back({&member, Ref(&object)});
}

void FrameClock::remove(const Animatable& member)
{
    // Keeps the reference until the function returns, so that a last release can't end an object
    // while the loop still walks the entries.
    Ref<Disposable> removed;
    for (Entry& entry : entries) {
        if (entry.member == &member) {
            entry.member = nullptr;
            removed = std::move(entry.object);
        }
    }
    if (passes == 0)
        dropLeavers();
}

bool FrameClock::contains(const Animatable& member) const
{
    return std::any_of(entries.begin(), entries.end(), [&](const Entry& entry) {
        return entry.member == &member && !entry.object->isDisposed();
    });
}

size_t FrameClock::size() const
{
    return static_cast<size_t>(std::count_if(entries.begin(), entries.end(), [](const Entry& entry) {
        return entry.member && !entry.object->isDisposed();
    }));
}

void FrameClock::advanceTime(double seconds)
{
    ++passes;
    // The count is fixed before the first call, which leaves newcomers for the next pass, and an
    // index stays valid when their arrival makes the vector grow.
    for (size_t i = 0, count = entries.size(); i < count; ++i) {
        Entry entry = entries[i];
        if (entry.member && !entry.object->isDisposed())
            guarded([&] { entry.member->advanceTime(seconds * factor); });
    }
    if (--passes == 0)
        dropLeavers();
}

void FrameClock::dropLeavers()
{
    // The last reference to a member may go here, and its end may remove others.
    std::vector<Entry> gone;
    auto hasLeft = [](const Entry& entry) { return !entry.member || entry.object->isDisposed(); };
    for (Entry& entry : entries)
        if (hasLeft(entry))
            gone.push_back(entry);
    std::erase_if(entries, hasLeft);
}

}
