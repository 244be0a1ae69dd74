#pragma once

#include "platform/base/EventDispatcher.h"

#include <vector>

namespace quenbrook {

// What a list shows, an entry a row. Entries may be empty.
class ListCollection : public EventDispatcher {
public:
    static constexpr auto CHANGE = "change";

    using Entries = std::vector<Ref<Counted>>;

    ListCollection() = default;
    template <typename T>
    explicit ListCollection(const std::vector<Ref<T>>& entries) : entries(entries.begin(), entries.end())
    {
    }

    int length() const { return int(entries.size()); }
    // None beyond the ends.
    Counted* at(int index) const
    {
        return index >= 0 && index < length() ? entries[size_t(index)].get() : nullptr;
    }
    // Something in the entries themselves is new.
    void refresh() { dispatchEventWith(CHANGE); }
    void add(Ref<Counted> entry)
    {
        entries.push_back(std::move(entry));
        dispatchEventWith(CHANGE);
    }
    template <typename T>
    void setAll(const std::vector<Ref<T>>& all)
    {
        entries.assign(all.begin(), all.end());
        dispatchEventWith(CHANGE);
    }

private:
    Entries entries;
};

}
