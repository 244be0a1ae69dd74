#pragma once

#include "staticData/shop/ShopItem.h"

namespace quenbrook {

// A tab of the shop with its price points.
class ShopBookmark : public Counted {
public:
    explicit ShopBookmark(const Value& record);

    int getId() const { return id; }
    int getSortKey() const { return sortKey; }
    bool isShow() const { return show; }
    void setShow(bool value) { show = value; }
    std::vector<Ref<ShopItem>>& getItems() { return items; }

    std::string getName() const;
    std::string getDescription() const;
    Ref<Clip> getIcon() const;

private:
    int id;
    bool show;
    int sortKey;
    std::vector<Ref<ShopItem>> items;
};

class ShopBookmarks : public Counted {
public:
    explicit ShopBookmarks(const Value& records);

    ShopBookmark* getById(int id) const;
    // By sort key.
    const std::vector<Ref<ShopBookmark>>& getAll() const { return all; }
    // Those that are shown and hold something.
    std::vector<Ref<ShopBookmark>> getBookmarks() const;

private:
    std::vector<Ref<ShopBookmark>> all;
};

}
