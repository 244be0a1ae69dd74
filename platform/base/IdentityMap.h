#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Ref.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

namespace quenbrook {

// Values kept beside objects: blinking pieces, walls by cell. An entry goes with its object, so that a new
// object at an old address finds nothing.
template <typename T, typename V>
class IdentityMap {
public:
    IdentityMap() = default;
    IdentityMap(IdentityMap&&) = default;
    IdentityMap& operator=(IdentityMap&&) = default;
    // Values that go may end objects which have an entry here as well.
    ~IdentityMap()
    {
        if (entries)
            clear();
    }

    // Does nothing for a disposed object.
    void set(T& object, V value)
    {
        remove(object);
        auto entry = std::make_unique<Entry>(object, std::move(value), nextNumber++, entries.get());
        if (entry->linkTo(object))
            entries->emplace(&object, std::move(entry));
    }

    // The value while it is there, or none.
    V* find(const T& object)
    {
        auto found = entries->find(&object);
        return found == entries->end() ? nullptr : &found->second->value;
    }
    const V* find(const T& object) const { return const_cast<IdentityMap*>(this)->find(object); }
    bool has(const T& object) const { return find(object) != nullptr; }

    void remove(const T& object)
    {
        // The value may hold the last reference to something that asks this map again.
        auto removed = entries->extract(&object);
    }
    void clear() { Entries removed = std::exchange(*entries, {}); }
    size_t size() const { return entries->size(); }

    // In the order in which they were set. A copy, so that a loop over it may change the map.
    std::vector<Ref<T>> objects() const
    {
        std::vector<Entry*> inOrder;
        for (const auto& [object, entry] : *entries)
            inOrder.push_back(entry.get());
        std::sort(inOrder.begin(), inOrder.end(), [](Entry* a, Entry* b) { return a->number < b->number; });
        std::vector<Ref<T>> result;
        for (Entry* entry : inOrder)
            result.push_back(Ref<T>(&entry->object));
        return result;
    }

private:
    struct Entry;
    using Entries = std::unordered_map<const T*, std::unique_ptr<Entry>>;

    struct Entry : OwnerLink {
        Entry(T& object, V value, uint64_t number, Entries* home)
            : object(object), value(std::move(value)), number(number), home(home)
        {
        }
        void onOwnerEnded() override { auto removed = home->extract(&object); }

        T& object;
        V value;
        uint64_t number;
        Entries* home;
    };

    // Its place stays the same when the map moves.
    std::unique_ptr<Entries> entries = std::make_unique<Entries>();
    uint64_t nextNumber = 0;
};

}
