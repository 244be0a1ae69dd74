#pragma once

#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

class Clip;

// A tab of the inventory. It lists what the player owns at the moment of the call.
class InventoryBookmark : public Counted {
public:
    explicit InventoryBookmark(const Value& record);

    int getId() const { return id; }
    int getSortKey() const { return sortKey; }
    bool isShow() const { return show; }

    std::string getName() const;
    std::string getDescription() const;
    Ref<Clip> getIcon() const;
    // By item id.
    ItemCounts getItems() const;

private:
    int id;
    bool show;
    int sortKey;
};

// The tabs stand in the order of the reply, not by their sort keys.
class InventoryBookmarks : public Counted {
public:
    explicit InventoryBookmarks(const Value& records);

    InventoryBookmark* getById(int id) const;
    const std::vector<Ref<InventoryBookmark>>& getAll() const { return all; }
    std::vector<Ref<InventoryBookmark>> getAllToShow() const;

private:
    std::vector<Ref<InventoryBookmark>> all;
};

}
