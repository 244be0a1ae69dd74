#include "platform/base/ValueBoxes.h"

#include <algorithm>
#include <iterator>

namespace quenbrook {

namespace {

constexpr size_t FEW = 12;

}

Value* NamedEntries::find(std::string_view key)
{
    if (index.empty()) {
        for (ValueEntry& entry : entries)
            if (entry.key == key)
                return &entry.value;
        return nullptr;
    }
    uint32_t place = index[slotOf(key)];
    return place ? &entries[place - 1].value : nullptr;
}

void NamedEntries::set(std::string_view key, Value value)
{
    if (Value* present = find(key)) {
        *present = std::move(value);
        return;
    }
    entries.push_back({std::string(key), std::move(value)});
    if (entries.size() * 2 > index.size() && entries.size() > FEW)
        indexAll();
    else if (!index.empty())
        index[slotOf(key)] = static_cast<uint32_t>(entries.size());
}

void NamedEntries::remove(std::string_view key)
{
    if (std::erase_if(entries, [&](const ValueEntry& entry) { return entry.key == key; }))
        indexAll();
}

std::vector<Value> NamedEntries::takeNumbered(size_t first)
{
    std::vector<Value> taken;
    while (Value* next = find(ValueKey(first + taken.size()).text()))
        taken.push_back(std::move(*next));
    if (taken.empty())
        return taken;
    std::erase_if(entries, [&](const ValueEntry& entry) {
        auto number = ValueKey(entry.key).index();
        return number && *number >= first && *number < first + taken.size();
    });
    indexAll();
    return taken;
}

void NamedEntries::insertFirst(std::vector<ValueEntry> others)
{
    entries.insert(entries.begin(), std::make_move_iterator(others.begin()),
                   std::make_move_iterator(others.end()));
    indexAll();
}

// The slot that holds the key, or the free one where it belongs.
size_t NamedEntries::slotOf(std::string_view key) const
{
    size_t mask = index.size() - 1;
    size_t slot = std::hash<std::string_view>()(key) & mask;
    while (index[slot] && entries[index[slot] - 1].key != key)
        slot = (slot + 1) & mask;
    return slot;
}

void NamedEntries::indexAll()
{
    index.clear();
    if (entries.size() <= FEW)
        return;
    size_t slots = 64;
    while (slots < entries.size() * 4)
        slots *= 2;
    index.resize(slots);
    for (size_t i = 0; i < entries.size(); ++i)
        index[slotOf(entries[i].key)] = static_cast<uint32_t>(i + 1);
}

}
