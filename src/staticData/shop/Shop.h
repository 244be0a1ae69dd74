#pragma once

#include "staticData/shop/ShopItem.h"

namespace quenbrook {

// Offers in two price groups; everybody sees those of the player's group at the moment of the call.
class Shop : public Counted {
public:
    using Offers = std::vector<Ref<ShopItem>>;

    explicit Shop(const Value& records);

    const Offers& getAll() const;
    ShopItem* getById(int id) const;
    ShopItem* getByItem(const Item& item) const;
    // The cheapest first.
    Offers getAllByItemId(int itemId) const;

private:
    Offers firstGroup;
    Offers secondGroup;
};

}
