#pragma once

#include "staticData/items/ItemCount.h"

#include <map>
#include <string>

namespace quenbrook {

// A fixed bundle of items: the prize of a map, a quest, a chest, or what a box holds.
class Drop : public Counted {
public:
    Drop(int id, const Value& contents);

    int getId() const { return id; }
    bool isEmpty() const { return items.empty(); }
    int getItemCount(const Item* item) const;
    int getExp() const;
    int getMoney1() const;
    int getMoney2() const;
    // Base items are the currencies and counters.
    ItemCounts getItems(bool needBase, bool needOther) const;
    // The names of all its items, a line each.
    std::string getDescription() const;

private:
    int id;
    ItemCounts items;
};

class Drops : public Counted {
public:
    explicit Drops(const Value& records);

    Drop* getById(int id) const;
    // Those that a record lists by `id`; unknown ones are left out.
    std::vector<Ref<Drop>> listed(const Value& entries) const;
    const std::map<int, Ref<Drop>>& getAll() const { return all; }
    // All that these bundles hold beside currencies and counters, each item once.
    static std::vector<Ref<Item>> otherItems(const std::vector<Ref<Drop>>& drops);

private:
    std::map<int, Ref<Drop>> all;
};

}
