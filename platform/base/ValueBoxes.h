#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// How values keep what is shared. Only the codecs look in here.

struct TextBox : ValueBox {
    explicit TextBox(std::string text) : text(std::move(text)) {}
    const std::string text;
};

struct BytesBox : ValueBox {
    explicit BytesBox(Bytes bytes) : bytes(std::move(bytes)) {}
    const Bytes bytes;
};

// Entries by name, in order of arrival.
class NamedEntries {
public:
    const std::vector<ValueEntry>& inOrder() const { return entries; }
    Value* find(std::string_view key);
    // A replaced value keeps its place.
    void set(std::string_view key, Value value);
    void remove(std::string_view key);
    // Takes out the entries named `first`, `first + 1`, … as far as they go.
    std::vector<Value> takeNumbered(size_t first);
    void insertFirst(std::vector<ValueEntry> others);

private:
    size_t slotOf(std::string_view key) const;
    void indexAll();

    std::vector<ValueEntry> entries;
    // Open addressing by hash: place + 1, or 0 for a free slot. Empty while there are few entries.
    std::vector<uint32_t> index;
};

// A list, or a record, which has only named entries.
struct EntriesBox : ValueBox {
    // Those named entries that follow the last element become elements.
    void joinNumbered()
    {
        for (Value& behindGap : named.takeNumbered(elements.size()))
            elements.push_back(std::move(behindGap));
    }
    void clear()
    {
        std::vector<Value> droppedElements = std::exchange(elements, {});
        NamedEntries droppedEntries = std::exchange(named, {});
    }

    std::vector<Value> elements;
    NamedEntries named;
};

inline const std::string& textIn(const Value& value)
{
    return static_cast<const TextBox*>(value.box())->text;
}
inline EntriesBox& entriesIn(const Value& value)
{
    return *static_cast<EntriesBox*>(value.box());
}

}
